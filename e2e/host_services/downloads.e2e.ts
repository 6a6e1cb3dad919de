import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { content } from "#dev/service/http/reply.ts";
import { callHost } from "#dev/service/page_host.ts";
import { fileContents } from "#dev/service/routes/files.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { nestedList } from "#dev/service/web/bridge/connection.ts";
import { homePage } from "#e2e/app_shell/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { openFeaturesPage } from "./features_page.ts";

const SUCCESS = "B";

test.use({ appOptions: { flags: { ENABLE_BATCH_DOWNLOAD: true } } });

test("downloads", async ({ app, service }) => {
  test.slow();
  await test.step("a batch is saved beside the files of the same name, and can be shown after a restart", async () => {
    const { downloads } = app.folders;
    mkdirSync(downloads, { recursive: true });
    writeFileSync(join(downloads, "report.pdf"), "mine");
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
    const restarted = await app.page(({ url }) => url === `${BASE_URL}/`);
    for (const { A: id } of nestedList(batch, "B"))
      await callHost(restarted, "DownloadService.showInFileManager", { A: id });
    const { shownInFolder } = await app.state();
    expect(shownInFolder.map((path) => readFileSync(path, "utf8"))).toEqual(["may", "june"]);
  });

  await test.step("single files go where the user says", async () => {
    const { press } = await openFeaturesPage(app);
    const brief = join(app.folders.home, "my brief.txt");
    const note = join(app.folders.home, "my note.txt");

    const status = await press("Download a file");
    await app.answerDialog({ path: null });
    await expect(status).toHaveText("Cancelled");

    await press("Download a file");
    expect((await app.answerDialog({ path: brief })).filters[0]?.extensions).toEqual(["txt"]);
    await expect(status).toHaveText("Saved");
    expect(readFileSync(brief, "utf8")).toBe(fileContents("brief.txt"));
    await press("Show in folder");
    await app.waitFor(({ shownInFolder }) => shownInFolder.at(-1) === brief);

    await press("Save a note");
    expect((await app.answerDialog({ path: note })).defaultPath).toBe("note.txt");
    await expect.poll(() => existsSync(note) && readFileSync(note, "utf8")).toBe("A note from Pelko.\n");

    await expect(await press("Download two files")).toHaveText("Saved, Saved");
  });
});
