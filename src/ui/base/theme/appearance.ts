import type { KitSettings } from "../provider/kit_settings.ts";

export type ThemeName = "light" | "dark";
export type ResolvedAppearance = "classicLight" | "classicDark" | "light" | "dark";
/** What a page asks for. The adaptive ones follow the system's colour scheme. */
export type Appearance = ResolvedAppearance | "classicAdaptive" | "adaptive";

/** The theme in which to draw each appearance. */
export interface ThemeMapProps {
  classicLightTheme?: ThemeName;
  classicDarkTheme?: ThemeName;
  light?: ThemeName;
  dark?: ThemeName;
}

export type ThemeMap = Partial<Record<ResolvedAppearance, ThemeName>>;

export function toThemeMap({ classicLightTheme, classicDarkTheme, light, dark }: ThemeMapProps): ThemeMap {
  return { classicLight: classicLightTheme, classicDark: classicDarkTheme, light, dark };
}

const APPEARANCE_OF_SETTING = {
  ADAPTIVE: { modern: "adaptive", classic: "classicAdaptive" },
  LIGHT: { modern: "light", classic: "classicLight" },
  DARK: { modern: "dark", classic: "classicDark" },
} as const;

/** The user's theme setting, where there is one, goes before what the page asks for. */
export function appearanceFromSettings(
  { theme, enableHighColorContrast }: Pick<KitSettings, "theme" | "enableHighColorContrast">,
  requested: Appearance,
): Appearance {
  return theme ? APPEARANCE_OF_SETTING[theme][enableHighColorContrast ? "modern" : "classic"] : requested;
}

export function isAdaptive(appearance: Appearance): boolean {
  return appearance === "adaptive" || appearance === "classicAdaptive";
}

export function resolveAppearance(
  appearance: Appearance,
  colorScheme: ThemeName = "light",
): ResolvedAppearance {
  if (appearance === "classicAdaptive") return colorScheme === "dark" ? "classicDark" : "classicLight";
  return appearance === "adaptive" ? colorScheme : appearance;
}
