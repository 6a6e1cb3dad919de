import { EventEmitter } from "node:events";
import { checkState } from "#base/preconditions.ts";
import { browser } from "../chromium/browser.ts";
import { tellLauncher } from "../control/channel.ts";
import { callApplication, fire } from "../emitter.ts";

/** The emitter behind `app`, for the modules that `app` itself is made of. */
export const appEvents = new EventEmitter();

const ready = Promise.withResolvers<void>();
let phase: "starting" | "running" | "quitting" | "exiting" = "starting";
let relaunchArgs: readonly string[] | undefined;

export const whenReady = () => ready.promise;
export const isReady = () => phase !== "starting";
export const isExiting = () => phase === "exiting";
const isQuitting = () => phase === "quitting";

export function checkReady(what: string): void {
  checkState(isReady(), "{} cannot be used before app is ready", what);
}

export function checkNotReady(what: string): void {
  checkState(!isReady(), "{} can only be called before app is ready", what);
}

export function becomeReady(openDefaultSession: () => void): void {
  if (phase !== "starting") return;
  callApplication(() => appEvents.emit("will-finish-launching"));
  phase = "running";
  openDefaultSession();
  fire(appEvents, "ready", {});
  ready.resolve();
}

/** The orderly end. `closeWindows` answers false when a window refused to close. */
export async function quit(closeWindows: () => Promise<boolean>): Promise<void> {
  if (phase === "starting") return exit(0);
  if (phase !== "running") return;
  const goesOn = fire(appEvents, "before-quit");
  if (isExiting()) return;
  // As in Electron, the answer is noted over that to a quit that has begun meanwhile.
  phase = goesOn ? "quitting" : "running";
  if (goesOn && (await closeWindows()) && isQuitting() && fire(appEvents, "will-quit")) return exit(0);
  if (!isExiting()) phase = "running";
}

export function announceAllWindowsClosed(): void {
  if (phase !== "running") return;
  if (appEvents.listenerCount("window-all-closed") > 0)
    callApplication(() => appEvents.emit("window-all-closed"));
  else void quit(async () => true);
}

export function relaunchAfterExit(args: readonly string[] | undefined): void {
  relaunchArgs = args;
}

/** Nobody is asked, but the application still hears of its windows' end, and of its own. */
export async function exit(code: number, destroyWindows?: () => void): Promise<void> {
  if (isExiting()) return;
  phase = "exiting";
  destroyWindows?.();
  fire(appEvents, "quit", code);
  if (relaunchArgs) await tellLauncher({ type: "relaunch", args: relaunchArgs });
  await browser.close();
  process.exit(code);
}
