import type { Event, WebContentsView } from "electron";
import type { EventEmitterBase } from "#base/event_emitter.ts";
import type { DialogOptions } from "#main/foundation/dialog.ts";
import type { AppWindow } from "../window/app_window.ts";
import type { Placement } from "../window/view_stack.ts";
import type { PageBuildIdentity } from "./page/page_build_identity.ts";

export interface TabAnalyticsContext {
  /** Counts over the tab's whole life, across runs. */
  readonly discardCount: number;
  /** The spell of memory pressure that caused the last discard, until the tab is restored. */
  readonly memoryPressureCorrelationId?: string;
  readonly pageBuildIdentity?: PageBuildIdentity;
}

export interface TabViewCreationRequest {
  url: string;
  documentId?: string;
  insertPosition?: number;
  initialAnalyticsContext?: TabAnalyticsContext;
  initialFaviconUrl?: string;
  initialIsDiscarded?: boolean;
  initialLastUnfocusedAt?: number;
  initialTitle?: string;
}

/** How many tabs and windows the application has. */
export interface TabCounts {
  readonly analyticsContext: { readonly totalTabCount: number; readonly totalTabHostCount: number };
}

export type TabWindow = Pick<
  AppWindow,
  | "captureWebContentsViewPage"
  | "fullScreen"
  | "focusTabPage"
  | "isVisible"
  | "on"
  | "openFileSaveDialog"
  | "registerKeyInputEventListener"
  | "returnKeyboard"
  | "showAppStoreReviewPrompt"
  | "sizeLikeTab"
>;

/** Puts a yes-or-no question about a tab to the user. A tab that has left the window gets a no. */
export interface TabQuestioner {
  ask(tabViewId: string, question: DialogOptions<boolean>): Promise<boolean>;
  /** It cannot wait its turn, so while another question is open the answer is no. */
  askSync(tabViewId: string, question: DialogOptions<boolean>): boolean;
}

/** What a tab needs of the tab host that holds it. */
export interface TabViewHost {
  readonly analyticsContext: {
    readonly isPrimaryWindow: boolean;
    readonly windowId: string;
    readonly windowTabCount: number;
  };
  readonly questions: TabQuestioner;
  readonly window: TabWindow;
  canDiscardInactiveTab(tab: { readonly id: string }): boolean;
  closeTabView(args: { tabViewId: string; checkBeforeUnload?: boolean }): Promise<void>;
  /** Gives the new tab's id. */
  createTabView(request: TabViewCreationRequest): string;
  /** Does nothing unless the tab is the focused one. */
  displayOnWindow(args: { tabViewId: string; webContentsView: WebContentsView; placement: Placement }): void;
  isTabViewFocused(tab: { readonly id: string }): boolean;
  refreshTabsUi(): void;
  removeFromWindow(args: { webContentsView: WebContentsView }): void;
  /** Does nothing unless the tab is the focused one. */
  restoreWindowFocus(args: { tabViewId: string }): void;
}

export interface TabViewArgs extends Omit<TabViewCreationRequest, "insertPosition" | "url"> {
  /** The address of a tab that starts discarded. */
  initialLastNonFallbackUrl?: string;
  isHome: boolean;
  tabViewHost: TabViewHost;
  tabViewId: string;
}

export interface TabViewEvents {
  /** Emitted for the page by its content notification service. */
  "content-global-navigation-state-changed": [isOpen: boolean];
  /** The tab was closed, or its page has closed itself. */
  destroy: [];
  /** The main frame has a new document. */
  "did-navigate": [];
  /** In the main frame, also within the document. */
  "did-start-navigate": [];
  "host-window-restore-focus": [];
  /** The page is about to navigate of its own accord. */
  "will-navigate": [event: Event<{ url: string }>];
}

/** A tab as its own parts see it. They read `host` at each use, since a tab may move to another window. */
export interface OwningTab extends Pick<EventEmitterBase<TabViewEvents>, "emit"> {
  readonly documentId: string | undefined;
  readonly host: TabViewHost;
  readonly id: string;
  readonly isHome: boolean;
  checkPageWillPreventUnload(options?: { ifSilent?: boolean }): Promise<boolean>;
  /** Its page has closed itself. */
  destroy(): void;
  isVisible(): boolean;
  resumeAfterUnloadProbe(): void;
}
