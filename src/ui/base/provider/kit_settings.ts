import { createContext, use } from "react";
import { checkExists } from "#base/preconditions.ts";

export type TextDirection = "LTR" | "RTL";

/** How the page wants the kit to behave. */
export interface KitSettings {
  enableAnimations: boolean;
  direction: TextDirection;
  disableFocusTraps: boolean;
  enableUserSelection: boolean;
  /** Overrides the appearance that `ThemeRoot` asks for. */
  theme?: "ADAPTIVE" | "LIGHT" | "DARK";
  enableHighColorContrast?: boolean;
  autoplayVideos?: "ADAPTIVE" | "DONT_AUTOPLAY" | "AUTOPLAY";
  reduceBackdropEffects?: boolean;
  /** The root font size, for a page where it is not 10 pixels. */
  remInPx?: number;
}

export const KitSettingsContext = createContext<KitSettings | undefined>(undefined);

export function useKitSettings(): KitSettings {
  return checkExists(use(KitSettingsContext), "Did you forget to render a provider?");
}

export function useAnimationsEnabled(): boolean {
  return useKitSettings().enableAnimations;
}
