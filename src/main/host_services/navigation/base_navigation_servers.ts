/*
 * Turns a page's request to go somewhere into a tab that is loaded, created or focused. A path
 * first becomes a checked address, and then the request goes to the home tab, to a tab that
 * already shows the content, to the asking tab or to a new one. The shared base class handles the
 * places that do not depend on who asks. Its two subclasses decide about home, designs and the
 * logged-out login, because only one of them has a tab of its own to navigate.
 */
import type { SessionController } from "#main/foundation/session/session_controller.ts";
import type { TabHostManager } from "#main/tabs/manager/tab_host_manager.ts";
import type { TabView } from "#main/tabs/tab_view/tab_view.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import {
  type BaseNavigationService,
  type NavigateRequest,
  type NavigateToDesignViewerRequest,
  type NavigateToEditorResponse,
  NavigationTarget,
} from "#schemas/host_services/navigation/base_navigation.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { getNavigationUrl } from "./navigation_url.ts";

/**
 * A place to show in a tab. The url has already been through toUrl; documentId is compared with
 * the asking tab's own and is left out for home and the sequence viewer.
 */
interface Destination {
  url: string;
  documentId?: string;
}

export interface BaseNavigationDeps {
  appBootstrap: { enableNavigationToWebsiteDomainSearch: boolean };
  /** Opens a tab in the window that the server stands for. */
  createTabView(destination: Destination): string;
  crossTabHostTabManager: Pick<
    TabHostManager,
    | "completeSwitchUser"
    | "focusHomeTabView"
    | "focusTabView"
    | "getTabViewId"
    | "maybeNavigateHomeTabTo"
    | "navigateTabViewToSameContent"
  >;
  errorService: Pick<ErrorService, "errorException">;
  remoteRoutes: { baseUrl: string };
  sessionController: Pick<SessionController, "hasAuthCredentials">;
}

/** What is the same whoever asks: most places of the service are shown in the home tab. */
abstract class NavigationServer<Deps extends BaseNavigationDeps>
  implements Server<typeof BaseNavigationService>
{
  /**
   * A field rather than a method, so that it keeps its `this` when it is assigned to other names.
   * It must stay above the fields that copy it, since fields are initialized in order. The address
   * is checked before either call, so a refused path leaves the home tab untouched.
   */
  protected readonly redirectAndOpenHomeView = ({ path }: NavigateRequest): void => {
    this.deps.crossTabHostTabManager.maybeNavigateHomeTabTo(this.toUrl(path));
    this.deps.crossTabHostTabManager.focusHomeTabView();
  };

  readonly navigateToCart = this.redirectAndOpenHomeView;
  readonly navigateToCheckout = this.redirectAndOpenHomeView;
  readonly navigateToLoggedInHelp = this.redirectAndOpenHomeView;
  readonly navigateToSettings = this.redirectAndOpenHomeView;
  /**
   * Stays undefined unless the bootstrap data enables it, so callers have to allow for its
   * absence.
   */
  readonly navigateToWebsiteDomainSearch?: (request: NavigateRequest) => void;

  constructor(protected readonly deps: Deps) {
    if (deps.appBootstrap.enableNavigationToWebsiteDomainSearch)
      this.navigateToWebsiteDomainSearch = this.redirectAndOpenHomeView;
  }

  /**
   * The target is passed on as it came, undefined included, so that each subclass applies its own
   * default.
   */
  protected abstract navigateToDesign(design: Destination, target: NavigationTarget | undefined): void;

  navigateToDesignViewer({ path, documentId, target }: NavigateToDesignViewerRequest): void {
    this.navigateToDesign({ url: this.toUrl(path), documentId }, target);
  }

  navigateToEditor({ path, documentId, target }: NavigateToDesignViewerRequest): NavigateToEditorResponse {
    this.navigateToDesign({ url: this.toUrl(path), documentId }, target);
    // A constant: an address of another origin makes toUrl throw and never gets this far.
    return { navigationWasBlocked: false };
  }

  async navigateToLoggedInLogin(request: NavigateRequest): Promise<void> {
    const { crossTabHostTabManager, remoteRoutes, sessionController } = this.deps;
    // Without credentials the requested path is not used. The user switch is completed instead,
    // and the home tab is sent to the base address.
    if (sessionController.hasAuthCredentials()) this.redirectAndOpenHomeView(request);
    else
      await crossTabHostTabManager.completeSwitchUser({
        redirect: { tab: "HOME", url: remoteRoutes.baseUrl },
      });
  }

  navigateToSequenceViewer({ path }: NavigateRequest): void {
    this.openInNewTab({ url: this.toUrl(path) });
  }

  protected toUrl(path: string): string {
    return getNavigationUrl({ baseUrl: this.deps.remoteRoutes.baseUrl, path });
  }

  /**
   * Creating a tab and bringing it to the front are separate steps, joined by the id that
   * createTabView returns.
   */
  protected openInNewTab(destination: Destination): void {
    this.deps.crossTabHostTabManager.focusTabView({ tabViewId: this.deps.createTabView(destination) });
  }

  /** Answers false when no tab of any window shows that content. */
  protected showInExistingTab({ url }: Destination): boolean {
    const { crossTabHostTabManager: manager, errorService } = this.deps;
    const tabViewId = manager.getTabViewId({ url });
    if (!tabViewId) return false;
    // Not awaited, so the tab comes to the front at once. A failed navigation is reported and does
    // not reach the caller, who is still told that a tab was found.
    manager
      .navigateTabViewToSameContent({ tabViewId, url })
      .catch((error) => errorService.errorException(error));
    manager.focusTabView({ tabViewId });
    return true;
  }
}

