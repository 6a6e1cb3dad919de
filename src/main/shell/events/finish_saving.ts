import { when } from "mobx";
import { withTimeout } from "#base/async/timers.ts";

interface QuittingApp {
  on(event: "quit", listener: () => void): unknown;
  on(event: "will-quit", listener: (event: { preventDefault(): void }) => void): unknown;
  quit(): void;
}

/** A network drive may never answer, and until the process ends nobody can start the application anew. */
const LIMIT_MS = 10_000;

/** Has a quit wait, once all windows are closed, for the files that are on their way to the place that the user chose. */
export function finishSavingBeforeQuit(app: QuittingApp, isSaving: () => boolean): void {
  let hasWaited = false;
  app.on("will-quit", (event) => {
    if (hasWaited || !isSaving()) return;
    event.preventDefault();
    void withTimeout(
      when(() => !isSaving()),
      LIMIT_MS,
      () => {},
    ).then(() => {
      hasWaited = true;
      app.quit();
    });
  });
  // The process would not end before the system has answered. The other listeners, one of which installs an update,
  // come first.
  app.on("quit", () => {
    if (isSaving()) queueMicrotask(() => process.kill(process.pid, "SIGKILL"));
  });
}
