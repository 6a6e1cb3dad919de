import { EventEmitter } from "node:events";
import { beforeEach, describe, expect, it, vi } from "vitest";
import { createRenderedTab } from "../testing/tab_harness.ts";

const FILE_URL = "https://files.pelko.example/a%20poster.png";

class Item extends EventEmitter {
  savePath = "";
  constructor(private readonly urlChain: string[]) {
    super();
  }
  getSavePath = () => this.savePath;
  getURLChain = () => this.urlChain;
}
const itemOf = (...urlChain: string[]) => new Item(urlChain);

beforeEach(() => {
  vi.useFakeTimers();
  return () => void vi.useRealTimers();
});

it("answers downloads of one address in turn, whatever it redirects to and however it is spelt", async () => {
  const { errorService, page, session, tab } = await createRenderedTab();
  const downloads = [tab.downloadUrl(FILE_URL), tab.downloadUrl("https://files.pelko.example/a poster.png")];
  const items = [itemOf(FILE_URL, "https://cdn.example/1"), itemOf(FILE_URL)];

  session.emit("will-download", {}, itemOf(FILE_URL), { anotherPage: true });
  for (const item of items) session.emit("will-download", {}, item, page());
  expect(await Promise.all(downloads)).toEqual(items);
  expect(errorService.reports).toEqual([]);

  session.emit("will-download", {}, itemOf(FILE_URL), page());
  expect(errorService.reports).toMatchObject([{ level: "warning", params: { sampleRate: 0.1 } }]);
});

it("lets a page open no save dialog after another without end", async () => {
  const { host, page, session, tab } = await createRenderedTab();
  const start = (count: number) => {
    const items = Array.from({ length: count }, () => itemOf(FILE_URL));
    const isAdmitted = (item: Item) => {
      const event = { preventDefault: vi.fn() };
      session.emit("will-download", event, item, page());
      return event.preventDefault.mock.calls.length === 0;
    };
    return items.filter(isAdmitted);
  };

  const [saved, ...others] = start(12);
  expect(others).toHaveLength(9);
  expect(host.window.adoptSaveDialogOf).toHaveBeenCalledTimes(10);
  vi.advanceTimersByTime(60_000);
  expect(start(1), "while the dialogs are open").toEqual([]);

  if (saved) saved.savePath = "/a poster.png";
  for (const item of others) item.emit("done", {}, "cancelled");
  vi.advanceTimersByTime(1999);
  expect(start(1), "without a pause").toEqual([]);
  const requested = tab.downloadUrl(FILE_URL);
  expect(start(1)).toEqual([await requested]);
  vi.advanceTimersByTime(2000);
  expect(start(1)).toHaveLength(1);
});

describe("a download that has not begun when its page goes", () => {
  it("is cancelled if the tab was closed, while other pages' downloads go on", async () => {
    const { session, tab } = await createRenderedTab();
    const download = tab.downloadUrl(FILE_URL);
    tab.destroy();
    await expect(download).rejects.toThrow("closed");

    const event = { preventDefault: vi.fn() };
    session.emit("will-download", event, itemOf(FILE_URL), { anotherPage: true });
    session.emit("will-download", event, itemOf("https://files.pelko.example/other"), null);
    expect(event.preventDefault).not.toHaveBeenCalled();
    session.emit("will-download", event, itemOf(FILE_URL), null);
    expect(event.preventDefault).toHaveBeenCalledOnce();
  });

  it("goes on if the tab was discarded, and fails if it never begins", async () => {
    const { session, tab } = await createRenderedTab();
    const [first, second] = [tab.downloadUrl(FILE_URL), tab.downloadUrl(FILE_URL)];
    tab.discard({ type: "urgent" });

    const item = itemOf(FILE_URL);
    session.emit("will-download", {}, item, null);
    expect(await first).toBe(item);
    vi.advanceTimersByTime(600_000);
    await expect(second).rejects.toThrow("closed");
    expect(session.listenerCount("will-download")).toBe(0);
  });
});
