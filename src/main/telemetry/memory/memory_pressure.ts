/*
 * Supplies the level of memory pressure and word of its changes. Windows gets an object that polls
 * the free memory, macOS a native addon, and other systems a TypeError. All sources share one
 * interface, so callers need not know which they have. An addon that fails to load is replaced by
 * a level that stays normal.
 */
import { freemem } from "node:os";
import { isObject } from "#base/guards.ts";
import { checkState } from "#base/preconditions.ts";
import { loadNativeModule } from "#main/foundation/native_modules.ts";
import type { Platform } from "#main/foundation/platform.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import { CRITICAL, type MemoryPressure, type MemoryPressureChange } from "./pressure_level.ts";
import { bytesToMib } from "./units.ts";

/**
 * A dip that starts and ends between two polls goes unnoticed.
 */
const POLL_INTERVAL_MS = 5000;
const NORMAL = "normal";

/**
 * The listener is dropped, since this level never changes.
 */
const ALWAYS_NORMAL: MemoryPressure = { getMemoryPressure: () => NORMAL, setListener() {} };

type ModuleSources = Omit<Parameters<typeof loadNativeModule>[0], "moduleName">;

export function createMemoryPressure({
  errorService,
  platform,
  ...sources
}: ModuleSources & {
  errorService: Pick<ErrorService, "errorException">;
  platform: Platform;
}): MemoryPressure {
  if (platform.name === "win32")
    return new PollingMemoryPressure({ getFreeBytes: freemem, totalBytes: platform.totalMemoryBytes });
  if (platform.name !== "darwin") throw new TypeError(`Invalid OS [${platform.name}]`);
  // Without the module, all that is lost is discarding tabs when memory runs short.
  return reportFailure(errorService, () => loadAddon(sources)) ?? ALWAYS_NORMAL;
}

function loadAddon(sources: ModuleSources): MemoryPressure {
  const addon: unknown = loadNativeModule({ ...sources, moduleName: "memory_pressure" });
  // This runs inside reportFailure, so an addon without both functions also ends in the fallback.
  checkState(isMemoryPressure(addon), "The native module memory_pressure lacks its functions.");
  return addon;
}

/**
 * Only the presence of both functions is checked, not what they take or return.
 */
function isMemoryPressure(addon: unknown): addon is MemoryPressure {
  return (
    isObject(addon) &&
    typeof addon.getMemoryPressure === "function" &&
    typeof addon.setListener === "function"
  );
}

/** Windows announces no pressure, so it is read off the free memory. */
export class PollingMemoryPressure implements MemoryPressure {
  private readonly freeMemoryThresholdMb: number;
  private hasListener = false;

  constructor(private readonly deps: { getFreeBytes(): number; totalBytes: number }) {
    // A total of 1536 MiB or more gives a threshold of 400 MiB, and 1535 gives 100.
    this.freeMemoryThresholdMb = bytesToMib(deps.totalBytes) >= 1536 ? 400 : 100;
  }

  getMemoryPressure(): string {
    // Free memory equal to the threshold is still normal.
    return bytesToMib(this.deps.getFreeBytes()) < this.freeMemoryThresholdMb ? CRITICAL : NORMAL;
  }

  setListener(listener: (change: MemoryPressureChange) => void): void {
    checkState(!this.hasListener, "Listener can be set only once");
    this.hasListener = true;
    // The level at this moment is only the starting point and is not announced. Whoever needs to
    // know of a shortage that already exists must call getMemoryPressure.
    let previous = this.getMemoryPressure();
    setInterval(() => {
      const current = this.getMemoryPressure();
      if (current !== previous) listener({ current, previous });
      previous = current;
    }, POLL_INTERVAL_MS);
  }
}
