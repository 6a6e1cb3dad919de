/*
 * Takes tabs out of one window and gives the same tab views to another, which either exists
 * already or is opened for them. Each request to move becomes a Move, which names the origin, the
 * tabs and the one to focus, and ends in toExistingWindow or toNewWindow. Both take the tabs out
 * of the origin before the target gets them, then share one last step for focus and analytics.
 * Grouping is apart from this: it passes the tabs to the target window, which decides what to do
 * with them.
 */
import type { Point } from "electron";
import { action } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import { checkArgument, checkExists } from "#base/preconditions.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { TabParentWindowChangedEvent } from "#services/analytics/events/tab_events.ts";
import type { Span } from "#services/telemetry/tracing/span.ts";
import type { Tracer } from "#services/telemetry/tracing/tracer.ts";
import type { TabHost } from "../host/tab_host.ts";
import type { TabHostRegistry } from "./tab_host_registry.ts";
import type { TabHostsStore } from "./tab_hosts_store.ts";

type MoveTrigger = "drag_and_drop" | "tab_menu";

/** How far a window opened from a menu lies from the one that it came from. */
const CASCADE_OFFSET = 25;

/**
 * The tab to focus has to be among the moved ones, since the target window is asked to focus it
 * once they have arrived.
 */
interface Move {
  origin: TabHost;
  tabViewIds: readonly string[];
  focusedTabViewId: string;
  reason: MoveTrigger | undefined;
}

/**
 * Names the origin by its id, which has to be resolved to an open window before this can become a
 * Move.
 */
interface DraggedTabs {
  originTabHostId: string;
  tabViewIds: readonly string[];
  focusedTabViewId: string;
}

/** Moves tabs between windows, pages and all. A window that loses its last tab closes. */
export class TabMover {
  constructor(
    private readonly deps: {
      analyticsService: Pick<AnalyticsClient, "track">;
      registry: TabHostRegistry;
      store: TabHostsStore;
      tracer: Tracer;
    },
  ) {
    // As actions, these hold back MobX reactions until the outermost one ends, so no observer runs
    // while the tabs are between two windows.
    makeObservable<this, "toExistingWindow" | "toNewWindow">(this, {
      toExistingWindow: action,
      toNewWindow: action,
    });
  }

  /** From the main window into a new one, and from any other into the main window. */
  maybeSwitchTabHost({
    analyticsTriggeredBy: reason,
    originTabHostId,
    tabViewIds,
  }: {
    analyticsTriggeredBy: MoveTrigger;
    originTabHostId: string;
    tabViewIds: readonly string[];
  }): void {
    this.deps.tracer.runRootSync("maybe_switch_tab_host", (span) => {
      const origin = this.getOrigin(originTabHostId);
      const tabs = origin.store.getAll(tabViewIds, "move");
      const focused = checkExists(
        origin.store.focusedTab,
        "Expected origin tab-host to have a focused tab, but it does not.",
      );
      // The focused tab keeps the focus if it moves. Otherwise the last one listed gets it: with D
      // focused, moving A and C focuses C. An empty list fails here.
      const focusedTabViewId = tabs.includes(focused) ? focused.id : checkExists(tabViewIds.at(-1));
      const move = { origin, tabViewIds, focusedTabViewId, reason };

      if (origin.type === "main") {
        // An origin at 100, 80 puts the new window at 125, 105, so that it does not cover the old
        // one exactly.
        const { x, y } = origin.window.getState().bounds;
        this.toNewWindow(move, { x: cascade(x), y: cascade(y) }, span);
      } else {
        this.toExistingWindow(move, this.deps.store.mainTabHost);
      }
    });
  }

  moveToAnotherTabHost({
    analyticsTriggeredBy,
    tabViewId,
    tabHostId,
    insertPosition,
  }: {
    analyticsTriggeredBy: MoveTrigger;
    tabViewId: string;
    tabHostId: string;
    insertPosition: number;
  }): void {
    // An unknown window is an error, but a tab that is no longer there is passed over in silence.
    const target = this.getTarget(tabHostId);
    const move = this.findMoveOf(tabViewId, analyticsTriggeredBy);
    // Dropping a tab on the window that it is already in does nothing here.
    if (move && move.origin !== target) this.toExistingWindow(move, target, insertPosition);
  }

  moveToNewTabHost({
    analyticsTriggeredBy,
    tabViewId,
    windowPosition,
  }: {
    analyticsTriggeredBy?: MoveTrigger;
    tabViewId: string;
    windowPosition: Point;
  }): void {
    this.deps.tracer.runRootSync("move_to_new_tab_host", (span) => {
      const move = this.findMoveOf(tabViewId, analyticsTriggeredBy);
      if (move) this.toNewWindow(move, windowPosition, span);
    });
  }

