/*
 * Drives the create-design menu of the running app and compares what the tab bar shows with what
 * the test service received: page requests, search records, events and error reports. The steps
 * depend on their order, as the first two leave the menu open for the next one, while the third
 * closes it and the fourth opens it again. They also share `queries`, which grows with each new
 * design.
 */
import { errorReports } from "#e2e/error_reports.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { sentEvents } from "#e2e/sent_events.ts";
import { NIGHT, TabBar } from "#e2e/tab_bar.ts";

test("the create-design menu", async ({ app, service }) => {
  test.slow();
  await app.waitForLog("Application home tab loaded.");
  const bar = await TabBar.of(app);
  const menu = bar.page.getByRole("dialog", { name: "Create a new tab" });
  const search = menu.getByRole("searchbox");
  const rows = menu.getByRole("listitem");
  const openMenu = () => bar.click(bar.tab("Create a new tab"));

  // Query strings of all designs asked for so far, in order. The whole list is compared each time,
  // so a design that is requested twice fails the test too.
  const queries: string[] = [];
  /** One more design was asked for and is on top, which also shows that the menu has let go of the window. */
  async function expectNewDesign(query: string): Promise<void> {
    queries.push(query);
    await expect(menu).toBeHidden();
    await expect(bar.designTabs).toHaveCount(queries.length);
    await expect(bar.designTabs.last()).toHaveAccessibleName(/^Untitled design/);
    await expect.poll(bar.topUrl).toMatch(/\/design\/D\w+\/edit$/);
    expect(service.requests("GET /design").map(({ url }) => url.search)).toEqual(queries);
  }

  await test.step("lists the service's design types after a retry", async () => {
    // The failure lasts until `mend` is called, which must come before the retry is clicked.
    const mend = service.failWith("GET /_ajax/designspec/spec/search", 400);
    await openMenu();
    await expect(menu.getByText("The list of design types could not be loaded.")).toBeVisible();
    mend();
    await bar.click(menu.getByRole("button", { name: "Try loading again?" }));
    await expect(rows).toContainText(["Custom size", "Suggested", "Presentation", "Poster", /Banner.*New/]);
    await expect(search).toBeFocused();
    await expect
      .poll(() => errorReports(service, "desktopChrome"))
      .toMatchObject([{ tags: { offlineStatus: "ONLINE" } }]);
  });

  await test.step("offers to fix a custom size that is too large, and keeps it for the next opening", async () => {
    const customSize = menu.getByRole("button", { name: "Custom size" });
    const height = menu.getByRole("spinbutton", { name: "Height" });
    const create = menu.getByRole("button", { name: "Create new design" });
    await bar.click(customSize);
    await menu.getByRole("spinbutton", { name: "Width" }).fill("6000");
    await height.fill("5000");
    // Enter must not create a design while the size is refused. If it did, the count of design
    // tabs in `expectNewDesign` would be off by one.
    await height.press("Enter");
    await height.press("Tab");
    // 5000 is within the 8,000px allowed for a single side, so this lower limit comes from width
    // and height together.
    await expect(menu.getByRole("alert")).toContainText("Must be less than 4166px");
    await expect(create).toBeDisabled();

    await bar.click(menu.getByRole("button", { name: "Fix it for me" }));
    await expect(height).toHaveValue("4166");
    await bar.click(create);
    await expectNewDesign("?create&width=6000&height=4166&units=px");
    // `find` gives undefined until the event has arrived, and polling goes on until it matches.
    await expect
      .poll(
        () =>
          sentEvents(service).find(({ name }) => String(name).endsWith("by_custom_dimensions"))?.properties,
      )
      .toMatchObject({ width: 6000, height: 4166, units: "px" });

    await openMenu();
    // The form must come back with the corrected height of 4166, not with the 5000 that was typed.
    await bar.click(customSize);
    await expect(height).toHaveValue("4166");
  });

  await test.step("searches the design types and opens one", async () => {
    await search.fill("origami");
    await expect(menu.getByText("There were no results for “origami”.")).toBeVisible();
    await search.fill("post");
    await expect(rows).toHaveText([/Social post/, /Poster/]);
    await bar.click(menu.getByRole("link", { name: "Poster" }));
    await expectNewDesign("?create&type=TPoster0001&category=tPoster0001");

    const record = {
      query: "post",
      searchComponent: "EDITOR_CREATE_NEW_DESIGN",
      sessionToken: expect.any(String),
    };
    // Returns a function, so that each poll reads the requests anew.
    const records = (kind: string) => () =>
      service.requests(`POST /_ajax/designspec/spec/search/record/${kind}`).map(({ json }) => json);
    // Other searches, such as the one for “origami”, may be recorded as well, so one match is
    // enough. Usage is compared as a whole, as just one search result was opened.
    await expect.poll(records("query")).toContainEqual(record);
    await expect.poll(records("usage")).toEqual([{ ...record, token: "spec-TPoster0001" }]);
  });

  await test.step("opens a pasted design link", async () => {
    await openMenu();
    const link = menu.getByRole("textbox", { name: "Open a design link:" });
    // Both links name the same design and differ only in their host, so it is the host that makes
    // this one invalid. Pressing Enter on it must do nothing, not even hand it to the system's
    // browser, which the last check confirms.
    await link.fill("www.elsewhere.example/design/DNightSky01/edit");
    await expect(link).toHaveAccessibleDescription("Please enter a valid design link");
    await link.press("Enter");

    await link.fill("www.pelko.example/design/DNightSky01/edit");
    await link.press("Enter");
    await expect(bar.focusedTab).toHaveAccessibleName(NIGHT);
    await expect.poll(bar.isRaised).toBe(false);
    expect((await app.state()).openedExternally).toEqual([]);
  });
});
