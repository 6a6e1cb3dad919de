import type { Page } from "@playwright/test";
import type { Application } from "#dev/driver/application.ts";
import { callHost } from "#dev/service/page_host.ts";
import { describeOnEachPlatform, homePage, openDesign } from "#e2e/app_shell/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";

async function openEditor(app: Application): Promise<Page> {
  await homePage(app);
  const page = await openDesign(app, "DSpringDeck");
  // Answered after the page's report of its render. A browser lets a page object only once it has been used.
  await callHost(page, "AppHostService.getEnableEditorInHome");
  await page.getByLabel("Headline").click();
  return page;
}

/** After a navigation that the page refused, Playwright's locators wait for it for ever. */
const toolbarTextOf = (page: Page) => page.evaluate(() => document.querySelector("header")?.textContent);

describeOnEachPlatform(() => {
  test("a tab asks only about unsaved changes, once, and closes only on Continue", async ({
    app,
    service,
  }) => {
    const saved = await openEditor(app);
    await app.press("CommandOrControl+W");
    await expect.poll(() => saved.isClosed()).toBe(true);
    expect((await app.state()).dialogs).toEqual([]);
    await app.waitFor(({ contents }) => !contents.some(({ url }) => url.includes("DSpringDeck")));

    const page = await openEditor(app);
    await page.getByLabel("Headline").fill("Not saved yet");

    await Promise.all([callHost(page, "AppHostService.exit"), callHost(page, "AppHostService.exit")]);
    const dialog = await app.answerDialog({ button: "Cancel" });
    expect(dialog).toMatchObject({ message: "Leave tab?", buttons: ["Continue", "Cancel"] });
    expect(dialog.buttons[dialog.cancelId], "what Escape chooses").toBe("Cancel");
    expect(await toolbarTextOf(page)).toContain("Unsaved changes");
    expect((await app.state()).dialogs).toHaveLength(1);

    await app.press("CommandOrControl+W");
    await app.answerDialog({ button: "Continue" });
    await expect.poll(() => page.isClosed()).toBe(true);
    expect((await app.state()).dialogs).toHaveLength(2);
    expect(service.requests("/__noop_navigation_url__"), "probes that reached the service").toEqual([]);
  });
});

test("a reload asks too, and a link that became a download does not make the tab forget to", async ({
  app,
}) => {
  const page = await openEditor(app);
  await page.evaluate(() => location.assign("/files/poster.png"));
  await app.answerDialog({ path: null });
  await page.getByLabel("Headline").fill("Not saved yet");

  await app.scriptDialogAnswer({ button: "Cancel" });
  await callHost(page, "AppHostService.reload");
  await app.waitFor(({ dialogs }) => dialogs.at(-1)?.message === "Leave tab?");
  expect(await toolbarTextOf(page)).toContain("Unsaved changes");

  await app.press("CommandOrControl+W");
  expect((await app.dialog()).message).toBe("Leave tab?");
});
