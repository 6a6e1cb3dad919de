/*
 * Feeds fake downloads to the tracker by emitting "will-download" on a session, then checks which
 * it lets through, when it counts itself empty and what it does as a window closes. Time is a
 * number that the tests advance by hand, so pauses need no real waiting.
 */
import { EventEmitter } from "node:events";
import { expect, it, vi } from "vitest";
import { DownloadsUnderWay } from "./downloads_under_way.ts";

const SERVICE = "https://www.pelko.example";

class Item extends EventEmitter {
  savePath = "";
  constructor(private readonly initiatorOrigin: string) {
    super();
  }
  /**
   * Emits "done" at once, so a test sees the effect of a cancel in the same turn.
   */
  cancel = () => this.emit("done", {}, "cancelled");
  getFilename = () => "a poster.png";
  getInitiatorOrigin = () => this.initiatorOrigin;
  getSavePath = () => this.savePath;
  setSaveDialogOptions = vi.fn();
}

function setUp() {
  let now = 0;
  const [session, window] = [new EventEmitter(), new EventEmitter()];
  const tellOfFailedSave = vi.fn();
  const downloads = new DownloadsUnderWay({
    clock: { now: () => now },
    // All items belong to the one fake window, so its events concern each of them.
    findWindowOf: () => window,
    remoteRoutes: { isServiceUrl: (address) => address === SERVICE },
    tellOfFailedSave,
  });
  downloads.watch(session);
  return {
    downloads,
    tellOfFailedSave,
    window,
    pass: (ms: number) => {
      now += ms;
    },
    /** Gives the items that may go on. */
    start(count = 1, initiatorOrigin = "") {
      const items = Array.from({ length: count }, () => new Item(initiatorOrigin));
      // An item counts as refused if the tracker called preventDefault on its event.
      return items.filter((item) => {
        const preventDefault = vi.fn();
        session.emit("will-download", { preventDefault }, item, {});
        return preventDefault.mock.calls.length === 0;
      });
    },
  };
}

it("lets outside pages alone open no save dialog after another without end", () => {
  const { pass, start } = setUp();
  const startOutside = () => start(12, "https://outside.example");
  const items = startOutside();
  // Of twelve items from an outside page, ten get through and two are refused.
  expect(items).toHaveLength(10);
  pass(60_000);
  expect(startOutside(), "while the dialogs are open").toEqual([]);

  for (const item of items) item.cancel();
  // One millisecond short of two seconds after the dialogs have closed, outside pages are still
  // refused.
  pass(1999);
  expect(startOutside(), "without a pause").toEqual([]);
  // The limit is not applied to downloads that the service's own pages begin, nor to those with
  // the default origin, so all twelve pass in both cases.
  expect([start(12), start(12, SERVICE)].map(({ length }) => length)).toEqual([12, 12]);
});

it("gives up what breaks off but could be resumed, and tells of it where the user has chosen the place", async () => {
  const { downloads, start, tellOfFailedSave } = setUp();
  const [unasked, asked] = start(2);
  if (unasked) unasked.savePath = "/downloads/a poster.png";
  // Lets a turn of the event loop pass. The path set before it counts as placed without asking,
  // the one set after it as chosen by the user, and only the latter is told of.
  await new Promise(setImmediate);
  if (asked) asked.savePath = "/mine.png";
  for (const item of [unasked, asked]) {
    item?.emit("updated", {}, "progressing");
    expect(downloads.isEmpty).toBe(false);
    item?.emit("updated", {}, "interrupted");
  }
  await expect.poll(() => downloads.isEmpty).toBe(true);
  await expect.poll(() => tellOfFailedSave.mock.calls).toEqual([["/mine.png"]]);
});

it.each(["close", "closed"])("cancels what has no path yet when its window says %s", (event) => {
  const { downloads, start, window } = setUp();
  const [placed, asked] = start(2);
  if (placed) placed.savePath = "/a poster.png";
  const onCancelled = vi.fn();
  asked?.on("done", onCancelled);
  window.emit(event);
  expect(onCancelled).toHaveBeenCalledOnce();
  // The item that already has a path survives the window and keeps the tracker busy until it is
  // done.
  expect(downloads.isEmpty).toBe(false);
  placed?.emit("done", {}, "completed");
  // The listeners on the window must be gone once its last download has ended.
  expect([downloads.isEmpty, window.eventNames()]).toEqual([true, []]);
});
