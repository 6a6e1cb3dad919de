import { setTimeout } from "node:timers/promises";
import { flagsOnTheWire } from "./data/flags.ts";
import { createCertificate } from "./http/certificate.ts";
import { failure } from "./http/reply.ts";
import type { ServiceRequest } from "./http/request.ts";
import { compilePattern, type Handler, Router } from "./http/router.ts";
import { LoopbackServer } from "./http/server.ts";
import { FEATURES } from "./routes/features.ts";
import { createState, type ServiceOptions, type ServiceState } from "./state.ts";

export const BASE_URL = "https://www.pelko.example";

/** Takes a route or a switch away again. */
type Undo = () => void;

/** The running service. Patterns are those of `Routes`; a route or switch added later is tried first. */
export interface Service {
  readonly port: number;
  readonly spkiHash: string;
  /** Make Chromium or Electron reach this service under every `.example` name, and nothing else. */
  readonly chromiumSwitches: readonly string[];
  readonly state: ServiceState;
  /** The request log, oldest first and without preflights. */
  requests(pattern?: string): ServiceRequest[];
  clearRequests(): void;
  route(pattern: string, handler: Handler): Undo;
  /** Answers with a status, for ever or a number of times. */
  failWith(pattern: string, status: number, times?: number): Undo;
  delay(pattern: string, ms: number): Undo;
  /** Keeps requests waiting until the returned function is called. */
  hold(pattern: string): Undo;
  /** During an outage every connection is reset, open ones included. */
  setOutage(isDown: boolean): void;
  /** The flags and experiments as the application keeps them once it has fetched them. */
  storedFlags(): { A: object; B: object };
  close(): Promise<void>;
}

export async function startService(options: ServiceOptions = {}): Promise<Service> {
  const state = createState(options);
  const router = new Router();
  for (const routesOf of FEATURES.toReversed()) router.prepend(routesOf(state));
  const route: Service["route"] = (pattern, handler) => router.prepend({ [pattern]: handler });

  let log: ServiceRequest[] = [];
  const certificate = await createCertificate();
  const server = new LoopbackServer(certificate, async (request) => {
    log.push(request);
    return (await router.handle(request)) ?? failure(404, "not found");
  });
  const port = await server.listen();

  return {
    port,
    spkiHash: certificate.spkiHash,
    chromiumSwitches: [
      `--host-resolver-rules=MAP *.example 127.0.0.1:${port},MAP * ~NOTFOUND,EXCLUDE 127.0.0.1,EXCLUDE localhost`,
      `--ignore-certificate-errors-spki-list=${certificate.spkiHash}`,
      "--no-proxy-server",
    ],
    state,
    requests: (pattern = "/*") => log.filter(compilePattern(pattern)),
    clearRequests: () => {
      log = [];
    },
    route,
    failWith: (pattern, status, times = Number.POSITIVE_INFINITY) => {
      let remaining = times;
      return route(pattern, () => (remaining-- > 0 ? failure(status) : undefined));
    },
    delay: (pattern, ms) => route(pattern, () => setTimeout(ms, undefined, { ref: false })),
    hold: (pattern) => {
      const { promise, resolve } = Promise.withResolvers<undefined>();
      const remove = route(pattern, () => promise);
      return () => {
        remove();
        resolve(undefined);
      };
    },
    setOutage: (isDown) => server.setDown(isDown),
    storedFlags: () => ({ A: flagsOnTheWire(state.flags), B: state.experiments }),
    close: () => server.close(),
  };
}
