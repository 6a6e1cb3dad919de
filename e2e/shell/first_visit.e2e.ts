/*
 * Follows one user through a single long session: signing in, opening, downloading, rearranging,
 * restarting, exporting and recording. The visitor acts through the viewer's page, while the
 * expectations mostly look at the application's own pages and state. The steps share one
 * application and must run in this order, since each starts from the tabs, windows and sign-in
 * that the earlier ones left.
 */
import { readFileSync } from "node:fs";
import sharp from "sharp";
import { SHOWCASE_FLAGS } from "#dev/service/data/flags.ts";
import { fileContents } from "#dev/service/routes/files.ts";
import { startViewer } from "#dev/viewer/viewer.ts";
import { homePage } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { button, expectNoStudio, studioPage, studioWindow } from "#e2e/studio.ts";
import { FLOWER, NIGHT, SPRING, TabBar } from "#e2e/tab_bar.ts";
import { expectTabs } from "#e2e/workspace.ts";
import { ViewerVisitor } from "./viewer_visitor.ts";

// Signed out, because the first step is the sign-in itself.
test.use({ appOptions: { flags: SHOWCASE_FLAGS, signedIn: false }, viewport: { width: 1440, height: 940 } });

test("a newcomer gets through a day's work with nothing but the viewer", async ({ app, page, service }) => {
  test.slow();
  // `await using` disposes of the viewer when the test ends, even if a step fails.
  await using viewer = await startViewer({ app, service });
  await page.goto(viewer.url);
  const visitor = new ViewerVisitor(page);
  const home = await homePage(app);
  const bar = await TabBar.of(app);
  const { window } = bar;
  // Home is the first tab in the bar, whatever designs are open.
  const goHome = () => visitor.click(window, bar.page.getByRole("tab").first());

  await test.step("signs in and opens designs", async () => {
    await visitor.click(window, home.getByRole("button", { name: "Continue as Mira Holt" }));
    await expect(home.getByRole("heading", { name: "Welcome back, Mira" })).toBeVisible();
    // The links are on the home page, so each round has to return there before the next design can
    // be opened. The last return also prepares the download.
    for (const title of [SPRING, NIGHT, FLOWER]) {
      await visitor.click(window, home.getByRole("link", { name: title }));
      await expect(bar.focusedTab).toHaveAccessibleName(title);
      await goHome();
    }
  });

  await test.step("downloads a file", async () => {
    await visitor.click(window, home.getByRole("link", { name: "Desktop features" }));
    await visitor.click(window, button(home, "Download a file"));
    const path = await visitor.save();
    await expect(home.getByRole("region", { name: "Downloads" }).getByRole("status")).toHaveText(
      "The file is saved.",
    );
    // Compares the saved bytes as text with what the service offers, so a file that is merely
    // present is not enough.
    expect(readFileSync(path, "utf8")).toBe(fileContents("brief.txt"));
    await visitor.click(window, home.getByRole("link", { name: "Home" }));
  });

  await test.step("drags one tab along the strip, and another out of it", async () => {
    // The place is noted before the drag begins, while the last tab still stands there. Moving
    // Spring from the front of [Spring, Night, Flower] to it gives [Night, Flower, Spring].
    const lastPlace = await visitor.hover(window, bar.tab(FLOWER));
    await visitor.pickUp(window, bar.tab(SPRING));
    await visitor.dropAt(lastPlace);
    await expect(bar.designTabs).toHaveText([NIGHT, FLOWER, SPRING]);
    await expectTabs(app, `Home, ${NIGHT}, ${FLOWER}, [${SPRING}]`);

    await visitor.pickUp(window, bar.tab(NIGHT));
    // This point lies well below the strip, so the drop makes a window of its own for the tab.
    // Flower, its right-hand neighbour, comes to the front in the window it leaves.
    await visitor.dropAt({ x: 500, y: 400 });
    await expectTabs(app, `Home, [${FLOWER}], ${SPRING}`, `[${NIGHT}]`);
  });

  await test.step("quits, starts again and finds both windows as they were, on a desktop that is still dark", async () => {
    await visitor.chooseFromMenu("Pelko", "About Pelko");
    await page.getByRole("dialog", { name: "Pelko" }).getByRole("button", { name: "OK" }).click();
    // Set before quitting, so that the new process has to pick the dark desktop up as it starts.
    await page.getByRole("checkbox", { name: "Dark" }).check();
    await visitor.chooseFromMenu("Pelko", "Quit");
    // The icon is clicked only once the old process is gone, so that the click starts a new one.
    await expect(page.getByText("Pelko isn’t running.")).toBeVisible();
    await page.getByRole("button", { name: "Pelko’s icon" }).click();
    await expect(page.getByRole("group", { name: "Windows" }).getByRole("button")).toHaveText([
      FLOWER,
      NIGHT,
    ]);
    await expectTabs(app, `Home, [${FLOWER}], ${SPRING}`, `[${NIGHT}]`);
    expect((await app.state()).darkMode).toBe(true);
    await page.getByRole("checkbox", { name: "Dark" }).uncheck();
  });

  // Looked up after the restart, because the pages and windows of the earlier process ended with
  // it.
  const editor = await app.page("DFlowerFair");
  const editorWindow = await app.window("DFlowerFair");

  await test.step("changes a design and exports it", async () => {
    await page.getByRole("group", { name: "Windows" }).getByRole("button", { name: FLOWER }).click();
    await visitor.click(editorWindow, editor.getByRole("textbox", { name: "Title" }));
    // Puts the caret behind the title, so that the typing extends it. The file name below then
    // shows that the export used the changed title.
    await page.keyboard.press("End");
    await page.keyboard.type(" 2");
    await visitor.click(editorWindow, button(editor, "Export"));
    const path = await visitor.save();
    expect(path).toMatch(/Flower market 2\.png$/);
    // The path can be known before the picture is complete. Reading an unfinished file fails, and
    // the block is tried again for up to 30 seconds.
    await expect(async () => {
      expect(await sharp(path).metadata()).toMatchObject({ format: "png", width: 1080, height: 1080 });
    }).toPass({ timeout: 30_000 });
  });

  await test.step("moves the recording bar by its grip, and records", async () => {
    await visitor.click(editorWindow, button(editor, "Record"));
    const controls = await studioPage(app, "bar");
    const controlsWindow = await studioWindow(app, "bar");
    const grip = await visitor.hover(controlsWindow, controls.locator("svg").first());
    // The left edge before the drag is the base for the expected one. With the grip at 400 and the
    // edge at 380, the pointer goes to 500 and the edge must reach 480.
    const { x } = (await controlsWindow.state()).bounds;
    await page.mouse.down();
    // A single move may come before the window follows the pointer. Repeating it does not add up,
    // since the target is reckoned from the grip's first place.
    await expect(async () => {
      await page.mouse.move(grip.x + 100, grip.y);
      await expect(page.locator(`#window-${controlsWindow.id}`)).toHaveCSS("left", `${x + 100}px`, {
        timeout: 1000,
      });
    }).toPass({ timeout: 30_000 });
    // Released only after the window has arrived, or the drag could end short of its target.
    await page.mouse.up();

    await visitor.click(controlsWindow, button(controls, "Record"));
    // 24:59 is refused and 24:58 accepted, so the recording is not finished at that one reading.
    await expect(controls.getByRole("timer")).toHaveText(/^24:(?!59)\d\d$/);
    await visitor.click(controlsWindow, button(controls, "Finish"));
    // A video has no width until its metadata is loaded, so this also shows that the recording can
    // be read.
    await expect((await app.page(/\/edit\?videoKey=/)).getByLabel("Recording")).toHaveJSProperty(
      "videoWidth",
      960,
    );
    await expectNoStudio(app);
  });
});
