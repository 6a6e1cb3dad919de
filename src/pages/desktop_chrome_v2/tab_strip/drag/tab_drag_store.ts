import { action, computed, observableRef } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { TabStripStore } from "../tab_strip_store.ts";
import {
  type Arrangement,
  arrangeDrag,
  type DraggedTabs,
  type DropPoint,
  findDropPoint,
} from "./drag_geometry.ts";

interface OwnDrag extends DraggedTabs {
  readonly requestId: string;
  readonly startX: number;
  readonly x: number;
}

export type TabDragState =
  | { readonly type: "idle" }
  | (OwnDrag & { readonly type: "dragging_internal" })
  /** Dropped on its own strip, and sliding into place. `entryIds` is the order to commit. */
  | (OwnDrag & { readonly type: "finishing"; readonly entryIds: readonly string[] })
  /** Entering a child of the strip comes before leaving its parent, so the two are counted. */
  | { readonly type: "dragging_external"; readonly x: number; readonly enterCount: number };

/** How a tab takes part in a drag: it follows the pointer, slides into its new place, or makes room. */
export type TabMotion = "held" | "settling" | "yielding";

export class TabDragStore {
  state: TabDragState = { type: "idle" };

  constructor(private readonly strip: TabStripStore) {
    makeObservable(this, {
      state: observableRef,
      arrangement: computed,
      dropPoint: computed,
      setState: action,
    });
  }

  get arrangement(): Arrangement | undefined {
    const { state } = this;
    return "tabId" in state ? arrangeDrag(this.strip, state, state.x - state.startX) : undefined;
  }

  /** Where another window's tabs would land. */
  get dropPoint(): DropPoint | undefined {
    return this.state.type === "dragging_external" ? findDropPoint(this.strip, this.state.x) : undefined;
  }

  /** Whether the tab comes right after the gap that the dragged tabs leave. Without an id: the new-tab button. */
  isAfterDropTarget(tabId?: string): boolean {
    if (!this.arrangement) return false;
    return this.arrangement.tabIdAfterBlock === tabId;
  }

  placementOf(tabId: string): { motion?: TabMotion; shift: number } {
    if (!this.arrangement) return { shift: 0 };
    const { block, shifts, slack } = this.arrangement;
    const shift = shifts.get(tabId) ?? 0;
    if (!block.has(tabId)) return { motion: "yielding", shift };
    return this.state.type === "finishing"
      ? { motion: "settling", shift }
      : { motion: "held", shift: shift + slack };
  }

  setState(state: TabDragState): void {
    this.state = state;
  }
}
