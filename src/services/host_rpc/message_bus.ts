/** The transport of one bridge connection. Messages are plain objects, which the transport copies. */
export interface MessageBus {
  setListener(listener: (message: unknown) => void): void;
  postMessage(message: unknown): void;
  /** Offered by a bus that can tell when the page on the other side is gone. */
  setDestroyListener?(listener: () => void): void;
}

/** What the message ports of pages and of Node have in common. */
export interface Port {
  postMessage(message: unknown): void;
  addEventListener(type: "message", listener: (event: { data: unknown }) => void): void;
  start(): void;
}

export class MessagePortMessageBus implements MessageBus {
  private listener: ((message: unknown) => void) | undefined;

  constructor(private readonly port: Port) {
    port.addEventListener("message", ({ data }) => this.listener?.(data));
  }

  /** Replaces the listener. The port queues what arrives until the first one is set. */
  setListener(listener: (message: unknown) => void): void {
    this.listener = listener;
    this.port.start();
  }

  postMessage(message: unknown): void {
    this.port.postMessage(message);
  }
}
