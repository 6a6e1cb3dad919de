/*
 * Carries a window's state changes and commands to the page that draws its chrome, through guest
 * clients that share one RPC service. State changes go through `onceRendered`, which either sends
 * them or stores them in `deferred`; commands go through `ifRendered`. `notifyRenderComplete` and
 * `notifyPageLeft` switch the flag that both consult, and the former also empties the store. Both
 * paths end in `unlessGone`, which decides which failures a caller gets to see. The menu state and
 * the review prompt each bypass part of this path.
 */
import type { BaseWindow } from "electron";
import { checkState } from "#base/preconditions.ts";
import type { DynamicConfig } from "#main/foundation/dynamic_config/dynamic_config.ts";
import { ExecErrorType } from "#schemas/bridge/envelopes.ts";
import { GuestAppChromeService } from "#schemas/host_services/app/app_chrome.ts";
import {
  GuestAppStoreService,
  type ShowAppReviewPromptRequest,
} from "#schemas/host_services/app/app_store.ts";
import { GuestMenuBarService } from "#schemas/host_services/desktop/menu_bar.ts";
import { GuestDownloadService } from "#schemas/host_services/files/download.ts";
import type { GroupedTabList, TabList } from "#schemas/host_services/tabs/tab_info.ts";
import { GuestTabManagementService } from "#schemas/host_services/tabs/tab_management.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { createGuestClient } from "#services/host_rpc/client.ts";
import { ExecError, isBridgeGone } from "#services/host_rpc/errors.ts";
import type { HostRpcService } from "#services/host_rpc/host_rpc_service.ts";

/**
 * The version picks the guest method in `refreshTabBarUi` and narrows the type of `req` with it.
 */
export type TabBarRefresh = { version: 1; req: TabList } | { version: 2; req: GroupedTabList };

/**
 * A function rather than a promise, so that a deferred call starts only when the page is there to
 * take it.
 */
type Call = () => Promise<void>;

function createGuestClients(rpcClient: HostRpcService) {
  return {
    appChrome: createGuestClient(GuestAppChromeService, rpcClient),
    appStore: createGuestClient(GuestAppStoreService, rpcClient),
    download: createGuestClient(GuestDownloadService, rpcClient),
    menuBar: createGuestClient(GuestMenuBarService, rpcClient),
    tabManagement: createGuestClient(GuestTabManagementService, rpcClient),
  };
}

/**
 * A window's calls to its chrome page. Until the page has rendered it serves nothing: the latest change of each
 * kind then waits for it, and requests to open something are dropped.
 */
export class ChromeRelay {
  isContentRendered = false;
  private readonly guest: ReturnType<typeof createGuestClients>;
  /**
   * Keyed by kind, so a newer change replaces the waiting one: `setIsActive(true)` and then
   * `setIsActive(false)` before the render send only `false`.
   */
  private readonly deferred = new Map<string, Call>();

  constructor(
    private readonly deps: {
      baseWindow: Pick<BaseWindow, "isDestroyed">;
      dynamicConfig: Pick<DynamicConfig, "getThemeSettings">;
      errorService: Pick<ErrorService, "error">;
      rpcClient: HostRpcService;
    },
  ) {
    this.guest = createGuestClients(deps.rpcClient);
  }

  /**
   * Changes from here on wait for the next `notifyRenderComplete`. Calls that were already sent
   * are not kept here.
   */
  notifyPageLeft(): void {
    this.isContentRendered = false;
  }

  async notifyRenderComplete(): Promise<void> {
    // Set before the first `await`, so that a change made while the stored calls are under way is
    // sent directly and does not land in the map.
    this.isContentRendered = true;
    // Copied and cleared before any call starts, so that a second render cannot send the same
    // calls again.
    const calls = [...this.deferred.values()];
    this.deferred.clear();
    await Promise.all(calls.map((call) => this.unlessGone(call())));
  }

  refreshTabBarUi(refresh: TabBarRefresh): Promise<void> {
    const { refreshTabs, refreshTabs2 } = this.guest.tabManagement;
    // Both versions share one kind, so a waiting refresh of either version is replaced by the next
    // one.
    return this.onceRendered("tabs", async () => {
      try {
        await (refresh.version === 1 ? refreshTabs(refresh.req) : refreshTabs2(refresh.req));
      } catch (error) {
        // A page that lacks the service is reported and the refresh counts as done. Other errors
        // go on to `unlessGone`.
        if (!(error instanceof ExecError && error.type === ExecErrorType.SERVICE_NOT_FOUND)) throw error;
        this.deps.errorService.error(error);
      }
    });
  }

  refreshTitleBarGradient(): Promise<void> {
    return this.onceRendered("gradient", () => {
      // Read when the call runs, so a deferred one sends the theme of that moment. Without a
      // gradient the page gets an empty list of stops.
      const gradient = this.deps.dynamicConfig.getThemeSettings()?.titleBarGradient ?? [];
      const stops = gradient.map(({ color, positionPercent }) => ({ color, positionPercent }));
      return this.guest.appChrome.setTitleBarGradient({ stops });
    });
  }

  setIsActive(state: boolean): Promise<void> {
    return this.onceRendered("focus", () => this.guest.appChrome.setIsActive({ state }));
  }

  setShowWindowControls(state: boolean): Promise<void> {
    return this.onceRendered("controls", () =>
      this.guest.appChrome.setWindowControlsSpacingVisibility({ state }),
    );
  }

  setHighColorContrast(state: boolean): Promise<void> {
    return this.onceRendered("contrast", () => this.guest.appChrome.setHighColorContrast({ state }));
  }

  /**
   * Sent whether or not the page has rendered: it is neither stored nor dropped.
   */
  setMenuIsOpen(isOpen: boolean): Promise<void> {
    return this.unlessGone(this.guest.menuBar.setState({ isOpen }));
  }

  openCreateTabMenu(): Promise<void> {
    return this.ifRendered(() => this.guest.tabManagement.openCreateTabMenu());
  }

  showDownloads(): Promise<void> {
    return this.ifRendered(() => this.guest.download.showDownloads());
  }

  /** Fails where the others do nothing, so that a prompt that nobody saw does not count as shown. */
  async showAppStoreReviewPrompt(request: ShowAppReviewPromptRequest): Promise<void> {
    // The method is async, so the failure reaches the caller as a rejected promise. The call below
    // does not pass through `unlessGone` either, so a page that disappears meanwhile also rejects.
    checkState(this.isContentRendered, "The guest page is unavailable.");
    await this.guest.appStore.showAppReviewPrompt(request);
  }

  /**
   * A resolved promise may mean only that the call was stored. If it fails later, the error comes
   * out of `notifyRenderComplete`.
   */
  private async onceRendered(kind: string, call: Call): Promise<void> {
    if (this.isContentRendered) await this.unlessGone(call());
    else this.deferred.set(kind, call);
  }

  /**
   * Resolves in either case, so the caller cannot tell a dropped request from a served one.
   */
  private async ifRendered(call: Call): Promise<void> {
    if (this.isContentRendered) await this.unlessGone(call());
  }

  private async unlessGone(call: Promise<void>): Promise<void> {
    try {
      await call;
    } catch (error) {
      // A lost bridge is ignored at any time, an `ExecError` only once the window is destroyed.
      // While the window lives, an `ExecError` that is not a lost bridge is a real failure and is
      // thrown on.
      const isGone =
        isBridgeGone(error) || (error instanceof ExecError && this.deps.baseWindow.isDestroyed());
      if (!isGone) throw error;
    }
  }
}
