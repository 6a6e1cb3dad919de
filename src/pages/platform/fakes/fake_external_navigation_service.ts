/*
 * Answers requests to open an address without opening it: the text goes through one shared method
 * that waits, alerts and reports success. The exception is the action variant, which answers at
 * once with a link.
 */
import type { ExternalUriRequest } from "../host/navigation/host_external_navigator.ts";
import type { Latency } from "./fake_latency.ts";

type Request = Pick<ExternalUriRequest, "url">;

/** Says in an alert what the host would have opened. */
export class FakeExternalNavigationService {
  constructor(private readonly latency: Latency) {}

  navigateToExternalUri({ url }: Request, options?: object) {
    return this.announce(
      `Open the URI (${url}) externally${options ? ` opts: ${JSON.stringify(options)}` : ""}`,
    );
  }

  /** An ordinary link, which the browser follows. */
  navigateToExternalUriAction({ url }: Request, options?: { target?: string }) {
    return { type: "browser" as const, url: url.href, target: options?.target };
  }

  /**
   * The same alert and answer as the first version, with a `type` added.
   */
  async navigateToExternalUriV2(request: Request, options?: object) {
    return { type: "RESULT" as const, ...(await this.navigateToExternalUri(request, options)) };
  }

  navigateToPopupExternalUri({ url, windowPreferences }: Request & { windowPreferences?: object }) {
    return this.announce(`Popup to external URI (${url})\n${JSON.stringify(windowPreferences)}`);
  }

  private async announce(text: string) {
    await this.latency();
    // The optional call lets this run where there is no `alert`, as in Node.
    globalThis.alert?.(text);
    // Blocked navigation is not simulated, so callers get this one outcome.
    return { navigationWasBlocked: false };
  }
}
