/*
 * Runs the export server against real temporary storage in a folder of its own, with a fake window
 * and a test that plays the render page over connected in-memory buses. `startExport` sends the
 * request and returns once the page is loading or the request has been answered. A test then draws
 * pages, exits or fails as the page would, and checks the answer, the names and bytes that were
 * saved, and what is left on the disk.
 */
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import type { Size } from "electron";
import { describe, expect, it, onTestFinished, vi } from "vitest";
import { checkExists } from "#base/preconditions.ts";
import { createLocalExportFileStorage } from "#main/foundation/temporary_file_storage.ts";
import { createFoundationFixture } from "#main/foundation/testing/foundation_fixture.ts";
import { DimensionUnit } from "#schemas/api/document/page_dimensions.ts";
import { AppHostService } from "#schemas/host_services/app/app_host.ts";
import { LocalExport2Request } from "#schemas/host_services/export/local_export.ts";
import { LocalRendererService } from "#schemas/host_services/export/local_renderer.ts";
import { createGuestClient } from "#services/host_rpc/client.ts";
import { createPeer, MemoryMessageBus } from "#services/host_rpc/testing/connected_peers.ts";
import { LocalExportServiceServer } from "./local_export_server.ts";

/**
 * `output` is laid over the default output fields one by one, while `wire` replaces whole
 * top-level entries. Going through `deserialize` gives the server the kind of request that it gets
 * over the wire.
 */
function requestOf({ title = "Poster", output = {}, wire = {} } = {}) {
  return LocalExport2Request.deserialize({
    A: { title, doctype: { type: "INLINE", width: 4, height: 3, units: "PIXELS" } },
    B: "the document",
    C: 1,
    D: { content: { type: "DOCUMENT_REFERENCE", id: "D", version: 1 }, mediaQuality: "SCREEN", mediaDpi: 96 },
    E: { type: "PNG", destination: { type: "DOWNLOAD" }, width: 4, height: 3, ...output },
    ...wire,
  });
}

/** Starts an export, and plays its render page. */
async function startExport(request = requestOf()) {
  const foundation = await createFoundationFixture();
  const folder = mkdtempSync(join(tmpdir(), "pelko-export-"));
  onTestFinished(() => {
    // Fake timers would otherwise stay in force for the next test.
    vi.useRealTimers();
    rmSync(folder, { recursive: true });
  });
  const storage = createLocalExportFileStorage({
    ...foundation,
    app: { getPath: () => folder, once: vi.fn() },
  });
  const putFile = vi.spyOn(storage, "putFile");
  // Faked before the export starts, so that the renderer's watchdog runs on the fake clock. Only
  // timeouts and intervals are replaced: promises and file access go on as usual.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "setInterval", "clearInterval"] });

  const peer = createPeer();
  const messageBus = new MemoryMessageBus();
  // Each bus has the other as its peer, so calls made through the guest clients below reach the
  // services registered on the window's bus.
  messageBus.peer = peer.bus;
  peer.bus.peer = messageBus;
  const loading = Promise.withResolvers<void>();
  const window = {
    capture: vi.fn(async (_size: Size) => ({
      // The bytes spell out the quality, so a test can read from the saved file which one was
      // asked for.
      toJPEG: (quality: number) => Buffer.from(`JPEG ${quality}`),
      toPNG: () => Buffer.from("PNG"),
    })),
    destroy: vi.fn(),
    load: vi.fn(async () => loading.resolve()),
    messageBus,
    onLost() {},
  };
  const server = new LocalExportServiceServer({
    ...foundation,
    createRenderWindow: () => window,
    localExportTemporaryFileStorage: storage,
    quitAndRelaunch() {},
  });
  const result = server.localExport2(request);
  // A request that is refused or fails early never loads a page. Without `result` in the race, its
  // test would hang here.
  await Promise.race([loading.promise, result]);

  const renderer = createGuestClient(LocalRendererService, peer.bridge);
  const page = {
    ...createGuestClient(AppHostService, peer.bridge),
    ...renderer,
    // The promise settles only when the page has been captured and stored, or has failed. Tests
    // that await it draw one page after another.
    draw: (pageNumber: number, pageTitle = "", size = {}) =>
      renderer.notifyComplete({
        result: "RENDERED",
        pageNumber,
        pageTitle,
        scenes: [],
        dimensions: { width: 4, height: 3, units: DimensionUnit.PIXELS, ...size },
      }),
  };
  return {
    ...foundation,
    page,
    result,
    window,
    /** The paths of all that takes room on the disk. */
    storedFiles: async () =>
      (await storage.getFiles()).map(({ fileName }) => checkExists(storage.getFileMeta(fileName)).path),
    // Taken from the recorded calls, so it still lists pages that have since been removed. The
    // archive is missing, since it is written through a stream and not with `putFile`.
    savedPages: () => putFile.mock.calls.map(([name, bytes]) => [name, String(bytes)]),
    // Gives `false` for any other outcome, so a failed export shows up as a wrong name.
    async fileName() {
      const outcome = await result;
      return outcome.type === "RESULT" && storage.getFileMeta(outcome.fileToken)?.fileName;
    },
  };
}

