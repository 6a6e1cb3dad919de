/** A message in its JSON form, with one-letter keys. */
export type Wire = { readonly [key: string]: unknown };

export interface Channel {
  /** What the host has sent so far. */
  readonly received: Wire[];
  /** Set once the host has ended its side: "complete", or the error's message. */
  ended?: string;
  send(payload: Wire): void;
  complete(): void;
}

export type ChannelListener = (payload: Wire, channel: Channel) => void;

interface ElectronBridge {
  requestMessagePort(token: string): void;
  onPageBuildIdentityReady(identity: string): void;
}

const CALL_ERRORS: Record<string, string> = {
  A: "UNKNOWN",
  B: "BRIDGE_UNRESPONSIVE",
  C: "SERVICE_NOT_FOUND",
  D: "METHOD_NOT_FOUND",
  E: "METHOD_SERIALIZATION_ERROR",
  F: "METHOD_EXECUTION_ERROR",
  G: "BRIDGE_GONE",
};
const FROM_CLIENT = "B";

const isWire = (value: unknown): value is Wire => typeof value === "object" && value !== null;

/** The record under a key, or an empty one. */
export function nested(wire: Wire, key: unknown): Wire {
  const value = wire[String(key)];
  return isWire(value) ? value : {};
}

export function nestedList(wire: Wire, key: string): Wire[] {
  return Object.values(nested(wire, key)).filter(isWire);
}

/** The page's end of the bridge. It only calls: it serves nothing but health checks. */
export class Connection {
  private readonly port: MessagePort;
  private readonly awaited = new Map<unknown, (response: Wire) => void>();
  private readonly channels = new Map<unknown, { channel: Channel; listener?: ChannelListener }>();

  constructor(port: MessagePort) {
    this.port = port;
    port.onmessage = ({ data }) => this.receive(data);
    port.postMessage({ "A?": "R" });
  }

  /** Rejects with the error's type and message, as in "METHOD_NOT_FOUND: ...". */
  call(service: string, method: string, request: Wire = {}): Promise<Wire> {
    return new Promise((resolve, reject) => {
      this.request("K", service, method, request, (response) => {
        if (response.b) reject(new Error(`${CALL_ERRORS[String(response.b)]}: ${response.c}`));
        else resolve(nested(response, response.d));
      });
    });
  }

  openChannel(
    service: string,
    method: string,
    request: Wire = {},
    listener?: ChannelListener,
  ): Promise<Channel> {
    return new Promise((resolve, reject) => {
      this.request("S", service, method, request, ({ b: id, c: code, d: message }) => {
        if (code) return reject(new Error(`The channel was refused (${code}): ${message}`));
        const channel: Channel = {
          received: [],
          send: (data) => this.port.postMessage({ "A?": "U", a: id, b: "data", d: FROM_CLIENT, data }),
          complete: () => this.port.postMessage({ "A?": "V", a: id, d: FROM_CLIENT }),
        };
        this.channels.set(id, { channel, listener });
        resolve(channel);
      });
    });
  }

  private request(
    kind: string,
    service: string,
    method: string,
    data: Wire,
    onResponse: (response: Wire) => void,
  ) {
    const id = crypto.randomUUID();
    this.awaited.set(id, onResponse);
    this.port.postMessage({ "A?": kind, a: id, b: service, c: method, d: "data", data });
  }

  private receive(envelope: Wire): void {
    const id = envelope.a;
    const open = this.channels.get(id);
    switch (envelope["A?"]) {
      case "L": // The answer to a call
      case "T": // The answer to a channel request
        this.awaited.get(id)?.(envelope);
        this.awaited.delete(id);
        break;
      case "U": // A channel's payload
        open?.channel.received.push(nested(envelope, envelope.b));
        open?.listener?.(nested(envelope, envelope.b), open.channel);
        break;
      case "V": // A channel completed
      case "W": // A channel failed
        if (open) open.channel.ended = String(envelope.c ?? "complete");
        this.channels.delete(id);
        break;
      case "O": // A health check
        this.port.postMessage({ "A?": "P", a: id });
        break;
      case "Q":
        console.error(`The host could not read a message: ${id}`);
        break;
    }
  }
}

/** Gives nothing in an ordinary browser. */
export async function connect(pageName: string): Promise<Connection | undefined> {
  const bridge: ElectronBridge | undefined = Reflect.get(window, "ElectronBridge");
  if (!bridge) return undefined;
  bridge.onPageBuildIdentityReady(JSON.stringify({ stack: pageName, version: "1", releaseName: "local" }));

  const token = crypto.randomUUID();
  const { promise, resolve } = Promise.withResolvers<MessagePort>();
  const onMessage = ({ data, ports: [port] }: MessageEvent) => {
    if (data === token && port) resolve(port);
  };
  window.addEventListener("message", onMessage);
  bridge.requestMessagePort(token);
  const port = await promise;
  window.removeEventListener("message", onMessage);
  return new Connection(port);
}
