/*
 * Takes the main window from its saved record to a usable state. The order matters: the record
 * shapes the window, home must render, and only then are the saved tabs restored by one of two
 * routes, the configs refreshed and the opening tracked. Analytics run on their own, and their
 * failure is reported without holding up the launch.
 */
import type { Clock } from "#base/time/clock.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import {
  AppLaunchedEvent,
  AppOpenedEvent,
  type HardwareInfo,
} from "#services/analytics/events/lifecycle_events.ts";
import type { Span } from "#services/telemetry/tracing/span.ts";
import { toWindowState } from "../app_state/window_state_record.ts";
import type { TabHost } from "../host/tab_host.ts";
import { WindowMode, type WindowState } from "../window/window_state.ts";
import type { SavedArrangements, SavedArrangementsDeps } from "./saved_arrangements.ts";
import type { TabHostRegistry } from "./tab_host_registry.ts";

const FIRST_WINDOW_STATE: WindowState = {
  mode: WindowMode.MAXIMIZE,
  bounds: { width: 800, height: 1000 },
  menuBarVisible: false,
};

/**
 * Launching reaches the saved state and the session through the ready-made SavedArrangements, so
 * it does not ask for these two itself.
 */
export interface LaunchDeps
  extends Omit<SavedArrangementsDeps, "persistedAppStateStore" | "sessionController"> {
  analyticsService: Pick<AnalyticsClient, "track">;
  clock: Clock;
  enableRobustTabRestoration: boolean;
  getAppOpenedAnalyticsContext(): Promise<{ appLaunchId: string; hardwareInfo?: HardwareInfo }>;
  process: Pick<NodeJS.Process, "uptime">;
}

/**
 * Opens the main window as it was left. The saved tabs follow once home has rendered, so as not to slow it down.
 * The window is in the store before this first waits. Gives nothing if it is closed before home has rendered.
 */
export async function launchMainWindow(
  deps: LaunchDeps & {
    arrangements: SavedArrangements;
    refreshChromeConfigs(): void;
    registry: TabHostRegistry;
  },
  span: Span,
): Promise<TabHost | undefined> {
  const { arrangements, clock, enableRobustTabRestoration, errorService, logInfo, store, tracer } = deps;
  const record = arrangements.beginRestore();
  span.addEvent("read_local_state");
  // The window keeps its saved id, by which the history of closed tabs finds the window to reopen
  // them in.
  const tabHost = deps.registry.createTabHost({
    id: record?.id,
    type: "main",
    initialWindowState: record ? toWindowState(record.windowState) : FIRST_WINDOW_STATE,
    parentSpan: span,
  });

  const hasRendered = await tracer.runAsync("home_tab.when_initial_content_render_completed", span, () =>
    tabHost.home.whenRendered(),
  );
  // What was saved stays on disk for the next main window.
  if (!hasRendered) return undefined;
  logInfo("Application home tab loaded.");

  if (enableRobustTabRestoration) arrangements.maybeRestoreAppState2({ parentSpan: span });
  else arrangements.maybeRestoreAppState({ parentSpan: span });
  deps.refreshChromeConfigs();

  // The store is read before the next statement sets the time. The other way round, no window
  // would count as the first of the process.
  trackOpened(deps, store.lastMainTabHostCreated === undefined).catch((error) =>
    errorService.errorException(error),
  );
  store.lastMainTabHostCreated = clock.now();
  return tabHost;
}

async function trackOpened(
  { analyticsService, getAppOpenedAnalyticsContext, process }: LaunchDeps,
  isFirstInProcess: boolean,
): Promise<void> {
  const context = await getAppOpenedAnalyticsContext();
  analyticsService.track(AppOpenedEvent, context);
  // A main window reopened in the same process is tracked as opened but not as launched. The
  // uptime is in seconds and includes the wait for the context.
  if (isFirstInProcess)
    analyticsService.track(AppLaunchedEvent, { ...context, launchDuration: process.uptime() });
}
