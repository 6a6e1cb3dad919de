/*
 * Puts together the analytics client of a page from its bootstrap data, its browser globals and,
 * where there is one, its host. The presence of host analytics decides who describes the device,
 * and it can also supply the session id when cookies are not used for that. The contexts are built
 * first and handed to the client, then the plugins are registered on it, and last the campaign
 * parameters may be scheduled for removal from the address.
 */
import { uuidV4, uuidV7 } from "#base/ids.ts";
import { memoize } from "#base/memoize.ts";
import type { ProductAnalyticsBootstrap } from "#schemas/bootstrap/analytics_service_bootstrap.ts";
import { getSharedAnchoredClock } from "#services/analytics/clock/anchored_clock.ts";
import type { DeviceContextRetriever } from "#services/analytics/contexts.ts";
import { ProductAnalyticsClient } from "#services/analytics/product_analytics_client.ts";
import { telemetry } from "../telemetry/telemetry.ts";
import type { AnalyticsClientOptions } from "./analytics_client_options.ts";
import { BrowserDeviceContext } from "./context/browser_device_context.ts";
import { BrowserEventContext } from "./context/browser_event_context.ts";
import { stripCampaignParametersSoon } from "./context/campaign.ts";
import { KivoDeviceContextRetriever } from "./context/kivo_device_context_retriever.ts";
import { NavigationCorrelationIdProvider } from "./context/navigation_correlation_id_provider.ts";
import { observeNextHopProtocol } from "./context/next_hop_protocol.ts";
import { CookieStore } from "./cookie_store.ts";
import { getAnalyticsStorage } from "./page_storage.ts";
import { loadBrowserPlugins } from "./plugins/load_browser_plugins.ts";
import { CookieSessionIdProvider } from "./session/cookie_session_id_provider.ts";
import { HostSessionIdProvider } from "./session/host_session_id_provider.ts";
import type { SessionIdProvider } from "./session/session_id_provider.ts";

type Options = AnalyticsClientOptions<ProductAnalyticsBootstrap>;

/** One observer serves all the clients that a page goes through. */
const getNextHopObserver = memoize(() => observeNextHopProtocol(window));

export function buildProductClient(options: Options): ProductAnalyticsClient {
  const { bootstrap, errorService, navigationIdSource, stack, trackingConsentStatusStore } = options;
  const client = new ProductAnalyticsClient({
    buildContext: { ...bootstrap.buildContext, stack },
    deviceContextRetriever: createDeviceContextRetriever(options),
    errorService,
    eventContextRetriever: createEventContext(options),
    navigationCorrelationIdProvider: new NavigationCorrelationIdProvider(navigationIdSource),
    trackingConsentStatusStore,
    window,
  });
  // Plugins are registered before the client is returned, so the caller never holds one that lacks
  // them.
  for (const plugin of loadBrowserPlugins(options)) client.registerPlugin(plugin);
  // This may come last but not run at once: the event context made above has already read the
  // campaign, while other trackers on the page still need the address as it was.
  if (options.stripCampaignParameters) stripCampaignParametersSoon(window);
  return client;
}

function createDeviceContextRetriever(options: Options): DeviceContextRetriever {
  const { bootstrap, errorService, hostAnalytics, offlineStatusStore } = options;
  // Both kinds of retriever need these. The observer is shared and keeps changing, so the
  // retrievers hold the object and not a protocol copied from it.
  const sources = {
    errorService,
    nextHopObserver: getNextHopObserver(),
    offlineStatusStore,
    userAgent: navigator.userAgent,
    userContext: bootstrap.eventProperties,
  };
  // Without a configured retry count the host is asked once. An empty app name falls back to
  // "desktop_app" just as a missing one does.
  return hostAnalytics
    ? new KivoDeviceContextRetriever({
        ...sources,
        hostAnalytics,
        retryCount: bootstrap.kivoDeviceContextRetryCount ?? 0,
      })
    : new BrowserDeviceContext({ ...sources, appName: bootstrap.appName || "desktop_app", window });
}

/**
 * The kind of event id is settled here, for the life of the context. Version 7 ids begin with a
 * timestamp and so sort by time, while version 4 ids are random.
 */
function createEventContext(options: Options): BrowserEventContext {
  const { bootstrap, commit } = options;
  return new BrowserEventContext({
    anchoredClock: getSharedAnchoredClock(),
    commit,
    experiments: bootstrap.experiments,
    generateEventId: bootstrap.enableUuidv7EventId ? uuidV7 : uuidV4,
    getActiveTraceId: telemetry.getActiveTraceId,
    pageLoadTraceId: bootstrap.pageLoadTraceId,
    sessionIdProvider: createSessionIdProvider(options),
    userContext: bootstrap.eventProperties,
    window,
  });
}

/**
 * May return undefined, in which case events carry no session id.
 */
function createSessionIdProvider({
  hostAnalytics,
  useCookieSessionId = true,
}: Options): SessionIdProvider | undefined {
  const storage = getAnalyticsStorage();
  // Cookies are the default and win even when a host is present. The host is consulted only if the
  // option is explicitly false.
  if (useCookieSessionId) return new CookieSessionIdProvider({ cookies: new CookieStore(document), storage });
  return hostAnalytics && HostSessionIdProvider.create(hostAnalytics, storage);
}
