/*
 * Picks commands from the desktop app's menus and checks what the app then does, by its tabs,
 * windows, dialogs, spell checker and process. Reading a menu and choosing from it go through the
 * same label path, so a renamed entry fails at the step that uses it. Effects that arrive later
 * are polled or waited for before the next command, because a command acts on whatever window and
 * selection are current at that moment. Steps within a test build on each other: tabs opened,
 * closed or moved by one are the starting point of the next, so they cannot be reordered freely.
 */
import { BASE_URL } from "#dev/service/service.ts";
import {
  appMenuButton,
  chooseFromAppMenu,
  DESIGNS,
  describeOnEachPlatform,
  expectFrontTab,
  homePage,
  openDesign,
  readAppMenu,
} from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { FLOWER, NIGHT, SPRING, TabBar } from "#e2e/tab_bar.ts";

/**
 * Tabs are opened in this order, so previous, next and to the right below are counted along it.
 */
const [FIRST, SECOND, THIRD] = DESIGNS;
const pathOf = (id: string) => `/design/${id}/edit`;

describeOnEachPlatform((platform) => {
  const isMac = platform === "darwin";

  test("the menus of a plain build", async ({ launch }) => {
    test.slow();
    const app = await launch({ flags: { ENABLE_RECORDING: false } });
    await homePage(app);

    await test.step("they have the platform's layout, and without recording there is no tray", async () => {
      // On macOS the list has seven menus and begins with the app's own; elsewhere it has the
      // remaining six.
      expect(await readAppMenu(app)).toEqual([
        ...(isMac ? ["Pelko"] : []),
        "File",
        "Edit",
        "View",
        "Tab",
        "Window",
        "Help",
      ]);
      expect(await readAppMenu(app, "File")).toEqual([
        "Home",
        "New Tab...",
        "(Reopen Last Closed Tabs)",
        "Close Window",
        "Close Tab",
        ...(isMac ? [] : ["Quit Pelko"]),
      ]);
      expect(await readAppMenu(app, "View")).toEqual([
        "Interface Scale",
        ...(isMac ? ["Toggle Full Screen"] : []),
      ]);
      const { applicationMenu, popupMenu, tray } = await app.state();
      const button = isMac ? undefined : await (await appMenuButton(app)).boundingBox();
      // The menu must open just below the button: for a button at x 10, y 4 with height 30, the
      // expected position is x 9, y 39. On macOS the button is undefined, so the position has to
      // be undefined as well.
      expect(popupMenu?.position).toEqual(button && { x: button.x - 1, y: button.y + button.height + 5 });
      expect(applicationMenu !== undefined).toBe(isMac);
      expect(tray).toBeUndefined();
    });

    await test.step("their other commands act", async () => {
      await chooseFromAppMenu(app, "View", "Interface Scale", "Make Larger");
      await expect.poll(() => readAppMenu(app, "View", "Interface Scale")).toContain("(110%)");
      // Going back to the default first lets the 90% below prove both commands: had the reset done
      // nothing, Make Smaller would have started from 110%.
      await chooseFromAppMenu(app, "View", "Interface Scale", "Reset to Default");
      await chooseFromAppMenu(app, "View", "Interface Scale", "Make Smaller");
      await expect.poll(() => readAppMenu(app, "View", "Interface Scale")).toContain("(90%)");

      // The entry is a toggle, and the checker starts enabled, so choosing it once must give
      // false. On macOS it sits directly in Edit, elsewhere one level deeper.
      await chooseFromAppMenu(app, "Edit", ...(isMac ? [] : ["Spell check"]), "Check spelling");
      expect(await app.evaluate(({ session }) => session.defaultSession.isSpellCheckerEnabled())).toBe(false);

      // It is enabled once the tab bar has told the host where the help is.
      await chooseFromAppMenu(app, "Help", "Pelko Help");
      expect(await app.waitFor(({ openedExternally }) => openedExternally[0])).toBe(`${BASE_URL}/help/`);

      if (isMac) {
        await chooseFromAppMenu(app, "Pelko", "Preferences");
        await expectFrontTab(app, "/settings");
      } else {
        // A chosen language joins the list rather than replacing it, and is stored by its short
        // code, even while checking is switched off.
        await chooseFromAppMenu(app, "Edit", "Spell check", "Français (France)");
        expect(
          await app.evaluate(({ session }) => session.defaultSession.getSpellCheckerLanguages()),
        ).toEqual(["en-US", "fr"]);
      }

      // This has to come last, because outside macOS closing the window ends the process. On macOS
      // the app lives on without a window, and its menu can still be read.
      await chooseFromAppMenu(app, "File", "Close Window");
      await (isMac
        ? expect.poll(() => readAppMenu(app, "File")).toContain("(Close Tab)")
        : app.process.ended);
    });
  });

  test("the commands for tabs act on the focused window", async ({ app }) => {
    test.slow();
    async function openDesigns() {
      const { contents } = await app.state();
      // Filtering the constant list gives the ids in its own order, whatever the order of the web
      // contents, so results can be compared as plain arrays.
      return DESIGNS.filter((id) => contents.some(({ url }) => url.includes(id)));
    }
    await homePage(app);
    for (const id of DESIGNS) await openDesign(app, id);

    // The third design was opened last and is in front, so the previous tab is the second, and the
    // only design to its right is the third.
    await chooseFromAppMenu(app, "Tab", "Select Previous Tab");
    await expectFrontTab(app, pathOf(SECOND));
    await chooseFromAppMenu(app, "Tab", "Close Tabs to the Right");
    await expect.poll(openDesigns).toEqual([FIRST, SECOND]);
    // One tab was closed, so the label is singular here, unlike the plural shown when there is
    // nothing to reopen.
    await chooseFromAppMenu(app, "File", "Reopen Last Closed Tab");
    await expectFrontTab(app, pathOf(THIRD));
    await chooseFromAppMenu(app, "File", "Home");
    await expectFrontTab(app, "/");
    // Home comes before the designs in the tab order, so the next tab after it is the first
    // design.
    await chooseFromAppMenu(app, "Tab", "Select Next Tab");
    await expectFrontTab(app, pathOf(FIRST));
    await chooseFromAppMenu(app, "Tab", "Close Other Tabs");
    await expect.poll(openDesigns).toEqual([FIRST]);

    // The listener is set up before the command is chosen; a quick reload could otherwise finish
    // before anyone waits for it.
    const reloaded = (await app.page(pathOf(FIRST))).waitForEvent("load");
    await chooseFromAppMenu(app, "Tab", "Reload Tab");
    await reloaded;

    await chooseFromAppMenu(app, "Tab", "Move Tab to New Window");
    // Wait until the window without the home page has the focus, or the menu read next could still
    // be that of the main window.
    await app.window(({ focused, views }) => focused && !views.some(({ url }) => url === `${BASE_URL}/`));
    // With a single tab in the window there are no others to close, and the entry for moving now
    // points back to the main window.
    await expect
      .poll(() => readAppMenu(app, "Tab"))
      .toEqual([
        "Select Next Tab",
        "Select Previous Tab",
        "(Close Other Tabs)",
        "(Close Tabs to the Right)",
        "Move Tab to Main Window",
        "Reload Tab",
      ]);
    await chooseFromAppMenu(app, "File", "Close Tab");
    await expect.poll(openDesigns).toEqual([]);
  });

  test("the menus with a selection of tabs and the downloads panel", async ({ launch }) => {
    test.slow();
    const app = await launch({
      flags: { ENABLE_RECENT_DOWNLOADS_MANAGER: true, ENABLE_TAB_MULTI_SELECT: true },
    });
    const bar = await TabBar.of(app);

    await test.step("the commands for tabs act on the whole selection", async () => {
      await bar.openDesigns(SPRING, NIGHT, FLOWER);
      const addToSelection = (tabs: TabBar, title: string) =>
        tabs.click(tabs.tab(title), { modifiers: [isMac ? "meta" : "control"] });

      await addToSelection(bar, NIGHT);
      // The plural label shows that the menu has learned of the selection. Until then there is no
      // entry called Move Tabs to New Window to choose.
      await expect.poll(() => readAppMenu(app, "Tab")).toContain("Reload Tabs");
      await chooseFromAppMenu(app, "Tab", "Move Tabs to New Window");
      const other = await bar.ofOtherWindow();
      await expect(other.designTabs).toHaveText([NIGHT, FLOWER]);
      await expect(bar.designTabs).toHaveText([SPRING]);

      // A plain click narrows the selection to one tab, so that the modified click after it builds
      // a known pair.
      await other.click(other.tab(NIGHT));
      await expect(other.page.getByRole("tab", { selected: true })).toHaveText([NIGHT]);
      await addToSelection(other, FLOWER);
      await expect.poll(() => readAppMenu(app, "Tab")).toContain("Move Tabs to Main Window");
      await chooseFromAppMenu(app, "File", "Close Tabs");
      // The second and third ids belong to the two designs just closed; their pages must be gone,
      // not merely their tabs.
      await app.waitFor(
        ({ contents }) => !contents.some(({ url }) => url.includes(SECOND) || url.includes(THIRD)),
      );
      await expect(bar.designTabs).toHaveText([SPRING]);
      await app.window(({ focused, id }) => focused && id === bar.window.id);
    });

    await test.step("the commands for the tab bar's panels open them", async () => {
      await chooseFromAppMenu(app, "File", "Downloads");
      const downloads = bar.page.getByRole("dialog", { name: "Downloads" });
      // The panel must be closed before the next command, whose check accepts a dialog of whatever
      // name and would be met by this one.
      await downloads.press("Escape");
      await expect(downloads).toBeHidden();

      await chooseFromAppMenu(app, "File", "New Tab...");
      await expect(bar.page.getByRole("dialog")).toBeAttached();
    });
  });
});

