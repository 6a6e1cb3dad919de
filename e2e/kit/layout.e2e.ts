/*
 * Measures the gallery's layout components in a browser, at window sizes just beside their
 * breakpoints. Positions come from bounding boxes, and spacing from computed styles. The window is
 * resized while the page stays open, so the components have to follow it without a reload.
 */
import { expect, type Locator } from "@playwright/test";
import { checkExists } from "#base/preconditions.ts";
import { test } from "./gallery.ts";

/**
 * Waits for nothing but the element's presence, so callers first make sure that the layout has
 * settled.
 */
const boundsOf = async (locator: Locator) => checkExists(await locator.boundingBox());

test("columns that collapse below medium stack at 899 pixels and form a row at 900", async ({
  gallery,
  page,
}) => {
  await page.setViewportSize({ width: 899, height: 800 });
  await gallery.open("layout");
  const measure = () =>
    Promise.all([boundsOf(page.getByText("A third")), boundsOf(page.getByText("The rest"))]);

  const [upper, lower] = await measure();
  // Stacked, both columns share their left edge and width, and the lower one starts 16 pixels
  // under the upper.
  expect(lower).toMatchObject({ x: upper.x, width: upper.width, y: upper.y + upper.height + 16 });
  await expect(page.getByText("The window is narrow")).toBeVisible();
  const indented = page.getByText("Indented in a wide window");
  await expect(indented).toHaveCSS("padding-left", "8px");

  await page.setViewportSize({ width: 900, height: 800 });
  // Waiting for this text lets the page react to the new size before the columns are measured
  // again.
  await expect(page.getByText("The window is wide")).toBeVisible();
  await expect(indented).toHaveCSS("padding-left", "32px");
  const [first, second] = await measure();
  const row = await boundsOf(gallery.example("Columns"));
  expect(first).toMatchObject({ x: row.x, y: second.y });
  // Each third includes its gap of 16, and the row is counted as one gap wider. A row of 616 gives
  // 632 / 3 - 16, about 194.67.
  expect(first.width).toBeCloseTo((row.width + 16) / 3 - 16, 1);
  expect(second.x).toBe(first.x + first.width + 16);

  // Matches are listed in document order, so this checks the order in the markup, whatever the eye
  // sees first.
  await expect(gallery.example("Columns").getByText(/^Written/)).toHaveText([
    "Written second",
    "Written first",
  ]);
});

test("a box follows the breakpoints and the text direction, and gives way to its caller's styles", async ({
  gallery,
  page,
}) => {
  await gallery.open("layout", { dir: "rtl" });
  // 1199 and 1200 lie on either side of the breakpoint. The outer widths show that the padding
  // does not change again at 599 or 1700.
  for (const [width, padding] of [
    [599, "8px"],
    [1199, "8px"],
    [1200, "16px"],
    [1700, "16px"],
  ] as const) {
    await page.setViewportSize({ width, height: 800 });
    await expect(page.getByText("Responsive padding")).toHaveCSS("padding", padding);
  }
  await expect(page.getByText("Restyled")).toHaveCSS("padding", "20px");
  await expect(page.getByText("Restyled")).toHaveCSS("background-color", "rgb(255, 255, 0)");
  // It prints the height that its handle reported.
  await expect(page.getByText("Measured: 38")).toHaveCSS("padding", "8px 24px 8px 8px");
});

test("inline lists and dividers", async ({ gallery, page }) => {
  await gallery.open("layout");

  await test.step("an inline list makes one item of each child", async () => {
    // An item that the caller has already made must not be wrapped in another one, which would add
    // a fifth entry here.
    await expect(gallery.example("Inline").getByRole("listitem")).toHaveText([
      "Wrapped",
      "An item already",
      "Listed",
      "Too",
    ]);
  });

  await test.step("a vertical divider leaves its inset free at both ends", async () => {
    const divider = page.getByTestId("vertical-divider");
    await expect(divider).toHaveAttribute("aria-orientation", "vertical");
    // The height of 24 is what remains of the line once the inset is left free above and below.
    expect(await boundsOf(divider)).toMatchObject({ width: 1, height: 24 });
  });
});
