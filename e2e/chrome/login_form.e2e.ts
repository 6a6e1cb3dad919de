/*
 * Opens the login form straight from its file in a browser, with a scripted host that records what
 * the form sends. The single test goes through one login from the first focus to the last Enter,
 * and checks the look in both colour schemes on the way.
 */
import { expect, test } from "@playwright/test";
import { accessibilityViolations } from "#e2e/accessibility.ts";
import { ACCEPTED_VIOLATIONS, chromeFileUrl, playHost } from "#e2e/scripted_host.ts";

test("the login form fits its window, passes axe, and sends only a whole login, as it was typed", async ({
  page,
}) => {
  const logins: unknown[] = [];
  const ignore = () => {};
  // The host is set up before the page is opened, so that its answers are there when the page
  // starts.
  await playHost(page, {
    appHost: { broadcastRenderComplete: ignore, exit: ignore, reload: ignore },
    basicAuth: { sendBasicAuthCreds: (login) => void logins.push(login) },
  });
  await page.setViewportSize({ width: 600, height: 320 });
  const url = chromeFileUrl("../desktop_offline_fallback/index.dynamic_locale.html");
  url.searchParams.set("domainName", "www.pelko-staging.example:8443");
  await page.goto(url.href);

  const username = page.getByLabel("username:");
  const password = page.getByLabel("password:");
  await expect(username).toBeFocused();
  await expect(page.getByRole("button", { name: "Submit" })).toBeInViewport({ ratio: 1 });
  await username.fill(" ");
  // Enter with an empty password must send nothing. The list compared at the end would otherwise
  // hold two logins. The lone space counts as a user name and is not trimmed.
  await username.press("Enter");
  await password.fill("open sesame ");

  for (const colorScheme of ["light", "dark"] as const) {
    await page.emulateMedia({ colorScheme });
    await expect(page.getByRole("main")).toHaveCSS("color-scheme", colorScheme);
    expect(await accessibilityViolations(page, ACCEPTED_VIOLATIONS)).toEqual([]);
  }
  await password.press("Enter");
  await expect.poll(() => logins).toEqual([{ username: " ", password: "open sesame " }]);
});
