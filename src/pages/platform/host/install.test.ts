/*
 * Runs the whole install path, from the search for the bridge to the first message on the port,
 * against a fake window and fake timers. One test follows a connection that succeeds late, and the
 * table lists the ways to fail with the time each takes.
 */
import { once } from "node:events";
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import type { BridgeWindow } from "./connection.ts";
import { installHostRpcClient } from "./install.ts";

type Listener = Parameters<BridgeWindow["addEventListener"]>[1];

class PageWindow implements BridgeWindow {
  ElectronBridge: BridgeWindow["ElectronBridge"];
  readonly listeners = new Set<Listener>();

  addEventListener = (_type: string, listener: Listener) => this.listeners.add(listener);
  removeEventListener = (_type: string, listener: Listener) => this.listeners.delete(listener);

  post(data: unknown, ...ports: MessagePort[]): void {
    // Delivers synchronously, so an answer posted from within `requestMessagePort` arrives before
    // that call has returned.
    for (const listener of this.listeners) listener({ data, ports });
  }
}

const install = (window: PageWindow) =>
  installHostRpcClient({ window, errorService: new RecordingErrorService() });

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it("finds a bridge that comes late, takes only the port with its nonce, and announces itself", async () => {
  const window = new PageWindow();
  const { port1, port2 } = new MessageChannel();
  const installed = install(window);
  // Looks fall at 0, 1000 and 5000 ms, as the waits between them are 1000 and 4000 ms. The bridge
  // appears at 3000 ms, so it is first seen at 3000 + 1999 + 1 = 5000 ms.
  await vi.advanceTimersByTimeAsync(3000);
  const requestMessagePort = vi.fn((nonce) => {
    // If this port were taken, the announcement would never reach `port1`.
    window.post("another text", new MessageChannel().port1);
    window.post(nonce, port2);
  });
  window.ElectronBridge = { requestMessagePort };

  await vi.advanceTimersByTimeAsync(1999);
  expect(requestMessagePort).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  await installed;
  expect(await once(port1, "message")).toEqual([{ "A?": "R" }]);
  port1.close();
});

// With no bridge, the four waits of 1, 4, 9 and 16 seconds add up to 30,000 ms. A bridge that
// never answers fails after the port timeout, and a wrong number of ports fails at once.
it.each<[string, number, ((window: PageWindow, nonce: unknown) => void) | undefined]>([
  ["Error: failed to install a host RPC client", 30_000, undefined],
  ["PortRequestTimeoutError", 5000, () => {}],
  ["UnexpectedPortCountError", 0, (window, nonce) => window.post(nonce)],
  [
    "UnexpectedPortCountError",
    0,
    (window, nonce) => window.post(nonce, new MessageChannel().port1, new MessageChannel().port1),
  ],
])("fails with %s after %d ms", async (error, ms, answer) => {
  const window = new PageWindow();
  window.ElectronBridge = answer && { requestMessagePort: (nonce) => answer(window, nonce) };
  const start = Date.now();
  // The handler is attached before the timers run, so the rejection is caught when it happens and
  // the elapsed time is read at that moment.
  const failure = install(window).catch((thrown) => [String(thrown), Date.now() - start]);
  await vi.runAllTimersAsync();
  expect(await failure).toEqual([error, ms]);
  expect(window.listeners.size).toBe(0);
});
