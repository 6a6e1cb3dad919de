import { EventEmitter } from "node:events";
import type { Readable, Writable } from "node:stream";
import type { Protocol } from "../../../node_modules/playwright-core/types/protocol.js";
import { actFromOutside } from "../emitter.ts";

export type { Protocol };

type Method = keyof Protocol.CommandParameters;
type Events = { [Name in keyof Protocol.Events]: [Protocol.Events[Name]] };

interface Incoming {
  readonly id?: number;
  readonly sessionId?: string;
  readonly method: keyof Protocol.Events;
  readonly params: never;
  readonly result: never;
  readonly error?: { readonly message: string };
}

interface Call {
  readonly method: string;
  readonly sessionId: string | undefined;
  resolve(result: never): void;
  reject(error: Error): void;
}

/** The browser refused a command, or the page that it was meant for is gone. */
export class ProtocolError extends Error {}

/** For commands that lose their point when the page, document or request they name has gone meanwhile. */
export function ignoreIfGone(error: unknown): undefined {
  if (error instanceof ProtocolError) return undefined;
  throw error;
}

/** The debugging protocol's line to the browser itself or to one of its pages. */
export class ProtocolSession extends EventEmitter<Events> {
  private readonly backlog: Incoming[] = [];
  private holds = 0;

  constructor(
    private readonly connection: Connection,
    readonly id?: string,
  ) {
    super();
    this.setMaxListeners(0);
  }

  send<M extends Method>(
    method: M,
    params?: Protocol.CommandParameters[M],
  ): Promise<Protocol.CommandReturnValues[M]> {
    return this.sendUnchecked(method, params);
  }

  sendUnchecked<Result>(method: string, params?: object): Promise<Result> {
    return this.connection.call(this.id, method, params);
  }

  /** Sends a command whose outcome nobody waits for. */
  post<M extends Method>(method: M, params?: Protocol.CommandParameters[M]): void {
    this.send(method, params).catch(ignoreIfGone);
  }

  /** Keeps later events waiting until the work is done, so that what it leads to is heard before them. */
  holdEvents(work: Promise<unknown>): void {
    this.holds++;
    void work.finally(() => {
      this.holds--;
      this.deliver();
    });
  }

  deliver(...events: Incoming[]): void {
    this.backlog.push(...events);
    while (this.holds === 0) {
      const event = this.backlog.shift();
      if (!event) return;
      this.emit(event.method, event.params);
    }
  }
}

/** The debugging protocol over a pair of pipes: JSON messages, each ended by a zero byte. */
export class Connection {
  readonly browser = new ProtocolSession(this);
  private readonly sessions = new Map<string | undefined, ProtocolSession>([[undefined, this.browser]]);
  private readonly calls = new Map<number, Call>();
  private lastId = 0;
  private isListening = true;
  private isClosed = false;

  constructor(
    private readonly output: Writable,
    input: Readable,
  ) {
    let unfinished = "";
    input.setEncoding("utf8").on("data", (chunk: string) => {
      const messages = chunk.split("\0");
      messages[0] = unfinished + messages[0];
      unfinished = messages.pop() ?? "";
      // One message a turn, so that whoever awaited a result has run before the next event is heard.
      for (const message of messages)
        setImmediate(() => actFromOutside(() => this.receive(JSON.parse(message))));
    });
    this.browser.on("Target.attachedToTarget", ({ sessionId }) => {
      this.sessions.set(sessionId, new ProtocolSession(this, sessionId));
    });
    this.browser.on("Target.detachedFromTarget", ({ sessionId }) => this.endSession(sessionId));
  }

  /** From now on no event is heard, and no result of an earlier command or of a page. */
  stopListening(): void {
    this.isListening = false;
    this.calls.clear();
  }

  /** What the application still asks of the browser after this stays unanswered, as if its process had ended. */
  closeBrowser(): void {
    this.browser.post("Browser.close");
    this.isClosed = true;
  }

  session(id: string): ProtocolSession | undefined {
    return this.sessions.get(id);
  }

  call<Result>(sessionId: string | undefined, method: string, params?: object): Promise<Result> {
    if (!this.sessions.has(sessionId))
      return Promise.reject(new ProtocolError(`${method}: the page is gone`));
    return new Promise((resolve, reject) => {
      const id = ++this.lastId;
      this.calls.set(id, { method, sessionId, resolve, reject });
      this.output.write(`${JSON.stringify({ id, sessionId, method, params })}\0`);
    });
  }

  private receive(message: Incoming): void {
    const { id, sessionId, result, error } = message;
    if (this.isClosed || (!this.isListening && (id === undefined || sessionId !== undefined))) return;
    if (id === undefined) {
      this.sessions.get(sessionId)?.deliver(message);
      return;
    }
    const call = this.calls.get(id);
    this.calls.delete(id);
    if (error) call?.reject(new ProtocolError(`${call.method}: ${error.message}`));
    else call?.resolve(result);
  }

  private endSession(sessionId: string): void {
    this.sessions.delete(sessionId);
    for (const [id, call] of this.calls) {
      if (call.sessionId !== sessionId) continue;
      this.calls.delete(id);
      call.reject(new ProtocolError(`${call.method}: the page is gone`));
    }
  }
}
