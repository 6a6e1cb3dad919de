/*
 * Drives the gallery's dialogs in a browser and checks who holds the focus, which dialog a key or
 * press reaches, and what closes it. Each test opens the section afresh, presses a button that
 * opens a dialog, and then judges the result by focus, visibility or geometry. Where a callback
 * matters, the test reads the event log that the page prints, so a missing or repeated report
 * shows up as different text. Steps within a test build on each other: a dialog left open by one
 * step is what the next one acts on.
 */
import { expect, type Page } from "@playwright/test";
import { checkExists } from "#base/preconditions.ts";
import { test } from "./gallery.ts";

/**
 * The match is exact because the section has names that contain one another: "Close" must not find
 * "Close all", nor "Publish" find "Publish now".
 */
const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
/**
 * Unlike `button`, this matches a part of the accessible name and ignores case, so the dialog may
 * carry more text after the given name.
 */
const dialog = (page: Page, name: string) => page.getByRole("dialog", { name: `Start of dialog ${name}` });
/**
 * Desktop browsers fire no such event themselves, so it is dispatched by hand. It does not bubble,
 * so the page has to listen on the document itself, or capture on the window.
 */
const pressBackButton = (page: Page) => page.evaluate(() => document.dispatchEvent(new Event("backbutton")));

for (const animations of ["on", "off"] as const) {
  test(`a dialog traps Tab both ways and gives the page and the focus back, animations ${animations}`, async ({
    gallery,
    page,
  }) => {
    await gallery.open("dialogs", { animations });
    await button(page, "Export").click();
    await expect(dialog(page, "Export")).toBeFocused();
    await expect(page.locator("body")).toHaveCSS("overflow", "hidden");
    // The selector wants an ancestor of `main` to be inert, which takes the whole page behind the
    // dialog out of reach of focus and presses.
    await expect(page.locator("[inert] main")).toBeAttached();
    await gallery.expectAccessibleWith(dialog(page, "Export"));

    // Focus starts on the dialog itself. Shift+Tab wraps back to the last stop, Close, and the
    // next Tab wraps forward to the first, the combobox. Two more Tabs pass Reset and end on Close
    // again, so both ends of the trap are crossed.
    for (const [key, stop] of [
      ["Shift+Tab", button(page, "Close")],
      ["Tab", page.getByRole("combobox")],
      ["Tab", button(page, "Reset")],
      ["Tab", button(page, "Close")],
    ] as const) {
      await page.keyboard.press(key);
      await expect(stop).toBeFocused();
    }

    await page.keyboard.press("Escape");
    await expect(button(page, "Export")).toBeFocused();
    await expect(page.locator("body")).not.toHaveCSS("overflow", "hidden");
    // The text must match as a whole, so a second report of the same closing would fail here.
    await expect(gallery.events("Surface dialogs")).toHaveText("closed");
  });
}

test("Escape and the back button close only what is innermost", async ({ gallery, page }) => {
  await gallery.open("dialogs");
  await button(page, "Export").click();

  await page.getByRole("combobox").click();
  await page.getByRole("option", { name: "PDF" }).hover();
  // The open listbox is innermost now, so it takes this Escape. The outer dialog has to survive
  // it, because the loop below presses Reset inside it.
  await page.keyboard.press("Escape");
  await expect(page.getByRole("listbox")).toBeHidden();

  // These are functions, not promises, so that each dismissal happens in its own round, after the
  // inner dialog has been opened again.
  for (const dismiss of [() => page.keyboard.press("Escape"), () => pressBackButton(page)]) {
    await button(page, "Reset").click();
    await expect(dialog(page, "Reset the settings?")).toBeFocused();
    await dismiss();
    await expect(button(page, "Reset")).toBeFocused();
    // One dialog is left: the inner one has gone, and the outer one is still exposed to assistive
    // technology.
    await expect(page.getByRole("dialog")).toHaveCount(1);
  }
  // An empty log shows that the outer dialog reported no closing through all three dismissals.
  await expect(gallery.events("Surface dialogs")).toBeEmpty();
});

test("an inner dialog that insists shields the outer from Escape, and the two return focus when they go together", async ({
  gallery,
  page,
}) => {
  await gallery.open("dialogs", { animations: "off" });
  await button(page, "Share").click();
  await button(page, "Publish").click();
  await expect(dialog(page, "Publish this design?")).toBeFocused();
  // Neither dialog may react. If one of them closed, "Publish now" could not be pressed on the
  // next line.
  await page.keyboard.press("Escape");
  await button(page, "Publish now").click();
  // The button that opened the inner dialog goes away with the outer one, so focus has to travel
  // on to the button that opened the outer.
  await expect(button(page, "Share")).toBeFocused();
});

