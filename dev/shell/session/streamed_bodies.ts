import type { IncomingMessage, ServerResponse } from "node:http";
import { PassThrough } from "node:stream";
import { buffer } from "node:stream/consumers";
import { toWebStream } from "../net/web_stream.ts";

/**
 * The browser streams no request body to a plain HTTP server. So a page sends such a body in requests of their
 * own, a piece at a time and an empty one last, and here they are joined again.
 */
export class StreamedBodies {
  /** By an id of the page's choice. The request and its first piece may come in either order. */
  private readonly bodies = new Map<string, PassThrough>();

  /** The body ends in an error when its request is answered or abandoned before it is whole. */
  read(id: string, response: ServerResponse): ReadableStream<Uint8Array> {
    const body = this.bodyOf(id);
    response.once("close", () => {
      this.bodies.delete(id);
      if (!body.writableEnded) body.destroy();
    });
    return toWebStream(body);
  }

  /** Settles when there is room for the next piece. */
  async append(id: string, request: IncomingMessage): Promise<void> {
    const piece = await buffer(request);
    const body = this.bodyOf(id);
    if (piece.length === 0) body.end();
    else await new Promise((resolve) => body.write(piece, resolve));
  }

  private bodyOf(id: string): PassThrough {
    const body = this.bodies.get(id) ?? new PassThrough({ objectMode: true, highWaterMark: 1 });
    this.bodies.set(id, body);
    return body;
  }
}
