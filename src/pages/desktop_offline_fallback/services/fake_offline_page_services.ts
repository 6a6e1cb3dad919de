/*
 * Supplies the offline page with fakes in place of a host. One latency function, made from the
 * bootstrap's synthetic delay, is shared by all of them and is also handed out as `delay`, so they
 * all lag alike.
 */
import { FakeAppHost } from "#pages/platform/fakes/fake_app_host.ts";
import { FakeExternalNavigationService } from "#pages/platform/fakes/fake_external_navigation_service.ts";
import { fakeLatency, type Latency } from "#pages/platform/fakes/fake_latency.ts";
import type { FakeBaseBootstrap } from "#schemas/bootstrap/base_bootstrap.ts";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import type { FallbackServices } from "./offline_page_services.ts";

class FakeOfflineStatusService {
  constructor(private readonly latency: Latency) {}

  async notifyOfflineStatusChanged({ status }: { status: OfflineStatus }): Promise<void> {
    await this.latency();
    // Prints 'true' for `OFFLINE` and 'false' for any other status.
    alert(`New offline status reported, is offline: '${status === OfflineStatus.OFFLINE}'`);
  }
}

/**
 * The two extra members are visible only through this type; code that holds the result as
 * `OfflinePageServices` does not see them.
 */
interface FakeOfflinePageServices extends FallbackServices {
  readonly offlineStatusService: FakeOfflineStatusService;
  readonly delay: Latency;
}

/** Lets the page run in a plain browser, where it is never the login form. */
export function createFakeOfflinePageServices({
  syntheticDelayMs,
}: FakeBaseBootstrap): FakeOfflinePageServices {
  const latency = fakeLatency(syntheticDelayMs);
  return {
    type: "offline_fallback",
    appHost: new FakeAppHost(latency),
    externalNavigation: new FakeExternalNavigationService(latency),
    offlineStatusService: new FakeOfflineStatusService(latency),
    delay: latency,
  };
}
