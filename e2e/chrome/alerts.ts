import type { Page } from "@playwright/test";

/** Dismisses the alerts by which fakes tell what the host would have done, and keeps those that start so. */
export function collectAlerts(page: Page, start = ""): string[] {
  const alerts: string[] = [];
  page.on("dialog", (dialog) => {
    if (dialog.message().startsWith(start)) alerts.push(dialog.message());
    // The page may be closed with an alert still open.
    dialog.dismiss().catch(() => {});
  });
  return alerts;
}
