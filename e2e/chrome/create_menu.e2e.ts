import type { Application } from "#dev/driver/application.ts";
import type { Service } from "#dev/service/service.ts";
import { sentEvents } from "#e2e/analytics/sent_events.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { NIGHT, TabBar } from "./tab_bar.ts";

const SEARCH = "GET /_ajax/designspec/spec/search";

async function openMenu(app: Application) {
  await app.waitForLog("Application home tab loaded.");
  const bar = await TabBar.of(app);
  const open = () => bar.click(bar.tab("Create a new tab"));
  await open();
  const menu = bar.page.getByRole("dialog", { name: "Create a new tab" });
  return { bar, menu, open, search: menu.getByRole("searchbox"), rows: menu.getByRole("listitem") };
}

/** The one design that was asked for is on top, which also shows that the menu has let go of the window. */
async function expectNewDesign(bar: TabBar, service: Service, query: string): Promise<void> {
  await expect.poll(bar.topUrl).toMatch(/\/design\/D\w+\/edit$/);
  expect(service.requests("GET /design").map(({ url }) => url.search)).toEqual([query]);
}

test("lists the service's design types after a retry, searches them and opens one", async ({
  app,
  service,
}) => {
  const mend = service.failWith(SEARCH, 400);
  const { bar, menu, search, rows } = await openMenu(app);
  await expect(menu.getByText("The list of design types could not be loaded.")).toBeVisible();
  mend();
  await bar.click(menu.getByRole("button", { name: "Try loading again?" }));
  await expect(rows).toContainText(["Custom size", "Suggested", "Presentation", "Poster", /Banner.*New/]);

  await expect(search).toBeFocused();
  await search.fill("origami");
  await expect(menu.getByText("There were no results for “origami”.")).toBeVisible();
  await search.fill("post");
  await expect(rows).toHaveText([/Social post/, /Poster/]);
  await bar.click(menu.getByRole("link", { name: "Poster" }));

  await expectNewDesign(bar, service, "?create&type=TPoster0001&category=tPoster0001");
  await expect(menu).toBeHidden();
  const record = {
    query: "post",
    searchComponent: "EDITOR_CREATE_NEW_DESIGN",
    sessionToken: expect.any(String),
  };
  const lastRecord = (kind: string) => () =>
    service.requests(`POST /_ajax/designspec/spec/search/record/${kind}`).at(-1)?.json;
  await expect.poll(lastRecord("query")).toEqual(record);
  await expect.poll(lastRecord("usage")).toEqual({ ...record, token: "spec-TPoster0001" });
});

test("offers to fix a custom size that is too large, and keeps it for the next opening", async ({
  app,
  service,
}) => {
  const { bar, menu, open } = await openMenu(app);
  const customSize = menu.getByRole("button", { name: "Custom size" });
  const height = menu.getByRole("spinbutton", { name: "Height" });
  const create = menu.getByRole("button", { name: "Create new design" });
  await bar.click(customSize);
  await menu.getByRole("spinbutton", { name: "Width" }).fill("6000");
  await height.fill("5000");
  await height.press("Enter");
  await height.press("Tab");
  await expect(menu.getByRole("alert")).toContainText("Must be less than 4166px");
  await expect(create).toBeDisabled();

  await bar.click(menu.getByRole("button", { name: "Fix it for me" }));
  await expect(height).toHaveValue("4166");
  await bar.click(create);
  await expectNewDesign(bar, service, "?create&width=6000&height=4166&units=px");
  await expect
    .poll(
      () => sentEvents(service).find(({ name }) => String(name).endsWith("by_custom_dimensions"))?.properties,
    )
    .toMatchObject({ width: 6000, height: 4166, units: "px" });

  await open();
  await bar.click(customSize);
  await expect(height).toHaveValue("4166");
});

test("opens a pasted design link", async ({ app }) => {
  const { bar, menu } = await openMenu(app);
  const link = menu.getByRole("textbox", { name: "Open a design link:" });
  await link.fill("www.elsewhere.example/design/DNightSky01/edit");
  await expect(link).toHaveAccessibleDescription("Please enter a valid design link");
  await link.press("Enter");

  await link.fill("www.pelko.example/design/DNightSky01/edit");
  await link.press("Enter");
  await expect(bar.focusedTab).toHaveAccessibleName(NIGHT);
  await expect.poll(bar.isRaised).toBe(false);
  expect((await app.state()).openedExternally).toEqual([]);
});
