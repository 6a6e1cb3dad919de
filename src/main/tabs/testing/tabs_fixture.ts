import { IdGenerator } from "#base/ids.ts";
import { checkExists } from "#base/preconditions.ts";
import { systemClock } from "#base/time/clock.ts";
import { WindowAppHostServiceServer } from "#main/bridge/window_app_host_servers.ts";
import type { ActiveUserProfile } from "#main/foundation/session/cookie_values.ts";
import { InMemoryStore, type Store } from "#main/foundation/stores/store.ts";
import { createFoundationFixture } from "#main/foundation/testing/foundation_fixture.ts";
import type { MemoryPressure } from "#main/telemetry/memory/pressure_level.ts";
import { RecordingAnalyticsClient } from "#services/analytics/testing/recording_analytics_client.ts";
import { NoopTracer } from "#services/telemetry/tracing/noop.ts";
import { AppStateStore } from "../app_state/app_state_store.ts";
import { createTabHost } from "../factory/create_tab_host.ts";
import type { TabHost } from "../host/tab_host.ts";
import { TabHostManager } from "../manager/tab_host_manager.ts";
import { TabHostsStore } from "../manager/tab_hosts_store.ts";
import { installTabReactions } from "../manager/tab_reactions.ts";
import type { TabView } from "../tab_view/tab_view.ts";
import { createTabViewFixture } from "../tab_view/testing/tab_view_fixture.ts";
import { FakeAppWindow, type FakeDesktop } from "./fake_app_window.ts";

/** No two runs give the same ones, since those of windows are saved. */
const [hostIds, tabIds] = [new IdGenerator("window"), new IdGenerator("tab")];

export const BASE_URL = "https://www.pelko.example";
export const MIRA: ActiveUserProfile = { userId: "mira", brandId: "studio" };
/** Mira in her other team. */
export const BAKERY = { ...MIRA, brandId: "bakery" };
/** A colleague in the same team. */
export const THEO = { ...MIRA, userId: "theo" };

/** Designs go by short names in tests, such as "A". */
export const documentIdOf = (name: string) => `D${name.padStart(10, "_")}`;
export const urlOf = (name: string, mode = "edit") => `${BASE_URL}/design/${documentIdOf(name)}/${mode}`;

function nameOf(tab: TabView): string {
  return tab.isHome ? "home" : (tab.documentId?.replace(/^D_*/, "") ?? new URL(tab.getUrl()).pathname);
}

/** Lets loads and unload probes finish. They need no timer, so it also works under a fake clock. */
export const settle = () =>
  new Promise<void>((resolve) => process.nextTick(() => queueMicrotask(() => process.nextTick(resolve))));

export interface TabsFixtureOptions {
  /** Where the arrangement is saved. Give a second fixture the same one to start the application again. */
  disk?: Store;
  enableRobustTabRestoration?: boolean;
  enableTabGrouping?: boolean;
  inactiveTabDiscardingTimeoutMs?: number;
  memoryPressure?: Pick<MemoryPressure, "getMemoryPressure">;
  platform?: NodeJS.Platform;
  /** Null starts signed out. */
  user?: ActiveUserProfile | null;
}

