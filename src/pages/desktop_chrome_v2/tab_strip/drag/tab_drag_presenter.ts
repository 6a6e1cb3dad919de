/*
 * Turns the browser's drag events into states of `TabDragStore` and hands the outcome to the drag
 * strategy. A tab picked up here goes from `idle` to `dragging_internal`. A drop on its own strip
 * makes that `finishing`, and `commit` leads back to `idle` once the tabs have slid into place.
 * Tabs dragged in from elsewhere go through `dragging_external`, and dropping them notifies the
 * channel with the request id from their payload. `dragEnd` asks the channel about its own request
 * id to learn whether some strip took the tabs.
 */
import { action } from "mobx";
import { startTimeout } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";
import { uuidV4 } from "#base/ids.ts";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { TabStripStore } from "../tab_strip_store.ts";
import type { CrossWindowTabDragChannel } from "./cross_window_tab_drag_channel.ts";
import type { DragStrategy, Reorder } from "./drag_strategies.ts";
import type { TabDragStore } from "./tab_drag_store.ts";

const TAB_DRAG_TYPE = "application/pelko-tab-info";
/** How long dropped tabs take to slide into place. */
export const SETTLE_MS = 340;

export interface TabDragEvent {
  readonly clientX: number;
  readonly dataTransfer: Pick<DataTransfer, "getData" | "setData" | "setDragImage" | "types">;
  preventDefault(): void;
}

/** Drags tabs along the strip, into another window's, or out into a new window. Each window runs its own. */
export class TabDragPresenter {
  private cancelSettling: Disposer | undefined;

  constructor(
    private readonly deps: {
      channel: Pick<CrossWindowTabDragChannel, "notify" | "wasConsumed">;
      drag: TabDragStore;
      dragImageOf(tabId: string): Element | undefined;
      focusTab(tabId: string): void;
      store: TabStripStore;
      strategy: DragStrategy;
    },
  ) {
    makeObservable<this, "commit">(this, { dragStart: action, commit: action });
  }

  dragStart(event: TabDragEvent, tabId: string): void {
    const { drag, dragImageOf, focusTab, store, strategy } = this.deps;
    // An earlier drop may still be sliding, with its new order not yet applied. It has to be
    // committed before the strategy reads the strip, and before the new drag replaces the
    // `finishing` state that holds that order.
    this.commit();
    const requestId = uuidV4();
    const picked = strategy.pickUp(tabId, requestId, store.stripTabs);
    // The strategy may refuse the tab. Preventing the default of a dragstart cancels the native
    // drag, so no state is set that a later event would have to clear.
    if (!picked) {
      event.preventDefault();
      return;
    }

    store.update({ isHoverStyleEnabled: false });
    focusTab(tabId);
    const { clientX: x, dataTransfer } = event;
    dataTransfer.setData(TAB_DRAG_TYPE, JSON.stringify(picked.payload));
    // Browsers accept a drag image only during dragstart, so it must be at hand already. Without
    // one they draw their own.
    const image = dragImageOf(tabId);
    if (image) dataTransfer.setDragImage(image, 0, 0);
    drag.setState({
      type: "dragging_internal",
      requestId,
      tabId,
      movedTabIds: picked.movedTabIds,
      startX: x,
      x,
    });
  }

  /**
   * Drag events keep coming while the pointer rests, so an unchanged `x` is dropped here to spare
   * observers a new state object.
   */
  drag({ clientX: x }: TabDragEvent): void {
    const { drag } = this.deps;
    // The last event of a drag has no position.
    if (drag.state.type === "dragging_internal" && x !== 0 && x !== drag.state.x)
      drag.setState({ ...drag.state, x });
  }

  /** A drag that no strip took in ends in a new window. So does a cancelled one, which looks no different. */
  async dragEnd(): Promise<void> {
    const { channel, drag, strategy } = this.deps;
    const { state } = drag;
    // After a drop on the own strip the state is `finishing` by now, so this returns and leaves
    // the rest to `commit`.
    if (state.type !== "dragging_internal") return;
    // The strip is released before the wait for the channel. The `state` read above still has the
    // request id and the moved tabs.
    drag.setState({ type: "idle" });
    if (!(await channel.wasConsumed(state.requestId))) strategy.moveToNewWindow(state);
  }

  /** A tab that leaves the strip while it is dragged takes the event that would end the drag with it. */
  abandonIfTabIsGone(): void {
    const { drag, store } = this.deps;
    const { state } = drag;
    // `tabId` is there while dragging and while finishing. In the second case the timer still
    // fires, but `commit` then finds `idle` and reorders nothing.
    if ("tabId" in state && !store.stripTabs.some((tab) => tab.id === state.tabId))
      drag.setState({ type: "idle" });
  }

