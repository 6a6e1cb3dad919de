/*
 * Builds the parts of one tab, joins them through shared dependencies, and makes each page that
 * the tab gets. The lifecycle calls back into createPage when it opens a page, and every page is
 * attached to the parts before the lifecycle stores it. The discard timer calls back too, and its
 * request goes through the lifecycle, which may refuse it. Whatever is hooked up for a page is
 * tied to that page's closing, because the parts outlive it.
 */
import type { Logger } from "#base/logger.ts";
import type { FrameRule, ReplaceableWebContentsMessageBus } from "#main/bridge/message_buses.ts";
import type { DynamicConfig } from "#main/foundation/dynamic_config/dynamic_config.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { Tracer } from "#services/telemetry/tracing/tracer.ts";
import type { InterfaceScaleManager } from "../appearance/interface_scale_manager.ts";
import type { ThemeController } from "../appearance/theme_controller.ts";
import type { CreateWebContentsView } from "../window/create_windows.ts";
import { DiscardTimer } from "./discard_timer.ts";
import { GuestEvents } from "./guest_events.ts";
import { CurrentDocument } from "./page/current_document.ts";
import { TabDownloads } from "./page/downloads.ts";
import { TabNavigation, type TabNavigationDeps } from "./page/navigation.ts";
import { TabPopups } from "./page/popups.ts";
import { TabLabel } from "./page/tab_label.ts";
import { TabPage } from "./page/tab_page.ts";
import { TabThumbnail } from "./page/thumbnail.ts";
import { UnloadConfirmation } from "./page/unload_confirmation.ts";
import { UnloadProbe } from "./page/unload_probe.ts";
import { PageLifecycle } from "./page_lifecycle.ts";
import { TabPresentation } from "./presentation.ts";
import { TabAnalytics, type TabAnalyticsDeps } from "./tab_analytics.ts";
import type { OwningTab, TabViewArgs } from "./tab_view_host.ts";

export interface TabPartsDeps extends TabAnalyticsDeps, TabNavigationDeps {
  createWebContentsView: CreateWebContentsView;
  dynamicConfig: Pick<DynamicConfig, "getFaviconRegex">;
  errorService: ErrorService;
  generateUuid(): string;
  interfaceScaleManager: Pick<InterfaceScaleManager, "registerWebContents">;
  isTrustedFrame: FrameRule;
  logger: Pick<Logger, "info">;
  remoteRoutes: RemoteRoutes;
  replaceableWebContentsMessageBus: Pick<ReplaceableWebContentsMessageBus, "setWebContents">;
  theme: ThemeController;
  tracer: Tracer;
}

/** The parts that do a tab's work. They last as long as the tab, and are attached to each page that it gets. */
export class TabParts {
  readonly analytics: TabAnalytics;
  readonly discardTimer: DiscardTimer;
  readonly document: CurrentDocument;
  readonly downloads: TabDownloads;
  readonly guestEvents: GuestEvents;
  readonly label: TabLabel;
  readonly lifecycle: PageLifecycle;
  readonly navigation: TabNavigation;
  readonly popups = new TabPopups();
  readonly presentation: TabPresentation;
  readonly thumbnail: TabThumbnail;
  readonly unloadConfirmation: UnloadConfirmation;
  readonly unloadProbe: UnloadProbe;

  constructor(
    private readonly deps: TabPartsDeps & { tab: OwningTab },
    args: TabViewArgs,
  ) {
    this.document = new CurrentDocument(deps);
    // Analytics, navigation and the lifecycle must see the same document, so it is built first and
    // passed to all three.
    const shared = { ...deps, document: this.document };

    this.analytics = new TabAnalytics(shared, args.initialAnalyticsContext);
    this.downloads = new TabDownloads(deps);
    this.guestEvents = new GuestEvents(deps);
    this.presentation = new TabPresentation(deps);
    this.thumbnail = new TabThumbnail(deps);
    this.unloadProbe = new UnloadProbe(deps);
    // Shares the probe that observe() asks about, so that its navigations are recognised there.
    this.unloadConfirmation = new UnloadConfirmation({ ...deps, unloadProbe: this.unloadProbe });
    this.navigation = new TabNavigation(shared, {
      documentId: args.documentId,
      url: args.initialLastNonFallbackUrl,
    });
    this.label = new TabLabel(deps, { faviconUrl: args.initialFaviconUrl, title: args.initialTitle });
    // A tab can arrive with an earlier loss of focus. If that was 5 minutes ago and the threshold
    // is 30, it is due in 25.
    this.discardTimer = new DiscardTimer(
      {
        clock: deps.clock,
        errorService: deps.errorService,
        // Reads the lifecycle when the timer fires, as that field is assigned further down.
        // Nothing awaits the promise, so its errors are reported here.
        onDue: () => void this.discardIfInactive().catch((error) => deps.errorService.errorException(error)),
        tabId: args.tabViewId,
      },
      args.initialLastUnfocusedAt,
    );
    // Comes last because it takes the finished analytics, navigation and popups.
    this.lifecycle = new PageLifecycle({
      ...shared,
      analytics: this.analytics,
      createPage: () => this.createPage(),
      navigation: this.navigation,
      popups: this.popups,
    });
  }

