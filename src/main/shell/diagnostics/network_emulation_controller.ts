/*
 * Puts one chosen network condition on the registered pages, through each page's own debugger. The
 * current condition is shared state: `enable` changes it and pushes it to the pages that have
 * already loaded, while every finished load applies it again to its own page. A failure goes to
 * the error service page by page, so one page's trouble does not stop the others.
 */
import type { Debugger } from "electron";
import type { ErrorService } from "#services/errors/error_service.ts";

export enum NetworkCondition {
  NO_THROTTLING,
  OFFLINE,
  FOUR_G,
}

interface Page {
  readonly debugger: Pick<Debugger, "attach" | "detach" | "isAttached" | "sendCommand">;
  getURL(): string;
  on(event: "did-finish-load", listener: () => void): unknown;
  once(event: "destroyed", listener: () => void): unknown;
}

const UNLIMITED = -1;
/** In milliseconds and bytes a second. */
const EMULATIONS = {
  [NetworkCondition.OFFLINE]: {
    offline: true,
    latency: 0,
    downloadThroughput: UNLIMITED,
    uploadThroughput: UNLIMITED,
  },
  [NetworkCondition.FOUR_G]: {
    offline: false,
    latency: 165,
    downloadThroughput: 1_012_500,
    uploadThroughput: 168_750,
  },
};

/** Makes every page's network slow, or takes it away, through the debugging protocol. */
export class NetworkEmulationController {
  private readonly pages = new Set<Page>();
  private condition = NetworkCondition.NO_THROTTLING;

  constructor(private readonly deps: { errorService: Pick<ErrorService, "errorException"> }) {}

  registerPage(page: Page): void {
    page.on("did-finish-load", () => {
      // A reload comes here again: the set still holds the page once, but the condition is applied
      // anew.
      this.pages.add(page);
      void this.applyTo(page, this.condition);
    });
    page.once("destroyed", () => this.pages.delete(page));
  }

  enable(condition: NetworkCondition): void {
    if (this.isEnabled(condition)) return;
    this.condition = condition;
    for (const page of this.pages) void this.applyTo(page, condition);
  }

  isEnabled(condition: NetworkCondition): boolean {
    return condition === this.condition;
  }

  private async applyTo(page: Page, condition: NetworkCondition): Promise<void> {
    try {
      // A page without a real address is left alone, since its next finished load applies the
      // condition of that time.
      if (["", "about:blank"].includes(page.getURL())) return;
      // An emulation lasts as long as the debugger that asked for it.
      if (condition === NetworkCondition.NO_THROTTLING) return page.debugger.detach();

      // Attaching twice throws, and a change from OFFLINE to FOUR_G finds the debugger still
      // attached.
      if (!page.debugger.isAttached()) page.debugger.attach();
      await page.debugger.sendCommand("Network.enable");
      await page.debugger.sendCommand("Network.emulateNetworkConditions", EMULATIONS[condition]);
    } catch (error) {
      this.deps.errorService.errorException(error);
    }
  }
}
