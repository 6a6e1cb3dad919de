import { createServer, type IncomingHttpHeaders, type Server } from "node:http";
import { AGENT_EXIT_PATH, type AgentConfig } from "#schemas/agent/agent_config.ts";

const LISTEN_RETRIES = 3;
const LISTEN_RETRY_DELAY_MS = 1000;

export enum ExitStatus {
  ASKED_TO_EXIT = 0,
  CANNOT_LISTEN = 1,
  PORT_IN_USE = 2,
}

/**
 * Answers the pings by which the service's pages, in the user's browser, learn that the application is installed.
 * Anyone else gets no answer at all.
 */
export function availabilityCheckAgent(
  { allowedOrigins, port }: AgentConfig,
  exit: (status: ExitStatus) => void,
): Server {
  const server = createServer(({ url, headers, socket }, response) => {
    const allowedOrigin = allowedOrigins.find((origin) => origin === headers.origin);
    if (url === AGENT_EXIT_PATH && isToLoopback(headers) && (allowedOrigin || !isFromBrowser(headers))) {
      response.end(() => stop(ExitStatus.ASKED_TO_EXIT));
    } else if (allowedOrigin) {
      response
        .writeHead(200, { "Access-Control-Allow-Origin": allowedOrigin, "Content-Type": "text/plain" })
        .end();
    } else {
      socket.destroy();
    }
  });

  function stop(status: ExitStatus) {
    server.close();
    exit(status);
  }

  const listen = () => server.listen(port, "localhost");
  let retries = 0;
  server.on("error", ({ code }: NodeJS.ErrnoException) => {
    if (code !== "EADDRINUSE") stop(ExitStatus.CANNOT_LISTEN);
    else if (retries++ < LISTEN_RETRIES) setTimeout(listen, LISTEN_RETRY_DELAY_MS);
    else stop(ExitStatus.PORT_IN_USE);
  });
  return listen();
}

/** A website can give this machine a name of its own, and to such a name browsers send no "Sec-Fetch-Site". */
function isToLoopback({ host = "" }: IncomingHttpHeaders): boolean {
  return /^(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/i.test(host);
}

/** A request for an image or a link has no origin, but no page can keep its browser from sending "Sec-Fetch-Site". */
function isFromBrowser(headers: IncomingHttpHeaders): boolean {
  return ["origin", "referer", "sec-fetch-site"].some((name) => name in headers);
}
