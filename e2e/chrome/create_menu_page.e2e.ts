/*
 * Checks the create-design menu in the tab bar page, loaded from its file without the desktop app.
 * In the first group the page's own fakes take the place of the host and tell through `alert` what
 * they were asked, which `collectAlerts` gathers from before the page loads. In the second group a
 * scripted host answers, and the design types come from an intercepted search request that must be
 * routed before the page opens. Tests of both groups enter through `openMenu`, which works by
 * keyboard.
 */
import { expect, type Page, test } from "@playwright/test";
import { buildSettings } from "#base/build_settings.ts";
import { accessibilityViolations } from "#e2e/accessibility.ts";
import { watchProblems } from "#e2e/page_problems.ts";
import { ACCEPTED_VIOLATIONS, chromeFileUrl, openWithScriptedHost, tabList } from "#e2e/scripted_host.ts";
import { GuestTabManagementService } from "#schemas/host_services/tabs/tab_management.ts";
import { collectAlerts } from "./alerts.ts";

async function openMenu(page: Page) {
  await page.getByRole("tab", { name: "Create a new tab" }).press("Enter");
  const menu = page.getByRole("dialog");
  // Sends the keys one after another to whatever has the focus, so a sequence also tests where the
  // focus goes.
  const press = async (...keys: string[]) => {
    for (const key of keys) await page.keyboard.press(key);
  };
  return { menu, press, search: menu.getByRole("searchbox"), rows: menu.getByRole("listitem") };
}

test.describe("in a plain browser", () => {
  test("the arrow keys choose a design type, and Enter alone chooses none", async ({ page }) => {
    // The prefix leaves out other alerts, such as those about the overlay, so the list holds only
    // the designs that were opened.
    const alerts = await collectAlerts(page, "Open new");
    await page.goto(chromeFileUrl("index.html").href);
    const { menu, press, search, rows } = await openMenu(page);
    await expect(menu.getByRole("link")).toHaveCount(47);
    await expect(search).toBeFocused();

    // Tab goes past the clear button to a row, which ends the arrow keys' own choice.
    await press("ArrowDown", "ArrowDown", "Tab", "Tab", "Shift+Tab", "Shift+Tab", "ArrowDown");
    // This is the first row. Had the two earlier presses of ArrowDown still counted, the third
    // would have gone further down the list.
    await expect(search).toHaveValue("Custom size");

    // Going up from the first row wraps round to the last, which must also be scrolled into view.
    await press("ArrowUp");
    await expect(search).toHaveValue("Doc (Square)");
    await expect(rows.last()).toBeInViewport();
    expect(await accessibilityViolations(page, ACCEPTED_VIOLATIONS)).toEqual([]);

    await search.fill("doc");
    await expect(rows).toHaveCount(5);
    // The first Enter must do nothing, as no row is chosen after typing. ArrowDown then chooses
    // one and the second Enter opens it, which is why exactly one alert is expected.
    await press("Enter", "ArrowDown", "Enter");
    await expect(menu).toBeHidden();
    await expect
      .poll(() => alerts)
      .toEqual(["Open new design with docType: TSample0004 and category: docs_1"]);
  });

  test("the menu has its size from the start", async ({ page }) => {
    await page.goto(chromeFileUrl("index.html").href);
    // The set stays in the page and a handle to it is kept, while `look` adds the menu's height on
    // each frame. It must be running before the menu opens, or the first height would be missed.
    // Equal heights fall together in a set, so a size of 1 means that the height never changed.
    const heights = await page.evaluateHandle(() => {
      const seen = new Set<number>();
      const look = () => {
        const menu = document.querySelector<HTMLElement>("[role=dialog]");
        if (menu) seen.add(menu.offsetHeight);
        requestAnimationFrame(look);
      };
      look();
      return seen;
    });
    const { menu } = await openMenu(page);
    // Waits for the full list, so that the heights cover the time before and after it was loaded.
    await expect(menu.getByRole("link")).toHaveCount(47);
    expect(await heights.evaluate((seen) => seen.size)).toBe(1);
  });

  for (const colorScheme of ["light", "dark"] as const) {
    test(`the custom-size form works by keyboard and passes axe (${colorScheme})`, async ({ page }) => {
      const alerts = await collectAlerts(page, "Open new");
      const problems = watchProblems(page);
      await page.emulateMedia({ colorScheme });
      await page.goto(chromeFileUrl("index.html").href);
      const { menu, press, rows } = await openMenu(page);
      await expect(rows.first()).toHaveText("Custom size");
      await press("ArrowDown", "Enter");

      const width = menu.getByRole("spinbutton", { name: "Width" });
      await expect(width).toBeFocused();
      // The string is typed key by key, and the width field keeps only its digits: `-1e0x8+0`
      // leaves 1080. The height of 30 is below the minimum of 40, which brings up the alert.
      await press(..."-1e0x8+0", "Tab", ..."30", "Tab");
      await expect(width).toHaveValue("1080");
      await expect(menu.getByRole("alert")).toHaveText(
        "Dimensions must be at least 40px and no more than 8,000px.",
      );
      // Tabbing back into the height field selects its content, so 1080 replaces the 30 and is not
      // added to it.
      await press("Shift+Tab", ..."1080");
      await expect(rows).toHaveText([/Instagram Post/, /Facebook Video/]);
      await expect(menu.getByRole("button", { name: "Create new design" })).toHaveAccessibleDescription(
        "Create a design in a new tab or window",
      );
      expect(await accessibilityViolations(page, ACCEPTED_VIOLATIONS)).toEqual([]);

      // Escape in the list of units closes only that list.
      await press("Tab", "Enter");
      await expect(page.getByRole("option")).toHaveText(["px", "in", "mm", "cm"]);
      await press("Escape");
      await expect(page.getByRole("option")).toHaveCount(0);
      await menu.getByRole("combobox", { name: "Units: px" }).click();
      await page.getByRole("option", { name: "mm" }).click();
      await menu.getByRole("button", { name: "Lock the aspect ratio" }).press("Enter");
      // The locked ratio is 1080 to 1080, so the height follows the width to 200.5. The alert
      // below shows both, and that a fraction is accepted in millimetres.
      await width.fill("200.5");
      await press("Enter");
      await expect
        .poll(() => alerts)
        .toEqual(["Open new custom dimension design with width: 200.5, height: 200.5 and units: mm"]);
      expect(problems).toEqual([]);
    });
  }
});

