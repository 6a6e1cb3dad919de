import { reaction } from "mobx";
import { type ReactNode, useLayoutEffect, useState } from "react";
import { useShallowStable } from "../hooks/use_shallow_stable.ts";
import { useKitSettings } from "../provider/kit_settings.ts";
import {
  type Appearance,
  appearanceFromSettings,
  isAdaptive,
  resolveAppearance,
  type ThemeMapProps,
  toThemeMap,
} from "./appearance.ts";
import { useColorScheme } from "./color_scheme.ts";
import { rootAppearanceStore } from "./theme_context.ts";
import { themeClassesOf } from "./theme_styles.ts";

export interface ThemeProviderProps extends ThemeMapProps {
  appearance: Appearance;
  children?: () => ReactNode;
}

/** Decides the page's theme and keeps its classes on the document element. */
export function ThemeProvider({ appearance: requested, children, ...props }: ThemeProviderProps): ReactNode {
  const appearance = appearanceFromSettings(useKitSettings(), requested);
  const resolved = resolveAppearance(appearance, useColorScheme(isAdaptive(appearance)));
  const themes = useShallowStable(toThemeMap(props));

  // Already while rendering for the first time, so that the rest of this pass sees the theme.
  useState(() => rootAppearanceStore.setAppearance(resolved, themes));
  useLayoutEffect(() => rootAppearanceStore.setAppearance(resolved, themes), [resolved, themes]);
  useLayoutEffect(() => {
    clearThemeClasses();
    const stop = reaction(
      () => rootAppearanceStore.themeName,
      (themeName, previous) => {
        const { classList } = document.documentElement;
        if (previous) classList.remove(...themeClassesOf(previous));
        if (themeName) classList.add(...themeClassesOf(themeName));
      },
      { fireImmediately: true },
    );
    return () => {
      rootAppearanceStore.setAppearance(undefined);
      stop();
    };
  }, []);

  return children?.();
}

/** Takes off what the page's own markup put there for the time before the kit starts. */
function clearThemeClasses(): void {
  for (const { classList } of [document.documentElement, document.body]) {
    classList.remove("classic", ...themeClassesOf("light"), ...themeClassesOf("dark"));
  }
}
