/*
 * Checks where downloads end up: batches go to the downloads folder without asking, while single
 * files go where a save dialog is answered. The tests steer the timing from both ends, by holding
 * or stalling the service's answer and by leaving dialogs open while tabs and windows go away.
 * They then compare the folder's contents and the dialogs with what should have survived. File
 * bodies are chosen to differ, so that a mixed-up or overwritten file shows.
 */
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { content, html, stalledFile } from "#dev/service/http/reply.ts";
import { callHost } from "#dev/service/page_host.ts";
import { fileContents } from "#dev/service/routes/files.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { nestedList } from "#dev/service/web/bridge/connection.ts";
import { homePage, openDesign } from "#e2e/desktop.ts";
import { openFeaturesPage } from "#e2e/features_page.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { expectTabs, HOME, tabBar } from "#e2e/workspace.ts";

const SUCCESS = "B";

// Holds for each test here, also for the one that calls launch itself, since launch merges its own
// options over these and that call sets just the platform.
test.use({ appOptions: { flags: { ENABLE_BATCH_DOWNLOAD: true } } });

test("downloads", async ({ app, service }) => {
  test.slow();
  await test.step("a batch is saved beside the files of the same name, and can be shown after a restart", async () => {
    const { downloads } = app.folders;
    mkdirSync(downloads, { recursive: true });
    // Takes the name before the batch starts. Both files of the batch are called report.pdf too,
    // so they must become "report (1).pdf" and "report (2).pdf" and leave this one as it is.
    writeFileSync(join(downloads, "report.pdf"), "mine");
    // The body is the month from the path, so the contents tell which of the two addresses a saved
    // file came from.
    service.route("GET /:month/report.pdf", (_, { month = "" }) => content("application/pdf", month));

    const home = await homePage(app);
    const batch = await callHost(home, "DownloadService.startBatchDownload", {
      A: [`${BASE_URL}/may/report.pdf`, `${BASE_URL}/june/report.pdf`],
    });
    const readStatuses = async () =>
      nestedList(await callHost(home, "DownloadService.getBatchDownloadStatus", { A: batch.A }), "B").map(
        (status) => status["A?"],
      );
    await expect.poll(readStatuses).toEqual([SUCCESS, SUCCESS]);
    expect(readdirSync(downloads).sort()).toEqual(["report (1).pdf", "report (2).pdf", "report.pdf"]);
    expect(readFileSync(join(downloads, "report.pdf"), "utf8")).toBe("mine");

    await app.restart();
    // The earlier page went with the process that was restarted, so the home page is looked up
    // again.
    const restarted = await app.page(({ url }) => url === `${BASE_URL}/`);
    for (const { A: id } of nestedList(batch, "B"))
      await callHost(restarted, "DownloadService.showInFileManager", { A: id });
    const { shownInFolder } = await app.state();
    // Reading the files behind the shown paths proves that the ids from before the restart still
    // lead to the right files, in the order of the batch.
    expect(shownInFolder.map((path) => readFileSync(path, "utf8"))).toEqual(["may", "june"]);
  });

  const { press } = await openFeaturesPage(app);

  await test.step("single files go where the user says", async () => {
    const brief = join(app.folders.home, "my brief.txt");
    const note = join(app.folders.home, "my note.txt");

    const status = await press("Download a file");
    await app.answerDialog({ path: null });
    await expect(status).toHaveText("The download was cancelled.");

    await press("Download a file");
    expect(await app.answerDialog({ path: brief })).toMatchObject({
      title: "brief.txt",
      filters: [{ extensions: ["txt"] }, { extensions: ["*"] }],
    });
    await expect(status).toHaveText("The file is saved.");
    expect(readFileSync(brief, "utf8")).toBe(fileContents("brief.txt"));
    await press("Show in folder");
    await app.waitFor(({ shownInFolder }) => shownInFolder.at(-1) === brief);

    await press("Save a note");
    expect((await app.answerDialog({ path: note })).defaultPath).toBe("note.txt");
    // readFileSync throws while the file is missing. The check before it gives false instead, and
    // the poll goes on until the whole text is there.
    await expect.poll(() => existsSync(note) && readFileSync(note, "utf8")).toBe("A note from Pelko.\n");

    await expect(await press("Download two files")).toHaveText("2 of 2 files are saved.");
  });

  await test.step("whatever cannot be saved where the user says is named in a message", async () => {
    // Two dialogs come one after the other: the save dialog, answered with the path, and then the
    // message about the failure, whose text is returned.
    const saveTo = async (button: string, path: string) => {
      await press(button);
      await app.answerDialog({ path });
      return (await app.answerDialog({ button: "OK" })).message;
    };
    // "my note.txt" is the file that the step before has saved. A file cannot serve as a folder,
    // so nothing can be written below it.
    const blocked = join(app.folders.home, "my note.txt", "blocked.txt");
    for (const button of ["Save a note", "Download a file", "Export as PNG"])
      expect(await saveTo(button, blocked), button).toBe("Pelko couldn’t save “blocked.txt”");
    // Here the path is fine and the service fails instead, so the message has to name the file
    // that the user chose, lost.txt, and not brief.txt.
    service.failWith("GET /files/brief.txt", 404);
    expect(await saveTo("Download a file", join(app.folders.home, "lost.txt"))).toContain("lost.txt");
  });
});

