import * as stylex from "@stylexjs/stylex";
import {
  createContext,
  type ReactNode,
  use,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useMemo,
  useState,
} from "react";
import { createPortal } from "react-dom";
import { assignRef } from "#ui/base/hooks/merge_refs.ts";
import { mergeStyleProps } from "#ui/base/styles/style_list.ts";
import { ThemeConsumer } from "#ui/base/theme/nested_theme.tsx";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { useLayerRegistration } from "./inert_layer_provider.tsx";
import { createLayerElements, insertLayerMarker } from "./layer_marker.ts";
import { LAYER_LEVELS } from "./layer_registry.ts";

const styles = stylex.create({
  content: { color: color.content },
});

/** The marker of the enclosing layer. */
export const LayerContainerContext = createContext<HTMLElement | undefined>(undefined);

export interface LayerProps {
  open: boolean;
  level?: number;
  inertBelow?: boolean;
  /** A press in a layer that was opened from within this one counts as inside. */
  onOutsidePress?: (event: MouseEvent | TouchEvent) => void;
  /** By default the enclosing layer, or else the body. */
  container?: Element;
  children?: ReactNode;
}

/** Draws its children above the page, in the theme of the place where it stands in the component tree. */
export function Layer({ open, ...props }: LayerProps) {
  return open && typeof window !== "undefined" ? <OpenLayer {...props} /> : null;
}

function OpenLayer({
  level = LAYER_LEVELS.default,
  inertBelow,
  onOutsidePress,
  container,
  children,
}: Omit<LayerProps, "open">) {
  const parent = container ?? use(LayerContainerContext) ?? document.body;
  const { ownerDocument } = parent;
  const { marker, inner } = useMemo(() => createLayerElements(ownerDocument), [ownerDocument]);
  // The content waits for the marker, so that its effects can measure and focus it.
  const [isInserted, setIsInserted] = useState(false);

  useLayoutEffect(() => {
    marker.style.zIndex = String(level);
    insertLayerMarker(marker, parent);
    setIsInserted(true);
    return () => {
      marker.remove();
      marker.ownerDocument.dispatchEvent(new CustomEvent("layerclose"));
    };
  }, [marker, parent, level]);

  // Also a pass later, so that a layer that is open from the start comes after the page that it covers.
  const register = useLayerRegistration({ level, inertBelow });
  useLayoutEffect(() => (isInserted ? assignRef(register, inner) : undefined), [isInserted, register, inner]);

  useOutsidePress(marker, onOutsidePress);

  if (!isInserted) return null;
  return createPortal(
    <LayerContainerContext value={marker}>
      <ThemeConsumer>
        {({ className }) => <div {...mergeStyleProps({ className }, styles.content)}>{children}</div>}
      </ThemeConsumer>
    </LayerContainerContext>,
    inner,
  );
}

function useOutsidePress(marker: HTMLElement, onOutsidePress: LayerProps["onOutsidePress"]): void {
  const onPress = useEffectEvent((event: MouseEvent | TouchEvent) => {
    // The path, because a handler may already have taken the pressed element out of the layer.
    if (!event.composedPath().includes(marker)) onOutsidePress?.(event);
  });
  const isWanted = onOutsidePress !== undefined;

  useEffect(() => {
    if (!isWanted) return;
    const listening = new AbortController();
    for (const type of ["mousedown", "touchstart"] as const) {
      marker.ownerDocument.addEventListener(type, (event) => onPress(event), { signal: listening.signal });
    }
    return () => listening.abort();
  }, [marker, isWanted]);
}
