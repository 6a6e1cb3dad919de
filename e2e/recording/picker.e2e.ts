/*
 * Lets a local page ask for a display while two are attached, and answers in the picker, first
 * with the keyboard and then by closing its window. A request yields the kinds of its tracks or
 * the name of its error, so both outcomes are compared as strings.
 */
import { expect, test } from "#e2e/fixtures.ts";
import {
  button,
  expectAccessible,
  expectNoStudio,
  expectShown,
  studioPage,
  TWO_DISPLAYS,
} from "#e2e/studio.ts";

test("the picker answers a local page's display-media request", async ({ launch }) => {
  const app = await launch({ system: { displays: TWO_DISPLAYS } });
  await app.waitForLog("Application home tab loaded.");
  const localPage = await app.page("desktop_chrome_v2");
  // The page gets two seconds to render, which a busy test machine can miss. The limit has a unit test.
  await app.evaluate(() => {
    // Taken out before the replacement, which would otherwise call itself without end.
    const { setTimeout } = globalThis;
    // Only a delay of exactly 2000 is stretched, to 60,000; one of 1000 stays as it is.
    const patient = (run: () => void, ms?: number, ...args: []) =>
      setTimeout(run, ms === 2000 ? 60_000 : ms, ...args);
    Object.assign(globalThis, { setTimeout: patient });
  });
  const capture = () =>
    localPage.evaluate(() =>
      navigator.mediaDevices.getDisplayMedia().then(
        (stream) =>
          stream
            .getTracks()
            .map(({ kind }) => kind)
            .join(),
        (error) => error.name,
      ),
    );

  // Not awaited yet, because it settles only once the picker has been answered.
  const shared = capture();
  const picker = await studioPage(app, "picker");
  await expectShown(app, "picker");
  await expect(picker.getByRole("heading")).toHaveText(["What would you like to share", "Select a display"]);
  await expect(picker.getByRole("button", { pressed: true })).toHaveAccessibleName("Display 1");
  await expectAccessible(picker);

  await button(picker, "Display 1").press("Tab");
  await picker.keyboard.press("Space");
  await expect(picker.getByRole("button", { pressed: true })).toHaveAccessibleName("Display 2");
  await picker.keyboard.press("Tab");
  await expect(button(picker, "Share display")).toBeFocused();
  // The key goes down and is not released, so the picker has to answer to the press itself.
  await picker.keyboard.down("Enter");
  expect(await shared).toBe("video");
  await expectNoStudio(app);

  const refused = capture();
  await expectShown(app, "picker");
  // Closing without a choice has to reach the page as a refusal, not leave its request pending.
  await (await app.window("desktop_recording")).act("close");
  expect(await refused).toBe("NotAllowedError");
});