/** The real manager, tab hosts and tabs, over windows and pages that need no shell. No window is open yet. */
export async function createTabsFixture({
  disk = new InMemoryStore(),
  platform = "darwin",
  user = MIRA,
  ...options
}: TabsFixtureOptions = {}) {
  const foundation = await createFoundationFixture({ bootstrap: { platform } });
  if (user) foundation.browsingSession.signIn(user);
  const store = new TabHostsStore();
  const outside = { openedUrls: [] as string[], hasQuit: false };

  const shared = {
    ...foundation,
    analyticsService: new RecordingAnalyticsClient(),
    clock: systemClock,
    crossTabHostTabStore: store,
    enableRobustTabRestoration: false,
    enableTabGrouping: false,
    inactiveTabDiscardingTimeoutMs: undefined,
    memoryPressure: { getMemoryPressure: () => "normal" as const },
    openExternal: async (url: string) => void outside.openedUrls.push(url),
    ...options,
  };
  const manager = new TabHostManager({
    ...shared,
    generateTabHostId: () => hostIds.next(),
    getAppOpenedAnalyticsContext: async () => ({ appLaunchId: "launch" }),
    logInfo: (text) => foundation.logger.info(text),
    persistedAppStateStore: new AppStateStore(disk),
    process,
    store,
    tracer: new NoopTracer(),
  });
  const context = {
    ...shared,
    ...createTabViewFixture(shared),
    crossTabHostTabManager: manager,
    crossTabHostTabStore: store,
  };

  const desktop: FakeDesktop = {};
  const windows = new WeakMap<object, FakeAppWindow>();
  const factoryDeps = {
    ...context,
    analyticsService: shared.analyticsService,
    createAppWindow() {
      const window = new FakeAppWindow(desktop);
      windows.set(window, window);
      return { actionSource: window.actions, appWindow: window.asAppWindow };
    },
    createServers: ({ window }: TabHost) => ({
      appHost: new WindowAppHostServiceServer({ appWindow: window }),
    }),
    createTabViewWithServices: context.createTabView,
    generateTabId: () => tabIds.next(),
    isBusyWithoutTabs: () => false,
    recordingController: undefined,
  };
  manager.setCreateTabHost((args) => createTabHost(factoryDeps, args));
  installTabReactions({ ...factoryDeps, quitApp: () => Object.assign(outside, { hasQuit: true }) });

  const tab = (name: string) =>
    checkExists(
      store.tabHosts.flatMap((host) => host.store.allSingleTabs).find((view) => nameOf(view) === name),
      "No tab {}",
      name,
    );
  const hostOf = (name: string) => checkExists(store.findHostOf(tab(name).id));
  const ids = (...names: string[]) => names.map((name) => tab(name).id);

  return {
    ...factoryDeps,
    disk,
    hostOf,
    ids,
    manager,
    outside,
    store,
    tab,
    /** The window that holds the tab of that name. */
    windowOf: (name: string) => checkExists(windows.get(hostOf(name).window)),

    /** Opens the main window, lets home render, and waits for the saved tabs. */
    async start(): Promise<TabHost> {
      const started = manager.createMainTabHostOrRestore();
      await settle();
      tab("home").notifyRenderComplete();
      return checkExists(await started.finally(settle));
    },

    /** Opens and focuses each design in turn, in the main window. */
    async open(...names: string[]): Promise<void> {
      for (const name of names) {
        manager.focusTabView({ tabViewId: store.mainTabHost.createTabView({ url: urlOf(name) }) });
        await settle();
        tab(name).notifyRenderComplete();
      }
    },

    /** As the menus do: from the main window to a new one, and from any other back. */
    moveOut(first: string, ...others: string[]): void {
      manager.mover.maybeSwitchTabHost({
        analyticsTriggeredBy: "tab_menu",
        originTabHostId: hostOf(first).id,
        tabViewIds: ids(first, ...others),
      });
    },

    /** Every window's tabs, as in "home [A] B | [C] ~D": the focused ones in brackets, the discarded after a tilde. */
    layout(): string {
      const show = (view: TabView, host: TabHost) =>
        host.isTabViewFocused(view) ? `[${nameOf(view)}]` : `${view.isDiscarded ? "~" : ""}${nameOf(view)}`;
      return store.tabHosts
        .map((host) => host.store.allSingleTabs.map((view) => show(view, host)).join(" "))
        .join(" | ");
    },
  };
}

export type TabsFixture = Awaited<ReturnType<typeof startTabs>>;

/** A started application with these designs open, the last of them focused. */
export async function startTabs(names: readonly string[] = [], options?: TabsFixtureOptions) {
  const fixture = await createTabsFixture(options);
  const main = await fixture.start();
  await fixture.open(...names);
  return { ...fixture, main };
}
