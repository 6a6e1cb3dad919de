import { withTimeout } from "#base/async/timers.ts";
import { installBackgroundService } from "#main/host_services/background/background_service.ts";
import { createBackgroundService } from "#main/host_services/background/create_background_service.ts";
import { installMemoryProfiler } from "#main/telemetry/memory/memory_profiler.ts";
import { installResourceUsageController } from "#main/telemetry/memory/resource_usage_controller.ts";
import type { WithServers } from "./shared_servers.ts";

/** A home page that is slow to arrive does not hold up notifications for longer than this. */
const LONGEST_HEAD_START_MS = 3000;

/** What works out of sight once the windows are there. */
export function startBackgroundWork(context: WithServers): void {
  const { appBootstrap, crossTabHostTabManager: tabHostManager, flags, tabViewMemoryReporter } = context;

  if (appBootstrap.distributionChannel !== "integration-test" && !appBootstrap.enableDemoMode)
    startBackgroundPage(context).catch((error) => context.errorService.errorException(error));
  if (flags.get("ENABLE_APP_MEMORY_PROFILER")) installMemoryProfiler(context);
  if (tabViewMemoryReporter)
    installResourceUsageController({ ...context, tabHostManager, tabViewMemoryReporter });
}

/** Opening its window would hold up the pages that the user is waiting for, so they get a head start. */
async function startBackgroundPage(context: WithServers): Promise<void> {
  const home = context.crossTabHostTabStore.maybeMainTabHost?.store.homeTab;
  const whenHomeArrived = new Promise<void>((resolve) => home?.once("did-navigate", resolve));
  await withTimeout(whenHomeArrived, LONGEST_HEAD_START_MS, () => {});
  installBackgroundService({ ...context, createBackgroundService: () => createBackgroundService(context) });
}
