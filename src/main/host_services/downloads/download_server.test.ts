/*
 * Runs the download server behind a connected client, with a real temporary folder but fake
 * transfers that move only when a test tells them to. A test starts a download, ends its transfer
 * by hand and then polls for the status, because outcomes are recorded through promises after the
 * request has been answered. Stores, errors and the user are in-memory fakes that setUp returns
 * for inspection, so no state passes from one test to the next. The last test exercises the store
 * of paths by itself.
 */
import { EventEmitter } from "node:events";
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { basename, join } from "node:path";
import { describe, expect, it, onTestFinished, vi } from "vitest";
import { checkExists } from "#base/preconditions.ts";
import { RecordingLogger } from "#base/testing/recording_logger.ts";
import { InMemoryStore } from "#main/foundation/stores/store.ts";
import { FakeUserSource } from "#main/foundation/testing/fake_user_source.ts";
import {
  DownloadFileErrorCode,
  DownloadService,
  FileManagerName,
  ShowInFileManagerErrorCode,
} from "#schemas/host_services/files/download.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { serve } from "#services/host_rpc/testing/connected_peers.ts";
import { LocalFileSavingHelper } from "../files/local_file_saving_helper.ts";
import type { Transfer } from "./download_flows.ts";
import { DownloadServiceServer } from "./download_server.ts";
import { DownloadedFilesStore } from "./downloaded_files_store.ts";
import { DownloadsFolder } from "./downloads_folder.ts";

type State = ReturnType<Transfer["getState"]>;

/**
 * Stands in for Electron's item: it reports "progressing" until end or cancel is called, so the
 * flow under test has to wait for its events.
 */
class FakeTransfer extends EventEmitter implements Transfer {
  private path = "";
  private state: State = "progressing";

  constructor(private readonly url: string) {
    super();
  }

  getFilename = () => basename(this.url);
  getSavePath = () => this.path;
  getState = () => this.state;
  cancel = () => this.end("cancelled");

  setSavePath(path: string): void {
    this.path = path;
  }

  /**
   * The state changes before the event goes out, so a listener that calls getState already sees
   * the final one. A save path has to be set before this call, since the flow reads it during the
   * event.
   */
  end(state: State): void {
    this.state = state;
    this.emit("done", {}, state);
  }
}

/**
 * Builds a fresh server for each test that calls it. The token "token" is the one that leads to an
 * exported file, and the folder is removed when the test finishes.
 */