test("the background closes a dialog only for a press that began on it", async ({ gallery, page }) => {
  await gallery.open("dialogs", { animations: "off" });
  await button(page, "Export").click();
  await page.getByText("Export your design").hover();
  await page.mouse.down();
  // The button goes down on the dialog's text and comes up on the background. Browsers then fire
  // the click on a common ancestor of both places, so a click alone does not tell where the press
  // began.
  await page.mouse.move(5, 5);
  await page.mouse.up();
  await expect(dialog(page, "Export")).toBeVisible();
  // Here the press and the release both fall on the background, which does count as a dismissal.
  await page.mouse.click(5, 5);
  await expect(dialog(page, "Export")).toBeHidden();
});

test("a dialog that only its button closes keeps its keys after a press on the background", async ({
  gallery,
  page,
}) => {
  await gallery.open("dialogs", { animations: "off" });
  await button(page, "Browse").click();
  await button(page, "Next").click();
  // A press on something that cannot take focus normally moves it to the body, where the arrow
  // keys would no longer reach the dialog.
  await page.mouse.click(5, 5);
  await expect(button(page, "Next")).toBeFocused();
  // Next has already moved from page 1 to page 2, so this arrow leads to page 3 and the one after
  // it back to 2.
  await page.keyboard.press("ArrowRight");
  await expect(dialog(page, "Pages")).toHaveText("Page 3");
  await page.keyboard.press("ArrowLeft");
  await expect(dialog(page, "Pages")).toHaveText("Page 2");
});

test("a dialog takes focus back from a control that goes, and Tab passes step buttons that are hidden", async ({
  gallery,
  page,
}) => {
  await gallery.open("dialogs", { animations: "off" });
  await button(page, "Export").click();
  await button(page, "Reset").focus();
  // The focused node is taken straight out of the DOM, which leaves the focus on the body unless
  // the dialog claims it. The Escape below then shows that the dialog still hears its keys.
  await button(page, "Reset").evaluate((element) => element.remove());
  await expect(dialog(page, "Export")).toBeFocused();
  await page.keyboard.press("Escape");
  await expect(button(page, "Export")).toBeFocused();

  await button(page, "Browse").click();
  await button(page, "Next").focus();
  // The narrower window hides the step buttons, so Next loses the focus while it still exists, a
  // different case from the removed button above.
  await page.setViewportSize({ width: 500, height: 600 });
  await expect(dialog(page, "Pages")).toBeFocused();
  // Close is the one stop left. The first key reaches it from the dialog itself, and the other two
  // leave it in each direction and must come round to it again.
  for (const key of ["Shift+Tab", "Tab", "Shift+Tab"]) {
    await page.keyboard.press(key);
    await expect(button(page, "Close")).toBeFocused();
  }
});

test("an alert dialog insists on an answer unless it is dismissible, and takes it once", async ({
  gallery,
  page,
}) => {
  await gallery.open("dialogs");
  await button(page, "Close tabs").click();
  await expect(dialog(page, "Close 3 tabs?")).toHaveAccessibleDescription(/Your designs are saved/);
  // None of these three attempts may close the dialog. The checkbox and "Close all" below can be
  // pressed only while it is still open.
  await page.keyboard.press("Escape");
  await page.mouse.click(5, 5);
  await pressBackButton(page);
  await expect(button(page, "Close")).toBeHidden();

  await page.getByRole("checkbox", { name: "Don’t ask again" }).check();
  // The second click of the pair may arrive while the dialog is on its way out. The log at the end
  // allows for a single confirmation.
  await button(page, "Close all").dblclick();
  await expect(page.getByRole("dialog")).toBeHidden();

  await button(page, "Announce").click();
  await page.getByRole("link", { name: "Learn more" }).click();
  await expect(page.getByRole("dialog")).toBeHidden();
  await button(page, "Announce").click();
  await button(page, "Close").click();
  // The announcement is closed twice, by its link and by its Close button, yet the log holds one
  // "dismissed".
  await expect(gallery.events("Alert dialogs")).toHaveText("confirmed true, dismissed");
});

test("buttons that are too long for one row of an alert dialog take two", async ({ gallery, page }) => {
  await gallery.open("dialogs", { animations: "off" });
  await page.getByRole("button", { name: "Leave", exact: true }).click();
  // An element that is not visible has no bounding box but null, which has to be ruled out before
  // the positions are compared.
  const leave = checkExists(await page.getByRole("button", { name: "Leave the team" }).boundingBox());
  const stay = checkExists(await page.getByRole("button", { name: "Stay for now" }).boundingBox());
  // The second button must start below the bottom edge of the first: if Leave is at 100 and 40
  // high, Stay has to be beyond 140. Side by side, both would start at about the same height.
  expect(stay.y).toBeGreaterThan(leave.y + leave.height);
});
