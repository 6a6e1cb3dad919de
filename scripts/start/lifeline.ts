import { once } from "node:events";
import { copyFileSync } from "node:fs";
import { createServer } from "node:net";
import { join } from "node:path";
import { isObject } from "#base/guards.ts";
import { checkState } from "#base/preconditions.ts";

/** The main script that holds the application's end of the line. */
export const LIFELINE_MAIN = "lifeline_main.cjs";

/**
 * A connection whose end asks the application to quit, also when the launcher is killed.
 * Windows has no signal that could: each of them ends a process on the spot.
 */
export async function openLifeline(appFolder: string) {
  copyFileSync(join(import.meta.dirname, LIFELINE_MAIN), join(appFolder, LIFELINE_MAIN));
  const isCut = Promise.withResolvers<void>();
  const server = createServer((socket) => {
    // An application that ends by itself may reset the connection.
    socket.on("error", () => socket.destroy());
    void isCut.promise.then(() => socket.end());
  });
  await once(server.listen(0, "127.0.0.1").unref(), "listening");
  const address = server.address();
  checkState(isObject(address));
  return { env: { PELKO_LIFELINE_PORT: String(address.port) }, cut: () => isCut.resolve() };
}
