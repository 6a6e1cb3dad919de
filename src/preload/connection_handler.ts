import { checkState } from "#base/preconditions.ts";
import { ConnectionState } from "#services/host_rpc/electron_bridge.ts";
import { type MessageBus, MessagePortMessageBus } from "#services/host_rpc/message_bus.ts";

/** Hands the page its port, once, and from then on relays between that port and the host, unread. */
export class PreloadConnectionHandler {
  private state = ConnectionState.READY;

  constructor(private readonly deps: { window: Pick<Window, "postMessage">; hostBus: MessageBus }) {}

  handleRequestMessagePort(token: unknown): void {
    checkState(this.state === ConnectionState.READY, "Only one connection is allowed per page load.");
    const { window, hostBus } = this.deps;
    const { port1, port2 } = new MessageChannel();
    // "/" stands for the window's own origin, even for a local page, whose origin has no text to name it by.
    window.postMessage(token, "/", [port2]);
    this.state = ConnectionState.CONNECTED;

    const pageBus = new MessagePortMessageBus(port1);
    pageBus.setListener((message) => hostBus.postMessage(message));
    hostBus.setListener((message) => pageBus.postMessage(message));
  }
}
