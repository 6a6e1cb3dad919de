/*
 * Holds the observable state of the design type list and derives its rows from it. The presenter
 * writes the two lists and their load states, while the search field and the arrow keys change the
 * text and the selection. `hasQuery`, not `query`, decides which list is shown, so stepping
 * through the rows can put their labels in the field without changing the list underfoot.
 */
import { action, actionBound, computed, observableRef } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { DesignSpec } from "#schemas/api/design_spec/design_spec.ts";
import type { SearchBarStore } from "#ui/base/form/search/search_bar.tsx";
import { DesignSpecMessages as Messages } from "./messages.ts";

export enum LoadStatus {
  IDLE,
  LOADING,
  LOADED,
  FAILED,
}

export type CreateMenuRow = { readonly label: string; readonly key: string } & (
  | { readonly type: "caption" | "custom-dimensions" }
  | { readonly type: "design-spec"; readonly spec: DesignSpec }
);

/** What the list of design types shows, and which of its rows the arrow keys have reached. */
export class DesignSpecMenuStore implements SearchBarStore {
  initialList: readonly DesignSpec[] = [];
  results: readonly DesignSpec[] = [];
  /** The text of the search field, which the arrow keys also set. */
  query = "";
  /** What the user last typed since the menu opened. Only reports read it. */
  rawText = "";
  /** Whether the user has typed one. */
  hasQuery = false;
  initialStatus = LoadStatus.IDLE;
  searchStatus = LoadStatus.IDLE;
  customSizeSelected = false;
  /**
   * A key instead of a position, so the selection follows its row when the list changes, and
   * `selectedRow` is undefined once that row is gone.
   */
  private selectedKey: string | undefined;

  /**
   * Nothing in this class calls it: `setQuery` and `select` change the text without asking for a
   * search.
   */
  constructor(readonly onQueryChanged: () => void) {
    makeObservable<this, "selectedKey">(this, {
      initialList: observableRef,
      results: observableRef,
      query: observableRef,
      hasQuery: observableRef,
      initialStatus: observableRef,
      searchStatus: observableRef,
      customSizeSelected: observableRef,
      selectedKey: observableRef,
      rows: computed,
      selectedRow: computed,
      setQuery: actionBound,
      setCustomSizeSelected: actionBound,
      clearSelection: actionBound,
      select: action,
    });
  }

  get loading(): boolean {
    return this.initialStatus === LoadStatus.LOADING || this.searchStatus === LoadStatus.LOADING;
  }

  get noResults(): boolean {
    return this.query !== "" && this.results.length === 0;
  }

  get rows(): readonly CreateMenuRow[] {
    // Without a starting list there is no custom size row or caption either, just whatever
    // `results` holds.
    if (this.hasQuery || this.initialList.length === 0) return this.results.map(designSpecRow);
    return [
      { type: "custom-dimensions", label: Messages.customSize(), key: "Custom size" },
      { type: "caption", label: Messages.suggested(), key: "Suggested" },
      ...this.initialList.map(designSpecRow),
    ];
  }

  get selectedRow(): CreateMenuRow | undefined {
    return this.rows.find(({ key }) => key === this.selectedKey);
  }

  setQuery(query: string): void {
    this.query = query;
  }

  setCustomSizeSelected(isOn: boolean): void {
    this.customSizeSelected = isOn;
  }

  clearSelection(): void {
    this.selectedKey = undefined;
  }

  /** Starts at the top whichever the step, and goes round at both ends. */
  select(step: 1 | -1): void {
    const selectable = this.rows.filter(({ type }) => type !== "caption");
    const current = selectable.findIndex(({ key }) => key === this.selectedKey);
    // With three rows, a step of 1 from index 2 gives 3 % 3 = 0, the first. A step of -1 from
    // index 0 gives -1, which `at` takes as the last.
    const row = selectable.at(current < 0 ? 0 : (current + step) % selectable.length);
    this.selectedKey = row?.key;
    this.query = row?.label || Messages.untitledItem();
  }
}

function designSpecRow(spec: DesignSpec): CreateMenuRow {
  // The four parts together have to tell rows apart, because a selection is looked up by key and
  // ends at the first match.
  const key = `${spec.displayName} (${spec.dimensionsLabel}) ${spec.category} ${spec.doctype}`;
  return { type: "design-spec", label: spec.displayName, key, spec };
}
