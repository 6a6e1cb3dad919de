import { delay } from "#base/async/timers.ts";
import { checkExists } from "#base/preconditions.ts";
import type { MessageBus } from "#services/host_rpc/message_bus.ts";
import { type BridgeOptions, KivoBridge } from "#services/host_rpc/peer/kivo_bridge.ts";
import type { RpcServiceRegistry } from "#services/host_rpc/peer/registry.ts";
import { type BridgeWindow, findPortRequester, HostRpcConnection } from "./connection.ts";

export interface HostRpcClient {
  hostRpcService: KivoBridge;
  /** Holds the services that the page serves to the host. */
  rpcServiceRegistry: RpcServiceRegistry;
  messageBus: MessageBus;
}

export interface PageHostRpcInstallOptions
  extends Pick<BridgeOptions, "errorService" | "streamLibrary" | "tracer"> {
  window: BridgeWindow;
  /** How often to look for the preload script's bridge. */
  maxAttempts?: number;
  /** How many of those looks count as made already. */
  attempt?: number;
}

/** Connects the page to its host, which it may do once per load. */
export async function installHostRpcClient(options: PageHostRpcInstallOptions): Promise<HostRpcClient> {
  return checkExists(await tryInstallHostRpcClient(options), "failed to install a host RPC client");
}

/** Resolves to nothing if no bridge shows up. A failed handshake is not repeated, since only one is allowed. */
async function tryInstallHostRpcClient({
  window,
  maxAttempts = 4,
  attempt = 0,
  ...bridgeOptions
}: PageHostRpcInstallOptions): Promise<HostRpcClient | undefined> {
  for (let look = attempt + 1; look <= maxAttempts; look++) {
    if (findPortRequester(window)) {
      const { messageBus } = await new HostRpcConnection({ window }).establishConnection();
      const bridge = new KivoBridge({ ...bridgeOptions, messageBus });
      bridge.notifyServerReady();
      return { hostRpcService: bridge, rpcServiceRegistry: bridge.registry, messageBus };
    }
    await delay(1000 * look ** 2);
  }
  return undefined;
}
