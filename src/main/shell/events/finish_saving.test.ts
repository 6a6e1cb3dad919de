import { EventEmitter } from "node:events";
import { observable, runInAction } from "mobx";
import { beforeEach, expect, it, vi } from "vitest";
import { finishSavingBeforeQuit } from "./finish_saving.ts";

beforeEach(() => {
  vi.useFakeTimers();
  return () => vi.useRealTimers();
});

it.each([
  ["until it is saved", 300, 300],
  ["for ten seconds at most", 60_000, 10_000],
])("holds up a quit for a file %s", async (_, saveMs, quitMs) => {
  const isSaving = observable.box(true);
  setTimeout(() => runInAction(() => isSaving.set(false)), saveMs);

  let quitAt: number | undefined;
  const start = Date.now();
  const app = Object.assign(new EventEmitter(), {
    quit() {
      let isPrevented = false;
      app.emit("will-quit", { preventDefault: () => (isPrevented = true) });
      if (!isPrevented) quitAt = Date.now() - start;
    },
  });
  finishSavingBeforeQuit(app, () => isSaving.get());
  app.quit();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(quitAt).toBe(quitMs);
});
