/*
 * Replaces Playwright's page with one whose browser talks to a service started for the test.
 */
import { test as base } from "@playwright/test";
import { BASE_URL, type Service, startService } from "#dev/service/service.ts";
import type { ServiceOptions } from "#dev/service/state.ts";
import { LEAN_SWITCHES } from "#dev/shell/chromium/lean_switches.ts";

/** The service by itself, in a plain browser. */
export const test = base.extend<{ serviceOptions: ServiceOptions; service: Service }>({
  serviceOptions: [{}, { option: true }],
  service: async ({ serviceOptions }, use) => {
    const service = await startService(serviceOptions);
    await use(service);
    await service.close();
  },
  // The browser needs switches from the running service, so it is launched here. Depending on the
  // service also makes Playwright close the browser before the service stops.
  page: async ({ launchOptions, playwright, service }, use) => {
    const browser = await playwright.chromium.launch({
      ...launchOptions,
      args: [...LEAN_SWITCHES, ...service.chromiumSwitches],
    });
    const context = await browser.newContext({ baseURL: BASE_URL });
    await use(await context.newPage());
    await browser.close();
  },
});
