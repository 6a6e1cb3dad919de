/*
 * Presents the presenter's store in the shape that the search bar expects, keeping no state of its
 * own.
 */
import type { SearchBarStore } from "#ui/base/form/search/search_bar.tsx";
import type { DesignSpecMenuPresenter } from "./design_spec_menu_presenter.ts";

/** The menu's state as the kit's search bar reads and edits it. */
export function searchBarStoreOf(presenter: DesignSpecMenuPresenter): SearchBarStore {
  const { store } = presenter;
  return {
    get rawText() {
      return store.typedQuery;
    },
    set rawText(text) {
      store.typedQuery = text;
    },
    get hasQuery() {
      return store.hasTyped;
    },
    set hasQuery(hasTyped) {
      store.hasTyped = hasTyped;
    },
    // There is a getter alone, so the text is changed through `setQuery`. That can be handed over
    // as a bare function because the store declares it with `actionBound`.
    get query() {
      return store.query;
    },
    get customSizeSelected() {
      return store.customSizeMode;
    },
    get noResults() {
      return store.hasNoResults;
    },
    setQuery: store.setQuery,
    setCustomSizeSelected: store.setCustomSizeMode,
    onQueryChanged: () => presenter.requestSearch(),
  };
}