  dragEnter(event: TabDragEvent): void {
    const { drag } = this.deps;
    const { state } = drag;
    if (!carriesTabs(event)) return;
    event.preventDefault();
    if (state.type === "idle") drag.setState({ type: "dragging_external", x: event.clientX, enterCount: 1 });
    else if (state.type === "dragging_external")
      drag.setState({ ...state, enterCount: state.enterCount + 1 });
  }

  dragLeave(event: TabDragEvent): void {
    const { drag } = this.deps;
    const { state } = drag;
    if (!carriesTabs(event) || state.type !== "dragging_external") return;
    // Moving from the strip onto a child counts 1, 2, then 1 again, so the drag stays. Only the
    // leave that finds a count of 1 ends it.
    drag.setState(state.enterCount > 1 ? { ...state, enterCount: state.enterCount - 1 } : { type: "idle" });
  }

  dragOver(event: TabDragEvent): void {
    const { drag } = this.deps;
    const { state } = drag;
    if (!carriesTabs(event)) return;
    // Browsers refuse a drop unless dragover is prevented. This holds for the strip's own tabs
    // too, although only foreign ones change the state here.
    event.preventDefault();
    if (state.type === "dragging_external" && state.x !== event.clientX)
      drag.setState({ ...state, x: event.clientX });
  }

  drop(event: TabDragEvent): void {
    // Both places are computed from the state, so they are read before it changes.
    const { arrangement, dropPoint, state } = this.deps.drag;
    if (state.type === "dragging_internal" && arrangement) {
      this.deps.drag.setState({
        ...state,
        type: "finishing",
        entryIds: arrangement.entries.map((entry) => entry.id),
      });
      // Slack is what a held tab's shift has on top of its settled one. At 0 nothing is left to
      // slide.
      if (arrangement.slack === 0 && !this.deps.strategy.alwaysSettles) this.commit();
      // Not the end of the transition, which never comes when motion is reduced or the window is hidden.
      else this.cancelSettling = startTimeout(() => this.commit(), SETTLE_MS);
    } else if (dropPoint && carriesTabs(event)) {
      this.takeIn(event.dataTransfer.getData(TAB_DRAG_TYPE), dropPoint.entryIndex);
    }
  }

  private takeIn(payload: string, entryIndex: number): void {
    const { channel, drag, store, strategy } = this.deps;
    drag.setState({ type: "idle" });
    const foreign = strategy.readForeignDrag(JSON.parse(payload));
    channel.notify(foreign.requestId);
    // The drop point leaves the home tab out, but the host's positions count it: entry 2 becomes
    // 3.
    foreign.takeIn(entryIndex + (store.homeTab ? 1 : 0));
  }

  private commit(): void {
    const { drag, strategy } = this.deps;
    const { state } = drag;
    this.cancelSettling?.();
    if (state.type !== "finishing") return;
    // Clearing the drag and reordering happen in one action, so observers never see the old order
    // without the drag's shifts.
    drag.setState({ type: "idle" });
    strategy.dropInPlace(state, strategy.canReorder ? this.reorder(state.entryIds, state.tabId) : undefined);
  }

  /** Reorders the page's own list, ahead of the host's answer. Tabs that came or went meanwhile call it off. */
  private reorder(stripEntryIds: readonly string[], draggedTabId: string): Reorder | undefined {
    const { store } = this.deps;
    const { entries, homeTab } = store;
    const ids = homeTab ? [homeTab.id, ...stripEntryIds] : stripEntryIds;
    const reordered = ids.flatMap((id) => entries.find((entry) => entry.id === id) ?? []);
    // An id that is not found adds nothing to `reordered`, so the first comparison notices a tab
    // that went and the second one that came.
    if (reordered.length !== ids.length || reordered.length !== entries.length) return undefined;

    store.update({ entries: reordered });
    // Both indexes refer to the order before the update. Moving A to the end of H A B C gives the
    // permutation 0, 2, 3, 1 and a `fromIndex` of 1.
    return {
      indexPermutation: reordered.map((entry) => entries.indexOf(entry)),
      fromIndex: entries.findIndex((entry) => entry.tabs.some((tab) => tab.id === draggedTabId)),
    };
  }
}

function carriesTabs({ dataTransfer }: TabDragEvent): boolean {
  return dataTransfer.types.includes(TAB_DRAG_TYPE);
}
