/*
 * Collects the device facts that need neither the host nor a wait, as a common base for both
 * device context retrievers. Each call reads the current state of its sources, so a result is a
 * snapshot and should not be kept for later events.
 */
import type { AnalyticsEventProperties } from "#schemas/bootstrap/analytics_service_bootstrap.ts";
import { mapOfflineStatusToNetworkStatus } from "#services/analytics/contexts.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { OfflineStatusSource } from "#services/offline_status/offline_status_store.ts";
import type { NextHopObserver } from "./next_hop_protocol.ts";

const LIBRARY_VERSION = "3.0.0";

export interface DeviceContextSources {
  errorService: Pick<ErrorService, "errorException" | "warningException">;
  /**
   * Held as an object because its protocol changes as requests finish.
   */
  nextHopObserver: NextHopObserver;
  offlineStatusStore?: OfflineStatusSource;
  userAgent: string;
  userContext: Pick<AnalyticsEventProperties, "deviceId" | "externalAppPlatform">;
}

/** The part of a device context that a page knows without asking anyone. */
export function readPageDeviceFacts(sources: DeviceContextSources, libraryName: string) {
  const { nextHopObserver, offlineStatusStore, userAgent, userContext } = sources;
  // An empty platform counts as missing and gives "web-app".
  return {
    app: { variant: userContext.externalAppPlatform || "web-app" },
    device: { id: userContext.deviceId },
    library: { name: libraryName, version: LIBRARY_VERSION },
    network: {
      status: mapOfflineStatusToNetworkStatus(offlineStatusStore),
      nextHopProtocol: nextHopObserver.protocol,
    },
    userAgent,
  };
}
