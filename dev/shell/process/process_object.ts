/*
 * Makes a Node process look like Electron's main one, with the system version and total memory
 * from settings but measured free memory and resident size.
 */
import { freemem } from "node:os";
import { dirname } from "node:path";
import { settings } from "../settings.ts";

export const ELECTRON_VERSION = "45.0.0";
const startedAt = Date.now();

/** Adds what Electron adds to `process`, and gives it the arguments of an installed application. */
export function extendProcessObject(): void {
  const { packaged, appPath, args, osRelease, totalMemoryBytes } = settings;
  // Unpackaged, the application's path comes before its arguments.
  process.argv = [process.execPath, ...(packaged ? [] : [appPath]), ...args];
  Object.assign(process.versions, { electron: ELECTRON_VERSION });
  Object.assign(process, {
    type: "browser",
    resourcesPath: dirname(appPath),
    getCreationTime: () => startedAt,
    getSystemVersion: () => osRelease,
    // In kilobytes, so 8 GiB gives 8388608. Free memory is capped at the configured total.
    getSystemMemoryInfo: () => ({
      total: totalMemoryBytes / 1024,
      free: Math.min(freemem(), totalMemoryBytes) / 1024,
    }),
    getProcessMemoryInfo: async () => {
      const kilobytes = Math.round(process.memoryUsage.rss() / 1024);
      return { residentSet: kilobytes, private: kilobytes, shared: 0 };
    },
  });
}
