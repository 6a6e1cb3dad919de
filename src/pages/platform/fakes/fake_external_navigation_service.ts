import { createNavigationAction } from "../host/navigation/create_navigation_action.ts";
import type { ExternalUriRequest } from "../host/navigation/host_external_navigator.ts";
import type { Latency } from "./fake_latency.ts";

type Request = Pick<ExternalUriRequest, "url">;

/** Says in an alert what the host would have opened. */
export class FakeExternalNavigationService {
  readonly navigateToExternalUriAction = createNavigationAction((request: Request) =>
    this.navigateToExternalUri(request),
  );

  constructor(private readonly latency: Latency) {}

  navigateToExternalUri({ url }: Request, options?: object) {
    return this.announce(
      `Open the URI (${url}) externally${options ? ` opts: ${JSON.stringify(options)}` : ""}`,
    );
  }

  async navigateToExternalUriV2(request: Request, options?: object) {
    return { type: "RESULT" as const, ...(await this.navigateToExternalUri(request, options)) };
  }

  navigateToPopupExternalUri({ url, windowPreferences }: Request & { windowPreferences?: object }) {
    return this.announce(`Popup to external URI (${url})\n${JSON.stringify(windowPreferences)}`);
  }

  private async announce(text: string) {
    await this.latency();
    globalThis.alert?.(text);
    return { navigationWasBlocked: false };
  }
}
