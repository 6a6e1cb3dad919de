import { BaseWindow, webContents } from "electron";
import { delay } from "#base/async/timers.ts";
import { overruleObjections } from "#main/tabs/window/overrule_objections.ts";

const CHECK_INTERVAL_MS = 250;

/**
 * Makes a quit that has begun final. The shell tells each window to close only once, so a page that objects, or a
 * window that a link or a job opens meanwhile, would leave the application running without its other windows.
 */
export async function seeQuitThrough(): Promise<void> {
  for (const page of webContents.getAllWebContents()) overruleObjections(page);
  // It ends with the last window: after an update that could not be installed, the user may open another.
  while (BaseWindow.getAllWindows().length > 0) {
    await delay(CHECK_INTERVAL_MS);
    for (const page of webContents.getAllWebContents()) overruleObjections(page);
    for (const window of BaseWindow.getAllWindows()) if (!window.isDestroyed()) window.close();
  }
}
