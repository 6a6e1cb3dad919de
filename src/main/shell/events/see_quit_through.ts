import type { BaseWindow, Event, WebContents } from "electron";
import { delay } from "#base/async/timers.ts";

const CHECK_INTERVAL_MS = 250;

interface Collaborators {
  getAllPages(): WebContents[];
  getAllWindows(): Pick<BaseWindow, "close" | "isDestroyed">[];
}

const overrule = (event: Event) => event.preventDefault();

/**
 * Makes a quit that has begun final. The shell tells each window to close only once, so a page that objects, or a
 * window that a link or a job opens meanwhile, would leave the application running without its other windows.
 */
export async function seeQuitThrough({ getAllPages, getAllWindows }: Collaborators): Promise<void> {
  function overruleObjections(): void {
    for (const page of getAllPages())
      page.off("will-prevent-unload", overrule).on("will-prevent-unload", overrule);
  }

  overruleObjections();
  // It ends with the last window: after an update that could not be installed, the user may open another.
  while (getAllWindows().length > 0) {
    await delay(CHECK_INTERVAL_MS);
    overruleObjections();
    for (const window of getAllWindows()) if (!window.isDestroyed()) window.close();
  }
}