  moveToAnotherTabHost2({
    originTabHostId,
    designatedTabHostId,
    insertPosition,
    ...tabs
  }: DraggedTabs & { designatedTabHostId: string; insertPosition: number }): void {
    this.deps.tracer.runRootSync("move_to_another_tab_host_2", () => {
      // Unlike moveToAnotherTabHost, this treats a move within one window as a caller's mistake.
      checkArgument(originTabHostId !== designatedTabHostId);
      const move: Move = { ...tabs, origin: this.getOrigin(originTabHostId), reason: "drag_and_drop" };
      this.toExistingWindow(move, this.getTarget(designatedTabHostId), insertPosition);
    });
  }

  moveToNewTabHost2({
    originTabHostId,
    windowPosition,
    ...tabs
  }: DraggedTabs & { windowPosition: Point }): void {
    this.deps.tracer.runRootSync("move_to_new_tab_host_2", (span) => {
      // May end without a new window, when the dragged tabs are all that their window has.
      this.toNewWindow(
        { ...tabs, origin: this.getOrigin(originTabHostId), reason: "drag_and_drop" },
        windowPosition,
        span,
      );
    });
  }

  addTabsToGroup({
    originTabHostId,
    designatedTabHostId,
    singleTabIds,
    groupTabId,
  }: {
    originTabHostId: string;
    designatedTabHostId: string;
    singleTabIds: readonly string[];
    groupTabId?: string;
  }): void {
    this.deps.tracer.runRootSync("add_tabs_to_group", () => {
      // Both windows must exist, even when they are the same one, and an empty list is refused
      // before the target is asked.
      const origin = this.getOrigin(originTabHostId);
      const target = this.getTarget(designatedTabHostId);
      checkArgument(singleTabIds.length > 0);
      // Groups refuse the tabs of other windows, so those are offered without being taken out of theirs.
      target.addTabsToGroup(
        origin === target
          ? { originTabHost: "self", singleTabIds, groupTabId }
          : { originTabHost: "other", singleTabs: origin.store.findAll(singleTabIds), groupTabId },
      );
    });
  }

  private getOrigin(id: string): TabHost {
    return checkExists(this.deps.store.find(id), "Expected origin tab host to exist, but it does not.");
  }

  private getTarget(id: string): TabHost {
    return checkExists(this.deps.store.find(id), "Expected designated tab host to exist, but it does not.");
  }

  /** Nothing for the home tab, or a tab that has closed during the drag. */
  private findMoveOf(tabViewId: string, reason: MoveTrigger | undefined): Move | undefined {
    // The origin is found through the tab itself, so the caller need not know which window holds
    // it at the time of the drop.
    const origin = this.deps.store.findHostOf(tabViewId);
    if (!origin || origin.store.homeTab?.id === tabViewId) return undefined;
    return { origin, tabViewIds: [tabViewId], focusedTabViewId: tabViewId, reason };
  }

  /**
   * Without an insertPosition the target chooses the place.
   */
  private toExistingWindow(move: Move, target: TabHost, insertPosition?: number): void {
    const tabViews = move.origin.remove(move);
    // It may be minimised, and the window that the tabs leave may close.
    target.window.focus();
    target.add({ tabViews, insertPosition });
    this.finish(move, target, false);
    // Comes last, once the tabs have been adopted and the origin's id has been reported. An origin
    // that still has tabs stays open.
    move.origin.closeWindowIfEmpty();
  }

  /**
   * A secondary window with only A and C does not give up both, but does give up A alone. The
   * guard compares counts, so tabViewIds must not repeat an id. Since it leaves something behind
   * in the origin, there is no empty window to close afterwards, as there is in toExistingWindow.
   */
  private toNewWindow(move: Move, position: Partial<Point>, parentSpan: Span): void {
    const { origin, tabViewIds } = move;
    // They have a window of their own already.
    if (!origin.store.homeTab && tabViewIds.length === origin.store.allSingleTabs.length) return;

    const state = origin.window.getState();
    // The new window takes over the origin's size and other state, and only the position differs.
    // The tabs are removed while these arguments are built, so they have left the origin before
    // the factory runs.
    const target = this.deps.registry.createTabHost({
      type: "secondary",
      initialWindowState: { ...state, bounds: { ...state.bounds, ...position } },
      initialTabs: origin.remove(move),
      parentSpan,
    });
    this.finish(move, target, true);
  }

  private finish(
    { origin, tabViewIds, focusedTabViewId, reason }: Move,
    target: TabHost,
    isNewWindow: boolean,
  ): void {
    target.focusTabView({ tabViewId: focusedTabViewId });
    // One event for each tab, all with the same pair of windows: moving A and C together reports
    // two.
    for (const tabId of tabViewIds) {
      this.deps.analyticsService.track(TabParentWindowChangedEvent, {
        tabId,
        fromWindowId: origin.id,
        toWindowId: target.id,
        isNewWindow,
        reason,
      });
    }
  }
}

/**
 * A coordinate that is not known stays undefined, where adding to it would give NaN.
 */
function cascade(coordinate: number | undefined): number | undefined {
  return coordinate === undefined ? undefined : coordinate + CASCADE_OFFSET;
}
