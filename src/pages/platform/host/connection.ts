/*
 * Obtains a message port from the preload script and wraps it in a message bus. The page sends a
 * fresh nonce through the bridge and waits for a window message that carries the same nonce and
 * exactly one port. `findPortRequester` tells whether a usable bridge is there, and
 * `HostRpcConnection` needs it to be there before it can start.
 */
import { withTimeout } from "#base/async/timers.ts";
import { isObject } from "#base/guards.ts";
import { uuidV4 } from "#base/ids.ts";
import { checkExists, checkState } from "#base/preconditions.ts";
import { ConnectionState, type ElectronBridge } from "#services/host_rpc/electron_bridge.ts";
import { MessagePortMessageBus } from "#services/host_rpc/message_bus.ts";

const PORT_TIMEOUT_MS = 5000;

type PortListener = (event: Pick<MessageEvent, "data" | "ports">) => void;

/** What the handshake needs of the page's window. */
export interface BridgeWindow {
  /**
   * Partial, since the object may exist without `requestMessagePort`; `findPortRequester` then
   * returns undefined, as it does with no bridge.
   */
  readonly ElectronBridge?: Partial<ElectronBridge>;
  addEventListener(type: "message", listener: PortListener): void;
  removeEventListener(type: "message", listener: PortListener): void;
}

export class UnexpectedPortCountError extends Error {
  override readonly name = "UnexpectedPortCountError";
}

export class PortRequestTimeoutError extends Error {
  override readonly name = "PortRequestTimeoutError";
}

export function findPortRequester({
  ElectronBridge: bridge,
}: BridgeWindow): ((nonce: string) => void) | undefined {
  // Bound, so that the caller can call it as a plain function without losing the bridge as `this`.
  return isObject(bridge) && typeof bridge.requestMessagePort === "function"
    ? bridge.requestMessagePort.bind(bridge)
    : undefined;
}

/** One attempt to get the page's port from the preload script. */
export class HostRpcConnection {
  private state = ConnectionState.READY;

  constructor(private readonly deps: { window: BridgeWindow }) {}

  async establishConnection(): Promise<{ messageBus: MessagePortMessageBus }> {
    checkState(this.state === ConnectionState.READY, "establishConnection has already been called.");
    // Set before the first await, so a second call fails even while the first is pending. Nothing
    // sets it back, so a failed attempt needs a new instance.
    this.state = ConnectionState.REQUESTING_CONNECTION;
    return { messageBus: new MessagePortMessageBus(await this.requestPort()) };
  }

  private async requestPort(): Promise<MessagePort> {
    const { window } = this.deps;
    const request = checkExists(findPortRequester(window));
    const nonce = uuidV4();
    const { promise, resolve, reject } = Promise.withResolvers<MessagePort>();
    const listener: PortListener = ({ data, ports }) => {
      // Other messages reach the same window; they are passed over and the wait goes on.
      if (data !== nonce) return;
      if (ports[0] && ports.length === 1) resolve(ports[0]);
      else reject(new UnexpectedPortCountError());
    };

    // Listening starts before the request, because the answer may be posted while `request` is
    // still running.
    window.addEventListener("message", listener);
    try {
      request(nonce);
      // The `await` keeps the `finally` block from running until the wait is over; without it the
      // listener would be removed at once and a later answer missed.
      return await withTimeout(promise, PORT_TIMEOUT_MS, () => {
        throw new PortRequestTimeoutError();
      });
    } finally {
      window.removeEventListener("message", listener);
    }
  }
}
