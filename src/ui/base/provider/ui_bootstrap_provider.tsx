/*
 * Translates the bootstrap's enum values into the string settings of the kit and hands them to the
 * kit's provider, along with the flags that need no translation.
 */
import type { ReactNode } from "react";
import { AutoplayVideos, Direction, type UiBootstrap, UiTheme } from "#schemas/bootstrap/ui_bootstrap.ts";
import { KitProvider } from "./kit_provider.tsx";

/**
 * These tables are the only link between the schema's enums and the kit's strings, so a new enum
 * member needs an entry here.
 */
const DIRECTIONS = { [Direction.LTR]: "LTR", [Direction.RTL]: "RTL" } as const;
const THEMES = { [UiTheme.ADAPTIVE]: "ADAPTIVE", [UiTheme.LIGHT]: "LIGHT", [UiTheme.DARK]: "DARK" } as const;
const AUTOPLAY_MODES = {
  [AutoplayVideos.ADAPTIVE]: "ADAPTIVE",
  [AutoplayVideos.DONT_AUTOPLAY]: "DONT_AUTOPLAY",
  [AutoplayVideos.AUTOPLAY]: "AUTOPLAY",
} as const;

export interface UiBootstrapProviderProps {
  bootstrap: UiBootstrap;
  reduceBackdropEffects?: boolean;
  children?: ReactNode;
}

/** Sets the kit up from the page's "ui" bootstrap. A page renders it once, around everything. */
export function UiBootstrapProvider({
  bootstrap,
  reduceBackdropEffects = false,
  children,
}: UiBootstrapProviderProps) {
  // Theme and autoplay mode may be missing from the bootstrap. The lookup is then skipped and the
  // setting stays unset, while the direction is always looked up.
  return (
    <KitProvider
      enableAnimations={bootstrap.enableAnimations}
      direction={DIRECTIONS[bootstrap.direction]}
      disableFocusTraps={bootstrap.disableFocusTraps}
      enableUserSelection={bootstrap.enableUserSelection}
      theme={bootstrap.theme && THEMES[bootstrap.theme]}
      enableHighColorContrast={bootstrap.enableHighColorContrast}
      autoplayVideos={bootstrap.autoplayVideos && AUTOPLAY_MODES[bootstrap.autoplayVideos]}
      reduceBackdropEffects={reduceBackdropEffects}
    >
      {children}
    </KitProvider>
  );
}
