import { installBackgroundService } from "#main/host_services/background/background_service.ts";
import { createBackgroundService } from "#main/host_services/background/create_background_service.ts";
import { installMemoryProfiler } from "#main/telemetry/memory/memory_profiler.ts";
import { installResourceUsageController } from "#main/telemetry/memory/resource_usage_controller.ts";
import type { WithServers } from "./shared_servers.ts";

/** What works out of sight once the windows are there. */
export function startBackgroundWork(context: WithServers): void {
  const { appBootstrap, crossTabHostTabManager: tabHostManager, flags, tabViewMemoryReporter } = context;

  if (appBootstrap.distributionChannel !== "integration-test" && !appBootstrap.enableDemoMode)
    installBackgroundService({ ...context, createBackgroundService: () => createBackgroundService(context) });
  if (flags.get("ENABLE_APP_MEMORY_PROFILER")) installMemoryProfiler(context);
  if (tabViewMemoryReporter)
    installResourceUsageController({ ...context, tabHostManager, tabViewMemoryReporter });
}
