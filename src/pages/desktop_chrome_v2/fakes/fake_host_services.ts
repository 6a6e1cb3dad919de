/*
 * Stands in for the host's window, menu bar and navigation calls. Each call first waits for the
 * injected latency, and those with a visible effect then describe it in an alert, which blocks the
 * page until it is dismissed.
 */
import type { Latency } from "#pages/platform/fakes/fake_latency.ts";
import { createNavigationAction } from "#pages/platform/host/navigation/create_navigation_action.ts";
import type { SetDisplayAsOverlayRequest } from "#schemas/host_services/app/app_chrome.ts";

export class FakeAppChromeService {
  constructor(private readonly latency: Latency) {}

  async setDisplayAsOverlay({ state }: SetDisplayAsOverlayRequest): Promise<void> {
    await this.latency();
    alert(`FakeAppChromeService:setDisplayAsOverlay - ${state}`);
  }
}

export class FakeMenuBarService {
  constructor(private readonly latency: Latency) {}

  /**
   * Takes no argument and shows nothing: the caller just sees a call that completes after the
   * delay.
   */
  setMenuContents(): Promise<void> {
    return this.latency();
  }
}

export class FakeHostNavigation {
  constructor(private readonly latency: Latency) {}

  /**
   * Wrapped by createNavigationAction, unlike the plain function below. The latency is read from
   * the instance when the action runs, after construction is over.
   */
  readonly createDesignAction = createNavigationAction(
    async ({ doctype, category }: { doctype: string; category: string | undefined }) => {
      await this.latency();
      alert(`Open new design with docType: ${doctype} and category: ${category}`);
    },
  );

  readonly navigateToCreateDesign = async ({
    width,
    height,
    units,
  }: {
    width: number;
    height: number;
    units: string;
  }) => {
    await this.latency();
    alert(`Open new custom dimension design with width: ${width}, height: ${height} and units: ${units}`);
  };
}
