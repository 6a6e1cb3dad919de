/*
 * Packs the main log and JSON snapshots of the application's state into a zip in the downloads
 * folder. The log is read first, then the snapshots are taken, and the file is created only when
 * all of them are there. A failed write passes its error on, so the file manager is opened on
 * complete archives only.
 */
import { createWriteStream } from "node:fs";
import { readFile, rm } from "node:fs/promises";
import os from "node:os";
import { join } from "node:path";
import { pipeline } from "node:stream/promises";
import type { App, Display } from "electron";
import { type AppBootstrap, toBootstrapDebugInfo } from "#main/foundation/bootstrap/app_bootstrap.ts";
import type { Flags } from "#main/foundation/flags/flags.ts";
import { getGpuInfo } from "#main/foundation/hardware/gpu_info.ts";
import type { FileLogger } from "#main/foundation/logger.ts";
import type { Platform } from "#main/foundation/platform.ts";
import type { SessionController } from "#main/foundation/session/session_controller.ts";
import type { PersistedSettingsStore } from "#main/foundation/stores/persisted_settings_store.ts";
import type { ErrorService } from "#services/errors/error_service.ts";

interface Collaborators {
  app: Pick<App, "getGPUInfo">;
  appBootstrap: AppBootstrap;
  downloadsDirPath: string;
  errorService: Pick<ErrorService, "errorException">;
  flags: Pick<Flags, "getDebugInfo">;
  getDisplayInfo: () => readonly Display[];
  logger: Pick<FileLogger, "getLogFilePath">;
  persistedSettingsStore: Pick<PersistedSettingsStore, "get">;
  platform: Platform;
  sessionController: Pick<SessionController, "getDebugInfo">;
  showItemInFolder: (path: string) => void;
}

/** Writes the archive that users send to support, and shows it in the file manager. */
export async function collectAndShowDebugInfo(deps: Collaborators): Promise<void> {
  // Read in one go: the log grows meanwhile, and the zip writer fails on a file that changes its size.
  const log = await readFile(deps.logger.getLogFilePath());
  // An error in here rejects the whole call, but leaves no file behind.
  const snapshots = await takeSnapshots(deps);

  const { ZipFile } = await import("yazl");
  const archive = new ZipFile();
  archive.addBuffer(log, "main.log");
  for (const [name, value] of Object.entries(snapshots))
    archive.addBuffer(Buffer.from(JSON.stringify(value, null, 4)), name);
  // Tells the writer that no more entries follow; without it the output stream would not end, and
  // the pipeline below would wait forever.
  archive.end();

  // The time in milliseconds keeps a later archive from overwriting an earlier one.
  const path = join(deps.downloadsDirPath, `debug_info_${Date.now()}.zip`);
  try {
    await pipeline(archive.outputStream, createWriteStream(path));
  } catch (error) {
    // Removes the half-written archive. The stream may have failed before it made a file, and
    // force keeps that from replacing the error thrown next.
    await rm(path, { force: true });
    throw error;
  }
  deps.showItemInFolder(path);
}

/**
 * The keys become the file names in the archive, so a new entry here is enough to add a file. A
 * value must not be undefined: JSON.stringify would return undefined for it, and Buffer.from would
 * throw.
 */
async function takeSnapshots(deps: Collaborators) {
  return {
    "bootstrap.json": toBootstrapDebugInfo(deps.appBootstrap),
    "display.json": deps.getDisplayInfo(),
    "flags.json": deps.flags.getDebugInfo(),
    "gpu.json": await describeGpu(deps),
    "hardware.json": getOsInformation(deps.platform),
    "session.json": deps.sessionController.getDebugInfo(),
    "settings.json": deps.persistedSettingsStore.get(),
  };
}

async function describeGpu({ app, errorService }: Collaborators): Promise<object> {
  const info = await getGpuInfo(app, errorService, "complete");
  if (info) return info;
  // The error is reported but not thrown, and its message goes into gpu.json, so missing GPU data
  // does not cost the user the rest of the archive.
  const error = new TypeError(`Expected info to be an object, but get ${typeof info} instead`);
  errorService.errorException(error, { extra: new Map([["info", info]]) });
  return { message: error.message };
}

function getOsInformation({ arch, name, totalMemoryBytes }: Platform) {
  return {
    platform: name,
    architecture: arch,
    cpus: os.cpus(),
    totalMemory: totalMemoryBytes,
    freeMemory: os.freemem(),
    version: os.version(),
  };
}
