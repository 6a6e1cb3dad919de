import { randomBytes, timingSafeEqual } from "node:crypto";
import { once } from "node:events";
import { createServer, type IncomingMessage, type ServerResponse } from "node:http";
import { join } from "node:path";
import { type WebSocket, WebSocketServer } from "ws";
import type { Reply } from "../service/http/reply.ts";
import { FONT_FILE, webFile, webFileIn } from "../service/http/web_files.ts";

const DEV_FOLDER = join(import.meta.dirname, "..");

function findFile(path: string): Promise<Reply | undefined> {
  if (path === "") return webFile(join(import.meta.dirname, "web/index.html"));
  if (path === "service/inter.woff2") return webFile(FONT_FILE);
  return webFileIn(DEV_FOLDER, path);
}

/**
 * Serves the viewer's page and its socket on a loopback port. Whoever can use them controls the application,
 * and any local program or web page can reach the port, so every address begins with a secret.
 */
export async function startGuardedServer(onConnection: (socket: WebSocket) => void) {
  const prefix = Buffer.from(`/${randomBytes(16).toString("hex")}/`);

  /** The rest of the path, if the request knows the secret. */
  function admit({ url = "" }: IncomingMessage): string | undefined {
    const start = Buffer.from(url).subarray(0, prefix.length);
    return start.length === prefix.length && timingSafeEqual(start, prefix)
      ? url.slice(prefix.length)
      : undefined;
  }

  async function serve(request: IncomingMessage, response: ServerResponse): Promise<void> {
    const path = admit(request);
    const reply = path === undefined ? undefined : await findFile(path);
    response
      .writeHead(reply ? 200 : 404, { ...reply?.headers, "referrer-policy": "no-referrer" })
      .end(reply?.body);
  }

  const server = createServer((request, response) => {
    serve(request, response).catch((error) => response.writeHead(500).end(String(error)));
  });
  const sockets = new WebSocketServer({
    server,
    verifyClient: ({ req }: { req: IncomingMessage }) => admit(req) === "socket",
  });
  sockets.on("connection", onConnection);

  await once(server.listen(0, "127.0.0.1"), "listening");
  const address = server.address();
  if (typeof address !== "object" || !address) throw new Error("The viewer has no port.");

  return {
    url: `http://127.0.0.1:${address.port}${prefix}`,
    async close(): Promise<void> {
      for (const socket of sockets.clients) socket.terminate();
      server.closeAllConnections();
      await new Promise((resolve) => server.close(resolve));
    },
  };
}
