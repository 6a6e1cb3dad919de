/*
 * Decides which analytics plugins a page gets and loads their code on demand. The bootstrap, the
 * caller's options, the build's settings and feature flags together make the choice, and a plugin
 * that is off costs no download. The generator yields one promise for each plugin, with the event
 * service first and the outside services near the end. A promise can reject by itself or answer
 * undefined, and the caller has to allow for both.
 */
import { buildSettings } from "#base/build_settings.ts";
import { readFeatureFlag } from "#base/flags/read_feature_flag.ts";
import type { ProductAnalyticsBootstrap } from "#schemas/bootstrap/analytics_service_bootstrap.ts";
import { createAnalyticsEventService } from "#services/analytics/analytics_event_service.ts";
import { getSharedAnchoredClock } from "#services/analytics/clock/anchored_clock.ts";
import { AnalyticsEventServicePlugin } from "#services/analytics/plugins/analytics_event_service_plugin.ts";
import type { AnalyticsPlugin } from "#services/analytics/plugins/analytics_plugin.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { createFetchEngine } from "../../http/fetch_engine.ts";
import { telemetry } from "../../telemetry/telemetry.ts";
import type { AnalyticsClientOptions } from "../analytics_client_options.ts";
import { CookieStore } from "../cookie_store.ts";
import { getAnalyticsStorage } from "../page_storage.ts";
import { runWhenIdle } from "../run_when_idle.ts";

const EVENT_REWIND_FLAG = "699823a7";
/** The gateway needs both. */
const META_SIGNALS_FLAGS = { permitted: "1986993a", rolledOut: "c3fe417a" };

type Options = AnalyticsClientOptions<ProductAnalyticsBootstrap>;
type PluginLoad = Promise<AnalyticsPlugin | undefined>;

/**
 * Starts loading the plugins that are asked for, in the order in which they get each event. Each reads the consent
 * only once its code is there, so that it does not start on one that has been withdrawn meanwhile.
 */
export function* loadBrowserPlugins(options: Options): Generator<PluginLoad> {
  // The body runs only as far as the caller asks: an import starts when its promise is requested,
  // so taking all promises before awaiting them lets the loads overlap.
  const { bootstrap, errorService, httpService, trackingConsentStatusStore: store } = options;
  // Without a database the event service gets no buffer, and the event rewind is not loaded. A
  // factory in the options goes before the window's own.
  const database = bootstrap.disableIndexedDbUsageInElectron
    ? undefined
    : (options.indexedDB ?? window.indexedDB);

  yield loadEventServicePlugin(options, database);
  if (bootstrap.enableTelemetryContextTrackEvents) {
    yield import("#services/analytics/plugins/telemetry_context_plugin.ts").then(
      ({ TelemetryContextPlugin }) => new TelemetryContextPlugin(telemetry),
    );
  }
  if (options.enableErrorServicePlugin) {
    yield import("./error_service_plugin.ts").then(
      ({ ErrorServicePlugin }) => new ErrorServicePlugin(errorService),
    );
  }
  // The rewind has nowhere to keep events without a database, and its flag is off by default.
  if (database && readFeatureFlag(EVENT_REWIND_FLAG, false)) {
    yield import("./event_rewind/event_rewind_plugin.ts").then(({ EventRewindPlugin }) =>
      EventRewindPlugin.create(database),
    );
  }
  if (bootstrap.plugins?.adSignalEnrichmentPluginConfig) {
    yield import("./marketing/ad_signal_enrichment_plugin.ts").then(
      ({ AdSignalEnrichmentPlugin }) =>
        new AdSignalEnrichmentPlugin(
          { cookies: new CookieStore(document), httpService },
          store.trackingConsent,
        ),
    );
  }
  // Only an explicit false leaves the outside services out.
  if (options.enableBrowserPlugins ?? true) yield* loadOutsidePlugins(options);
  if (options.getAppStoreClient) {
    // The client and the plugin's code are fetched side by side. Where there is no client the
    // promise answers undefined, which is why PluginLoad allows it.
    yield Promise.all([import("./app_store_plugin.ts"), options.getAppStoreClient()]).then(
      ([{ AppStorePlugin }, appStore]) => appStore && new AppStorePlugin({ appStore, errorService }),
    );
  }
}

