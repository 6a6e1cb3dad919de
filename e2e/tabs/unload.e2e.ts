/*
 * The tests fill an editor's headline without saving it and then try to take the page away, by
 * closing the tab, reloading, navigating or letting it sit idle. What they check comes from three
 * places: the dialogs the application has recorded, the requests the service has logged, and the
 * toolbar text read inside the page. Recorded dialogs add up over a test, so an expected count
 * includes the dialogs of earlier steps. An answer is scripted before the action when the action
 * itself brings up the dialog.
 */
import type { Page } from "@playwright/test";
import { page as servicePage, whenSignedIn } from "#dev/service/document.ts";
import { callHost } from "#dev/service/page_host.ts";
import type { Service } from "#dev/service/service.ts";
import { DESIGNS, describeOnEachPlatform, expectFrontTab, homePage } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { expectTabs, openEditor, tabBar } from "#e2e/workspace.ts";

/**
 * Titles and ids written out below belong to these two: "DSpringDeck" and "Spring launch" go with
 * FIRST, "Stargazing night" with SECOND. Reordering DESIGNS would break them.
 */
const [FIRST, SECOND] = DESIGNS;

/**
 * The change stays unsaved until the button in the page's header is clicked, which the last test
 * does near its end.
 */
const edit = (page: Page) => page.getByLabel("Headline").fill("Not saved yet");

/** After a navigation that the page refused, Playwright's locators wait for it for ever. */
const toolbarTextOf = (page: Page) => page.evaluate(() => document.querySelector("header")?.textContent);

/** Every editor gets a picture that never arrives, so that it works but does not finish loading. */
function addSlowImage(service: Service): void {
  service.hold("GET /slow.png");
  // The routes are made for the designs that exist at this moment, so this has to run before an
  // editor is opened.
  for (const [id, design] of service.state.designs)
    service.route(`GET /design/${id}/edit`, (request) =>
      whenSignedIn(request, (visitor) => {
        // The usual editor page is built first and only its body is extended, so the headline
        // field that `edit` needs is still there.
        const reply = servicePage(request, design.title, { page: "editor", visitor, design });
        return { ...reply, body: `${reply.body}<img src="/slow.png" alt="" hidden>` };
      }),
    );
}

describeOnEachPlatform(() => {
  test("a tab asks only about unsaved changes, once, and closes only on Continue", async ({
    app,
    service,
  }) => {
    await homePage(app);
    const saved = await openEditor(app, FIRST);
    // Nothing has been edited yet, so this close has to go through without a dialog.
    await app.press("CommandOrControl+W");
    await expect.poll(() => saved.isClosed()).toBe(true);
    expect((await app.state()).dialogs).toEqual([]);
    // The same design is opened again below, so the old contents must be gone before an address
    // with this id can mean the new tab.
    await app.waitFor(({ contents }) => !contents.some(({ url }) => url.includes("DSpringDeck")));

    const page = await openEditor(app, FIRST);
    await edit(page);

    // Two exits arrive together while the first question is still open. They must share one
    // dialog, which the count of 1 further down proves.
    await Promise.all([callHost(page, "AppHostService.exit"), callHost(page, "AppHostService.exit")]);
    const dialog = await app.answerDialog({ button: "Cancel" });
    expect(dialog).toMatchObject({ message: "Leave tab?", buttons: ["Continue", "Cancel"] });
    // `cancelId` is an index into `buttons`, so here it has to be 1.
    expect(dialog.buttons[dialog.cancelId], "what Escape chooses").toBe("Cancel");
    expect(await toolbarTextOf(page)).toContain("Unsaved changes");
    expect((await app.state()).dialogs).toHaveLength(1);

    await app.press("CommandOrControl+W");
    await app.answerDialog({ button: "Continue" });
    await expect.poll(() => page.isClosed()).toBe(true);
    // Two in all: the cancelled exit's dialog and this one.
    expect((await app.state()).dialogs).toHaveLength(2);
    expect(service.requests("/__noop_navigation_url__"), "probes that reached the service").toEqual([]);
  });
});

test("a reload asks too, and a link that became a download does not make the tab forget to", async ({
  app,
}) => {
  await homePage(app);
  const page = await openEditor(app, FIRST);
  await page.evaluate(() => location.assign("/files/poster.png"));
  // A null path dismisses the save dialog. The navigation has then ended without replacing the
  // page, and the same editor can be edited.
  await app.answerDialog({ path: null });
  await edit(page);

  // The answer is set up first, because the reload on the next line is what opens the dialog.
  await app.scriptDialogAnswer({ button: "Cancel" });
  await callHost(page, "AppHostService.reload");
  await app.waitFor(({ dialogs }) => dialogs.at(-1)?.message === "Leave tab?");
  expect(await toolbarTextOf(page)).toContain("Unsaved changes");

  // The refused reload must not have used up the question, so closing asks again. The dialog is
  // only read here, not answered.
  await app.press("CommandOrControl+W");
  expect((await app.dialog()).message).toBe("Leave tab?");
});

