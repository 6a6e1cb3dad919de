/*
 * Draws a tooltip's bubble, and by default an arrow, in a fading floating layer at the tooltip
 * level. The caller owns the open state; nothing here opens or closes it. Props that do not steer
 * the layer, the role or the arrow go on to the content.
 */
import type { ReactNode } from "react";
import type { TextDirection } from "#ui/base/provider/kit_settings.ts";
import { LAYER_LEVELS } from "../layer/layer_registry.ts";
import { FadingFloatingLayer } from "../pin/fading_floating_layer.tsx";
import type { FloatingLayerProps } from "../pin/floating_layer.tsx";
import type { VirtualReference } from "../pin/reference.ts";
import { TooltipContent, type TooltipContentProps } from "./tooltip_content.tsx";
import { resolveTooltipPlacement, type TooltipPlacement } from "./tooltip_placement.ts";
import { TooltipArrow, TooltipSurface } from "./tooltip_surface.tsx";

const OFFSET = { main: 8, cross: 0 };

export interface TooltipLookProps extends TooltipContentProps, Pick<FloatingLayerProps, "boundary"> {
  placement?: TooltipPlacement;
  /** Fixes which way "left" and "right" are meant. */
  direction?: TextDirection;
  arrow?: boolean;
  /** Stands next to this instead of the target. */
  anchor?: VirtualReference;
}

/**
 * Only "tooltip" gives the bubble the tooltip role; "toggletip" leaves it without one.
 */
export type TooltipMode = "tooltip" | "toggletip";

export interface TooltipPopupProps extends TooltipLookProps {
  open: boolean;
  mode?: TooltipMode;
  /** The target. */
  children?: ReactNode;
}

/** The bubble next to its target, for whoever decides when it is open. */
export function TooltipPopup({
  open,
  mode = "tooltip",
  placement = "bottom",
  direction,
  boundary,
  arrow = true,
  anchor,
  children,
  ...content
}: TooltipPopupProps) {
  // With an anchor, the layer gets only that as its reference, so the children have to be rendered
  // beside it or the target would vanish. Without one, the children are themselves the reference
  // and are not rendered here a second time.
  return (
    <>
      {anchor && children}
      <FadingFloatingLayer
        open={open}
        reference={anchor ?? children}
        placement={resolveTooltipPlacement(placement, direction)}
        offset={OFFSET}
        level={LAYER_LEVELS.tooltip}
        boundary={boundary}
        nonInteractive
      >
        {({ arrowRef }) => (
          <>
            <TooltipSurface role={mode === "tooltip" ? "tooltip" : undefined}>
              <TooltipContent {...content} />
            </TooltipSurface>
            {arrow && <TooltipArrow ref={arrowRef} inset={false} />}
          </>
        )}
      </FadingFloatingLayer>
    </>
  );
}