test("downloads of a tab that goes or moves", async ({ app, service }) => {
  test.slow();
  const home = await homePage(app);
  const bar = await tabBar(app);
  // This test does not create the downloads folder, and reading a missing folder would throw.
  const savedFiles = () => (existsSync(app.folders.downloads) ? readdirSync(app.folders.downloads) : []);

  /** Opens a tab whose batch gets no answer until the returned function is called. */
  async function startHeldBatch(name: string) {
    const release = service.hold(`GET /files/${name}`);
    const editor = await openDesign(app, "DSpringDeck");
    await callHost(editor, "DownloadService.startBatchDownload", { A: [`${BASE_URL}/files/${name}`] });
    // The request must have reached the service before the tab is closed or crashed, or there
    // would be no running batch to cancel or to save.
    await expect.poll(() => service.requests(`GET /files/${name}`)).toHaveLength(1);
    await expectTabs(app, "Home, [Spring launch]");
    return release;
  }
  const whenEditorIsGone = () =>
    app.waitFor(({ contents }) => !contents.some(({ url }) => url.includes("DSpringDeck")));

  await test.step("a closed tab's batch is cancelled and a discarded tab's is saved, both without a dialog", async () => {
    const answerClosedTab = await startHeldBatch("closed.txt");
    await bar.close("Spring launch");
    await whenEditorIsGone();
    // The answer is let go only after the tab is gone. Had the batch lived on, closed.txt would
    // turn up in the list that is checked at the end of the step.
    answerClosedTab();

    const answerDiscardedTab = await startHeldBatch("discarded.txt");
    // Puts the editor in the background, where a crash discards it.
    await bar.focus(HOME);
    // A tab that crashes in the background is discarded.
    await app.crashPage("DSpringDeck");
    await whenEditorIsGone();
    answerDiscardedTab();

    await expect.poll(savedFiles).toEqual(["discarded.txt"]);
    expect((await app.state()).dialogs).toEqual([]);
  });

  await test.step("the dialog belongs to the window that the tab is in now", async () => {
    const editor = await openDesign(app, "DNightSky01");
    await bar.chooseFromContextMenu("Stargazing night", "Move Tab to New Window");
    const { windowId } = await tabBar(app, 1);

    // The editor now sits in the second window, so its dialogs must carry that window's id, while
    // home's carry the first one's. README has no extension, hence no filters.
    for (const [page, name, expected] of [
      [editor, "brief.txt", { windowId, filters: [{ extensions: ["txt"] }, { extensions: ["*"] }] }],
      [editor, "README", { windowId, filters: [] }],
      [home, "brief.txt", { windowId: bar.windowId }],
    ] as const) {
      await callHost(page, "DownloadService.downloadFileByUrl", { A: `${BASE_URL}/files/${name}` });
      expect(await app.answerDialog({ path: null })).toMatchObject(expected);
    }
  });
});

