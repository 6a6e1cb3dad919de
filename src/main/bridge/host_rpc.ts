import { Subject } from "rxjs";
import { uuidV4 } from "#base/ids.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { MessageBus } from "#services/host_rpc/message_bus.ts";
import { BridgeHealthcheck } from "#services/host_rpc/monitoring/healthcheck.ts";
import { KivoBridge } from "#services/host_rpc/peer/kivo_bridge.ts";
import type { RpcServiceRegistry } from "#services/host_rpc/peer/registry.ts";

export interface HostRpc {
  /** Calls the services that the page serves. */
  rpcClient: KivoBridge;
  /** Holds the services that the page is offered. */
  rpcServiceRegistry: RpcServiceRegistry;
  /** Idle unless it is asked to check. */
  health: BridgeHealthcheck;
}

/** Makes the main process's end of the bridge to one window's page or one tab. It listens at once. */
export function createHostRpc({
  errorService,
  messageBus,
}: {
  errorService: Pick<ErrorService, "errorException" | "info">;
  messageBus: MessageBus;
}): HostRpc {
  const bridge = new KivoBridge({ errorService, messageBus, streamLibrary: Subject });
  const health = new BridgeHealthcheck({
    bridge,
    errorService,
    scheduler: { requestIdleCallback: (callback) => setImmediate(callback) },
    isProcessActive: () => true,
    sessionId: uuidV4(),
  });
  return { rpcClient: bridge, rpcServiceRegistry: bridge.registry, health };
}
