/*
 * Gives a page's memory use in MiB from two sources: process metrics that the caller has already
 * collected, and the page's own JavaScript heap, which takes a script run inside the page and so
 * has to be awaited.
 */
import type { ProcessMetric, WebContents } from "electron";
import { checkState } from "#base/preconditions.ts";

const KIB_PER_MIB = 1024;
const BYTES_PER_MIB = 1024 * 1024;

/** The working set of a page's process, in MiB. */
export interface TabMemoryUsage {
  instantUsage: number;
  peakUsage: number;
}

/** In MiB. */
export interface JsHeapUsage {
  totalJsHeapSize: number;
  usedJsHeapSize: number;
}

export type ProcessMemory = Pick<ProcessMetric, "memory" | "pid">;

export function findMemoryUsage(
  contents: WebContents,
  metrics: readonly ProcessMemory[],
): TabMemoryUsage | undefined {
  const processId = contents.getOSProcessId();
  const memory = metrics.find(({ pid }) => pid === processId)?.memory;
  // Electron reports working sets in KiB, so 524288 becomes 512. Without a metric for the page's
  // process the result is undefined, not zero.
  return (
    memory && {
      instantUsage: memory.workingSetSize / KIB_PER_MIB,
      peakUsage: memory.peakWorkingSetSize / KIB_PER_MIB,
    }
  );
}

export async function readJsHeapUsage(contents: WebContents): Promise<JsHeapUsage> {
  const sizes: unknown = await contents.executeJavaScript(
    "[performance.memory.totalJSHeapSize, performance.memory.usedJSHeapSize]",
  );
  checkState(Array.isArray(sizes), "Expected the page to answer with a list of heap sizes.");
  // The order is that of the list in the script: total first, then used, both in bytes.
  const [total, used] = sizes;
  return { totalJsHeapSize: total / BYTES_PER_MIB, usedJsHeapSize: used / BYTES_PER_MIB };
}
