/*
 * Presents the history that the navigation last read from the browser, and moves through it by
 * offsets from the current entry. Nothing is copied into state of its own, so positions are right
 * only as of that reading.
 */
import type { Navigation } from "./navigation.ts";
import type { Page } from "./page.ts";

export function createNavigationHistory(page: Page, navigation: Navigation) {
  const getAllEntries = () => navigation.history.entries.map(({ url, title }) => ({ url, title }));
  // Undefined beyond either end. With three entries and index 2, offset -1 finds entry 1 and
  // offset 1 finds none.
  const entryAt = (offset: number) => navigation.history.entries[navigation.history.currentIndex + offset];
  const goToOffset = (offset: number) => {
    const entry = entryAt(offset);
    if (entry)
      void navigation.load(entry.url, () => page.send("Page.navigateToHistoryEntry", { entryId: entry.id }));
  };
  const history = {
    getAllEntries,
    getActiveIndex: () => navigation.history.currentIndex,
    length: () => navigation.history.entries.length,
    canGoBack: () => entryAt(-1) !== undefined,
    canGoForward: () => entryAt(1) !== undefined,
    goBack: () => goToOffset(-1),
    goForward: () => goToOffset(1),
    goToOffset,
  } satisfies Partial<Electron.NavigationHistory>;
  // Out of range Electron gives null, as its documentation says and its types do not.
  return { ...history, getEntryAtIndex: (index: number) => getAllEntries()[index] ?? null };
}
