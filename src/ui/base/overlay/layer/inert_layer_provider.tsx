import { createContext, type ReactNode, type RefCallback, use, useCallback, useState } from "react";
import { LAYER_LEVELS, LayerRegistry, type LayerStacking } from "./layer_registry.ts";

/** Without a registry, layers still open and stack, but nothing becomes inert. */
export const LayerRegistryContext = createContext<LayerRegistry | undefined>(undefined);

export function InertLayerProvider({ children }: { children?: ReactNode }) {
  const [registry] = useState(() => new LayerRegistry());
  return <LayerRegistryContext value={registry}>{children}</LayerRegistryContext>;
}

/** The reference that registers an element as a layer. A change of its stacking makes it the last one. */
export function useLayerRegistration({
  level = LAYER_LEVELS.page,
  inertBelow = false,
}: Partial<LayerStacking> = {}): RefCallback<Element> {
  const registry = use(LayerRegistryContext);
  return useCallback(
    (element) => {
      if (!element) return undefined;
      registry?.register(element, { level, inertBelow });
      return () => registry?.unregister(element);
    },
    [registry, level, inertBelow],
  );
}
