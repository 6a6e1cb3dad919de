import { map, type Observable } from "rxjs";
import type {
  Callers,
  Capabilities,
  ChannelMethod,
  Service,
  UnaryMethod,
} from "#schemas/host_services/declaration.ts";
import { formatTraceparent, type Span, SpanStatus } from "#services/telemetry/tracing/span.ts";
import type { Tracer } from "#services/telemetry/tracing/tracer.ts";
import type { ExecOptions, HostRpcService } from "./host_rpc_service.ts";
import { listMethods } from "./service_definition.ts";

export interface CallOptions {
  /** With a traced client, the call becomes a child of this span, and the server may continue the trace. */
  parentSpan?: Span;
}

/** What calls a service. An optional method is absent unless it is offered. Methods can be passed around alone. */
export type Client<S extends Service> = Callers<S, CallOptions>;

export interface ClientTracing {
  tracer: Pick<Tracer, "startSpan">;
  spanName(methodName: string): string;
}

interface MethodAddress {
  hostRpcService: HostRpcService;
  serviceName: string;
  methodName: string;
}

/** Calls go by the names in the capability record, since a host is free to register others than ours. */
export function createClient<S extends Service>(
  service: S,
  hostRpcService: HostRpcService,
  capabilities: Capabilities<S>,
  tracing?: ClientTracing,
): Client<S> {
  const client: Record<string, unknown> = {};
  for (const [name, method] of Object.entries(service.methods)) {
    const methodName: unknown = Reflect.get(capabilities, name);
    if (typeof methodName !== "string") continue;
    const address = { hostRpcService, serviceName: capabilities.serviceName, methodName };
    if (method.kind === "unary") client[name] = createHostRpcMethod(address, method, tracing);
    else if (method.kind === "channel" && hostRpcService.requestChannel)
      client[name] = createChannelMethod(hostRpcService.requestChannel, address, method);
  }
  // The members were made from the declaration, which the compiler cannot follow.
  return client as Client<S>;
}

/** A client for a peer that is known to serve every method, and so is not asked for its capabilities. */
export function createGuestClient<S extends Service>(
  service: S,
  hostRpcService: HostRpcService,
): Required<Client<S>> {
  return createClient(
    service,
    hostRpcService,
    listMethods(service, Object.keys(service.methods)),
  ) as Required<Client<S>>;
}

function createHostRpcMethod(
  { hostRpcService, serviceName, methodName }: MethodAddress,
  method: UnaryMethod,
  tracing: ClientTracing | undefined,
) {
  async function call(request: unknown, options?: ExecOptions): Promise<unknown> {
    const payload = method.request.serialize(request);
    return method.response.deserialize(await hostRpcService.exec(serviceName, methodName, payload, options));
  }

  async function callInSpan(request: unknown, span: Span): Promise<unknown> {
    try {
      const response = await call(request, { traceContext: formatTraceparent(span) });
      span.end(SpanStatus.OK);
      return response;
    } catch (error) {
      span.end(SpanStatus.ERROR);
      throw error;
    }
  }

  return (request: unknown = {}, options?: CallOptions) =>
    tracing && options?.parentSpan
      ? callInSpan(request, tracing.tracer.startSpan(tracing.spanName(methodName), options.parentSpan))
      : call(request);
}

function createChannelMethod(
  requestChannel: NonNullable<HostRpcService["requestChannel"]>,
  { serviceName, methodName }: MethodAddress,
  { request, toServer, toClient }: ChannelMethod,
) {
  return (initial: unknown, outbound: Observable<unknown>) =>
    requestChannel(
      serviceName,
      methodName,
      request.serialize(initial),
      outbound.pipe(map(toServer.serialize)),
    ).pipe(map(toClient.deserialize));
}
