import { withTimeout } from "#base/async/timers.ts";
import { checkState, UnhandledCaseError } from "#base/preconditions.ts";
import type { DeeplinkRoute, RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import type { SessionController } from "#main/foundation/session/session_controller.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { ClosedTabsHistory } from "./closed_tabs_history.ts";
import type { SavedArrangements } from "./saved_arrangements.ts";
import type { TabHostsStore } from "./tab_hosts_store.ts";

const BRAND_SWITCH_TIMEOUT_MS = 3000;

class BrandSwitchTimeoutError extends Error {
  constructor(timeoutMs: number) {
    super(`Timeout reached (${timeoutMs} ms) without detecting expected brand id update.`);
  }
}

interface Deps {
  arrangements: SavedArrangements;
  errorService: Pick<ErrorService, "errorException">;
  history: ClosedTabsHistory;
  remoteRoutes: Pick<RemoteRoutes, "baseUrl">;
  sessionController: SessionController;
  store: TabHostsStore;
  tabs: { closeEditorTabs(): void; openDeeplink(request: { route: DeeplinkRoute }): Promise<void> };
}

/** Puts the tabs of the user or team that is left away, and brings out those of the next. */
export class AccountSwitcher {
  constructor(private readonly deps: Deps) {}

  /** Switches by loading `switchBrandUrl`, which sets the team's cookie. */
  async switchBrand({ brandId, switchBrandUrl }: { brandId: string; switchBrandUrl: string }): Promise<void> {
    const { arrangements, errorService, sessionController, store } = this.deps;
    const currentBrandId = sessionController.getCurrentBrandId();
    arrangements.saveBrandAppState(currentBrandId);
    this.closeTabsWithoutTrace();
    await store.mainTabHost.home.navigateHomeTabTo(switchBrandUrl);

    try {
      await this.whenBrandUpdatedTo({ brandId, timeoutMs: BRAND_SWITCH_TIMEOUT_MS });
    } catch (error) {
      if (!(error instanceof BrandSwitchTimeoutError)) throw error;
      const extra = new Map(Object.entries({ currentBrandId, requestedBrandId: brandId }));
      errorService.errorException(error, { sampleRate: 0.1, extra });
      return;
    }
    arrangements.maybeRestoreCurrentBrandAppState({ brandId });
  }

  /** The page has already switched teams. */
  completeSwitchBrand({ brandId }: { brandId: string }): void {
    const { arrangements, sessionController, store } = this.deps;
    arrangements.saveBrandAppState(sessionController.getPreviousBrandId());
    this.closeTabsWithoutTrace();
    store.mainTabHost.home.reloadHomeTabViewContent();
    checkState(
      sessionController.getCurrentBrandId() === brandId,
      "Expected brand id to match when completing brand switch, but it is not.",
    );
    arrangements.maybeRestoreCurrentBrandAppState({ brandId });
  }

  /** The page has already switched users. Without `userId`, no tabs are restored. */
  async completeSwitchUser({
    userId,
    redirect,
  }: {
    userId?: string;
    redirect?: DeeplinkRoute;
  }): Promise<void> {
    const { arrangements, sessionController } = this.deps;
    const current = sessionController.getCurrentUserProfile();
    const previous = sessionController.getPreviousUserProfile();
    const isOtherUser = current?.userId !== previous?.userId;
    if (previous && (isOtherUser || current?.brandId !== previous.brandId))
      arrangements.saveUserAppState(previous);
    if (current && isOtherUser) arrangements.selectUser(current.userId);

    this.closeTabsWithoutTrace();
    await this.land(redirect);
    if (!userId) return;

    // Read anew: the user may have changed again while the home tab loaded.
    const profile = sessionController.getCurrentUserProfile();
    checkState(
      profile?.userId === userId,
      "Expected user id to match when completing brand switch, but it is not.",
    );
    arrangements.selectUser(userId);
    arrangements.maybeRestoreCurrentBrandAppState(profile);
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
        await home.navigateHomeTabTo(remoteRoutes.baseUrl);
        return tabs.openDeeplink({ route: redirect });
      default:
        throw new UnhandledCaseError(redirect);
    }
  }

  /** Whoever comes next must not be able to reopen them. */
  private closeTabsWithoutTrace(): void {
    const { history, store, tabs } = this.deps;
    for (const tabHost of store.tabHosts)
      if (tabHost.type === "secondary") history.forgetClosingWindow(tabHost);
    tabs.closeEditorTabs();
    history.clearClosedTabHostHistory();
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