type Page = Awaited<ReturnType<typeof startExport>>["page"];

describe("local export", () => {
  it.each([
    { output: { type: "PDF" } },
    { output: { destination: { type: "QUEUE_CIRREL", queueName: "q", expiryHours: 1 } } },
  ])("leaves %j to the service", async (options) => {
    const { result, window } = await startExport(requestOf(options));
    expect(await result).toMatchObject({ type: "NOT_SUPPORTED" });
    // The refusal has to come before a page is loaded, not after a failed attempt.
    expect(window.load).not.toHaveBeenCalled();
  });

  // One page is asked for, so the file takes the design's name and not the page title `Back`. The
  // empty design title becomes `Untitled design`, and a width of 1080.6 is rounded down to 1080
  // with a warning.
  it("names a single page after the design, and captures whole pixels at full quality", async () => {
    const { errorService, fileName, page, savedPages, window } = await startExport(
      requestOf({ title: "", output: { type: "JPG", pages: [2] } }),
    );
    expect(await page.getRender()).toMatchObject({
      documentBlob: "the document",
      outputWidth: 4,
      outputHeight: 3,
    });
    // The refused reload reaches the page as an error but does not end the export: the draw that
    // follows still succeeds.
    await expect(page.reload()).rejects.toThrow("ImageRenderer does not support reload");
    await page.draw(2, "Back", { width: 1080.6 });
    await page.exit();

    expect(await fileName()).toBe("Untitled design.jpg");
    expect(savedPages()).toEqual([["Untitled design.jpg", "JPEG 100"]]);
    expect(window.capture).toHaveBeenCalledWith({ width: 1080, height: 3 });
    expect(errorService.messages).toContain("Expected dimensions to be in integer but found, '1080.6'x'3'");
    // No timer left means that the watchdog was stopped with the export.
    expect(vi.getTimerCount()).toBe(0);
  });

  // The first two titles give stems that differ only in case, so the second gets a counter.
  // Without page names the numbers are distinct already.
  it.each([
    [true, [".._a_b.png", ".._A_b (2).png", "C__x.png"]],
    [false, ["1.png", "2.png", "3.png"]],
  ])("makes one distinct file name of every title (page names: %s)", async (usePageNames, names) => {
    const { fileName, page, savedPages, storedFiles } = await startExport(
      requestOf({ title: "../Q1/Q2", output: { usePageNames } }),
    );
    // Each round lets the watchdog tick 119 or 120 times, which is within its limit of 120. The
    // three rounds add up to about 360 seconds, so the export survives only if each page resets
    // the count.
    for (const [index, title] of ["../a/b", "..\\A\\b", "C:\\x"].entries()) {
      // Each page shows that the export is still alive.
      vi.advanceTimersByTime(119_999);
      await page.draw(index + 1, title);
    }
    await page.exit();
    expect(await fileName()).toBe(".._Q1_Q2.zip");
    expect(savedPages().map(([name]) => name)).toEqual(names);
    expect(await storedFiles(), "without the single pages").toHaveLength(1);
  });

  it("gives every page a name that unpacks on both systems", async () => {
    // Each pair is a title and the stem expected for it. Long stems are cut to 100 characters, or
    // to 80 of `語`, which are 240 bytes in UTF-8. An emoji that would straddle the cut is dropped
    // whole. Windows device names get an underscore, even before an extension, but `Contents` only
    // begins like one. The two spellings of `Café` count as one name, so the second gets a
    // counter.
    const names = [
      ["a".repeat(300), "a".repeat(100)],
      [`${"a".repeat(300)}b`, `${"a".repeat(100)} (2)`],
      ["語".repeat(90), "語".repeat(80)],
      [`${"a".repeat(99)}😀`, "a".repeat(99)],
      ["CON", "_CON"],
      ["lpt1 .old", "_lpt1 .old"],
      ["Contents", "Contents"],
      ["two\nlines\u0007", "two_lines_"],
      ["Caf\u00e9", "Caf\u00e9"],
      [" Cafe\u0301 ", "Cafe\u0301 (2)"],
      ["  ", "11"],
    ];
    const { fileName, page, savedPages } = await startExport(
      requestOf({ title: "nul", output: { usePageNames: true } }),
    );
    // Pages count from 1, which makes the blank title page 11.
    for (const [index, [title]] of names.entries()) await page.draw(index + 1, title);
    await page.exit();
    expect(await fileName()).toBe("_nul.zip");
    expect(savedPages().map(([name]) => name)).toEqual(names.map(([, stem]) => `${stem}.png`));
  });

  // Each row has a part of the expected error and the steps that cause it. In the row with
  // `Promise.all` the exit is sent while the capture is still pending. In the last one, 121 ticks
  // are the first count above the limit of 120.
  it.each<[string, (page: Page, storedFiles: () => Promise<string[]>) => unknown]>([
    [
      "No fonts",
      async (page) => {
        // A page is stored before the failure, so there is a file that has to be cleared up.
        await page.draw(1);
        await page.notifyComplete({ result: "FAILED", reason: "No fonts" });
      },
    ],
    [
      "ENOENT",
      async (page, storedFiles) => {
        await page.draw(1);
        await page.draw(2);
        // The storage still knows both pages, so the export fails only when the archive reads
        // them.
        for (const path of await storedFiles()) rmSync(path);
        await page.exit();
      },
    ],
    [
      "Dimension unit (MILLIMETERS) is not supported",
      (page) =>
        expect(page.draw(1, "", { units: DimensionUnit.MILLIMETERS })).rejects.toThrow("Dimension unit"),
    ],
    ["without a page to capture", (page) => page.exit()],
    ["while a page was being captured", (page) => Promise.all([page.draw(1), page.exit()])],
    ["no progress for 120 seconds", () => vi.advanceTimersByTime(121_000)],
  ])("fails with %s", async (reason, act) => {
    const { errorService, page, result, storedFiles, window } = await startExport();
    await act(page, storedFiles);
    expect(await result).toMatchObject({ type: "ERROR", message: "Failed to export a design locally" });
    // The answer has the same text for every cause, so the cause itself is looked up in the error
    // service.
    expect(errorService.messages).toContainEqual(expect.stringContaining(reason));
    expect(window.destroy).toHaveBeenCalled();
    // Polled, because a page still being captured may be stored after the answer, and is then
    // removed by its own `add`.
    await expect.poll(storedFiles).toEqual([]);
  });

  it("goes on after the computer has slept", async () => {
    const { page, result } = await startExport();
    // On waking, each timer that fell due fires once.
    vi.runOnlyPendingTimers();
    // The wake-up has added only one tick to the count, however long the sleep was, so this page
    // still comes in time.
    await page.draw(1);
    await page.exit();
    expect(await result).toMatchObject({ type: "RESULT" });
  });

  it("fails at once when the job cannot be written", async () => {
    // This video passes `deserialize` in `requestOf`, but `RenderJob.serialize` refuses it, which
    // happens before a renderer is created.
    const video = { id: "V", width: 4, height: 3, modifiers: ["APP"] };
    const { result, window } = await startExport(requestOf({ wire: { G: [video] } }));
    expect(await result).toMatchObject({ type: "ERROR" });
    expect(window.load).not.toHaveBeenCalled();
  });
});
