/*
 * Wires real tabs to fake pages and keeps track of which page and app host server belong to which
 * tab. A tab gets its page through the `createWebContentsView` that it is handed, and each tab has
 * its own wrapper around the shared function, which notes the page just made. The session, the
 * page ids and the other dependencies are shared by the tabs of one fixture.
 */
import { EventEmitter } from "node:events";
import { checkExists } from "#base/preconditions.ts";
import type { createFoundationFixture } from "#main/foundation/testing/foundation_fixture.ts";
import { StringTransferController } from "#main/foundation/transfers/string_transfer.ts";
import { AppViewAppHostServiceServer } from "#main/host_services/app_host/app_view_app_host_server.ts";
import { createFrameRule } from "#main/shell/security/trusted_frames.ts";
import { createInterfaceScaleManager } from "#main/tabs/appearance/interface_scale_manager.ts";
import { installTheme, type PlatformTheme } from "#main/tabs/appearance/theme_controller.ts";
import { NoopTracerProvider } from "#services/telemetry/tracing/noop.ts";
import { createTabViewWithServices, type TabViewFactoryDeps } from "../create_tab_view.ts";
import type { CreateTabView, TabView } from "../tab_view.ts";
import { FakePage } from "./fake_page.ts";

type Given = Awaited<ReturnType<typeof createFoundationFixture>> &
  Pick<TabViewFactoryDeps, "analyticsService" | "crossTabHostTabStore"> &
  Partial<Pick<TabViewFactoryDeps, "crossTabHostTabManager">>;

/** Makes real tabs, with their bridges, over pages that need no browser. */
export function createTabViewFixture(given: Given) {
  const session = new EventEmitter();
  const nativeTheme: PlatformTheme = {
    on: () => {},
    inForcedColorsMode: false,
    shouldUseDarkColors: false,
    themeSource: "system",
  };
  const livePages = new Set<FakePage>();
  const appHosts = new WeakMap<TabView, AppViewAppHostServiceServer>();
  // A fake page also reports its id as its process id, so pages 1 and 2 count as two separate
  // processes.
  let nextPageId = 1;

  function createWebContentsView(onCreated?: (page: FakePage) => void) {
    const page = new FakePage(nextPageId++, session);
    livePages.add(page);
    // Closing a fake page emits this but a crash does not, so a crashed page stays among the live
    // ones until it is closed.
    page.once("destroyed", () => livePages.delete(page));
    onCreated?.(page);
    return page.view;
  }

  // The entry above `given` is a default that it may replace, while those below it win over it.
  const deps = {
    crossTabHostTabManager: { focusHomeTabView() {} },
    ...given,
    app: { getAppMetrics: () => [] },
    interfaceScaleManager: createInterfaceScaleManager(given),
    isTrustedFrame: createFrameRule(given.remoteRoutes),
    stringTransferController: new StringTransferController({ ...given, urlScheme: "pelko-string" }),
    theme: installTheme({ ...given, nativeTheme, systemPreferences: { getColor: () => "" } }),
    tracerProvider: new NoopTracerProvider(),
    createServers(appView: TabView) {
      const appHost = new AppViewAppHostServiceServer({
        appView,
        errorService: given.errorService,
        logInfo() {},
        quitAndRelaunch() {},
      });
      appHosts.set(appView, appHost);
      return { appHost };
    },
  };

  const lastPages = new WeakMap<TabView, { page?: FakePage }>();
  const createTabView: CreateTabView = (args) => {
    // Made before the tab, because a page could be created while the tab is still being built and
    // cannot yet serve as a key. If page 1 is closed and the same tab then makes page 2, this
    // holds page 2; with no successor it goes on holding page 1.
    const last: { page?: FakePage } = {};
    const tabView = createTabViewWithServices(
      {
        tabViewMemoryReporter: undefined,
        ...deps,
        createWebContentsView: () => createWebContentsView((page) => (last.page = page)),
      },
      args,
    );
    lastPages.set(tabView, last);
    return tabView;
  };

  return {
    ...deps,
    appHostOf: (tabView: TabView) => checkExists(appHosts.get(tabView)),
    createTabView,
    // A page without a tab: it takes the next id and is listed in `pages`, but `pageOf` never
    // gives it.
    createWebContentsView: () => createWebContentsView(),
    nativeTheme,
    /** The page that the tab has, or had last. */
    pageOf: (tabView: TabView) => checkExists(lastPages.get(tabView)?.page, "The tab has never had a page."),
    /** Those that are not closed. */
    pages: livePages,
    session,
  };
}
