import { type Observable, Subject } from "rxjs";
import type { ErrorService } from "#services/errors/error_service.ts";
import { isBridgeGone } from "#services/host_rpc/errors.ts";

/** The open channels of a streaming method that only announces: each gets every event from its opening on. */
export class BroadcastChannels<Event extends { type: string }> {
  private readonly channels = new Set<Subject<Event>>();

  constructor(
    private readonly deps: {
      errorService: Pick<ErrorService, "errorException">;
      logInfo(text: string): void;
      /** What the log calls a channel. */
      name: string;
    },
  ) {}

  /** Of the page's own stream, only the end counts. */
  connect(inbound: Observable<unknown>): Observable<Event> {
    const { errorService, logInfo, name } = this.deps;
    const outbound = new Subject<Event>();
    const disconnect = (reason: string) => {
      this.channels.delete(outbound);
      logInfo(`${name} — Disconnected (reason: ${reason}).`);
    };

    this.channels.add(outbound);
    logInfo(`${name} — Connected.`);
    inbound.subscribe({
      complete() {
        disconnect("completed");
        outbound.complete();
      },
      error(error) {
        if (isBridgeGone(error)) return disconnect("bridge gone");
        disconnect("error");
        errorService.errorException(error);
      },
    });
    return outbound;
  }

  broadcast(event: Event): void {
    for (const channel of this.channels) channel.next(event);
    this.deps.logInfo(`Broadcasted ${event.type} to ${this.channels.size} connections.`);
  }
}
