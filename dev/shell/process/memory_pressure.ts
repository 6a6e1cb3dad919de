import { Module } from "node:module";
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

/** Answers for the native module of that name, wherever the application looks for its file. */
export function installMemoryPressureModule(): void {
  const load = Module.prototype.require;
  Module.prototype.require = function (id: string) {
    return /memory_pressure[^/\\]*\.node$/.test(id) ? addon : load.call(this, id);
  };
}

export function announceMemoryPressure(previous: string): void {
  callApplication(() => listener?.({ current: settings.system.memoryPressure, previous }));
}
