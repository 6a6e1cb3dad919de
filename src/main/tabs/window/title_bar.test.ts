/*
 * Checks how a measured free width becomes the width of the window controls, and how long a
 * measurement lasts. Each `run` makes new `WindowControls` over the same foundation, so persisted
 * settings outlive a run while the promise held in memory does not.
 */
import { expect, it, vi } from "vitest";
import { createFoundationFixture } from "#main/foundation/testing/foundation_fixture.ts";
import { getCustomTitleBarOptions, WindowControls } from "./title_bar.ts";

const theme = { titleBarOverlay: { color: "#00000000", symbolColor: "#ffffff" } };

async function setUp() {
  const foundation = await createFoundationFixture();
  const destroyProbe = vi.fn();
  /** One run of the application on Windows. */
  function run({ freeWidth, release = "10.0.1" }: { freeWidth: unknown; release?: string }) {
    const webContents = { executeJavaScript: async () => freeWidth, loadURL: async () => {} };
    const controls = new WindowControls({
      ...foundation,
      // Each measurement destroys its probe once, so the calls of `destroyProbe` count the
      // measurements.
      createPageWindow: () => ({ window: { destroy: destroyProbe, webContents } }),
      platform: { release },
    });
    return (windowWidth: number) =>
      controls.getWindowControlsWidth(getCustomTitleBarOptions("win32", theme), windowWidth);
  }
  return { ...foundation, destroyProbe, run };
}

// With 862 pixels free, 800 is raised to the probe's 1000 and leaves 138, while 1920 leaves 1058,
// which is capped at 155.
it.each([
  [800, 138],
  [1000, 138],
  [1920, 155],
])("leaves a window of %i pixels %i for its controls", async (windowWidth, controlsWidth) => {
  const { run } = await setUp();
  expect(await run({ freeWidth: 862 })(windowWidth)).toBe(controlsWidth);
});

it("measures once per system release", async () => {
  const { destroyProbe, run } = await setUp();
  const widthFor = run({ freeWidth: 862 });
  // The second call joins the first one's promise, hence 138 and not 155 for 1920.
  expect(await Promise.all([widthFor(1000), widthFor(1920)])).toEqual([138, 138]);
  expect(await run({ freeWidth: 900 })(1000)).toBe(138);
  // A new release makes the stored 862 void: 1000 - 900 = 100.
  expect(await run({ freeWidth: 900, release: "10.0.2" })(1000)).toBe(100);
  expect(destroyProbe).toHaveBeenCalledTimes(2);
});

it("falls back on the widest controls when measuring fails, and tries again at the next start", async () => {
  const { destroyProbe, errorService, run } = await setUp();
  // `undefined` parses to NaN, which fails the check before anything is stored.
  expect(await run({ freeWidth: undefined })(1000)).toBe(155);
  expect([errorService.reports.length, destroyProbe.mock.calls.length]).toEqual([1, 1]);
  expect(await run({ freeWidth: 862 })(1000)).toBe(138);
});
