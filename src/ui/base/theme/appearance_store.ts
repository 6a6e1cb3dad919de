/*
 * Holds one link in a chain of theme stores as MobX state. Each store can set an appearance and a
 * map from appearances to themes, and its computed getters turn to the parent for what is missing.
 */
import { action, computed, observableRef } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { ResolvedAppearance, ThemeMap, ThemeName } from "./appearance.ts";

/** The theme of the page, or of a part of it. What a store leaves open, its parent decides. */
export class AppearanceStore {
  private ownAppearance: ResolvedAppearance | undefined;

  constructor(
    private readonly parent?: AppearanceStore,
    private themes: ThemeMap = {},
  ) {
    makeObservable<this, "ownAppearance" | "themes">(this, {
      ownAppearance: observableRef,
      themes: observableRef,
      appearance: computed,
      themeName: computed,
      setAppearance: action,
    });
  }

  get appearance(): ResolvedAppearance | undefined {
    return this.ownAppearance ?? this.parent?.appearance;
  }

  /**
   * The appearance may be inherited while the theme comes from this store's map: beneath a `dark`
   * parent, the map `{ dark: "light" }` gives `light`. With no appearance in the chain, the result
   * is undefined.
   */
  get themeName(): ThemeName | undefined {
    return this.appearance && (this.themes[this.appearance] ?? this.parent?.themeName);
  }

  /**
   * Replaces both values. Leaving out `themes` empties the map.
   */
  setAppearance(appearance: ResolvedAppearance | undefined, themes: ThemeMap = {}): void {
    this.ownAppearance = appearance;
    this.themes = themes;
  }
}
