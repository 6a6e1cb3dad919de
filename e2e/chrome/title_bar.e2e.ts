/*
 * Runs the title bar's page in a plain browser against a scripted host, which gives it its
 * bootstrap, tabs and services and records the requests it makes. The tests push news to the page
 * through the host's guest services, then look at what is drawn or at the recorded requests. Many
 * of them turn on order, such as a favicon that fails before it loads or a dialog that opens after
 * another has closed. Where time matters, the page's clock is replaced and moved by hand.
 */
import { expect, type Locator, test } from "@playwright/test";
import { accessibilityViolations } from "#e2e/accessibility.ts";
import { ACCEPTED_VIOLATIONS, openWithScriptedHost, tabList } from "#e2e/scripted_host.ts";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import { GuestAppChromeService } from "#schemas/host_services/app/app_chrome.ts";
import { GuestAppStoreService } from "#schemas/host_services/app/app_store.ts";
import type { UpdateInfo } from "#schemas/host_services/app/app_update.ts";
import { GuestDownloadService } from "#schemas/host_services/files/download.ts";
import { GuestTabManagementService } from "#schemas/host_services/tabs/tab_management.ts";

/**
 * Builds the list of requests to compare with: overlayStates(true, false) gives [{ state: true },
 * { state: false }]. The tests use it to tell how often the bar was raised above the page and
 * lowered again.
 */
const overlayStates = (...states: boolean[]) => states.map((state) => ({ state }));

test("a host without tab management is told to update", async ({ page }) => {
  await openWithScriptedHost(page, { servers: { tabManagement: undefined } });
  await expect(page.getByRole("heading")).toHaveText("It’s time for an update");
});

test("a server address that does not parse fails the start, before the host is asked anything", async ({
  page,
}) => {
  // "pelko" has no scheme, so it does not parse as an absolute address.
  const host = await openWithScriptedHost(page, { bootstrap: { serverBaseUrl: "pelko" } });
  await expect(page.getByRole("heading")).toHaveText("We’re having some problems");
  // Read after the error heading is there, when the start has already failed; an earlier look
  // would prove nothing.
  expect(host.requestsOf("setMenuContents")).toEqual([]);
});

test("the host hears where its help page is, and whether the service can be reached", async ({ page }) => {
  const statuses: OfflineStatus[] = [];
  const host = await openWithScriptedHost(page, {
    servers: { offlineStatus: { notifyOfflineStatusChanged: ({ status }) => void statuses.push(status) } },
  });
  await expect.poll(() => statuses).toEqual([OfflineStatus.ONLINE]);
  expect(host.requestsOf("setMenuContents")).toMatchObject([{ pelkoHelpMenuItemUrl: "file:///help/" }]);
});

test("the bar takes the host's gradient only if it is sound, and tells it of double clicks beside the tabs", async ({
  page,
}) => {
  const host = await openWithScriptedHost(page);
  // The page must have rendered before the host calls its guest services.
  await host.rendered;
  const titleBar = page.getByTestId("title-bar");
  const DEFAULT = "linear-gradient(90deg, rgb(31, 181, 143), rgb(61, 91, 217))";
  // The valid gradient comes first on purpose. A refused one must bring back the default, and not
  // leave the red and blue of the round before. Refused are a position of 101, beyond 100 percent,
  // and a text that is no colour and would close the gradient's bracket early.
  for (const [color, positionPercent, expected] of [
    ["#ff0000", 0, "linear-gradient(90deg, rgb(255, 0, 0) 0%, rgb(0, 0, 255))"],
    ["#ff0000", 101, DEFAULT],
    ["red), url(x", 0, DEFAULT],
  ] as const) {
    // The second stop has no position, so the expected text has a percentage after the red and
    // none after the blue.
    const stops = [
      { color, positionPercent },
      { color: "#0000ff", positionPercent: undefined },
    ];
    await host.guest(GuestAppChromeService).setTitleBarGradient({ stops });
    // The computed value can list several background layers with the lowest at the end, so the
    // gradient is compared with the end of the text.
    const topmostLast = () => titleBar.evaluate((bar) => getComputedStyle(bar).backgroundImage);
    await expect.poll(async () => (await topmostLast()).endsWith(`, ${expected}`)).toBe(true);
  }

  // A double click on a tab must not be reported. The two that follow, at 30 and 600, hit the bar
  // beside the tabs and account for the expected 2.
  await page.getByRole("tab", { name: "Home tab" }).dblclick();
  for (const x of [30, 600]) await page.mouse.dblclick(x, 20);
  await host.guest(GuestAppChromeService).setIsActive({ state: true });
  await expect.poll(() => host.requestsOf("notifyTitleBarDoubleClicked")).toHaveLength(2);
});

