import type { Page } from "@playwright/test";

/** Collects uncaught errors and the reports of the page's error client. */
export function watchProblems(page: Page): string[] {
  const problems: string[] = [];
  page.on("pageerror", (error) => problems.push(error.message));
  page.on("console", (message) => {
    if (/^\[ConsoleErrorClient]\[.+]\[(fatal|error)]/.test(message.text())) problems.push(message.text());
  });
  return problems;
}
