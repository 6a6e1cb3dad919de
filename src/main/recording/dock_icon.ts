import type { BaseWindow, Dock } from "electron";
import { withTimeout } from "#base/async/timers.ts";

/** macOS animates the way out, which takes about a second. */
const LEAVE_FULL_SCREEN_LIMIT_MS = 3000;

interface FullScreenWindow extends Pick<BaseWindow, "isFullScreen" | "setFullScreen"> {
  once(event: "leave-full-screen", listener: () => void): unknown;
}

export interface DockIconDeps {
  app: { dock?: Pick<Dock, "hide" | "show"> };
  getAllBaseWindows(): FullScreenWindow[];
  logInfo(message: string): void;
}

/** macOS lets a window float over other applications' full screens only if it is made while there is no dock icon. */
export async function withoutDockIcon<T>(
  { app: { dock }, getAllBaseWindows, logInfo }: DockIconDeps,
  run: () => Promise<T>,
): Promise<T> {
  if (!dock) return run();

  // An application without a dock icon cannot keep a full screen of its own.
  const fullScreenWindows = getAllBaseWindows().filter((window) => window.isFullScreen());
  if (fullScreenWindows.length > 0) {
    logInfo(
      `Found ${fullScreenWindows.length} fullscreen windows, reset fullscreen mode before dock being hidden.`,
    );
    await Promise.all(fullScreenWindows.map(leaveFullScreen));
  }

  dock.hide();
  try {
    return await run();
  } finally {
    dock.show().catch((error) => logInfo(`Failed to show the dock icon: ${error}`));
  }
}

async function leaveFullScreen(window: FullScreenWindow): Promise<void> {
  const hasLeft = new Promise<void>((resolve) => window.once("leave-full-screen", resolve));
  window.setFullScreen(false);
  await withTimeout(hasLeft, LEAVE_FULL_SCREEN_LIMIT_MS, () => {});
}
