/*
 * Asks a page over its open event streams whether it takes over an action such as closing or
 * navigating. `connect` adds a stream to a shared set, `emit` sends an event to each member and
 * waits for their replies, and a reply settles the promise stored under its event id. When a
 * stream ends, `disconnect` removes it and settles whatever still waits there, so `emit` is not
 * left hanging on it.
 */
import { type Observable, Subject } from "rxjs";
import { uuidV4 } from "#base/ids.ts";
import type { AppHostGuestEvent } from "#main/tabs/tab_view/guest_events.ts";
import type { AppHostEvent, AppHostEventReply } from "#schemas/host_services/app/app_host.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { isBridgeGone } from "#services/host_rpc/errors.ts";

interface Connection {
  readonly outbound: Subject<AppHostEvent>;
  /** By event id: whether the page takes the action over. */
  readonly answers: Map<string, PromiseWithResolvers<boolean>>;
}

export interface GuestEventReporting {
  errorService: Pick<ErrorService, "errorException">;
  logInfo(text: string): void;
}

/** The event streams that a page keeps open. Each gets every event, and any of them may take it over. */
export class GuestEventConnections {
  private readonly connections = new Set<Connection>();

  constructor(private readonly deps: GuestEventReporting) {}

  connect(inbound: Observable<AppHostEventReply>): Observable<AppHostEvent> {
    const connection: Connection = { outbound: new Subject(), answers: new Map() };
    const { answers, outbound } = connection;
    // Added before subscribing: a stream that ends during `subscribe` is then removed again,
    // instead of being added after its end.
    this.connections.add(connection);
    inbound.subscribe({
      next: ({ serverMessageId, defaultPrevented }) => {
        // A reply with an unknown id, or a second reply to the same event, finds no entry and is
        // ignored.
        answers.get(serverMessageId)?.resolve(defaultPrevented);
        answers.delete(serverMessageId);
      },
      complete: () => {
        outbound.complete();
        this.disconnect(connection, "completed", new Error("Stream closed."));
      },
      error: (error) => {
        if (isBridgeGone(error)) {
          // A bridge that is gone is a normal end, so waiting events resolve to false and no error
          // is reported.
          this.disconnect(connection, "bridge gone");
          return;
        }
        this.disconnect(connection, "error", new Error("Stream erred."));
        this.deps.errorService.errorException(error);
      },
    });
    this.deps.logInfo("Events Stream — Connected.");
    return outbound;
  }

  async emit(event: AppHostGuestEvent): Promise<{ defaultPrevented: boolean }> {
    // With nobody to ask, the action goes ahead.
    if (this.connections.size === 0) {
      this.deps.logInfo("No event connection.");
      return { defaultPrevented: false };
    }
    const answers = [...this.connections].map(({ answers, outbound }) => {
      const id = uuidV4();
      const answer = Promise.withResolvers<boolean>();
      // Stored before the event is sent, because a subscriber may reply synchronously within
      // `next`.
      answers.set(id, answer);
      outbound.next(
        event.event === "will-exit"
          ? { event: "WILL_EXIT", id }
          : { event: "WILL_NAVIGATE_SAME_CONTENT", id, url: event.url },
      );
      return answer.promise;
    });
    this.deps.logInfo(`Emitted ${event.event} to ${answers.length} listeners.`);
    // Waits for all the replies, even after a true one: false and true give true. One failed
    // stream makes the whole call reject. There is no time limit here, so a silent page keeps it
    // pending.
    return { defaultPrevented: (await Promise.all(answers)).includes(true) };
  }

  /** Without a failure, the events that still wait count as not prevented. */
  private disconnect(connection: Connection, reason: string, failure?: Error): void {
    this.connections.delete(connection);
    for (const answer of connection.answers.values()) {
      if (failure) answer.reject(failure);
      else answer.resolve(false);
    }
    this.deps.logInfo(`Events Stream — Disconnected (reason: ${reason}).`);
  }
}
