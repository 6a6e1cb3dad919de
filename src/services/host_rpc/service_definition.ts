/*
 * Turns a service declaration and an object that implements it into a descriptor for the registry
 * and a capability record of what is on offer. defineService pairs each declared method with the
 * server's function of that name and lets defineMethod wrap it as an exec or a channel method. The
 * two register functions pass the descriptor on; one hands the capabilities back to its caller,
 * the other drops them.
 */
import { checkArgument } from "#base/preconditions.ts";
import type {
  Capabilities,
  ChannelMethod,
  Server,
  Service,
  UnaryMethod,
} from "#schemas/host_services/declaration.ts";
import type { RpcServiceRegistry } from "./peer/registry.ts";
import {
  type ChannelMethodDefinition,
  type ServiceDescriptor,
  type ServiceMethodDefinition,
  ServiceMethodType,
} from "./peer/service_descriptor.ts";

export interface ServiceDefinition<S extends Service> {
  readonly capabilities: Capabilities<S>;
  readonly descriptor: ServiceDescriptor;
}

export type ServiceRegistrar = Pick<RpcServiceRegistry, "registerService">;

/** Binds a server to its service. A method that the server lacks is neither served nor listed. */
export function defineService<S extends Service>(service: S, server: Server<S>): ServiceDefinition<S> {
  const { serviceName } = service;
  const methods: ServiceMethodDefinition[] = [];
  for (const [methodName, method] of Object.entries(service.methods)) {
    const handler: unknown = Reflect.get(server, methodName);
    // A method of kind "unserved" is left out even when the server has a function for it, and then
    // has to be optional like a lacking one.
    if (typeof handler === "function" && method.kind !== "unserved")
      methods.push(defineMethod(methodName, method, handler.bind(server)));
    else checkArgument(method.isOptional, "The server of {} lacks the method {}.", serviceName, methodName);
  }
  return {
    capabilities: listMethods(
      service,
      methods.map(({ methodName }) => methodName),
    ),
    descriptor: { serviceName, methods },
  };
}

/** The capability record that offers these methods, the required ones among them, under their own names. */
export function listMethods<S extends Service>(
  { serviceName }: S,
  methodNames: readonly string[],
): Capabilities<S> {
  // For "EchoService" with ["echo"] this gives { serviceName: "EchoService", echo: "echo" }.
  return { serviceName, ...Object.fromEntries(methodNames.map((name) => [name, name])) } as Capabilities<S>;
}

export function registerServiceDefinition<S extends Service>(
  registry: ServiceRegistrar,
  { descriptor, capabilities }: ServiceDefinition<S>,
): Capabilities<S> {
  registry.registerService(descriptor);
  return capabilities;
}

/** Lets the host call a service of this page. */
export function registerGuestService<S extends Service>(
  registry: ServiceRegistrar,
  service: S,
  server: Server<S>,
): void {
  registry.registerService(defineService(service, server).descriptor);
}

function defineMethod(
  methodName: string,
  method: UnaryMethod | ChannelMethod,
  methodHandler: ChannelMethodDefinition["methodHandler"] & ((request: unknown) => unknown),
): ServiceMethodDefinition {
  if (method.kind === "unary") {
    return {
      type: ServiceMethodType.EXEC,
      methodName,
      methodHandler,
      deserializeRequest: method.request.deserialize,
      // A handler that returns undefined is answered with an empty object. The default does not
      // apply to null, which reaches the serializer.
      serializeResponse: (response = {}) => method.response.serialize(response),
    };
  }
  return {
    type: ServiceMethodType.CHANNEL,
    methodName,
    methodHandler,
    deserializeInitialRequest: method.request.deserialize,
    deserializeInboundPayload: method.toServer.deserialize,
    serializeOutboundPayload: method.toClient.serialize,
  };
}
