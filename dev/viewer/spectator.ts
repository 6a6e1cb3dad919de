import type { WebSocket } from "ws";
import type { Update } from "./protocol.ts";

/** One open viewer page. While it is behind, each new picture of a view replaces the one that is waiting. */
export class Spectator {
  private readonly socket: WebSocket;
  private readonly waiting = new Map<number, Buffer>();
  private isSending = false;

  constructor(socket: WebSocket) {
    this.socket = socket;
  }

  tell(update: Update): void {
    this.socket.send(JSON.stringify(update));
  }

  show(contentsId: number, png: Buffer): void {
    this.waiting.set(contentsId, png);
    if (!this.isSending) this.sendNext();
  }

  private sendNext(): void {
    const [next] = this.waiting;
    this.isSending = next !== undefined;
    if (!next) return;
    const [contentsId, png] = next;
    this.waiting.delete(contentsId);
    const header = Buffer.alloc(4);
    header.writeUInt32BE(contentsId);
    this.socket.send(Buffer.concat([header, png]), () => this.sendNext());
  }
}