test("no download leaves a file that is half there, or that nobody agreed to", async ({ app, service }) => {
  const home = await homePage(app);
  const { downloads } = app.folders;
  mkdirSync(downloads, { recursive: true });
  writeFileSync(join(downloads, "note.txt"), "mine");

  await test.step("a pop-up's download is broken off, here by the disk, and would wait for ever", async () => {
    service.route("GET /popup", () => html(""));
    // Not awaited here, so that the listener is being set up before the download starts. The
    // promise settles with the state in which the download ends, and it would stay open if the
    // download were not broken off.
    const outcome = app.evaluate(
      ({ session }) =>
        new Promise((resolve) =>
          session.defaultSession.once("will-download", (_event, item) =>
            item.once("done", (_event, state) => resolve(state)),
          ),
        ),
    );
    const { B: name, C: features } = await callHost(home, "WindowManagementService.requestOpenWindow");
    await home.evaluate(`open("", "${name}", "${features}").location = "/popup"`);
    await (await app.page("/popup")).evaluate(`location = "/files/brief.txt"`);
    // note.txt is a file, so a path inside it cannot be written. That is how the disk breaks off
    // this download.
    await app.answerDialog({ path: join(downloads, "note.txt", "inside a file.txt") });
    expect(await outcome).toBe("cancelled");
    await app.answerDialog({ button: "OK" });
  });

  await test.step("a window closes under its save dialogs, which macOS takes for a yes", async () => {
    const editor = await openDesign(app, "DSpringDeck");
    await (await tabBar(app)).chooseFromContextMenu("Spring launch", "Move Tab to New Window");
    const { windowId } = await tabBar(app, 1);
    await callHost(editor, "DownloadService.startDownloadByUrl", { A: `${BASE_URL}/files/brief.txt` });
    await callHost(editor, "DownloadService.downloadFileByBlob", {
      A: btoa("new"),
      B: "text/plain",
      C: "note",
    });
    // Both save dialogs, one for the address and one for the blob, have to be open before the
    // window closes. Otherwise the close could come before there was anything to answer.
    await app.waitFor(({ dialogs }) => dialogs.filter(({ open }) => open).length === 2);
    await app.call("actOnWindow", windowId, "close");
    await app.waitFor(
      ({ dialogs, windows }) =>
        !dialogs.some(({ open }) => open) && !windows.some(({ id }) => id === windowId),
    );

    // Files are written in turn, so by now the others would be there too.
    await callHost(home, "DownloadService.downloadFileByBlob", {
      A: btoa("last"),
      B: "text/plain",
      C: "last",
    });
    await app.answerDialog({ path: join(downloads, "last.txt") });
    await expect.poll(() => readdirSync(downloads).sort()).toEqual(["last.txt", "note.txt"]);
    // The blob held "new" and was called note, so an unasked save could have replaced this file.
    // The folder's listing alone would not show that.
    expect(readFileSync(join(downloads, "note.txt"), "utf8")).toBe("mine");
  });
});

test("on Windows, a download outlasts the last window, and the process ends after it", async ({
  launch,
  service,
}) => {
  const app = await launch({ platform: "win32" });
  // Holds back the end of the file until the test resolves it, so the download is sure to be
  // unfinished while the window closes.
  const rest = Promise.withResolvers<void>();
  service.route("GET /report", () => stalledFile("report.txt", rest.promise));
  const begun = app.evaluate(
    ({ session }) =>
      new Promise<void>((resolve) => session.defaultSession.once("will-download", () => resolve())),
  );
  await callHost(await homePage(app), "DownloadService.startBatchDownload", { A: [`${BASE_URL}/report`] });
  // Closing the window before the download has begun would test an ordinary exit instead.
  await begun;
  await app.call("actOnWindow", (await tabBar(app)).windowId, "close");
  await app.waitFor(({ windows }) => !windows.some(({ visible }) => visible));
  // A minute passes with no window and no new data. The download must neither be given up nor be
  // cut short by the process ending.
  await app.advanceClock(60_000);

  rest.resolve();
  // The file is read after the process has ended, so its full text shows that the exit waited for
  // the rest.
  expect((await app.process.ended).code).toBe(0);
  expect(readFileSync(join(app.folders.downloads, "report.txt"), "utf8")).toBe(
    "What has arrived, and the rest",
  );
});
