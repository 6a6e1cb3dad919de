import { when } from "mobx";
import { startTimeout, withTimeout } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";
import { checkExists, checkState } from "#base/preconditions.ts";
import type { DeeplinkRoute, RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import type { ActiveUserProfile } from "#main/foundation/session/cookie_values.ts";
import type { SessionController, SessionEvents } from "#main/foundation/session/session_controller.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { TabView } from "../tab_view/tab_view.ts";
import type { SavedArrangements } from "./saved_arrangements.ts";
import type { TabHostsStore } from "./tab_hosts_store.ts";

const BRAND_SWITCH_TIMEOUT_MS = 30_000;
/** A page changes the cookie first and says so soon afterwards, which it cannot do once its tab is closed. */
const ANNOUNCEMENT_TIMEOUT_MS = 5000;

/** A switch, a sign-out or a sign-in that is under way. Whatever begins next takes its place. */
interface Change {
  isSignOut?: boolean;
  cancel?: Disposer;
}

export interface UserSwitch {
  /** Without it, the page has signed someone in. */
  userId?: string;
  redirect?: DeeplinkRoute;
  signInTabId?: string;
}

interface Deps {
  arrangements: SavedArrangements;
  errorService: Pick<ErrorService, "errorException">;
  remoteRoutes: Pick<RemoteRoutes, "baseUrl">;
  sessionController: SessionController;
  store: TabHostsStore;
  tabs: {
    focusTabView(request: { tabViewId: string }): void;
    getTabViewId(query: { url: string }): string | undefined;
    openDeeplink(request: { route: DeeplinkRoute }): Promise<void>;
  };
}

/** Decides when the windows change hands: when a page or a request says so, or soon after another user's sign-in. */
export class AccountSwitcher {
  private change: Change = {};
  /** Who was the last to leave, and the document that home had, or was loading, for them. */
  private lastToLeave: { userId: string; homeDocumentId: string | undefined } | undefined;

  constructor(private readonly deps: Deps) {}

  /** Switches by loading `switchBrandUrl`, which sets the team's cookie. If that fails, the old tabs return. */
  async switchBrand({ brandId, switchBrandUrl }: { brandId: string; switchBrandUrl: string }): Promise<void> {
    const { arrangements, errorService, remoteRoutes, sessionController } = this.deps;
    const currentBrandId = sessionController.getCurrentBrandId();
    const isSwitched = () => sessionController.getCurrentBrandId() === brandId;
    const change: Change = {};
    const home = this.begin(change);
    arrangements.putAway();
    try {
      const loaded = home.loadUrl(switchBrandUrl);
      if (await this.whenSwitched("brand-id-cookie-changed", isSwitched, BRAND_SWITCH_TIMEOUT_MS, loaded))
        return;
      errorService.errorException(
        new Error(
          `Timeout reached (${BRAND_SWITCH_TIMEOUT_MS} ms) without detecting expected brand id update.`,
        ),
        { sampleRate: 0.1, extra: new Map(Object.entries({ currentBrandId, requestedBrandId: brandId })) },
      );
    } finally {
      if (this.change === change) {
        // Home would try the switch again at its next reload, long after the old tabs are back.
        if (!isSwitched() && this.homeTab?.destination === switchBrandUrl)
          void this.homeTab.loadUrl(remoteRoutes.baseUrl);
        arrangements.handOver();
      }
    }
  }

  /** The page has already switched teams. */
  async completeSwitchBrand({ brandId }: { brandId: string }): Promise<void> {
    const { arrangements, sessionController, store } = this.deps;
    const isSwitched = () => sessionController.getCurrentBrandId() === brandId;
    await this.whenSwitched("brand-id-cookie-changed", isSwitched, ANNOUNCEMENT_TIMEOUT_MS);
    this.begin();
    store.mainTabHost.home.reloadHomeTabViewContent();
    arrangements.handOver();
    checkState(isSwitched(), "Expected brand id to match when completing brand switch, but it is not.");
  }

  /** The page has already switched users. */
  async completeSwitchUser({ userId, redirect, signInTabId }: UserSwitch): Promise<void> {
    const { arrangements, remoteRoutes, sessionController } = this.deps;
    const isSwitched = () => !userId || sessionController.getCurrentUserProfile()?.userId === userId;
    if (userId) await this.whenSwitched("active-user-cookie-changed", isSwitched, ANNOUNCEMENT_TIMEOUT_MS);
    const home = this.begin();
    const { destination } = home;
    arrangements.handOver({ isBehindHome: !userId });
    this.reloadStaleTabs();

    // A link that has waited may be taking home elsewhere. It replaces the base address, and no other.
    const isTaken = home.destination !== destination;
    if (redirect?.tab === "HOME" && !isSameAddress(redirect.url, remoteRoutes.baseUrl))
      await home.loadUrl(redirect.url);
    else if (!isTaken) void home.loadUrl(redirect ? remoteRoutes.baseUrl : home.destination);
    if (redirect?.tab === "EDITOR") await this.openDesign(redirect, signInTabId);
    checkState(isSwitched(), "Expected user id to match when completing brand switch, but it is not.");
  }

  /** Signs out by loading `url`, which removes the cookie. */
  signOut(url: string): void {
    this.leave(url, this.deps.sessionController.getCurrentUserProfile());
  }

  /** The page has already signed out. */
  completeSignOut(loginUrl: string): void {
    this.leave(loginUrl, this.deps.arrangements.owner);
  }

  /** The cookie has changed. A change of team alone closes nothing. */
  handleActiveUserChanged(...[profile, previous]: SessionEvents["active-user-cookie-changed"]): void {
    const { arrangements } = this.deps;
    if (profile?.userId === previous?.userId) return;
    if (previous) {
      // A page that comes as they leave, with nobody in their place, is where the next one signs in or up.
      const isTheirs = profile !== undefined || this.homeTab?.isContentRendered;
      const homeDocumentId = isTheirs ? this.homeTab?.navigationCorrelationId : undefined;
      this.lastToLeave = { userId: previous.userId, homeDocumentId };
    }

    const { isSignOut } = this.change;
    this.replaceChange({});
    if (profile) {
      this.change = { cancel: startTimeout(() => this.completeUnannounced(), ANNOUNCEMENT_TIMEOUT_MS) };
      arrangements.noteSignIn(profile);
    } else if (isSignOut) {
      arrangements.clearBrandAppStates(previous?.userId);
      arrangements.handOver();
    }
  }

  private get homeTab(): TabView | undefined {
    return this.deps.store.maybeMainTabHost?.store.homeTab;
  }

  /** A page that home has begun since the last user left may be in the middle of a sign-up, and stays. */
  private get isHomeOutdated(): boolean {
    const { lastToLeave } = this;
    return (
      lastToLeave !== undefined &&
      lastToLeave.userId !== this.deps.sessionController.getCurrentUserProfile()?.userId &&
      lastToLeave.homeDocumentId === this.homeTab?.navigationCorrelationId
    );
  }

  private replaceChange(change: Change): void {
    this.change.cancel?.();
    this.change = change;
  }

  /** Home's page goes unasked with the owner's tabs: a "Cancel" would undo a sign-out, or leave it to the next user. */
  private begin(change?: Change): TabView {
    const { arrangements, store } = this.deps;
    this.replaceChange(change ?? {});
    const homeTab = checkExists(this.homeTab);
    if (change || !arrangements.isUpToDate) {
      store.mainTabHost.window.focus();
      homeTab.giveUpPage();
    }
    return homeTab;
  }

  private completeUnannounced(): void {
    const { arrangements, remoteRoutes } = this.deps;
    if (this.isHomeOutdated) {
      this.homeTab?.giveUpPage();
      void this.homeTab?.loadUrl(remoteRoutes.baseUrl);
    }
    arrangements.handOver({ isBehindHome: true });
  }

  private leave(url: string, user: ActiveUserProfile | undefined): void {
    const { arrangements } = this.deps;
    const change: Change = { isSignOut: true };
    const home = this.begin(change);
    arrangements.clearBrandAppStates(user?.userId);
    // A load that fails shows the offline page, and the user is still signed in. Trying again signs them out,
    // until home has gone elsewhere: after that, a cookie that disappears has only expired.
    const end = () => {
      if (this.change !== change) return;
      arrangements.handOver();
      change.cancel = when(
        () => this.homeTab?.isContentRendered === true && this.homeTab.getUrl() !== url,
        () => this.replaceChange({}),
      );
    };
    void home.loadUrl(url).then(end, end);
  }

  /** For a user who is back after their session had expired, so that their tabs may show a sign-in page. */
  private reloadStaleTabs(): void {
    const { errorService, sessionController, store } = this.deps;
    const profile = sessionController.getCurrentUserProfile();
    if (!profile || profile.userId !== this.lastToLeave?.userId) return;
    this.lastToLeave = undefined;
    for (const tab of store.editorTabs)
      reloadIfIdle(tab).catch((error) => errorService.errorException(error));
  }

  /** A design's own tab, where its user has signed in again, goes back to the design, unless a link was faster. */
  private async openDesign(route: DeeplinkRoute, signInTabId: string | undefined): Promise<void> {
    const { store, tabs } = this.deps;
    const signInTab = store.editorTabs.find(({ id }) => id === signInTabId);
    if (signInTab && !tabs.getTabViewId({ url: route.url })) {
      void signInTab.loadUrl(route.url);
      tabs.focusTabView({ tabViewId: signInTab.id });
    } else {
      if (!signInTab?.contentId) signInTab?.destroy();
      await tabs.openDeeplink({ route });
    }
  }

  /**
   * Waits for the cookie's event, which may come a moment after the page that has set it says so. False if that
   * takes too long. Fails if the load does that is to set the cookie.
   */
  private async whenSwitched(
    event: keyof SessionEvents,
    isSwitched: () => boolean,
    timeoutMs: number,
    loaded = Promise.resolve(),
  ): Promise<boolean> {
    const switched = Promise.withResolvers<true>();
    const check = () => isSwitched() && switched.resolve(true);
    const unsubscribe = this.deps.sessionController.on(event, check);
    check();
    const outcome = Promise.race([switched.promise, loaded.then(() => switched.promise)]);
    return withTimeout(outcome, timeoutMs, () => false).finally(unsubscribe);
  }
}

function isSameAddress(one: string, other: string): boolean {
  return URL.parse(one)?.href === URL.parse(other)?.href;
}

/** Leaves a page with unsaved changes alone. */
async function reloadIfIdle(tab: TabView): Promise<void> {
  if (tab.isLoading) return;
  if (await tab.checkPageWillPreventUnload({ ifSilent: true })) tab.resumeAfterUnloadProbe();
  else if (!tab.isDiscarded && !tab.isLoading) void tab.reload();
}
