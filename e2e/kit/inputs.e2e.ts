/*
 * Checks text inputs, their decorations, counters, checkboxes and frames as a user meets them: by
 * typing, pressing and looking at the focus. The section is opened again before each test, and
 * callbacks are read from the event log of the example concerned. Those logs add up, so a later
 * expectation repeats the entries of the earlier ones.
 */
import { expect } from "@playwright/test";
import { test } from "./gallery.ts";

test.beforeEach(({ gallery }) => gallery.open("inputs"));

test("Enter commits once, with or without leaving, but not while text is being composed", async ({
  gallery,
  page,
}) => {
  const stays = page.getByLabel("Stays");
  await stays.fill("a");
  // Browsers report key code 229 for keys that an input method is handling. This Enter would only
  // confirm the composed text, so it must not commit.
  await stays.dispatchEvent("keydown", { key: "Enter", keyCode: 229 });
  await stays.press("Enter");
  await expect(stays).toBeFocused();
  await expect(gallery.events("Committing")).toHaveText("stays a");

  const leaves = page.getByLabel("Leaves");
  await leaves.fill("b");
  await leaves.press("Enter");
  await expect(leaves).not.toBeFocused();
  // Moving to the second field blurs the first, which commits its "a" again. In the second field
  // Enter causes the blur, and the two together must commit "b" once.
  await expect(gallery.events("Committing")).toHaveText("stays a, stays a, leaves b");
});

test("a form submits without validating or navigating", async ({ gallery, page }) => {
  await page.getByLabel("Email").fill("not an address");
  // The focus is still in the field, so Enter submits its form. Native validation would stop this
  // address, and a navigation would wipe the log that is read next.
  await page.keyboard.press("Enter");
  await expect(gallery.events("Committing")).toHaveText("submit");
});

test("the decorations of a field", async ({ gallery, page }) => {
  await test.step("the frame focuses its input, and the clear buttons empty and refocus theirs", async () => {
    const width = page.getByLabel("Width");
    // The unit is plain text beside the input, so the focus can get there only through the frame.
    await page.getByText("px", { exact: true }).click();
    await expect(width).toBeFocused();

    for (const input of [width, page.getByLabel("Search", { exact: true })]) {
      // The search starts at the input's parent, since several fields have a Clear button. The
      // locator is resolved anew on each use, which lets the last check see that the button has
      // gone.
      const clear = input.locator("..").getByRole("button", { name: "Clear" });
      await clear.click();
      await expect(input).toHaveValue("");
      await expect(input).toBeFocused();
      await expect(clear).toHaveCount(0);
    }

    // Playwright would otherwise wait for the button to become enabled. Forced, the click goes
    // ahead, and the disabled field must keep its value.
    await gallery.example("States").getByRole("button", { name: "Clear" }).click({ force: true });
    await expect(page.getByRole("textbox", { name: "Disabled" })).toHaveValue("Team folder");
  });

  await test.step("a password can be shown and hidden again", async () => {
    await page.getByRole("button", { name: "Show" }).click();
    await expect(page.getByLabel("Password")).toHaveAttribute("type", "text");
    await page.getByRole("button", { name: "Hide" }).click();
    await expect(page.getByLabel("Password")).toHaveAttribute("type", "password");
  });

  await test.step("copying falls back to the document, and is reported only when it worked", async () => {
    // The pattern fits both "Copy" and "Copied!", so the locator still finds the button once its
    // label has changed.
    const copy = gallery.example("Decorations").getByRole("button", { name: /^Cop/ });
    await page.evaluate(() => {
      // Both ways of copying fail on the first click. Deleting the override returns true, which is
      // negated to false, the answer by which `execCommand` says that it did not work.
      navigator.clipboard.writeText = () => Promise.reject(new Error("Denied"));
      // Refuses once, and then is the browser's own again.
      document.execCommand = () => !Reflect.deleteProperty(document, "execCommand");
    });
    await copy.click();
    await expect(copy).toHaveText("Copy");

    // The clipboard still rejects, but the browser's own `execCommand` is back, so this time the
    // fallback succeeds.
    await copy.click();
    await expect(copy).toHaveText("Copied!");
    await expect(copy).toBeFocused();
    // One entry for two clicks: the refused attempt has reported nothing.
    await expect(gallery.events("Decorations")).toHaveText("copied");

    // Pasting shows that the text really reached the clipboard, beyond what the label claims.
    await page.getByLabel("Empty").press("ControlOrMeta+V");
    await expect(page.getByLabel("Empty")).toHaveValue("pelko.example/d/42");
    // The label returns to "Copy" by itself, and the assertion retries until it does.
    await expect(copy).toHaveText("Copy");
  });
});

test("counters, checkboxes and frames of the caller", async ({ gallery, page }) => {
  await test.step("counters count, and interrupt only above the limit", async () => {
    await expect(page.getByText("2/1", { exact: true })).toBeVisible();
    // "Springer" has 8 letters and just fits, so the count is announced politely. The ninth
    // character below goes over the limit and moves the message to the assertive region.
    await page.getByLabel("Title").fill("Springer");
    await expect(page.locator('[aria-live="polite"]').first()).toHaveText("8 out of 8 characters used");
    await page.keyboard.type("s");
    await expect(page.locator('[aria-live="assertive"]')).toHaveText("9 out of 8 characters used");
  });

  await test.step("a checkbox toggles by its label, unless its owner holds it", async () => {
    await page.getByText("Flatten").click();
    await expect(page.getByRole("checkbox", { name: "Flatten" })).toBeChecked();
    await expect(page.getByRole("checkbox", { name: "Crop marks", exact: true })).toHaveAccessibleDescription(
      "For professional printing",
    );

    const allPages = page.getByRole("checkbox", { name: "All pages" });
    // The click reports the wish for true, but the owner does not adopt it, so the box has to stay
    // in its mixed state.
    await allPages.click();
    await expect(gallery.events("Checkboxes")).toHaveText("all true");
    await expect(allPages).toBeChecked({ indeterminate: true });
  });

  await test.step("a frame and an input that the caller draws keep their behaviour, and take its styles by state", async () => {
    const frame = page.getByTestId("frame");
    await expect(frame).toHaveCSS("width", "260px");
    // This point near the left edge is meant to hit the frame and not its input, so the focus has
    // to be passed on. The active state then widens the frame from 260 to 320 pixels.
    await frame.click({ position: { x: 4, y: 20 } });
    await expect(page.getByRole("combobox", { name: "Page size" })).toBeFocused();
    await expect(frame).toHaveAttribute("data-state", "active");
    await expect(frame).toHaveCSS("width", "320px");
  });
});
