import { test as base } from "@playwright/test";
import { type Service, startService } from "#dev/service/service.ts";
import type { ServiceOptions } from "#dev/service/state.ts";

/** For tests that only fetch files from the service, and so can share it and the browser that knows its port. */
export const test = base.extend<object, { serviceOptions: ServiceOptions; service: Service }>({
  serviceOptions: [{}, { option: true, scope: "worker" }],
  service: [
    async ({ serviceOptions }, use) => {
      const service = await startService(serviceOptions);
      await use(service);
      await service.close();
    },
    { scope: "worker" },
  ],
  browser: [
    async ({ launchOptions, playwright, service }, use) => {
      const args = [...(launchOptions.args ?? []), ...service.chromiumSwitches];
      const browser = await playwright.chromium.launch({ ...launchOptions, args });
      await use(browser);
      await browser.close();
    },
    { scope: "worker" },
  ],
});
