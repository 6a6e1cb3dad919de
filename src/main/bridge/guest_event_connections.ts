import { type Observable, Subject } from "rxjs";
import { uuidV4 } from "#base/ids.ts";
import type { AppHostEvent, AppHostEventReply } from "#schemas/host_services/app/app_host.ts";
import { type ChannelEnd, type ChannelReporting, followChannel } from "./follow_channel.ts";

/** Something that the host is about to do, and that the page may do itself instead. */
export type AppHostGuestEvent = { event: "will-exit" } | { event: "will-navigate-same-content"; url: string };
export type EmitAppHostGuestEvent = (event: AppHostGuestEvent) => Promise<{ defaultPrevented: boolean }>;

interface Connection {
  readonly outbound: Subject<AppHostEvent>;
  /** By event id: whether the page takes the action over. */
  readonly answers: Map<string, PromiseWithResolvers<boolean>>;
}

/** The event streams that a page keeps open. Each gets every event, and any of them may take it over. */
export class GuestEventConnections {
  private readonly connections = new Set<Connection>();

  constructor(private readonly deps: ChannelReporting) {}

  connect(inbound: Observable<AppHostEventReply>): Observable<AppHostEvent> {
    const connection: Connection = { outbound: new Subject(), answers: new Map() };
    const { answers, outbound } = connection;
    this.connections.add(connection);
    followChannel("Events Stream", inbound, this.deps, {
      onMessage({ serverMessageId, defaultPrevented }) {
        answers.get(serverMessageId)?.resolve(defaultPrevented);
        answers.delete(serverMessageId);
      },
      onEnd: (end) => this.disconnect(connection, end),
    });
    return outbound;
  }

  async emit(event: AppHostGuestEvent): Promise<{ defaultPrevented: boolean }> {
    if (this.connections.size === 0) {
      this.deps.logInfo("No event connection.");
      return { defaultPrevented: false };
    }
    const answers = [...this.connections].map(({ answers, outbound }) => {
      const id = uuidV4();
      const answer = Promise.withResolvers<boolean>();
      answers.set(id, answer);
      outbound.next(
        event.event === "will-exit"
          ? { event: "WILL_EXIT", id }
          : { event: "WILL_NAVIGATE_SAME_CONTENT", id, url: event.url },
      );
      return answer.promise;
    });
    this.deps.logInfo(`Emitted ${event.event} to ${answers.length} listeners.`);
    return { defaultPrevented: (await Promise.all(answers)).includes(true) };
  }

  /** The events that still wait for a page that is gone count as not prevented. */
  private disconnect(connection: Connection, end: ChannelEnd): void {
    const { answers, outbound } = connection;
    this.connections.delete(connection);
    if (end === "completed") outbound.complete();
    for (const answer of answers.values()) {
      if (end === "bridge gone") answer.resolve(false);
      else answer.reject(new Error(end === "completed" ? "Stream closed." : "Stream erred."));
    }
  }
}
