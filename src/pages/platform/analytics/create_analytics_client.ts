import { UnhandledCaseError } from "#base/preconditions.ts";
import type { DisposableAnalyticsClient } from "#services/analytics/analytics_client.ts";
import { LazyAnalyticsClient } from "#services/analytics/lazy_analytics_client.ts";
import { NoopAnalyticsClient } from "#services/analytics/noop_analytics_client.ts";
import type { AnalyticsClientOptions } from "./analytics_client_options.ts";
import { runWhenIdle } from "./run_when_idle.ts";

/** The client that the bootstrap asks for. It takes events at once, and its code loads behind the page's. */
export function createAnalyticsClient(options: AnalyticsClientOptions): DisposableAnalyticsClient {
  const { bootstrap, errorService } = options;
  switch (bootstrap.impl) {
    case "CONSOLE":
      return new LazyAnalyticsClient({ errorService, load: loadConsoleClient });
    case "NOOP":
      return new NoopAnalyticsClient();
    case "PRODUCT_ANALYTICS": {
      const load = async () => {
        const { buildProductClient } = await import("./build_product_client.ts");
        return buildProductClient({ ...options, bootstrap });
      };
      const client = new LazyAnalyticsClient({ errorService, load });
      // Plugins have work to do before any event, such as sending what an earlier run has buffered.
      runWhenIdle(() => client.initialize().catch((error) => errorService.errorException(error)));
      return client;
    }
    case "PRODUCT_ANALYTICS_WITH_CONSENT":
      errorService.error("Unexpected PRODUCT_ANALYTICS_WITH_CONSENT bootstrap on Electron runtime.");
      return new NoopAnalyticsClient();
    default:
      throw new UnhandledCaseError(bootstrap);
  }
}

async function loadConsoleClient() {
  const { ConsoleAnalyticsClient } = await import("#services/analytics/console_analytics_client.ts");
  return new ConsoleAnalyticsClient();
}
