/*
 * Renders the transparent link or button that stretches over a card: a link where there is an
 * href, a button where there is only an onClick, and nothing where there is neither. Labels, press
 * handlers, the focus handlers of the card's interaction store and the styles are spread into one
 * attributes object, in which a later spread replaces the same keys of an earlier one. Both
 * elements then take that object and add what is particular to them.
 */
import * as stylex from "@stylexjs/stylex";
import { observer } from "mobx-react-lite";
import { type AriaAttributes, type Ref, type SyntheticEvent, useCallback } from "react";
import { assignRef } from "../hooks/merge_refs.ts";
import { type PressHandlers, pickPressHandlers } from "../interaction/pressable/pressable_props.ts";
import { getCommonAttributes } from "../layout/box/common_props.ts";
import { frameRadiusStyles } from "../media/thumbnail/frame_styles.ts";
import { kitTestId } from "../provider/test_ids.ts";
import { focusRing } from "../styles/focus_ring.ts";
import { useCardBorderRadius, useCardInteractionStore } from "./card_context.tsx";
import type { AriaLabels } from "./card_labels.ts";

const styles = stylex.create({
  target: {
    position: "absolute",
    zIndex: 1,
    inset: 0,
    padding: 0,
    borderWidth: 0,
    backgroundColor: "transparent",
    cursor: "pointer",
  },
  disabled: { cursor: "not-allowed" },
});

export interface CardActionProps extends Omit<PressHandlers, "onFocus" | "onBlur" | `onMouse${string}`> {
  href?: string;
  target?: string;
  disabled?: boolean;
  draggable?: boolean;
  tabIndex?: number;
  ariaControls?: string;
  ariaHasPopup?: AriaAttributes["aria-haspopup"];
  ariaExpanded?: boolean;
  ariaPressed?: boolean;
  actionId?: string;
  actionRef?: Ref<HTMLElement>;
}

/**
 * Without a handler the three keys are still there, with the value undefined, and that is what
 * erases the handlers spread before them.
 */
function pressHandlersOf(handler: ((event: SyntheticEvent) => void) | undefined): PressHandlers {
  return { onClick: handler, onPointerDown: handler, onPointerUp: handler };
}

/** The invisible link or button that covers a card. It is no parent of the content, so that controls can stand in that. */
export const CardPressTarget = observer(function CardPressTarget({
  labels,
  ...props
}: CardActionProps & { labels?: AriaLabels }) {
  const { focusHandlers } = useCardInteractionStore();
  const borderRadius = useCardBorderRadius();
  const { href, disabled, actionRef } = props;
  // React detaches and reattaches a callback ref whose identity changes, so this one stays the
  // same as long as actionRef does. It stands above the early return because hooks have to run on
  // each render.
  const ref = useCallback((element: HTMLElement | null) => assignRef(actionRef, element), [actionRef]);
  if (!href && !props.onClick) return null;

  // A link drops its expanded state unless it also has a popup: href with ariaExpanded true and no
  // ariaHasPopup gives undefined. A button passes the state on as it is.
  const ariaExpanded = href && !props.ariaHasPopup ? undefined : props.ariaExpanded;
  // The spread for disabled has to follow the picked press handlers, or it could not replace them.
  // A disabled link gets handlers that prevent the default, so that a click does not navigate,
  // while a disabled button merely loses its own.
  const attributes = {
    ...getCommonAttributes(
      { ...labels, id: props.actionId, ariaExpanded, ariaDisabled: disabled },
      kitTestId("card-action"),
    ),
    ...pickPressHandlers(props),
    ...(disabled && pressHandlersOf(href ? (event) => event.preventDefault() : undefined)),
    ...focusHandlers,
    ...stylex.props(
      styles.target,
      focusRing.outside,
      frameRadiusStyles[borderRadius],
      disabled && styles.disabled,
    ),
    ref,
    tabIndex: props.tabIndex,
    draggable: props.draggable,
    "aria-controls": props.ariaControls,
    "aria-haspopup": props.ariaHasPopup,
  };

  if (href) return <a {...attributes} href={href} target={props.target} />;
  return <button {...attributes} type="button" aria-pressed={props.ariaPressed} />;
});
