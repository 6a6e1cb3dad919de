import { test as base, type Page } from "@playwright/test";
import { startService } from "#dev/service/service.ts";

/** A test whose browser reaches the local service. */
export const test = base.extend<object, { service: Awaited<ReturnType<typeof startService>> }>({
  service: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright reads a fixture's dependencies from this pattern
    async ({}, use) => {
      const service = await startService();
      await use(service);
      await service.close();
    },
    { scope: "worker" },
  ],
  launchOptions: [
    ({ launchOptions, service }, use) => use({ ...launchOptions, args: [...service.chromiumSwitches] }),
    { scope: "worker" },
  ],
});

/** Collects uncaught errors and the reports of the page's error client. */
export function watchProblems(page: Page): string[] {
  const problems: string[] = [];
  page.on("pageerror", (error) => problems.push(error.message));
  page.on("console", (message) => {
    if (/^\[ConsoleErrorClient]\[.+]\[(fatal|error)]/.test(message.text())) problems.push(message.text());
  });
  return problems;
}