test("a tab without a usable favicon gets the fallback: at once if it is broken, after 3 s if there is none", async ({
  page,
}) => {
  await page.clock.install();
  // The clock stands still from here on, so the 3 s can pass only through runFor. On a slow
  // machine the check for no fallback would otherwise come too late.
  await page.clock.pauseAt(Date.now() + 60_000);
  await openWithScriptedHost(page, {
    tabs: tabList([{ label: "Broken", faviconUrl: "data:," }, { label: "" }]),
  });
  const fallbackOf = (name: string) => page.getByRole("tab", { name }).getByTestId("fallback-favicon");
  await expect(fallbackOf("Broken")).toBeVisible();
  await expect(fallbackOf("Untitled tab")).toHaveCount(0);
  await page.clock.runFor(3000);
  await expect(fallbackOf("Untitled tab")).toBeVisible();
});

test("a favicon that has failed is tried again when its address goes and returns", async ({ page }) => {
  const faviconUrl = "https://www.pelko.example/icon.svg";
  await page.route(faviconUrl, (route) =>
    route.fulfill({ contentType: "image/svg+xml", body: '<svg xmlns="http://www.w3.org/2000/svg"/>' }),
  );
  // Playwright asks the route added last first. This one aborts a single request and is then used
  // up, so the next request reaches the route above and gets the picture.
  await page.route(faviconUrl, (route) => route.abort(), { times: 1 });
  const host = await openWithScriptedHost(page, { tabs: tabList([{ faviconUrl }]) });
  await expect(page.getByTestId("fallback-favicon")).toBeVisible();

  // The first list has no favicon and the second has the old address again. Waiting for each label
  // makes sure that the page has drawn the state without the address; two lists taken at once
  // would look like no change.
  for (const tab of [{ label: "Loading" }, { label: "Loaded", faviconUrl }]) {
    await host.guest(GuestTabManagementService).refreshTabs(tabList([tab]));
    await expect(page.getByRole("tab", { name: tab.label })).toBeVisible();
  }
  await expect(page.getByRole("tab", { name: "Loaded" }).locator("img")).toHaveCSS("opacity", "1");
});

test("a favicon that an outage has kept away is there once the service is back", async ({ page }) => {
  const serviceUrl = "https://www.pelko.example";
  // Read at each request, so one route serves both the outage and the recovery.
  let isReachable = false;
  await page.route(`${serviceUrl}/**`, (route) =>
    isReachable
      ? route.fulfill({
          contentType: "image/svg+xml",
          headers: { "access-control-allow-origin": "*" },
          body: '<svg xmlns="http://www.w3.org/2000/svg"/>',
        })
      : route.abort(),
  );
  await openWithScriptedHost(page, {
    onlineCheckUrl: `${serviceUrl}/_online`,
    tabs: tabList([{ faviconUrl: `${serviceUrl}/icon.svg` }]),
  });
  // The browser's own offline event, sent by hand, makes the page check the service now instead of
  // at its next turn.
  const checkAgain = () => page.evaluate(() => void dispatchEvent(new Event("offline")));
  await expect(page.getByTestId("fallback-favicon")).toBeVisible();
  await checkAgain();
  // The page must have noticed the outage before the service returns, because the return is what
  // makes it try the favicon again. The disabled button shows that it has.
  await expect(page.getByRole("tab", { name: "Create a new tab" })).toBeDisabled();

  isReachable = true;
  await checkAgain();
  await expect(page.getByRole("tab", { name: "Design 1" }).locator("img")).toHaveCSS("opacity", "1");
});