test("after Cancel has refused another address, Reload stays with the design", async ({ app, service }) => {
  await homePage(app);
  const page = await openEditor(app, FIRST);
  await edit(page);
  await app.scriptDialogAnswer({ button: "Cancel" });
  await callHost(page, "BaseNavigationService.navigateToHome", { A: "/projects" });
  await app.waitFor(({ dialogs }) => dialogs.length === 1);

  // Opening the editor has already logged one request for this address. Without the clearing, the
  // count of 1 below would include it.
  service.clearRequests();
  await app.scriptDialogAnswer({ button: "Continue" });
  await app.press("CommandOrControl+R");
  await expect.poll(() => service.requests(`GET /design/${FIRST}/edit`)).toHaveLength(1);
  // The refused address must not be remembered as the one to reload.
  expect(service.requests("GET /projects")).toEqual([]);
});

test("Close Tab on Home alone asks for other windows' tabs, also while they load", async ({
  app,
  service,
}) => {
  addSlowImage(service);
  await homePage(app);
  // Taken while there is one window. The client keeps that window's id, so it still means the main
  // window after a tab has moved out.
  const main = await tabBar(app);
  await edit(await openEditor(app, FIRST));
  await main.chooseFromContextMenu("Spring launch", "Move Tab to New Window");
  await openEditor(app, SECOND);
  await expectTabs(app, "[Home]", "Spring launch, [Stargazing night]");
  // Presses Close Tab in the main window, where Home is alone, and leaves the dialog open for the
  // caller to answer. By then the tab with the unsaved change must have come to the front,
  // although it is in the other window.
  const pressClose = async () => {
    await app.call("actOnWindow", main.windowId, "focus");
    await app.press("CommandOrControl+W");
    await app.dialog();
    await expectFrontTab(app, `/design/${FIRST}/edit`);
  };

  await test.step("Cancel keeps them all, and the one whose loading was cut short loads again", async () => {
    service.clearRequests();
    await pressClose();
    await app.answerDialog({ button: "Cancel" });
    // Only SECOND may be requested again. A request for FIRST would mean that its page was
    // reloaded and its edit lost.
    await expect
      .poll(() => service.requests("GET /design/*").map(({ url }) => url.pathname))
      .toEqual([`/design/${SECOND}/edit`]);
    await expectTabs(app, "[Home]", "[Spring launch], Stargazing night");
  });

  await pressClose();
  await app.answerDialog({ button: "Continue" });
  // Without titles the expected list is empty, so no window with a tab bar may be left.
  await expectTabs(app);
});

test("a tab with unsaved changes is not discarded until they are saved", async ({ launch }) => {
  // 2 ** 31 bytes are exactly 2048 MB, which still falls under the flag's "or less", so the limit
  // of 10 minutes applies.
  const app = await launch({
    flags: { TAB_MAX_INACTIVE_MINUTES_ON_2048_MB_OR_LESS: 10 },
    totalMemoryBytes: 2 ** 31,
  });
  await homePage(app);
  const edited = await openEditor(app, FIRST);
  await edit(edited);
  const untouched = await openEditor(app, SECOND);
  await app.waitFor(({ contents }) => !contents.some(({ isLoading }) => isLoading));
  await (await tabBar(app)).focus("Home");

  // Eleven minutes exceed the limit for both editors. The untouched one closes, which shows that
  // the check has run before the edited one is looked at.
  await app.advanceClock(11 * 60_000);
  await expect.poll(() => untouched.isClosed()).toBe(true);
  expect(await toolbarTextOf(edited)).toContain("Unsaved changes");
  expect((await app.state()).dialogs).toEqual([]);

  // The click is made by script inside the page, so the tab need not be brought to the front
  // first.
  await edited.evaluate(() => document.querySelector<HTMLElement>("header button")?.click());
  await expect.poll(() => toolbarTextOf(edited)).toContain("All changes saved");
  // Two minutes are less than the limit of 10. The tab closes all the same, so saving has not
  // restarted its idle time.
  await app.advanceClock(2 * 60_000);
  await expect.poll(() => edited.isClosed()).toBe(true);
});
