import { once } from "node:events";
import type { IncomingMessage, ServerResponse } from "node:http";
import { createServer, type Server } from "node:https";
import { Socket } from "node:net";
import { pipeline } from "node:stream/promises";
import type { Certificate } from "./certificate.ts";
import { failure, finishReply, preflight, type Reply } from "./reply.ts";
import { readRequest, type ServiceRequest } from "./request.ts";

type Answer = (request: ServiceRequest) => Promise<Reply>;

/** An HTTPS server on a free loopback port that can play dead without giving the port up. */
export class LoopbackServer {
  private readonly server: Server;
  private readonly answer: Answer;
  private readonly sockets = new Set<Socket>();
  private isDown = false;

  constructor({ key, cert }: Certificate, answer: Answer) {
    this.answer = answer;
    // Idle connections stay open: closing one races with a client that is about to reuse it.
    this.server = createServer({ key, cert, keepAliveTimeout: 0 }, (message, response) => {
      // A client that went away, or an answer that breaks off on purpose: either way the connection is over.
      this.serve(message, response).catch(() => response.destroy());
    });
    this.server.on("connection", (socket) => {
      if (socket instanceof Socket) this.admit(socket);
    });
  }

  /** Gives the port. */
  async listen(): Promise<number> {
    await once(this.server.listen(0, "127.0.0.1"), "listening");
    const address = this.server.address();
    if (typeof address !== "object" || !address) throw new Error("The service has no port.");
    return address.port;
  }

  setDown(isDown: boolean): void {
    this.isDown = isDown;
    if (isDown) for (const socket of this.sockets) socket.resetAndDestroy();
  }

  async close(): Promise<void> {
    for (const socket of this.sockets) socket.destroy();
    await new Promise((resolve) => this.server.close(resolve));
  }

  private admit(socket: Socket): void {
    this.sockets.add(socket);
    socket.once("close", () => this.sockets.delete(socket));
    if (this.isDown) socket.resetAndDestroy();
  }

  private async serve(message: IncomingMessage, response: ServerResponse): Promise<void> {
    const request = await readRequest(message);
    const reply = request.method === "OPTIONS" ? preflight(request) : await this.answerSafely(request);
    const { status = 200, headers = {}, body = "" } = finishReply(request, reply);
    response.statusCode = status;
    for (const [name, value] of Object.entries(headers))
      if (value !== undefined) response.setHeader(name, value);
    if (typeof body === "string" || body instanceof Uint8Array) response.end(body);
    else await pipeline(body, response);
  }

  private async answerSafely(request: ServiceRequest): Promise<Reply> {
    try {
      return await this.answer(request);
    } catch (error) {
      console.error(`The service failed at ${request.method} ${request.url}`, error);
      return failure(500, String(error));
    }
  }
}
