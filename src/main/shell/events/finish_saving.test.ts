/*
 * Runs a quit against an event emitter that imitates the shell: `quit` emits "will-quit", stops if
 * a listener prevents it, and otherwise notes the time and emits "quit". In one case saving ends
 * after 300 ms, in the other it outlasts the limit.
 */
import { EventEmitter } from "node:events";
import { observable, runInAction } from "mobx";
import { beforeEach, expect, it, vi } from "vitest";
import { finishSavingBeforeQuit } from "./finish_saving.ts";

beforeEach(() => {
  vi.useFakeTimers();
  return () => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  };
});

it.each([
  ["until it is saved", 300, 300, []],
  ["for ten seconds at most, and then ends the process by force", 60_000, 10_000, [[process.pid, "SIGKILL"]]],
])("holds up a quit for a file %s", async (_, saveMs, quitMs, kills) => {
  // The code under test signals its own process id, so without this stub the test run would be
  // killed.
  const kill = vi.spyOn(process, "kill").mockReturnValue(true);
  const isSaving = observable.box(true);
  setTimeout(() => runInAction(() => isSaving.set(false)), saveMs);

  let quitAt: number | undefined;
  const start = Date.now();
  const app = Object.assign(new EventEmitter(), {
    quit() {
      let isPrevented = false;
      app.emit("will-quit", { preventDefault: () => (isPrevented = true) });
      if (isPrevented) return;
      quitAt = Date.now() - start;
      app.emit("quit");
    },
  });
  finishSavingBeforeQuit(app, () => isSaving.get());
  // As an update that is installed at the quit, which is found later.
  const killsBeforeOthers = vi.fn(() => kill.mock.calls.length);
  app.once("quit", killsBeforeOthers);
  app.quit();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(quitAt).toBe(quitMs);
  // The listener added last saw no kill yet, although the one that kills was added before it.
  expect(killsBeforeOthers).toHaveReturnedWith(0);
  expect(kill.mock.calls).toEqual(kills);
});