test("another account region takes a confirmation and a relaunch", async ({ launch }) => {
  const app = await launch({
    channel: "mac-app-store",
    files: { "settings.json": { routes: { region: "GLOBAL" } } },
  });
  // It returns a list instead of one label, so two regions checked at once would fail the
  // comparison.
  const checkedRegions = async () =>
    (await app.menu("application", "Pelko", "Account region"))
      .filter(({ checked }) => checked)
      .map(({ label }) => label);

  await app.scriptDialogAnswer({ button: "Cancel" });
  await chooseFromAppMenu(app, "Pelko", "Account region", "China");
  // Global is already the current region, so choosing it asks nothing. That is why two choices
  // leave one dialog.
  await chooseFromAppMenu(app, "Pelko", "Account region", "Global");
  expect(await checkedRegions()).toEqual(["Global"]);
  expect((await app.state()).dialogs).toHaveLength(1);

  await app.scriptDialogAnswer({ button: "Continue" });
  // The app may quit while the command is still being carried out and cut the call off, so a
  // rejection is tolerated. What counts is the region found after the process has ended and
  // started again.
  await Promise.allSettled([chooseFromAppMenu(app, "Pelko", "Account region", "China")]);
  await app.process.ended;
  await app.start();
  expect(await checkedRegions()).toEqual(["China"]);
});

test("a development build opens the developer tools of a tab and of the tab bar", async ({ launch }) => {
  const app = await launch({ packaged: false });
  await homePage(app);
  // The two kinds of page are told apart by address: tabs come from the service, the tab bar from
  // a local file.
  for (const [label, address] of [
    ["Toggle Content Developer Tools", BASE_URL],
    ["Toggle Title Bar Developer Tools", "file:"],
  ] as const) {
    await chooseFromAppMenu(app, "Develop", label);
    await app.waitFor(({ contents }) =>
      contents.some((page) => page.devToolsOpened && page.url.startsWith(address)),
    );
  }
});
