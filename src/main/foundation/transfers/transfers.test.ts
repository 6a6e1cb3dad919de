/*
 * Tests how files and strings are handed to pages through addresses. The file tests drive a
 * `FileTransferController` on top of the foundation fixture, with fake time for its batching and
 * sign-ins for its ownership rules. The string test needs only a controller and a recording error
 * service.
 */
import { afterEach, describe, expect, it, vi } from "vitest";
import { RecordingAnalyticsClient } from "#services/analytics/testing/recording_analytics_client.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { createFoundationFixture } from "../testing/foundation_fixture.ts";
import { FileTransferController } from "./file_transfer.ts";
import { StringTransferController } from "./string_transfer.ts";

afterEach(() => vi.useRealTimers());

describe("files", () => {
  async function setUp() {
    const { browsingSession, sessionController } = await createFoundationFixture();
    // Fake time starts after the fixture is ready and before the controller exists, so the
    // controller's timers are under the test's control.
    vi.useFakeTimers();
    const controller = new FileTransferController({
      analyticsService: new RecordingAnalyticsClient(),
      sessionController,
      urlScheme: "pelko-file",
    });
    return { browsingSession, controller };
  }

  // A name without a dot counts as its own extension: `lastIndexOf` gives -1, so the slice starts
  // at 0 and `qxphoto` matches. In `notes.old.txt` the last dot decides, and dots in folder names
  // do not matter.
  it.each([
    ["/a/Design.QXDESIGN", "application/ostrelin"],
    ["/a/qxphoto", "application/ostrelin"],
    ["/a.png/notes.old.txt", "text/plain"],
    ["/a/b.unheardof", undefined],
  ])("take %s as %s", async (path, mimeType) => {
    const { controller } = await setUp();
    controller.addFile(path);
    expect(controller.getFileTransferTokens()[0]?.mimeType).toBe(mimeType);
  });

  it("are announced in batches, until each has been fetched once", async () => {
    const { controller } = await setUp();
    const batches: string[][] = [];
    controller.on("open-file", (files) => batches.push(files.map(({ filename }) => filename)));
    // The second file arrives at 249 ms, before the first batch is out, so both must come in one
    // batch.
    for (const path of ["/1.png", "/2.png"]) {
      controller.addFile(path);
      vi.advanceTimersByTime(249);
    }
    vi.advanceTimersByTime(1);

    const url = controller.getFileTransferTokens()[0]?.url ?? "";
    // A trailing slash still finds the file. This fetch uses the address up, so the next one gets
    // a 404.
    expect(controller.handleFileTransferRequest({ url: `${url}/` })).toEqual({ path: "/1.png" });
    expect(controller.handleFileTransferRequest({ url })).toEqual({ statusCode: 404 });

    controller.addFile("/3.png");
    vi.advanceTimersByTime(250);
    // `2.png` was announced but not fetched, so it comes again with `3.png`, while the fetched
    // `1.png` does not.
    expect(batches).toEqual([
      ["1.png", "2.png"],
      ["2.png", "3.png"],
    ]);
  });

  it("wait for whoever signs in, and go with the user who leaves", async () => {
    const { browsingSession, controller } = await setUp();
    controller.addFile("/before the sign-in.png");
    browsingSession.signIn({ userId: "A", brandId: "one" });
    // A change of brand keeps the waiting file, since the user stays the same. Only the change to
    // user B drops it.
    browsingSession.signIn({ userId: "A", brandId: "two" });
    expect(controller.getFileTransferTokens()).toHaveLength(1);

    browsingSession.signIn({ userId: "B", brandId: "one" });
    expect(controller.getFileTransferTokens()).toEqual([]);
  });
});

describe("strings", () => {
  it("answer 500 for a listener that fails, and 404 for an address that is none", async () => {
    const errorService = new RecordingErrorService();
    const controller = new StringTransferController({ errorService, urlScheme: "pelko-string" });
    const url = controller.registerListener(() => Promise.reject(new Error("Broken.")));

    expect(await controller.handleStringProtocolRequest({ url: `${url}/path#x` })).toMatchObject({
      statusCode: 500,
    });
    expect(await controller.handleStringProtocolRequest({ url: "no address" })).toMatchObject({
      statusCode: 404,
    });
    // Only the listener's failure is reported; the unknown address is not.
    expect(errorService.messages).toEqual(["Broken."]);
  });
});
