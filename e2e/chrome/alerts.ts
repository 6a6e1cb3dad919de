import type { Page } from "@playwright/test";

/**
 * Keeps those of the alerts, by which fakes tell what the host would have done, that start so. No real one is
 * shown, as it would swallow the keys that are pressed while it is open.
 */
export async function collectAlerts(page: Page, start = ""): Promise<string[]> {
  const alerts: string[] = [];
  await page.exposeFunction("alert", (message: string) => {
    if (message.startsWith(start)) alerts.push(message);
  });
  return alerts;
}