test("a tab that a closed one has left under the pointer shows its card, too", async ({ page }) => {
  // The label doubles as the id, so Flyer and Logo count as the same tabs in both lists and Poster
  // as the one that was closed.
  const tabsOf = (...labels: string[]) => tabList(labels.map((label) => ({ id: label, label })));
  const host = await openWithScriptedHost(page, { tabs: tabsOf("Poster", "Flyer", "Logo") });
  // The first close button is Poster's. The pointer stays there when the tab goes, and Flyer moves
  // beneath it without any movement of the pointer.
  await page.getByRole("button", { name: "Close tab" }).first().hover();
  await expect(page.getByRole("tooltip")).toHaveText("Poster");
  await host.guest(GuestTabManagementService).refreshTabs(tabsOf("Flyer", "Logo"));
  await expect(page.getByRole("tooltip")).toHaveCount(0);
  await page.getByRole("tab", { name: "Flyer" }).hover();
  await expect(page.getByRole("tooltip")).toHaveText("Flyer");
});

test("a label is left out where no more than a sliver of it would show", async ({ page }) => {
  await openWithScriptedHost(page, { tabs: tabList(Array(9).fill({ label: "Poster" })) });
  const label = page.getByRole("tab").getByText("Poster").first();
  // The tabs are 85 px wide, and then 76.
  await page.setViewportSize({ width: 1000, height: 200 });
  await expect(label).toBeVisible();
  // The narrower window takes each tab from 85 to 76 px, and the same label has to go.
  await page.setViewportSize({ width: 920, height: 200 });
  await expect(label).toBeHidden();
});

for (const [look, bootstrap, background] of [
  ["the bar's gradient", {}, /linear-gradient/],
  ["none in high contrast", { initialIsHighColorContrast: true }, "none"],
] as const) {
  test(`until its script has run, the bar's place has ${look}`, async ({ page }) => {
    // With all scripts blocked, what remains is the markup and style that the page has before its
    // script runs.
    await page.route("**/*.js", (route) => route.abort());
    await openWithScriptedHost(page, { bootstrap });
    await expect(page.locator("#root > div")).toHaveCSS("background-image", background);
  });
}

test("with forty tabs in the smallest window the icons shrink and stay apart, but for the focused tab's", async ({
  page,
}) => {
  await page.setViewportSize({ width: 700, height: 500 });
  await openWithScriptedHost(page, {
    bootstrap: { windowControlsWidth: 138 },
    tabs: tabList(Array(40).fill({ faviconUrl: "data:," })),
  });
  const icons = page.getByTestId("fallback-favicon");
  await expect(icons).toHaveCount(40);
  // An icon without a box counts as zeros. With both missing the gap is 0, and the poll below goes
  // on.
  const boxOf = async (icon: Locator) => (await icon.boundingBox()) ?? { x: 0, width: 0 };
  const gap = async () => {
    const [first, second] = await Promise.all([boxOf(icons.nth(0)), boxOf(icons.nth(1))]);
    // From the right edge of the first icon to the left edge of the second; it would be negative
    // if they overlapped.
    return second.x - first.x - first.width;
  };
  await expect.poll(gap).toBeGreaterThan(2);
  expect((await boxOf(icons.last())).width).toBe(16);
});

