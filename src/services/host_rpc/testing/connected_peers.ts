import { Subject } from "rxjs";
import type { Server, Service } from "#schemas/host_services/declaration.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { type Client, createGuestClient } from "../client.ts";
import type { MessageBus } from "../message_bus.ts";
import { type BridgeOptions, KivoBridge } from "../peer/kivo_bridge.ts";
import { registerGuestService } from "../service_definition.ts";

/** Delivers copies, in order and never at once. It uses no timers, so it also works under a fake clock. */
export class MemoryMessageBus implements MessageBus {
  /** All that was posted, whether or not there is a peer. */
  readonly posted: unknown[] = [];
  peer: MemoryMessageBus | undefined;
  private listener: ((message: unknown) => void) | undefined;
  private destroyListener: (() => void) | undefined;

  setListener(listener: (message: unknown) => void): void {
    this.listener = listener;
  }

  setDestroyListener(listener: () => void): void {
    this.destroyListener = listener;
  }

  postMessage(message: unknown): void {
    const copy = structuredClone(message);
    const { peer } = this;
    this.posted.push(copy);
    queueMicrotask(() => peer?.receive(copy));
  }

  /** Hands the listener a message, as if the peer had sent it. */
  receive(message: unknown): void {
    this.listener?.(message);
  }

  destroyPeer(): void {
    if (this.peer) this.peer.peer = undefined;
    this.peer = undefined;
    this.destroyListener?.();
  }
}

/** A bridge that can stream, on a bus that leads nowhere until it is given a peer. */
export function createPeer(options: Partial<Omit<BridgeOptions, "messageBus" | "errorService">> = {}) {
  const bus = new MemoryMessageBus();
  const errors = new RecordingErrorService();
  const bridge = new KivoBridge({
    messageBus: bus,
    errorService: errors,
    streamLibrary: Subject,
    ...options,
  });
  return { bus, errors, bridge, registry: bridge.registry };
}

export function connectPeers(pageOptions?: Parameters<typeof createPeer>[0]) {
  const host = createPeer();
  const page = createPeer(pageOptions);
  host.bus.peer = page.bus;
  page.bus.peer = host.bus;
  return { host, page };
}

/** A client that reaches the server across a bridge. What the server lacks is answered with not-found. */
export function serve<S extends Service>(service: S, server: Server<S>): Required<Client<S>> {
  const { host, page } = connectPeers();
  registerGuestService(host.registry, service, server);
  return createGuestClient(service, page.bridge);
}