/** Serves those that are not a tab, such as a tab bar. It reads no `target`. */
export class GlobalBaseNavigationServiceServer extends NavigationServer<BaseNavigationDeps> {
  readonly navigateToHome = this.redirectAndOpenHomeView;

  navigateToLoggedOutLogin(request: NavigateRequest): void {
    // With credentials there is no login to show, so the home tab is focused but keeps its page.
    if (this.deps.sessionController.hasAuthCredentials()) this.deps.crossTabHostTabManager.focusHomeTabView();
    else this.redirectAndOpenHomeView(request);
  }

  protected navigateToDesign(design: Destination): void {
    if (!this.showInExistingTab(design)) this.openInNewTab(design);
  }
}

/** Serves the page of one tab, which can also be the destination. */
export class BaseNavigationServiceServer extends NavigationServer<
  BaseNavigationDeps & { tabView: Pick<TabView, "documentId" | "lastHomeUrl" | "loadUrl"> }
> {
  /**
   * Home replaces the asking tab's page by default, whereas a design without a target gets a new
   * tab.
   */
  navigateToHome({ path, target = NavigationTarget.SELF }: NavigateRequest): void {
    this.openIn(target, { url: this.toUrl(path) });
  }

  navigateToLoggedOutLogin(request: NavigateRequest): void {
    // With credentials nothing happens at all, not even a change of focus.
    if (!this.deps.sessionController.hasAuthCredentials()) this.redirectAndOpenHomeView(request);
  }

  protected navigateToDesign(design: Destination, target: NavigationTarget | undefined): void {
    const { remoteRoutes, tabView } = this.deps;
    // The undefined check matters: a tab without a design, asked for a design without an id, would
    // otherwise compare undefined with undefined and count as showing it.
    const wantsOwnTab =
      target === NavigationTarget.BLANK &&
      tabView.documentId !== undefined &&
      tabView.documentId === design.documentId;
    if (wantsOwnTab) {
      // The design moves out, and this tab goes back to where it came from.
      void tabView.loadUrl(tabView.lastHomeUrl ?? remoteRoutes.baseUrl);
      // No search for an existing tab here, as it could find this very tab, which has only just
      // been told to leave the design.
      this.openInNewTab(design);
    } else if (!this.showInExistingTab(design)) {
      // The target counts only when no tab shows the design. If A asks for B with SELF while B is
      // open, B is focused and A keeps its page.
      this.openIn(target ?? NavigationTarget.BLANK, design);
    }
  }

  private openIn(target: NavigationTarget, destination: Destination): void {
    if (target === NavigationTarget.SELF) void this.deps.tabView.loadUrl(destination.url);
    else this.openInNewTab(destination);
  }
}