  destroy(): void {
    // Without a config, a late loss of focus starts no new timer. The lifecycle then closes the
    // page and refuses to open another, and the document goes after the page that used it.
    this.discardTimer.setConfig(undefined);
    this.downloads.destroy();
    this.lifecycle.destroy();
    this.document.destroy();
  }

  private async discardIfInactive(): Promise<void> {
    const { tab } = this.deps;
    // Passed on as isStillDue, so it is asked both before and after the wait for the page's
    // answer. The user may have focused the tab in between.
    const isDue = () => this.lifecycle.canDiscard && tab.host.canDiscardInactiveTab(tab);
    await this.lifecycle.discardUnlessObjected({ type: "proactive" }, isDue);
    // After a discard there is no page, canDiscard is false and nothing is scheduled. If the tab
    // is still due, a popup, unsaved changes or a silent page held it back, so it is tried again.
    if (isDue()) this.discardTimer.retryLater();
  }

  private createPage(): TabPage {
    const { clock, createWebContentsView, tab, theme } = this.deps;
    const backgroundColor = theme.tabViewBackgroundColor;
    // A page that loads behind another tab must not take the keyboard from it, not even for a moment.
    const view = createWebContentsView({ backgroundColor, focusOnNavigation: false });
    const page = new TabPage(view, clock.now());
    this.deps.interfaceScaleManager.registerWebContents(page.contents);
    // Done for each page, so that the bus moves from a discarded page to its replacement.
    this.deps.replaceableWebContentsMessageBus.setWebContents(page.contents);
    tab.host.window.registerKeyInputEventListener(page.contents);
    tab.host.window.sizeLikeTab(page.view);

    // Listeners run in the order of registration. The parts therefore handle an event such as
    // "did-navigate" before observe() passes it on to the tab's own listeners.
    for (const part of [
      this.document,
      this.downloads,
      this.label,
      this.navigation,
      this.popups,
      this.presentation,
      this.unloadConfirmation,
      this.unloadProbe,
    ])
      part.attach(page);
    this.observe(page);
    // The theme outlives the page. Handing the disposer to onClose keeps discarded pages from
    // leaving listeners behind on it.
    page.onClose(theme.on("updated", () => page.view.setBackgroundColor(theme.tabViewBackgroundColor)));
    page.onClose(() => this.discardTimer.cancel());
    return page;
  }

  /** The unload probe's navigation goes nowhere, so nobody hears of it. */
  private observe(page: TabPage): void {
    const { tab } = this.deps;
    // A page that goes by itself ends the tab. One that the lifecycle closes is no longer open, so
    // a discard leaves the tab alive.
    page.contents.once(
      "destroyed",
      page.whileOpen(() => tab.destroy()),
    );
    page.contents.on(
      "did-start-navigation",
      page.whileOpen(({ isMainFrame, isSameDocument, url }) => {
        if (!isMainFrame || this.unloadProbe.isProbeUrl(url)) return;
        // A move within the document, such as to another hash, keeps the current document but is
        // still announced below.
        if (!isSameDocument) this.document.startNavigation();
        tab.emit("did-start-navigate");
      }),
    );
    page.contents.on(
      "did-navigate",
      page.whileOpen(() => tab.emit("did-navigate")),
    );
    page.contents.on(
      "will-navigate",
      page.whileOpen((event) => {
        // The event itself is passed along, so a listener can prevent the navigation.
        if (!this.unloadProbe.isProbeUrl(event.url)) tab.emit("will-navigate", event);
      }),
    );
  }
}
