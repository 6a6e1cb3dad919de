/*
 * Checks buttons in the gallery by behaviour first and by looks after that. Every test starts from
 * a freshly opened page, so the event lists begin empty. A list holds what the example's handlers
 * received, which is how the tests show that a press was ignored: its entry is missing.
 */
import { expect } from "@playwright/test";
import { test } from "./gallery.ts";

test.beforeEach(({ gallery }) => gallery.open("buttons"));

test("a loading button ignores click, Enter and Space, keeps the focus and is announced", async ({
  gallery,
  page,
}) => {
  const example = gallery.example("Loading");
  const upload = example.getByRole("button").first();
  const announcement = page.locator('[aria-live="assertive"]');
  await upload.click();
  await expect(upload).toHaveAccessibleName("Loading");
  await expect(upload).toHaveAttribute("aria-disabled", "true");

  // Playwright would wait for an enabled button before clicking. Forcing skips that wait and sends
  // the click anyway, as a user could.
  await upload.click({ force: true });
  await page.keyboard.press("Enter");
  await page.keyboard.press("Space");
  await expect(upload).toBeFocused();
  // A single entry, from the very first click. The forced click, Enter and Space would each have
  // added another.
  await expect(gallery.events("Loading")).toHaveText("upload");
  await example.getByRole("link").first().click({ force: true });
  // The loading link was clicked too, and an empty hash shows that it did not navigate. Once
  // loading has finished, the Report link does.
  expect(await gallery.hash()).toBe("");

  await page.keyboard.press("Tab");
  await expect(example.getByRole("button", { name: "Finish" })).toBeFocused();
  await page.keyboard.press("Enter");
  await expect(announcement).toHaveText("Loading finished");
  await example.getByRole("link", { name: "Report" }).click();
  await expect(page).toHaveURL(/#report$/);
});

test("what buttons tell and take", async ({ gallery, page }) => {
  await test.step("a link button that opens a tab says so, and hides its opener", async () => {
    await expect(page.getByRole("link", { name: "Help (opens in a new tab or window)" })).toHaveAttribute(
      "rel",
      "noopener",
    );
  });

  await test.step("a disabled pressable takes the focus but no press, and Space activates a link that is a button", async () => {
    const disabled = gallery.example("Pressables").getByRole("button", { name: "Disabled" });
    await disabled.press("Enter");
    await disabled.click({ force: true });
    await expect(disabled).toBeFocused();

    await page.getByRole("button", { name: "Link as button" }).press("Space");
    // Lists only the link, so neither Enter nor the forced click got through to the disabled one
    // before it.
    await expect(gallery.events("Pressables")).toHaveText("link");
  });

  await test.step("a label that is cut off becomes the tooltip, without costing the button its focus", async () => {
    const button = gallery.example("Truncation").getByRole("button");
    await button.press("Enter");
    await expect(button).toHaveText("Download every page as a picture");
    await expect(button).toBeFocused();
    await button.hover();
    await expect(page.getByRole("tooltip")).toHaveText("Download every page as a picture");

    // The pointer is still over the button, so the tooltip has to go because of the press and not
    // because the pointer left.
    await button.press("Enter");
    await expect(page.getByRole("tooltip")).toHaveCount(0);
  });
});

test("how buttons look", async ({ gallery, page }) => {
  await test.step("a lone icon decides the size, and a circle never stretches", async () => {
    for (const [example, name, side] of [
      ["Sizes", "Small icon", 32],
      ["Sizes", "Large icon", 64],
      ["Circles", "xsmall", 32],
      ["Circles", "medium", 48],
    ] as const) {
      const box = await gallery.example(example).getByRole("button", { name }).boundingBox();
      expect(box, name).toMatchObject({ width: side, height: side });
    }
  });

  await test.step("the focus ring shows after Tab, and not after a click", async () => {
    const buttons = gallery.example("Variants").getByRole("button");
    await buttons.first().click();
    // A key other than Tab follows the click, since key use alone must not bring up the ring.
    await page.keyboard.press("ArrowDown");
    await expect(buttons.first()).toHaveCSS("outline-style", "none");
    await page.keyboard.press("Tab");
    await expect(buttons.nth(1)).toHaveCSS("outline-style", "solid");
  });

  await test.step("a caller's colour leaves a tone its hover, and without a tone holds throughout", async () => {
    const green = "rgb(19, 107, 60)";
    // Both start out green. Over a tone, hovering changes the colour to the tone's own, while
    // without one it stays green.
    for (const [name, hovered] of [
      ["Own colour over a tone", "rgb(52, 80, 197)"],
      ["Own colour alone", green],
    ] as const) {
      const button = page.getByRole("button", { name });
      await expect(button).toHaveCSS("background-color", green);
      await button.hover();
      // Waits for the transition to end. The button that should stay green would otherwise pass at
      // once, before a wrong colour had time to appear.
      await button.evaluate((element) =>
        Promise.all(element.getAnimations().map(({ finished }) => finished)),
      );
      await expect(button).toHaveCSS("background-color", hovered);
    }
  });
});
