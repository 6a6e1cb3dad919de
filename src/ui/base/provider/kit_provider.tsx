/*
 * Nests the providers of the kit and puts the settings innermost, with animations on unless the
 * caller turns them off.
 */
import type { ReactNode } from "react";
import { useShallowStable } from "../hooks/use_shallow_stable.ts";
import { InertLayerProvider } from "../overlay/layer/inert_layer_provider.tsx";
import { KitFlagsProvider } from "./kit_flags.tsx";
import { type KitSettings, KitSettingsContext } from "./kit_settings.ts";

export interface KitProviderProps extends Omit<KitSettings, "enableAnimations"> {
  enableAnimations?: boolean;
  children?: ReactNode;
}

/** Provides what every kit component relies on: the layer registry, the flags and the settings. */
export function KitProvider({ children, enableAnimations = true, ...others }: KitProviderProps) {
  // The rest props are a new object at each render; handed to the context as they are, they would
  // make every reader of the settings render again.
  const settings = useShallowStable({ enableAnimations, ...others });
  return (
    <InertLayerProvider>
      <KitFlagsProvider>
        <KitSettingsContext value={settings}>{children}</KitSettingsContext>
      </KitFlagsProvider>
    </InertLayerProvider>
  );
}
