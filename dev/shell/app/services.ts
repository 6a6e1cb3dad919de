/*
 * Provides a crash reporter that keeps its parameters in memory and lists no reports, along with
 * two bare event emitters.
 */
import { EventEmitter } from "node:events";
import { mkdirSync } from "node:fs";
import { foldersOf } from "../control/folders.ts";
import { settings } from "../settings.ts";

const parameters: Record<string, string> = {};

export const crashReporter = {
  // Creates the dump folder, then merges the extras over parameters that were added earlier.
  start({ extra }) {
    mkdirSync(foldersOf(settings.home).crashDumps, { recursive: true });
    Object.assign(parameters, extra);
  },
  addExtraParameter(key, value) {
    parameters[key] = value;
  },
  removeExtraParameter(key) {
    delete parameters[key];
  },
  // A copy, so callers cannot change the parameters through it.
  getParameters: () => ({ ...parameters }),
  getLastCrashReport: () => null,
  getUploadedReports: () => [],
} satisfies Partial<Electron.CrashReporter>;

// Only their events are used. Tests emit them by evaluating in this process.
export const autoUpdater = new EventEmitter();
export const powerMonitor = new EventEmitter();
