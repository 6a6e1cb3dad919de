import { checkExists } from "#base/preconditions.ts";
import {
  HOST_SERVICES,
  type HostCapabilities,
  HostCapabilitiesService,
  type HostServiceServers,
} from "#schemas/host_services/capabilities/host_capabilities.ts";
import { defineService, registerServiceDefinition, type ServiceRegistrar } from "./service_definition.ts";

/** Offers a page the given services, and the one through which it learns which they are. Once per registry. */
export function registerHostServices(registry: ServiceRegistrar, servers: HostServiceServers): void {
  const services = buildHostCapabilities(registry, servers);
  registerServiceDefinition(
    registry,
    defineService(HostCapabilitiesService, { getCapabilities: () => ({ services }) }),
  );
}

function buildHostCapabilities(registry: ServiceRegistrar, servers: HostServiceServers): HostCapabilities {
  checkExists(servers.appHost);
  const capabilities: Record<string, unknown> = {};
  for (const service of HOST_SERVICES) {
    const server = servers[service.key];
    if (server)
      capabilities[service.key] = registerServiceDefinition(registry, defineService(service, server));
  }
  // Each key holds the record of its own service, which the compiler cannot follow through the loop.
  return capabilities as HostCapabilities;
}
