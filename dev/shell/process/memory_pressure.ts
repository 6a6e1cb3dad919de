import { Module } from "node:module";
import { basename, join, resolve } from "node:path";
import { executablePath } from "../app/identity.ts";
import { callApplication } from "../emitter.ts";
import { settings } from "../settings.ts";

type Listener = (change: { current: string; previous: string }) => void;

let listener: Listener | undefined;

const addon = {
  getMemoryPressure: () => settings.system.memoryPressure,
  setListener: (next: Listener) => {
    listener = next;
  },
};

/** Where the build's native modules lie: a package keeps them outside its archive. */
function nativeModulesFolder(): string {
  const root = settings.packaged
    ? join(executablePath, "../../Resources/app.asar.unpacked")
    : settings.appPath;
  return join(root, "dist/native_modules");
}

/** Answers for the native module under the names by which it is installed, and no other. */
export function installMemoryPressureModule(): void {
  const load = Module.prototype.require;
  Module.prototype.require = function (id: string) {
    if (!basename(id).startsWith("memory_pressure")) return load.call(this, id);
    if (settings.nativeModules.some((name) => resolve(id) === join(nativeModulesFolder(), name)))
      return addon;
    throw Object.assign(new Error(`Cannot find module '${id}'`), { code: "MODULE_NOT_FOUND" });
  };
}

export function announceMemoryPressure(previous: string): void {
  callApplication(() => listener?.({ current: settings.system.memoryPressure, previous }));
}
