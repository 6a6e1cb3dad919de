/*
 * Checks the motion of loading placeholders and how they are replaced by their content. Timings
 * are read from the animations that the browser holds, so most checks need not wait for movement.
 * Settings, flags and the system's preference for less motion are varied to see which animations
 * remain.
 */
import { expect, type Locator } from "@playwright/test";
import { test } from "./gallery.ts";

const KEEP_LOADING_MOTION = "1fd305c0";
const DISABLE_SKELETON_PULSE = "ddc82620";

/**
 * Includes descendants and pseudo-elements. An element without motion gives an empty list, so the
 * length tells whether anything moves.
 */
const timingsWithin = (locator: Locator) =>
  locator.evaluate((element) =>
    element.getAnimations({ subtree: true }).map(({ effect }) => effect?.getTiming()),
  );

test("placeholders give way to their content, both staying for as long as the fade lasts", async ({
  gallery,
  page,
}) => {
  // Installed before the page opens, so that timers started during loading are under control too.
  // `stopTime` comes too late for those.
  await page.clock.install({ time: 0 });
  await gallery.open("placeholders");
  await page.clock.pauseAt(600_000);
  await expect(page.getByText("Behind a skeleton")).toBeHidden();
  await expect(page.getByText("The content")).toHaveCount(0);
  expect(await timingsWithin(gallery.example("Loading"))).toMatchObject([{ delay: 2300, duration: 1400 }]);

  await page.getByRole("checkbox").press("Space");
  await expect(page.getByText("Behind a skeleton")).toBeVisible();
  // The fade takes 700 ms. At 699 the placeholder and the content are both there, and one more
  // millisecond leaves the content alone.
  await page.clock.runFor(699);
  await expect(page.getByText(/^The (placeholder|content)/)).toHaveCount(2);
  await page.clock.runFor(1);
  await expect(page.getByText(/^The (placeholder|content)/)).toHaveText(["The content"]);
});

test("what shows loading moves only where the settings, the flags and the system allow it", async ({
  gallery,
  page,
}) => {
  // With animations off, the first flag brings both motions back. The second stops the pulse and
  // leaves the spinner turning.
  for (const { options, pulses, spins } of [
    { options: { animations: "off" }, pulses: false, spins: false },
    { options: { animations: "off", flags: KEEP_LOADING_MOTION }, pulses: true, spins: true },
    { options: { flags: DISABLE_SKELETON_PULSE }, pulses: false, spins: true },
  ] as const) {
    await gallery.open("placeholders", options);
    expect(await timingsWithin(page.getByTestId("body-line"))).toHaveLength(pulses ? 1 : 0);
    await gallery.open("icons", options);
    expect(await timingsWithin(page.getByTestId("AnimatedSpinnerIcon"))).toHaveLength(spins ? 1 : 0);
  }
  // No option is set here, so the system's preference alone has to stop the pulse.
  await page.emulateMedia({ reducedMotion: "reduce" });
  await gallery.open("placeholders");
  expect(await timingsWithin(page.getByTestId("body-line"))).toEqual([]);
});

test("the shimmer sweeps, or pulses for those who prefer less motion", async ({ gallery, page }) => {
  await gallery.open("placeholders");
  const shimmer = page.getByTestId("shimmer");
  // The moving band is drawn by a pseudo-element, which no locator can reach, so its style is read
  // in the page.
  const band = () => shimmer.evaluate((element) => getComputedStyle(element, "::after").backgroundImage);
  expect(await timingsWithin(shimmer)).toMatchObject([{ delay: 500, duration: 2500 }]);
  expect(await band()).toContain("linear-gradient");

  // The preference changes while the page is open, so the timings are polled until the sweep of
  // 2500 ms has become the pulse of 2000.
  await page.emulateMedia({ reducedMotion: "reduce" });
  await expect.poll(() => timingsWithin(shimmer)).toMatchObject([{ duration: 2000 }]);
  // Without its gradient the band is gone, so what still moves is the pulse and not a sweep at
  // another speed.
  expect(await band()).toBe("none");
});
