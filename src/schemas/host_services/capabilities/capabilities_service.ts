import * as Proto from "#base/proto/proto.ts";
import { AppHostService } from "../app/app_host.ts";
import {
  type Capabilities,
  declareService,
  Empty,
  type HostService,
  requiredMethod,
} from "../declaration.ts";

/** The capability records of these services under their keys. That of `AppHostService` is always there. */
export type CapabilitiesOf<Services extends HostService> = {
  readonly appHost: Capabilities<typeof AppHostService>;
} & { readonly [S in Services as Exclude<S["key"], "appHost">]?: Capabilities<S> };

/**
 * The format of a host's capabilities, as far as it concerns the given services. Readers skip the fields that
 * they don't know, so a page names only the services it uses, and its bundle holds the formats of no others.
 */
/*#__NO_SIDE_EFFECTS__*/
export function createCapabilitiesMessage<Services extends HostService>(
  services: readonly Services[],
  otherFields?: () => Proto.Fields,
): Proto.Codec<CapabilitiesOf<Services>> {
  const message: Proto.Codec<unknown> = Proto.createMessage(() => ({
    ...Object.fromEntries(
      services.map(({ key, tag, capabilities }) => [key, Proto.optionalObject(tag, capabilities)]),
    ),
    ...otherFields?.(),
    appHost: Proto.requiredObject(AppHostService.tag, AppHostService.capabilities),
  }));
  // The fields were made from `Services`, which the compiler cannot follow.
  return message as Proto.Codec<CapabilitiesOf<Services>>;
}

/** The service that every page asks first, answering in the given format. */
/*#__NO_SIDE_EFFECTS__*/
export function declareHostCapabilitiesService<T>(capabilities: Proto.Codec<T>) {
  const GetCapabilitiesResponse = Proto.createMessage(() => ({
    services: Proto.requiredObject(1, capabilities),
  }));
  return declareService("HostCapabilitiesService", {
    getCapabilities: requiredMethod(2, Empty, GetCapabilitiesResponse),
  });
}
