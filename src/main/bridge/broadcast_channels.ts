import { type Observable, Subject } from "rxjs";
import { type ChannelReporting, followChannel } from "./follow_channel.ts";

/** The open channels of a streaming method that only announces: each gets every event from its opening on. */
export class BroadcastChannels<Event extends { type: string }> {
  private readonly channels = new Set<Subject<Event>>();

  /** `name` is what the log calls a channel. */
  constructor(private readonly deps: ChannelReporting & { name: string }) {}

  /** Of the page's own stream, only the end counts. */
  connect(inbound: Observable<unknown>): Observable<Event> {
    const outbound = new Subject<Event>();
    this.channels.add(outbound);
    followChannel(this.deps.name, inbound, this.deps, {
      onEnd: (end) => {
        this.channels.delete(outbound);
        if (end === "completed") outbound.complete();
      },
    });
    return outbound;
  }

  broadcast(event: Event): void {
    for (const channel of this.channels) channel.next(event);
    this.deps.logInfo(`Broadcasted ${event.type} to ${this.channels.size} connections.`);
  }
}
