import { allPages } from "../contents/page.ts";

/** What an empty page's process weighs, in kilobytes. */
const PAGE_BASE_SIZE = 40 * 1024;

function metric(pid: number, type: "Browser" | "Tab", size: number, peak: number): Electron.ProcessMetric {
  return {
    pid,
    type,
    creationTime: performance.timeOrigin,
    cpu: { percentCPUUsage: 0, idleWakeupsPerSecond: 0 },
    memory: { workingSetSize: Math.round(size), peakWorkingSetSize: Math.round(Math.max(size, peak)) },
  };
}

/** The browser does not say which process shows a page, so a page is weighed by its last known heap. */
export function getAppMetrics(): Electron.ProcessMetric[] {
  return [
    metric(process.pid, "Browser", process.memoryUsage.rss() / 1024, process.resourceUsage().maxRSS),
    ...[...allPages.values()].map((page) => {
      page.sampleHeap();
      return metric(page.processId, "Tab", PAGE_BASE_SIZE + page.heapBytes / 1024, 0);
    }),
  ];
}
