/*
 * Assembles the full set of services the page needs out of fakes, for use without a host. The
 * bootstrap supplies the synthetic delay and the caller supplies the error service; the rest is
 * created here. Each call builds new instances, so state such as the fake tab list is not shared
 * between two sets.
 */
import { FakeAppHost } from "#pages/platform/fakes/fake_app_host.ts";
import { FakeExternalNavigationService } from "#pages/platform/fakes/fake_external_navigation_service.ts";
import { fakeLatency } from "#pages/platform/fakes/fake_latency.ts";
import { FakeOfflineStatusStore } from "#pages/platform/fakes/fake_offline_status_store.ts";
import type { FakeBaseBootstrap } from "#schemas/bootstrap/base_bootstrap.ts";
import { ConsoleAnalyticsClient } from "#services/analytics/console_analytics_client.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { RpcServiceRegistry } from "#services/host_rpc/peer/registry.ts";
import type { ChromeServices } from "../services/chrome_services.ts";
import { FakeAppChromeService, FakeHostNavigation, FakeMenuBarService } from "./fake_host_services.ts";
import { FakeTabManagementService } from "./fake_tab_management_service.ts";
import { FakeDesignSpecService, FakeUsagesService } from "./fake_web_services.ts";

/** Lets the page run in a plain browser. What the host would have done shows in alerts. */
export function createFakeChromeServices({
  baseBootstrap,
  errorService,
}: {
  baseBootstrap: FakeBaseBootstrap;
  errorService: ErrorService;
}): ChromeServices {
  // One latency function serves all the fakes that take a delay, so a single bootstrap setting
  // slows them together. The analytics client, offline status store and registry are built without
  // it.
  const latency = fakeLatency(baseBootstrap.syntheticDelayMs);
  // The declared return type makes a service left out here a compile error. The caller's error
  // service is both exposed and given to the registry, so the two report to the same place.
  return {
    analyticsClient: new ConsoleAnalyticsClient(),
    appChromeClient: new FakeAppChromeService(latency),
    appHost: new FakeAppHost(latency),
    designSpecClient: new FakeDesignSpecService(latency),
    errorService,
    externalNavigator: new FakeExternalNavigationService(latency),
    hostNavigation: new FakeHostNavigation(latency),
    menuBarClient: new FakeMenuBarService(latency),
    offlineStatusStore: new FakeOfflineStatusStore(),
    rpcServiceRegistry: new RpcServiceRegistry({ errorService }),
    tabManagementClient: new FakeTabManagementService(latency),
    usagesClient: new FakeUsagesService(latency),
  };
}
