import { InspectablePromise } from "#base/async/inspectable_promise.ts";
import { startTimeout } from "#base/async/timers.ts";
import { Disposables } from "#base/disposables.ts";
import { checkArgument } from "#base/preconditions.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { DeeplinkEventSource } from "../../shell/events/deeplink_event_source.ts";

const TIMEOUT_MS = 10 * 60_000;

export type ResponseDeeplinkEvent = "external-app-config" | "oauth-request" | "sso-request";

export interface ExternalBrowserFlow {
  /** Gives the link that answered, or nothing after a cancel or a time-out. Fails if no browser could be opened. */
  readonly inspectablePromise: InspectablePromise<URL | undefined>;
  cancel(): void;
}

export interface ExternalBrowserAuthDeps {
  deeplinkEventSource: Pick<DeeplinkEventSource, "on">;
  errorService: Pick<ErrorService, "error">;
  openExternal(url: string): Promise<void>;
  tabView: { requestRestoreFocus(): void };
}

/**
 * Opens an address in the system browser and waits for it to send the user back. The link that does so names no
 * request, so it answers every flow that waits for its kind.
 */
export function startExternalBrowserAuth({
  allowInsecureProtocol,
  deeplinkEventSource,
  errorService,
  externalUrl,
  openExternal,
  responseDeeplinkEvent,
  tabView,
}: ExternalBrowserAuthDeps & {
  allowInsecureProtocol: boolean;
  externalUrl: string;
  responseDeeplinkEvent: ResponseDeeplinkEvent;
}): ExternalBrowserFlow {
  const { href, protocol } = new URL(externalUrl);
  checkArgument(
    protocol === "https:" || (protocol === "http:" && allowInsecureProtocol),
    "Expected HTTPS protocol to be used when performing Auth through external browser, but found '{}' protocol instead.",
    protocol,
  );

  const answer = Promise.withResolvers<URL | undefined>();
  const waiting = new Disposables();
  const end = (link?: URL) => {
    waiting.dispose();
    answer.resolve(link);
  };
  waiting.add(
    deeplinkEventSource.on(responseDeeplinkEvent, (markHandled, link) => {
      end(link);
      markHandled();
      tabView.requestRestoreFocus();
    }),
    startTimeout(() => end(), TIMEOUT_MS),
  );
  openExternal(href).catch((error) => {
    errorService.error(error, { tags: new Map([["externalUrl", externalUrl]]) });
    waiting.dispose();
    answer.reject(error);
  });

  return { inspectablePromise: new InspectablePromise(answer.promise), cancel: () => end() };
}
