// The shell counts processes in KiB, Node counts in bytes, analytics in MiB and the profiler in GiB.
import type { ProcessMetric } from "electron";

export const kibToMib = (kib: number) => kib / 1024;
export const kibToGib = (kib: number) => kib / 1024 ** 2;
export const bytesToMib = (bytes: number) => bytes / 1024 ** 2;
export const bytesToGib = (bytes: number) => bytes / 1024 ** 3;

export function totalWorkingSetKib(metrics: readonly ProcessMetric[]): number {
  return metrics.reduce((sum, { memory }) => sum + memory.workingSetSize, 0);
}
