import type { BaseWindow, Dock } from "electron";

export interface DockIconDeps {
  app: { dock?: Pick<Dock, "hide" | "show"> };
  getAllBaseWindows(): Pick<BaseWindow, "isFullScreen" | "setFullScreen">[];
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
    for (const window of fullScreenWindows) window.setFullScreen(false);
  }

  dock.hide();
  try {
    return await run();
  } finally {
    dock.show().catch((error) => logInfo(`Failed to show the dock icon: ${error}`));
  }
}
