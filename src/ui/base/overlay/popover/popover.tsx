/*
 * Joins a trigger, a floating layer and a panel into one popover that its owner controls through
 * `open`. The layer reports the room around the trigger, which lands as CSS variables on the
 * wrapper, and the panel inside inherits them for its size. A press outside and the Escape key
 * both end in `onRequestClose`, and nothing closes until the owner changes `open`.
 */
import * as stylex from "@stylexjs/stylex";
import { useId, useRef } from "react";
import { useOpenCloseAnimation } from "#ui/base/hooks/use_open_close_animation.ts";
import { type SpacingToken, unitsToPixels } from "#ui/base/styles/spacing.ts";
import { FloatingLayer, type FloatingLayerProps } from "../pin/floating_layer.tsx";
import type { FloatingOffset } from "../pin/use_floating_position.ts";
import { renderTrigger, type SurfaceTrigger } from "../trigger.ts";
import { PopoverArrow } from "./popover_arrow.tsx";
import { PopoverPanel, type PopoverPanelProps } from "./popover_panel.tsx";
import { applyAvailableSize } from "./popover_sizing.ts";

/**
 * Feeds both the stylesheet and the open/close hook, so that the hook's timing matches the visible
 * fade.
 */
const TRANSITION_MS = 150;

const styles = stylex.create({
  fade: { position: "relative" },
  animated: {
    transitionProperty: "opacity, scale",
    transitionDuration: `${TRANSITION_MS}ms`,
    transitionTimingFunction: "cubic-bezier(0.68, 0, 0.23, 1)",
  },
  closed: { opacity: 0, scale: 0.95 },
});

/**
 * Nested under `popover` so that a handler shared with a sheet, whose reasons sit under `sheet`,
 * can tell them apart.
 */
export interface PopoverCloseRequest {
  popover: { action: "outside" | "escape" };
}

export interface PopoverProps
  extends Omit<PopoverPanelProps, "onEscape">,
    Pick<FloatingLayerProps, "open" | "placement" | "allowFlip" | "allowShift" | "backdrop"> {
  /** Rendered in place. Pressing it is no outside press: toggling the popover is its own job. */
  trigger: SurfaceTrigger;
  /**
   * A token sets the distance along the main axis, with a cross offset of 0. An object is passed
   * on as it is.
   */
  offset?: SpacingToken | FloatingOffset;
  arrow?: boolean;
  /** A popover never closes itself. */
  onRequestClose?: (request: PopoverCloseRequest) => void;
  onCloseComplete?: () => void;
}

/** A panel that opens from a trigger, holds the focus, and scrolls within the room that the window leaves. */
export function Popover({
  open,
  trigger,
  offset = "1u",
  arrow,
  onRequestClose,
  onCloseComplete,
  ...props
}: PopoverProps) {
  const ownId = useId();
  const { id = ownId } = props;
  // Carries the size variables. A report that arrives while there is no element is dropped.
  const fade = useRef<HTMLDivElement>(null);
  // The layer follows `mounted` instead of `open`, which leaves the panel in place while it fades
  // out.
  const transition = useOpenCloseAnimation({ open, durationMs: TRANSITION_MS, onClosed: onCloseComplete });

  return (
    <FloatingLayer
      open={transition.mounted}
      reference={renderTrigger(trigger, open, id, props.role)}
      placement={props.placement}
      allowFlip={props.allowFlip}
      allowShift={props.allowShift}
      backdrop={props.backdrop}
      offset={typeof offset === "string" ? { main: unitsToPixels(offset), cross: 0 } : offset}
      onRequestClose={({ target }) => {
        // During the fade-out `open` is already false, so a further press asks for nothing.
        if (open && target !== "reference") onRequestClose?.({ popover: { action: "outside" } });
      }}
      onAvailableSizeChange={(report) => fade.current && applyAvailableSize(fade.current, report)}
    >
      {({ arrowRef }) => (
        <div
          ref={fade}
          {...stylex.props(
            styles.fade,
            transition.animated && styles.animated,
            !transition.opening && !transition.open && styles.closed,
          )}
        >
          <PopoverPanel
            {...props}
            id={id}
            onEscape={onRequestClose && (() => onRequestClose({ popover: { action: "escape" } }))}
          />
          {arrow && <PopoverArrow ref={arrowRef} />}
        </div>
      )}
    </FloatingLayer>
  );
}