/** A service whose address the build leaves empty is off, whatever the bootstrap says. */
function* loadOutsidePlugins(options: Options): Generator<PluginLoad> {
  const { bootstrap, getSensorsDataLoader, interactionRecorder, trackingConsentStatusStore: store } = options;
  // Settings given in the options replace the build's as a whole; the two are not merged.
  const { baiduOrigin, optimizely, tagManagerOrigin, webOrigin } =
    options.marketingSettings ?? buildSettings.marketing;
  const {
    baiduTrackerPluginConfig: baidu,
    gtmPluginConfig: gtm,
    optimizelyApiPluginConfig,
  } = bootstrap.plugins ?? {};

  if (baidu && baiduOrigin) {
    yield import("./marketing/baidu_tracker_plugin.ts").then(({ BaiduTrackerPlugin }) =>
      BaiduTrackerPlugin.create({ config: baidu, origin: baiduOrigin }, store.trackingConsent),
    );
  }
  // With the first-party domain the script comes from the page's own origin, so an empty
  // tagManagerOrigin does not matter then.
  if (gtm && (gtm.enableFirstPartyGtmDomain || tagManagerOrigin)) {
    yield import("./marketing/google_tag_manager_plugin.ts").then(({ GoogleTagManagerPlugin }) =>
      GoogleTagManagerPlugin.create({ config: gtm, origin: tagManagerOrigin }, store.trackingConsent),
    );
  }
  // The permitted flag defaults to true and the other to false: with neither set the gateway stays
  // off, and turning permitted off stops it whatever rolledOut says. It also hangs on the tag
  // manager's configuration, though not on its origin.
  if (
    gtm &&
    webOrigin &&
    readFeatureFlag(META_SIGNALS_FLAGS.permitted, true) &&
    readFeatureFlag(META_SIGNALS_FLAGS.rolledOut, false)
  ) {
    yield import("./marketing/meta_signals_gateway_plugin.ts").then(({ MetaSignalsGatewayPlugin }) =>
      MetaSignalsGatewayPlugin.create(webOrigin, store.trackingConsent),
    );
  }
  if (optimizelyApiPluginConfig && optimizely.origin) {
    const deps = {
      config: optimizelyApiPluginConfig,
      engine: createFetchEngine(),
      location,
      settings: optimizely,
    };
    yield import("./marketing/optimizely_plugin.ts").then(
      ({ OptimizelyPlugin }) => new OptimizelyPlugin(deps, store.trackingConsent),
    );
  }
  if (getSensorsDataLoader) {
    const { errorService } = options;
    const { userId } = bootstrap.eventProperties;
    // A failure of either the import or the loader rejects this one promise.
    yield Promise.all([import("./sensors_data/sensors_data_plugin.ts"), getSensorsDataLoader()]).then(
      ([{ SensorsDataPlugin }, loader]) =>
        SensorsDataPlugin.create({ errorService, loader, location, userId }),
    );
  }
  if (interactionRecorder) {
    yield import("./interaction_recorder_plugin.ts").then(
      ({ InteractionRecorderPlugin }) => new InteractionRecorderPlugin(interactionRecorder),
    );
  }
}

/**
 * Spreading undefined adds nothing, so without a database the plugin is created with none of the
 * four buffering parts. With one, their code is loaded first, and if that fails so does the whole
 * plugin.
 */
async function loadEventServicePlugin(options: Options, database: IDBFactory | undefined): PluginLoad {
  const { bootstrap, errorService, httpService, offlineStatusStore, startPeriodicFlushing, tracerProvider } =
    options;
  return AnalyticsEventServicePlugin.create({
    ...(database && (await loadBuffering(database, errorService))),
    analyticsEventService: createAnalyticsEventService(httpService),
    errorService,
    idleCallback: runWhenIdle,
    offlineStatusStore,
    startPeriodicFlushing,
    tracer: tracerProvider?.getTracer("analytics_client"),
    userId: bootstrap.eventProperties.userId,
  });
}

async function loadBuffering(database: IDBFactory, errorService: ErrorService) {
  const [{ IndexedDbEventBuffer }, { IndexedDbLeadershipCoordinator }] = await Promise.all([
    import("../database/indexed_db_event_buffer.ts"),
    import("../../storage/leadership/indexed_db_leadership_coordinator.ts"),
  ]);
  return {
    anchoredClock: getSharedAnchoredClock(),
    eventBuffer: new IndexedDbEventBuffer(database),
    leadershipCoordinator: IndexedDbLeadershipCoordinator.create(errorService, database),
    storage: getAnalyticsStorage(),
  };
}
