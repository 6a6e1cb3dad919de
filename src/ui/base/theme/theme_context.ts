import { createContext, use } from "react";
import { useObserved } from "../hooks/use_observed.ts";
import type { ThemeName } from "./appearance.ts";
import { AppearanceStore } from "./appearance_store.ts";

/** There is one for the document, so that layers outside `ThemeRoot`'s tree get the page's theme as well. */
export const rootAppearanceStore = new AppearanceStore();

export const ThemeContext = createContext(rootAppearanceStore);

export function useThemeName(): ThemeName | undefined {
  const store = use(ThemeContext);
  return useObserved(store, "themeName");
}
