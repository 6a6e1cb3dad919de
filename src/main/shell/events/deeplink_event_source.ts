import type { Disposer } from "#base/disposables.ts";
import { EventEmitterBase } from "#base/event_emitter.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";

export const EXTERNAL_APP_CONFIG_HOSTNAME = "external-app-config";

/** A listener that calls it during the event keeps the link from activating the application. */
type MarkHandled = () => void;

export interface DeeplinkEvents {
  "url-request": [markHandled: MarkHandled, link: URL];
  "notification-request": [markHandled: MarkHandled, link: URL];
  "external-app-config": [markHandled: MarkHandled, link: URL];
  "oauth-request": [markHandled: MarkHandled, link: URL];
  "sso-request": [markHandled: MarkHandled, link: URL];
}

type DeeplinkEvent = keyof DeeplinkEvents;
type BufferedEvent = "url-request" | "notification-request";

const EVENT_FOR_HOSTNAME = new Map<string, DeeplinkEvent>([
  ["url", "url-request"],
  ["notification", "notification-request"],
  [EXTERNAL_APP_CONFIG_HOSTNAME, "external-app-config"],
  ["oauth", "oauth-request"],
  ["sso", "sso-request"],
]);

/** These links can launch the application, so they may come before anybody listens. */
function isBufferEnabledForEvent(event: DeeplinkEvent): event is BufferedEvent {
  return event === "url-request" || event === "notification-request";
}

/** Sorts the links of our URL scheme into events, by their host name. */
export class DeeplinkEventSource extends EventEmitterBase<DeeplinkEvents> {
  /** An event's entry goes once its first listener has been given what was held back. */
  private readonly buffers = new Map<BufferedEvent, URL[]>([
    ["url-request", []],
    ["notification-request", []],
  ]);

  constructor(private readonly deps: { errorService: Pick<ErrorService, "errorException"> }) {
    super();
  }

  handleDeeplink(markHandled: MarkHandled, link: URL): void {
    const event = EVENT_FOR_HOSTNAME.get(link.hostname);
    if (!event) return;
    const buffer = isBufferEnabledForEvent(event) ? this.buffers.get(event) : undefined;
    if (buffer) buffer.push(link);
    else this.emit(event, markHandled, link);
  }

  override on<Name extends DeeplinkEvent>(
    event: Name,
    listener: (...args: DeeplinkEvents[Name]) => void,
  ): Disposer {
    // Not at once, so that the listener's owner can finish setting itself up.
    if (isBufferEnabledForEvent(event)) setTimeout(() => this.replay(event), 0);
    return super.on(event, listener);
  }

  private replay(event: BufferedEvent): void {
    const links = this.buffers.get(event) ?? [];
    this.buffers.delete(event);
    for (const link of links) {
      // It has activated the application long since.
      reportFailure(this.deps.errorService, () => this.emit(event, () => {}, link));
    }
  }
}
