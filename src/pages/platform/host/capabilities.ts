/*
 * Asks the host for its offer and turns gaps in that offer into errors that name the service or
 * method. `getHostCapabilities` gets the answer and, when traced, records it on a span; the caller
 * then passes records or clients to the require functions. Those for methods go through
 * `checkMembers`, which narrows the type as well, so code after the check can use the members
 * without testing them again.
 */
import {
  type CapabilitiesOf,
  createCapabilitiesMessage,
  declareHostCapabilitiesService,
} from "#schemas/host_services/capabilities/capabilities_service.ts";
import type { HostService } from "#schemas/host_services/declaration.ts";
import { createGuestClient } from "#services/host_rpc/client.ts";
import type { HostRpcService } from "#services/host_rpc/host_rpc_service.ts";
import type { Span } from "#services/telemetry/tracing/span.ts";
import type { Tracer } from "#services/telemetry/tracing/tracer.ts";

/** Asks the host which of the given services it offers this page, and with which methods. */
export function getHostCapabilities<Services extends HostService = never>({
  hostRpcService,
  services,
  tracer,
  parentSpan,
}: {
  hostRpcService: HostRpcService;
  /** Besides `AppHostService`, which is always read. */
  services: readonly Services[];
  tracer?: Pick<Tracer, "runAsync">;
  parentSpan?: Span;
}): Promise<{ readonly services: CapabilitiesOf<Services> }> {
  const service = declareHostCapabilitiesService(createCapabilitiesMessage(services));
  const { getCapabilities } = createGuestClient(service, hostRpcService);
  // Tracing needs both a tracer and a parent span; with just one of them the call goes out
  // untraced.
  if (!tracer || !parentSpan) return getCapabilities();

  return tracer.runAsync("get_host_capabilities", parentSpan, async (span) => {
    const response = await getCapabilities();
    // A service that isn't offered yields an empty array, which `flatMap` drops, so only keys with
    // a record are counted.
    const offered = Object.entries(response.services).flatMap(([key, record]) => (record ? key : []));
    span.setAttribute("service_count", offered.length).setAttribute("services", offered.sort().join(","));
    return response;
  });
}

export class MissingCapabilityError extends Error {
  constructor(key: string) {
    super(`Capability for required service, \`${serviceTitle(key)}\`, is nullish.`);
  }
}

export class MissingCapabilityMethodError extends Error {
  constructor(key: string, methodName: string) {
    super(`Capability for required service method, \`${serviceTitle(key)}::${methodName}\`, is nullish.`);
  }
}

/**
 * Only the first letter changes: `analyticsV2` becomes `AnalyticsV2Service`.
 */
function serviceTitle(key: string): string {
  return `${key.charAt(0).toUpperCase()}${key.slice(1)}Service`;
}

/**
 * Only `undefined` counts as absent, so values such as 0 or an empty string are returned.
 */
export function requireCapability<T>(capability: T | undefined, key: string): T {
  if (capability === undefined) throw new MissingCapabilityError(key);
  return capability;
}

export type WithRequired<T, Names extends keyof T> = T & { readonly [Name in Names]-?: NonNullable<T[Name]> };

/** The client of the service with that key, once it is known to have these optional methods. */
export function requireMethods<Client extends object, Name extends keyof Client & string>(
  client: Client,
  key: string,
  methodNames: readonly Name[],
): WithRequired<Client, Name> {
  checkMembers(client, methodNames, (name) => new MissingCapabilityMethodError(key, name));
  return client;
}

/** Throws for the first of the members that is absent. */
export function checkMembers<T extends object, Name extends keyof T>(
  record: T,
  names: readonly Name[],
  makeError: (name: Name) => Error,
): asserts record is WithRequired<T, Name> {
  // The order of `names` decides which gap is reported when there are several.
  const missing = names.find((name) => record[name] === undefined);
  if (missing !== undefined) throw makeError(missing);
}
