import { defineEvent } from "./definition.ts";
import type { MemoryInfo } from "./tab_events.ts";

export interface ProcessMemory {
  type: string;
  tabId?: string;
  memoryInfo?: MemoryInfo;
}

export const OsMemoryPressureChangedEvent = defineEvent<{
  fromType?: string;
  toType?: string;
  osUptime?: number;
  appUptime?: number;
  freeDeviceMemory?: number;
  totalAppMemoryUsage?: number;
  appIsActive?: boolean;
  memoryPressureCorrelationId?: string;
  processes?: readonly ProcessMemory[];
}>("os_memory_pressure_changed");

export const TabMemoryChangedEvent = defineEvent<{
  tabId: string;
  openTabs?: readonly string[];
  instantUsage?: number;
  gpuProcessInstantUsage?: number;
  totalAppMemoryAllocated?: number;
  totalJsHeapSize?: number;
  usedJsHeapSize?: number;
}>("tab_memory_changed");

export const GpuProcessMemoryChangedEvent = defineEvent<{
  openTabs?: readonly string[];
  gpuProcessInstantUsage?: number;
  totalAppMemoryAllocated?: number;
}>("gpu_process_memory_changed");
