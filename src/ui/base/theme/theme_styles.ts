/*
 * Turns a theme name into what puts an element into that theme, as a style list and as class
 * names. Both come from the one table `THEME_STYLES`, so a colour theme and its browser colour
 * scheme change together.
 */
import * as stylex from "@stylexjs/stylex";
import { classNamesOf, joinClassNames, type StyleList } from "../styles/style_list.ts";
import { pelkoDarkTheme } from "../tokens/pelko_dark_theme.ts";
import { pelkoLightTheme } from "../tokens/pelko_light_theme.ts";
import type { ThemeName } from "./appearance.ts";
import type { AppearanceStore } from "./appearance_store.ts";

// For the browser's own parts, such as scroll bars, and for colours written with `light-dark()`.
const colorSchemes = stylex.create({
  light: { colorScheme: "light" },
  dark: { colorScheme: "dark" },
});

const THEME_STYLES: Record<ThemeName, StyleList> = {
  light: [pelkoLightTheme, colorSchemes.light],
  dark: [pelkoDarkTheme, colorSchemes.dark],
};

export function themeClassesOf(themeName: ThemeName): string[] {
  return ["theme", themeName, ...classNamesOf(THEME_STYLES[themeName])];
}

/** What puts an element into a theme: either `styles` or `className` does. */
export interface ThemeStyles {
  styles: StyleList;
  classNames: string[];
  className: string | undefined;
  themeName: ThemeName | undefined;
  /**
   * Follows the appearance, not the theme name: "classicLight" is classic even when its theme is
   * `light`. Without an appearance it stays undefined.
   */
  mode: "modern" | "classic" | undefined;
}

/**
 * While the store has no theme name, `styles` falls back to the light theme but `classNames` is
 * empty.
 */
export function themeStylesOf({ appearance, themeName }: AppearanceStore): ThemeStyles {
  const classNames = themeName ? themeClassesOf(themeName) : [];
  return {
    styles: THEME_STYLES[themeName ?? "light"],
    classNames,
    className: joinClassNames(...classNames),
    themeName,
    mode: appearance && (appearance === "light" || appearance === "dark" ? "modern" : "classic"),
  };
}
