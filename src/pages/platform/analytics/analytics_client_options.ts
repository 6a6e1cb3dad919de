import type { buildSettings } from "#base/build_settings.ts";
import type { AnalyticsServiceBootstrap } from "#schemas/bootstrap/analytics_service_bootstrap.ts";
import type { AnalyticsService } from "#schemas/host_services/diagnostics/analytics.ts";
import type { TrackingConsentStatusStore } from "#services/analytics/consent/tracking_consent_status_store.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { Client } from "#services/host_rpc/client.ts";
import type { HttpClient } from "#services/http/web_service.ts";
import type { OfflineStatusSource } from "#services/offline_status/offline_status_store.ts";
import type { TracerProvider } from "#services/telemetry/tracing/tracer.ts";
import type { NavigationIdSource } from "./context/navigation_correlation_id_provider.ts";
import type { AppStoreClient } from "./plugins/app_store_plugin.ts";
import type { SessionRecorder } from "./plugins/interaction_recorder_plugin.ts";
import type { SensorsDataLoader } from "./plugins/sensors_data/sensors_data_loader.ts";

export type HostAnalytics = Client<typeof AnalyticsService>;

/** What every page has. */
export interface PageAnalyticsServices {
  errorService: ErrorService;
  /** Without it, the page describes the device as well as it can by itself. */
  hostAnalytics?: HostAnalytics;
  httpService: HttpClient;
  offlineStatusStore: OfflineStatusSource;
  /** Where the outside services are. The build's own settings by default. */
  marketingSettings?: typeof buildSettings.marketing;
}

/** What makes the client load further plugins, beyond those that the bootstrap configures. */
interface PluginOptions {
  /** Off keeps out every plugin that feeds an outside service. On by default. */
  enableBrowserPlugins?: boolean;
  enableErrorServicePlugin?: boolean;
  getAppStoreClient?(): Promise<AppStoreClient | undefined>;
  getSensorsDataLoader?(): Promise<SensorsDataLoader>;
  interactionRecorder?: SessionRecorder;
}

export interface AnalyticsClientOptions<Bootstrap = AnalyticsServiceBootstrap>
  extends PageAnalyticsServices,
    PluginOptions {
  bootstrap: Bootstrap;
  /** The version of the page's build. */
  commit: string;
  trackingConsentStatusStore: TrackingConsentStatusStore;
  /** The window's by default. */
  indexedDB?: IDBFactory;
  navigationIdSource?: NavigationIdSource;
  stack?: string;
  startPeriodicFlushing?: boolean;
  stripCampaignParameters?: boolean;
  tracerProvider?: TracerProvider;
  /** On, the default, gives the page a session of its own. Off shares the host's. */
  useCookieSessionId?: boolean;
}
