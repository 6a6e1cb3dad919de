import { when } from "mobx";
import { startTimeout, withTimeout } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";
import { checkState, UnhandledCaseError } from "#base/preconditions.ts";
import type { DeeplinkRoute, RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import type { ActiveUserProfile } from "#main/foundation/session/cookie_values.ts";
import type { SessionController } from "#main/foundation/session/session_controller.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { TabView } from "../tab_view/tab_view.ts";
import type { SavedArrangements } from "./saved_arrangements.ts";
import type { TabHostsStore } from "./tab_hosts_store.ts";

const BRAND_SWITCH_TIMEOUT_MS = 3000;
/** A load lasts until its last image has arrived. The tabs do not stay away for longer than this. */
const SWITCH_LOAD_TIMEOUT_MS = 10_000;
/** A page changes the cookie first and says so afterwards, which it cannot do once its tab is closed. */
const ANNOUNCEMENT_TIMEOUT_MS = 5000;

class BrandSwitchTimeoutError extends Error {
  constructor(timeoutMs: number) {
    super(`Timeout reached (${timeoutMs} ms) without detecting expected brand id update.`);
  }
}

/** What was last asked for. It may arrive much later, when the offline page loads its address again. */
type Request = { type: "team"; brandId: string } | { type: "sign-out" };

interface Deps {
  arrangements: SavedArrangements;
  errorService: Pick<ErrorService, "errorException">;
  remoteRoutes: Pick<RemoteRoutes, "baseUrl">;
  sessionController: SessionController;
  store: TabHostsStore;
  tabs: { openDeeplink(request: { route: DeeplinkRoute }): Promise<void> };
}

/** Decides when the windows change hands: at a switch, a sign-in or a sign-out, however it comes about. */
export class AccountSwitcher {
  private request: Request | undefined;
  private cancelWithdrawal: Disposer | undefined;
  /** Counts switches and sign-outs, so that one which ends after a later one has begun leaves the tabs alone. */
  private turn = 0;
  private cancelWait: Disposer | undefined;
  /** The session ended without a sign-out, so the tabs are still open, and may show the sign-in page. */
  private hasLapsed = false;
  private wasSignedIn: boolean;
  /** The correlation id of the document that home had rendered for the user or team that has left. */
  private outdatedHomeId: string | undefined;

  constructor(private readonly deps: Deps) {
    this.wasSignedIn = deps.sessionController.hasAuthCredentials();
  }

  /** Switches by loading `switchBrandUrl`, which sets the team's cookie. If that fails, the old tabs return. */
  async switchBrand({ brandId, switchBrandUrl }: { brandId: string; switchBrandUrl: string }): Promise<void> {
    const { arrangements, errorService, sessionController } = this.deps;
    const currentBrandId = sessionController.getCurrentBrandId();
    const { home, isLatest } = this.begin({ type: "team", brandId });
    arrangements.putAway();
    this.homeTab?.giveUpPage();
    try {
      await withTimeout(home.navigateHomeTabTo(switchBrandUrl), SWITCH_LOAD_TIMEOUT_MS, () => {});
      await this.whenBrandUpdatedTo({ brandId, timeoutMs: BRAND_SWITCH_TIMEOUT_MS });
    } catch (error) {
      if (!(error instanceof BrandSwitchTimeoutError)) throw error;
      const extra = new Map(Object.entries({ currentBrandId, requestedBrandId: brandId }));
      errorService.errorException(error, { sampleRate: 0.1, extra });
    } finally {
      if (isLatest()) arrangements.handOver({ restore: true });
    }
  }

  /** The page has already switched teams. */
  completeSwitchBrand({ brandId }: { brandId: string }): void {
    this.begin({ type: "team", brandId }).home.reloadHomeTabViewContent();
    this.complete({ restore: true });
    checkState(
      this.deps.sessionController.getCurrentBrandId() === brandId,
      "Expected brand id to match when completing brand switch, but it is not.",
    );
  }

  /** The page has already switched users. Without `userId`, no tabs are restored. */
  async completeSwitchUser({
    userId,
    redirect,
  }: {
    userId?: string;
    redirect?: DeeplinkRoute;
  }): Promise<void> {
    this.begin();
    this.complete({ restore: Boolean(userId) });
    await this.land(redirect);
    checkState(
      !userId || this.deps.sessionController.getCurrentUserProfile()?.userId === userId,
      "Expected user id to match when completing brand switch, but it is not.",
    );
  }

  /** Signs out by loading `url`, which removes the cookie. */
  signOut(url: string): void {
    this.leave(url, this.deps.sessionController.getCurrentUserProfile()?.userId);
  }

  /** The page has already signed out. */
  completeSignOut(loginUrl: string): void {
    this.leave(loginUrl);
  }

  /** The cookie has changed. */
  handleActiveUserChanged(): void {
    const { arrangements, sessionController, store } = this.deps;
    const profile = sessionController.getCurrentUserProfile();
    const wasAskedFor = this.request !== undefined && isAnsweredBy(this.request, profile);
    this.cancelWait?.();
    arrangements.noteUserChange();
    if (this.wasSignedIn && this.homeTab?.isContentRendered)
      this.outdatedHomeId = this.homeTab.navigationCorrelationId;
    this.wasSignedIn = profile !== undefined;
    if (arrangements.isOwnerSignedIn) return;
    if (wasAskedFor || arrangements.owner?.userId !== profile?.userId) this.request = undefined;

    if (wasAskedFor && !profile) {
      this.forget();
      arrangements.handOver({ restore: false });
    } else if (arrangements.isRestoreDue) {
      // Whatever is under way brings the tabs out when it ends.
      arrangements.putAway();
    } else if (wasAskedFor) {
      arrangements.handOver({ restore: true });
    } else if (!profile) {
      this.hasLapsed = true;
    } else if (!arrangements.owner && store.editorTabs.length === 0) {
      // A sign-in, with no tab to close: links need not wait for the page to announce it.
      arrangements.handOver({ restore: false });
    } else {
      this.cancelWait = startTimeout(() => this.completeUnannounced(), ANNOUNCEMENT_TIMEOUT_MS);
    }
  }

  /** Its page goes unasked with the owner's tabs: a "Cancel" would undo a sign-out, or leave it to the next user. */
  private get homeTab(): TabView | undefined {
    return this.deps.store.maybeMainTabHost?.store.homeTab?.view;
  }

  /** Takes the place of whatever was under way. */
  private begin(request?: Request) {
    const { arrangements, store } = this.deps;
    const { home, window } = store.mainTabHost;
    const turn = ++this.turn;
    this.request = request;
    this.cancelWithdrawal?.();
    this.cancelWait?.();
    window.focus();
    if (!arrangements.isOwnerSignedIn) this.homeTab?.giveUpPage();
    return { home, isLatest: () => turn === this.turn };
  }

  /** A home page that came after the owner had left may be in the middle of a sign-in, and stays. */
  private completeUnannounced(): void {
    const { homeTab } = this;
    if (homeTab && homeTab.navigationCorrelationId === this.outdatedHomeId) {
      homeTab.giveUpPage();
      void homeTab.reload();
    }
    this.deps.arrangements.handOver({ restore: true });
  }

  private complete({ restore }: { restore: boolean }): void {
    const { arrangements, errorService, store } = this.deps;
    const staleTabs = this.hasLapsed && arrangements.isOwnerSignedIn ? store.editorTabs : [];
    this.hasLapsed = false;
    for (const tab of staleTabs) reloadIfIdle(tab).catch((error) => errorService.errorException(error));
    arrangements.handOver({ restore });
  }

  private leave(url: string, userId?: string): void {
    const { arrangements } = this.deps;
    const { home, isLatest } = this.begin({ type: "sign-out" });
    this.forget(userId);
    this.homeTab?.giveUpPage();
    // A load that fails shows the offline page, and the user is still signed in.
    const end = () => {
      if (!isLatest()) return;
      if (arrangements.isRestoreDue) arrangements.handOver({ restore: false });
      this.withdrawOnceHomeHasLeft(url);
    };
    void home.navigateHomeTabTo(url).then(end, end);
  }

  /** After that nothing tries the sign-out again, and a cookie that disappears has only expired. */
  private withdrawOnceHomeHasLeft(url: string): void {
    this.cancelWithdrawal = when(
      () => this.homeTab?.isContentRendered === true && this.homeTab.getUrl() !== url,
      () => {
        this.request = undefined;
      },
    );
  }

  private forget(userId?: string): void {
    const { arrangements, sessionController } = this.deps;
    arrangements.clearBrandAppStates(
      userId ?? (arrangements.owner ?? sessionController.getPreviousUserProfile())?.userId,
    );
  }

  private async land(redirect: DeeplinkRoute | undefined): Promise<void> {
    const { remoteRoutes, store, tabs } = this.deps;
    const { home } = store.mainTabHost;
    switch (redirect?.tab) {
      case undefined:
        return home.reloadHomeTabViewContent();
      case "HOME":
        return home.navigateHomeTabTo(redirect.url);
      case "EDITOR":
        // The design does not wait for home, whose load may be slow, fail, or be cut short by the next one.
        void home.navigateHomeTabTo(remoteRoutes.baseUrl);
        return tabs.openDeeplink({ route: redirect });
      default:
        throw new UnhandledCaseError(redirect);
    }
  }

  private async whenBrandUpdatedTo({
    brandId,
    timeoutMs,
  }: {
    brandId: string;
    timeoutMs: number;
  }): Promise<void> {
    const { sessionController } = this.deps;
    if (sessionController.getCurrentBrandId() === brandId) return;

    const updated = Promise.withResolvers<void>();
    const unsubscribe = sessionController.on("brand-id-cookie-changed", (newBrandId) => {
      if (newBrandId === brandId) updated.resolve();
    });
    await withTimeout(updated.promise, timeoutMs, () => {
      throw new BrandSwitchTimeoutError(timeoutMs);
    }).finally(unsubscribe);
  }
}

function isAnsweredBy(request: Request, profile: ActiveUserProfile | undefined): boolean {
  return request.type === "team" ? request.brandId === profile?.brandId : profile === undefined;
}

/** Leaves a page with unsaved changes alone. */
async function reloadIfIdle(tab: TabView): Promise<void> {
  if (tab.isLoading) return;
  if (await tab.checkPageWillPreventUnload({ ifSilent: true })) tab.resumeAfterUnloadProbe();
  else if (!tab.isDiscarded && !tab.isLoading) void tab.reload();
}