test.describe("with a scripted host", () => {
  const ICONS = `https://${buildSettings.categoryIconHost}/icons`;
  // Builds one search result in which only the name and the icon's address vary.
  const spec = (name: string, iconUrl: string) => ({
    A: name,
    B: name,
    C: "",
    D: iconUrl,
    F: name,
    G: { width: 1, height: 1, units: "PIXELS" },
    H: name,
    J: name,
  });

  test("a known category icon is drawn by the page, and any other is a picture", async ({ page }) => {
    // The addresses differ only in `?v=2`, which is enough for the second icon to count as unknown
    // and be loaded as a picture.
    const results = [spec("Known", `${ICONS}/website.svg`), spec("Other", `${ICONS}/website.svg?v=2`)];
    await page.route("**/designspec/spec/search?*", (route) => route.fulfill({ json: { results } }));
    await openWithScriptedHost(page);
    const { menu } = await openMenu(page);
    await expect(menu.getByRole("link", { name: "Known" }).locator("svg")).toBeVisible();
    await expect(menu.getByRole("link", { name: "Other" }).locator("img")).toHaveAttribute("src", /v=2$/);
    // This host cannot open a tab at an address.
    await expect(menu.getByText("Open a design link:")).toBeHidden();
  });

  test("the list is loaded anew for another user", async ({ page }) => {
    const tabsOf = (userId: string) => ({ ...tabList([]), createTabMenu: { userId, brandId: "brand" } });
    let loads = 0;
    // Numbers each answer, so that the name of the link tells which request filled the list.
    await page.route("**/designspec/spec/search?*", (route) =>
      route.fulfill({ json: { results: [spec(`Load ${++loads}`, "")] } }),
    );
    const host = await openWithScriptedHost(page, { tabs: tabsOf("mira") });
    const { menu } = await openMenu(page);
    await expect(menu.getByRole("link")).toHaveAccessibleName(/^Load 1/);

    // The refresh for the same user comes first and should load nothing. If it did, it would use
    // up the number 2 that is expected for the other user.
    for (const userId of ["mira", "theo"])
      await host.guest(GuestTabManagementService).refreshTabs(tabsOf(userId));
    await expect(menu.getByRole("link")).toHaveAccessibleName(/^Load 2/);
  });

  test("the link form is switched off in a demonstration", async ({ page }) => {
    const ignore = () => {};
    // With these methods the link form is shown, unlike with the default scripted host, so that it
    // can be seen to be disabled.
    const tabManagement = {
      getTabs: () => tabList([]),
      closeTab: ignore,
      createTab: ignore,
      createTab2: ignore,
      focusTab: ignore,
      openContextMenu: ignore,
      selectTabs: ignore,
    };
    await page.route("**/designspec/spec/search?*", (route) => route.fulfill({ json: {} }));
    await openWithScriptedHost(page, { bootstrap: { enableDemoMode: true }, servers: { tabManagement } });
    const { menu } = await openMenu(page);
    await expect(menu.getByRole("textbox", { name: "Open a design link:" })).toBeDisabled();
    // `force` skips the checks that Playwright makes before it hovers, which could otherwise hold
    // it up over a disabled form.
    await menu.getByText("Open a design link:").hover({ force: true });
    await expect(page.getByText("Feature not enabled for demo")).toBeVisible();
  });
});
