import { checkExists } from "#base/preconditions.ts";
import type { Latency } from "#pages/platform/fakes/fake_latency.ts";
import { DATA_PROPERTY_NAME } from "#schemas/bridge/envelopes.ts";
import type { ExecOptions, HostRpcService } from "#services/host_rpc/host_rpc_service.ts";
import type { RpcServiceRegistry } from "#services/host_rpc/peer/registry.ts";

declare global {
  interface Window {
    /** Where the frames of the harness find their host. */
    fakeHostRpcServer?: HostRpcService;
  }
}

/** A host that logs every call and does nothing. */
export class FakeHostRpcClient implements HostRpcService {
  constructor(private readonly latency: Latency) {}

  async exec(serviceName: string, methodName: string, payload: object): Promise<object> {
    await this.latency();
    console.log(
      `FakeHostRpcClient::exec(serviceName:${serviceName}, methodName:${methodName}, args:${JSON.stringify(payload)})`,
    );
    return {};
  }
}

/** Hands calls straight to a registry. A handler's failure is reported there, and the caller gets an empty answer. */
class FakeHostRpcServer implements HostRpcService {
  constructor(private readonly registry: RpcServiceRegistry) {}

  async exec(
    serviceName: string,
    methodName: string,
    payload: object,
    options?: ExecOptions,
  ): Promise<object> {
    const { data } = await this.registry.handleRequest2(
      {
        type: "EXEC_REQUEST",
        id: "Irrelevant.",
        serviceName,
        methodName,
        dataPropertyName: DATA_PROPERTY_NAME,
        ...options,
      },
      payload,
    );
    return data;
  }

  requestChannel(serviceName: string, methodName: string): never {
    throw new Error(`Not implemented: the harness cannot open the channel ${serviceName}::${methodName}.`);
  }
}

/** Serves the registry's services to the frames of this page. */
export function createFakeHostRpcServer(registry: RpcServiceRegistry): void {
  window.fakeHostRpcServer = new FakeHostRpcServer(registry);
}

export function getParentHostRpcServer(): HostRpcService {
  return checkExists(window.parent.fakeHostRpcServer, "Expected the parent page to be the harness");
}