for (const [name, colorScheme, initialIsHighColorContrast, file] of [
  ["light", "light", false, "index.html"],
  ["high-contrast", "light", true, "index.html"],
  ["dark, high-contrast, right-to-left", "dark", true, "index.rtl.html"],
] as const) {
  test(`the ${name} strip is accessible`, async ({ page }) => {
    await page.emulateMedia({ colorScheme });
    const bootstrap = { enableAppMenu: true, enableTabMultiSelect: true, initialIsHighColorContrast };
    await openWithScriptedHost(page, { bootstrap, file, tabs: tabList([{ isSelected: true }, {}, {}]) });
    // A tab can be dragged in the left-to-right page only; the right-to-left one must say "false".
    await expect(page.getByRole("tab", { name: "Design 1" })).toHaveAttribute(
      "draggable",
      String(file === "index.html"),
    );
    expect(await accessibilityViolations(page, ACCEPTED_VIOLATIONS)).toEqual([]);
  });
}

test("an optional update can be skipped for good, and a required one cannot", async ({ page }) => {
  // The scripted host returns this variable at each request, so assigning to it changes the next
  // answer.
  let update: UpdateInfo = { updateInfo: "OPTIONAL" };
  let installs = 0;
  await page.clock.install();
  const host = await openWithScriptedHost(page, {
    servers: { appUpdate: { getUpdateInfo: () => update, installAndRelaunch: () => void installs++ } },
  });
  await host.rendered;
  // The search includes hidden elements, so that a count of 0 further down means that the button
  // is gone, not merely hidden behind the dialog.
  const button = page.getByRole("button", { name: "Update App", includeHidden: true });
  const dialog = page.getByRole("dialog");

  await page.clock.fastForward(60_000);
  await button.click();
  await dialog.getByRole("button", { name: "Skip for now" }).click();
  await expect(dialog).toBeHidden();

  // The first round offers the optional update once more, which must not open the dialog again
  // after it was skipped. The second makes the update required, and the dialog comes back.
  for (const next of [update, { updateInfo: "REQUIRED" } as const]) {
    update = next;
    await page.clock.fastForward(60_000);
    await host.guest(GuestAppChromeService).setIsActive({ state: true });
  }
  const install = dialog.getByRole("button", { name: "Update Pelko" });
  // One button in the dialog means that there is no way to skip.
  await expect(dialog.getByRole("button")).toHaveCount(1);
  await expect(button).toHaveCount(0);
  // No press on the title bar closes it, so there the window can still be moved.
  await expect(page.getByTestId("title-bar")).toHaveCSS("app-region", "drag");

  await install.focus();
  // Another minute and another activation with the same answer must not take the focus from the
  // button.
  await page.clock.fastForward(60_000);
  await host.guest(GuestAppChromeService).setIsActive({ state: true });
  await expect(install).toBeFocused();
  // Escape must leave a required update open; the click that follows needs the button to be there
  // still.
  await page.keyboard.press("Escape");
  await install.click();
  await expect
    .poll(() => host.requestsOf("setDisplayAsOverlay"))
    .toEqual(overlayStates(true, false, true, false));
  expect(installs).toBe(1);
});

test("the rating prompt replaces the downloads panel, and opens the store", async ({ page }) => {
  const host = await openWithScriptedHost(page);
  await host.rendered;
  // The downloads are opened first, so that the prompt finds a dialog it has to replace.
  await host.guest(GuestDownloadService).showDownloads();
  await expect(page.getByRole("dialog", { name: "Downloads" })).toContainText("No downloads found");
  await expect(page.getByRole("button", { name: "Clear all" })).toBeDisabled();
  expect(await accessibilityViolations(page, ACCEPTED_VIOLATIONS)).toEqual([]);

  const storeUrl = "https://store.example/pelko";
  await host.guest(GuestAppStoreService).showAppReviewPrompt({ storeUrl, analyticsCorrelationId: undefined });
  await page.getByRole("button", { name: "Rate this app" }).click();
  await expect(page.getByRole("dialog")).toHaveCount(0);
  // Raised for the downloads, raised again for the prompt, and lowered once at the end. A false
  // between the two would mean that the bar had dropped below the page while one dialog gave way
  // to the other.
  await expect.poll(() => host.requestsOf("setDisplayAsOverlay")).toEqual(overlayStates(true, true, false));
  expect(host.requestsOf("navigateToExternalUri")).toMatchObject([{ uri: storeUrl }]);
});