function setUp() {
  const folder = mkdtempSync(join(tmpdir(), "pelko-downloads-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const exported = { fileName: "Poster.png", path: join(folder, "exported") };
  writeFileSync(exported.path, "pixels");

  // Holds the transfers in the order in which the downloader was asked for them. Addresses refused
  // beforehand leave no entry, so an index here can differ from the index in a batch.
  const transfers: FakeTransfer[] = [];
  // Without a mocked result it resolves to no path, which the server treats as the user cancelling
  // the dialog.
  const saveDialog = vi.fn<() => Promise<string | undefined>>();
  const showItemInFolder = vi.fn();
  const downloadController = new DownloadedFilesStore(new InMemoryStore());
  const errorService = new RecordingErrorService();
  const sessionController = new FakeUserSource();
  const server = new DownloadServiceServer({
    downloadController,
    downloadsFolder: new DownloadsFolder({ getDownloadsPath: () => folder }),
    enableBatchDownload: true,
    errorService,
    fileDownloader: {
      async downloadUrl(url) {
        const transfer = new FakeTransfer(url);
        transfers.push(transfer);
        return transfer;
      },
      requestOpenFileSaveDialog: saveDialog,
    },
    fileManagerName: FileManagerName.FINDER,
    localFileSavingHelper: new LocalFileSavingHelper({
      customProtocolName: "pelko",
      fileStorage: { getFileMeta: (token) => (token === "token" ? exported : undefined) },
      logger: new RecordingLogger(),
      tellOfFailedSave() {},
    }),
    logInfo() {},
    sessionController,
    showItemInFolder,
  });
  const client = serve(DownloadService, server);
  return {
    client,
    downloadController,
    errorService,
    folder,
    saveDialog,
    server,
    sessionController,
    showItemInFolder,
    transfers,
    start: async (url: string) => (await client.startDownloadByUrl({ url })).status.id,
    expectStatus: (requestId: string, status: object) =>
      expect.poll(() => client.getDownloadByUrlStatus({ requestId })).toMatchObject({ status }),
  };
}

describe("the download service", () => {
  it.each([
    ["no address", DownloadFileErrorCode.INVALID_URL_ERROR, "url cannot be parsed"],
    [
      "file:///etc/hosts",
      DownloadFileErrorCode.UNSAFE_URL_ERROR,
      "expected 'https' protocol but got 'file:'",
    ],
    ["pelko://local-export-result/token", DownloadFileErrorCode.INVALID_TOKEN_ERROR, "local file not found"],
  ])("refuses %s", async (url, code, reason) => {
    const { client, expectStatus, start, transfers } = setUp();
    // The same bad address is answered in two ways: downloadFileByUrl returns an error at once,
    // while startDownloadByUrl gives an id whose status is FAILED.
    expect(await client.downloadFileByUrl({ url })).toMatchObject({ type: "ERROR", code });
    await expectStatus(await start(url), { type: "FAILED", message: `Invalid URL: ${reason}` });
    // The refusal comes before the downloader is asked for anything.
    expect(transfers).toEqual([]);
  });

  it("shows a file where the user put it after the download had started, while it is there", async () => {
    const { client, folder, showItemInFolder, transfers } = setUp();
    const response = await client.downloadFileByUrl({ url: "https://files.example/a.pdf" });
    const id = String(response.type === "RESULT" && response.id);
    const path = join(folder, "chosen.pdf");
    writeFileSync(path, "");
    // The transfer exists by now because the downloader is called while the request is being
    // handled. Its path is set only here, as when a user picks a place late, and the flow reads it
    // at the end.
    transfers[0]?.setSavePath(path);
    transfers[0]?.end("completed");

    expect(await client.showInFileManager({ id })).toEqual({ type: "RESULT" });
    expect(showItemInFolder.mock.calls).toEqual([[path]]);
    // The record of the path remains, so the answer changes because the disk is checked on each
    // request.
    rmSync(path);
    expect(await client.showInFileManager({ id })).toMatchObject({
      code: ShowInFileManagerErrorCode.FILE_NOT_FOUND,
    });
  });

  it("says why there is no file to show", async () => {
    const { client, expectStatus, start, transfers } = setUp();
    const expectCode = async (id: string, code: ShowInFileManagerErrorCode) =>
      expect(await client.showInFileManager({ id })).toMatchObject({ code });
    const id = await start("https://files.example/a.pdf");
    await expectCode(id, ShowInFileManagerErrorCode.DOWNLOAD_INCOMPLETE);
    // Here the "done" event itself carries "interrupted", which counts as a failure because it is
    // neither "completed" nor "cancelled".
    transfers[0]?.end("interrupted");
    await expectStatus(id, { type: "FAILED", message: "Download failed" });
    await expectCode(id, ShowInFileManagerErrorCode.DOWNLOAD_FAILED);
    await expectCode("unknown", ShowInFileManagerErrorCode.DOWNLOAD_NOT_FOUND);
  });

  it("fails a download that breaks off, although that is then cancelled", async () => {
    const { expectStatus, start, transfers } = setUp();
    const id = await start("https://files.example/a.pdf");
    // An ordinary progress update must not settle the download.
    transfers[0]?.emit("updated", {}, "progressing");
    await expectStatus(id, { type: "IN_PROGRESS" });
    transfers[0]?.emit("updated", {}, "interrupted");
    // Cancelling emits "done" with "cancelled", but the promise was already resolved by the
    // interruption, so the status stays FAILED and does not become CANCELLED.
    transfers[0]?.cancel();
    await expectStatus(id, { type: "FAILED", message: "Download failed" });
  });

  it("saves an exported file, and fails when the user cancels or the disk refuses", async () => {
    const { client, errorService, expectStatus, folder, saveDialog, start } = setUp();
    const url = "pelko://local-export-result/token";
    expect(await client.generateDownloadUrl({ token: "other" })).toMatchObject({ type: "ERROR" });
    expect(await client.generateDownloadUrl({ token: "token" })).toEqual({ type: "RESULT", url });

    await expectStatus(await start(url), { type: "FAILED", message: "Download cancelled" });
    // The parent folder does not exist, so writing the file fails with ENOENT.
    saveDialog.mockResolvedValue(join(folder, "missing", "a.png"));
    await expectStatus(await start(url), { type: "FAILED", message: expect.stringContaining("ENOENT") });
    // One message, because the cancelled dialog before it was an outcome and not an error. The
    // failed save is both reported here and rethrown, which is how its text reaches the status.
    expect(errorService.messages).toEqual([expect.stringContaining("ENOENT")]);
    const response = await client.downloadFileByToken({ token: "token" });
    const id = String(response.type === "RESULT" && response.id);
    await expectStatus(id, { type: "FAILED", message: expect.stringContaining("ENOENT") });
    saveDialog.mockResolvedValue(join(folder, "a.png"));
    await expectStatus(await start(url), { type: "SUCCESS" });
    expect(readFileSync(join(folder, "a.png"), "utf8")).toBe("pixels");
  });

  it("cancels a download that begins only after its user has left", async () => {
    const { expectStatus, server, sessionController } = setUp();
    // Calls the server directly, not through the client, so that the next line runs before the
    // downloader's promise has resolved. The flow is by then already listening for the user's
    // departure.
    const { status } = server.startDownloadByUrl({ url: "https://files.example/a.pdf" });
    sessionController.changeTo(undefined);
    await expectStatus(status.id, { type: "CANCELLED" });
  });

  it("counts a file as saved although its record cannot be written", async () => {
    const { downloadController, errorService, expectStatus, start, transfers } = setUp();
    // Makes only the record fail. The error is reported, yet the status must still be SUCCESS
    // because the file itself is on the disk.
    vi.spyOn(downloadController, "addDownloadedFilePath").mockImplementation(() => {
      throw new Error("ENOSPC");
    });
    const id = await start("https://files.example/a.pdf");
    transfers[0]?.end("completed");
    await expectStatus(id, { type: "SUCCESS" });
    expect(errorService.messages).toEqual(["ENOSPC"]);
  });

  it("gives a batch one status for each distinct address, in order", async () => {
    const { client, transfers } = setUp();
    const urls = [
      "https://files.example/a",
      "http://files.example/b",
      "https://files.example/a",
      "https://files.example/c",
    ];
    const { requestId, statuses } = await client.startBatchDownload({ urls });
    // Four addresses give three statuses, as the repeated "a" is dropped. The "http" one fails
    // before a transfer is made, so the two transfers belong to "a" and "c".
    expect(statuses.map(({ type }) => type)).toEqual(["IN_PROGRESS", "FAILED", "IN_PROGRESS"]);

    transfers[0]?.end("completed");
    transfers[1]?.end("interrupted");
    await expect
      .poll(() => client.getBatchDownloadStatus({ requestId }))
      .toMatchObject({
        statuses: [
          { type: "SUCCESS" },
          { type: "FAILED" },
          { message: "Download of 'https://files.example/c' failed with state 'interrupted'" },
        ],
      });
    // An unknown batch is answered with a single status that carries the id asked for, not with an
    // empty list.
    expect((await client.getBatchDownloadStatus({ requestId: "x" })).statuses).toEqual([
      { type: "NOT_FOUND", id: "x" },
    ]);
  });

  it("never gives two running downloads one path, and gives up after a thousand names", async () => {
    const { client, expectStatus, folder, transfers } = setUp();
    // Takes the names "a (1).pdf" to "a (999).pdf" on the disk, which leaves "a.pdf" and "a
    // (1000).pdf" as the last candidates.
    for (let counter = 1; counter < 1000; counter++) writeFileSync(join(folder, `a (${counter}).pdf`), "");
    // Reserves "A.pdf" without creating a file. Reservations ignore case, so this also blocks
    // "a.pdf" for the next batch.
    await client.startBatchDownload({ urls: ["https://files.example/A.pdf"] });
    const { statuses } = await client.startBatchDownload({
      urls: ["https://files.example/1/a.pdf", "https://files.example/2/a.pdf"],
    });

    await expectStatus(checkExists(statuses[1]).id, {
      message: "Unable to find an available filename for 'a.pdf' after 1000 attempts",
    });
    // The second transfer gets the last free name, number 1000. The third finds that one reserved
    // too, so it is given no path and is cancelled rather than left running.
    expect(transfers.map((transfer) => basename(transfer.getSavePath()))).toEqual([
      "A.pdf",
      "a (1000).pdf",
      "",
    ]);
    expect(transfers[2]?.getState()).toBe("cancelled");
  });
});

it("remembers where the newest 1000 downloads are", () => {
  const store = new DownloadedFilesStore(new InMemoryStore());
  // Adds 1001 entries, one more than the store keeps, so "id 0" has to go while "id 1" stays.
  for (let id = 0; id <= 1000; id++) store.addDownloadedFilePath(`id ${id}`, `/${id}.png`);
  expect([0, 1, 1000].map((id) => store.getDownloadedFilePath(`id ${id}`))).toEqual([
    undefined,
    "/1.png",
    "/1000.png",
  ]);
});
