import { once } from "node:events";
import type { Server } from "node:net";
import { onTestFinished } from "vitest";
import { checkState } from "../preconditions.ts";

/** Waits for a server that was just told to listen, and closes it after the test. */
export async function listeningPort(server: Server): Promise<number> {
  onTestFinished(() => void server.close());
  await once(server, "listening");
  const address = server.address();
  checkState(typeof address === "object" && address !== null);
  return address.port;
}
