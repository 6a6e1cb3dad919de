import { FakeAppHost } from "#pages/platform/fakes/fake_app_host.ts";
import { FakeExternalNavigationService } from "#pages/platform/fakes/fake_external_navigation_service.ts";
import { fakeLatency } from "#pages/platform/fakes/fake_latency.ts";
import type { FakeBaseBootstrap } from "#schemas/bootstrap/base_bootstrap.ts";
import type { FallbackServices } from "./offline_page_services.ts";

/** Lets the page run in a plain browser, where it is never the login form. */
export function createFakeOfflinePageServices({ syntheticDelayMs }: FakeBaseBootstrap): FallbackServices {
  const latency = fakeLatency(syntheticDelayMs);
  return {
    type: "offline_fallback",
    appHost: new FakeAppHost(latency),
    externalNavigation: new FakeExternalNavigationService(latency),
  };
}
