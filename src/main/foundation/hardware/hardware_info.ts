/*
 * Gathers processor, graphics and memory facts into one record for analytics. Processor facts come
 * synchronously from the list of logical cores, graphics facts from an optional reader that is
 * awaited, and memory from the platform object. Platform and processors default to the real
 * machine and can be replaced by the caller.
 */
import { type CpuInfo, cpus } from "node:os";
import type { App } from "electron";
import { isObject } from "#base/guards.ts";
import type { HardwareGpu, HardwareInfo } from "#services/analytics/events/lifecycle_events.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { platform as currentPlatform, type Platform } from "../platform.ts";
import type { GpuInfo, getGpuInfo } from "./gpu_info.ts";

type Processor = Pick<CpuInfo, "model" | "speed">;

/** The machine, as the launch events describe it: speed in MHz, memory in MiB. What cannot be told stays absent. */
export async function getHardwareInfo(deps: {
  app: Pick<App, "getGPUInfo">;
  errorService: Pick<ErrorService, "errorException">;
  /** Without it, no graphics devices are reported. */
  getGpuInfo: typeof getGpuInfo | undefined;
  platform?: Platform;
  processors?: readonly Processor[];
}): Promise<HardwareInfo> {
  const { app, errorService, platform = currentPlatform, processors = cpus() } = deps;
  // This runs before the graphics are read, so an unsupported platform rejects without asking the
  // shell for anything.
  const cpu = describeCpu(platform, processors);
  // Without a reader, or after a failed read, the result is undefined and `gpus` becomes an empty
  // list.
  const gpuInfo = await deps.getGpuInfo?.(
    app,
    errorService,
    platform.name === "darwin" ? "complete" : "basic",
  );
  return {
    ...cpu,
    cpuLogicalCores: processors.length,
    gpus: describeGpus(gpuInfo),
    totalSystemMemory: platform.totalMemoryBytes / 2 ** 20,
  };
}

function describeCpu({ name, arch }: Platform, processors: readonly Processor[]) {
  switch (name) {
    case "darwin": {
      // An empty processor list leaves `first` undefined, and so both the model and the speed.
      const [first] = processors;
      // Apple silicon reports a placeholder for its speed.
      return { cpuModel: first?.model, cpuClockSpeed: arch === "arm64" ? undefined : first?.speed };
    }
    case "win32":
      return {
        cpuModel: unanimous(processors.map(({ model }) => model)),
        cpuClockSpeed: unanimous(processors.map(({ speed }) => speed)),
      };
    default:
      throw new TypeError(`Invalid OS [${name}]`);
  }
}

/**
 * Gives a value only if all entries share it: [3200, 3200] gives 3200, while [3200, 2400] and an
 * empty list give undefined.
 */
function unanimous<T>(values: readonly T[]): T | undefined {
  return new Set(values).size === 1 ? values[0] : undefined;
}

/**
 * Entries that are not objects are dropped, but a device without a textual name keeps its place
 * with an undefined model, so the number of devices still shows.
 */
function describeGpus(info: GpuInfo | undefined): HardwareGpu[] {
  const devices: unknown[] = Array.isArray(info?.gpuDevice) ? info.gpuDevice : [];
  return devices
    .filter(isObject)
    .map(({ deviceString }) => ({ model: typeof deviceString === "string" ? deviceString : undefined }));
}
