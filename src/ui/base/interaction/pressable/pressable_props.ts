/*
 * Defines what pressable elements accept and turns it into DOM attributes. One list of handler
 * names yields both the `PressHandlers` type and the copying at run time, so the two cannot drift
 * apart.
 */
import type { AnchorHTMLAttributes, ButtonHTMLAttributes, DOMAttributes, ReactNode, Ref } from "react";
import { type AriaProps, getAriaAttributes } from "#ui/base/a11y/aria_attributes.ts";
import type { ElementHandle } from "#ui/base/hooks/handles.ts";
import type { StyleProps } from "#ui/base/styles/style_list.ts";
import { disabledPressHandlers } from "./disabled_guard.ts";

/**
 * A handler whose name is not here is dropped without notice. Key handlers are among those, which
 * is why `Pressable` attaches its own.
 */
const HANDLER_NAMES = [
  "onClick",
  "onAuxClick",
  "onMouseDown",
  "onMouseUp",
  "onMouseEnter",
  "onMouseLeave",
  "onPointerDown",
  "onPointerUp",
  "onPointerEnter",
  "onPointerLeave",
  "onPointerMove",
  "onPointerCancel",
  "onFocus",
  "onBlur",
  "onDragStart",
  "onDragEnd",
  "onContextMenu",
] as const;

export type PressHandlers = Pick<DOMAttributes<HTMLElement>, (typeof HANDLER_NAMES)[number]>;

/** What everything that can be pressed accepts. */
export interface PressProps extends AriaProps, PressHandlers, StyleProps {
  id?: string;
  testId?: string;
  draggable?: boolean;
  children?: ReactNode;
  ref?: Ref<ElementHandle>;
}

export type NativeButtonProps = Pick<ButtonHTMLAttributes<HTMLElement>, "type" | "form">;
export type NativeAnchorProps = Pick<
  AnchorHTMLAttributes<HTMLElement>,
  "href" | "target" | "rel" | "download"
>;

/**
 * The result has every listed name as a key, with undefined for those not given, so spreading it
 * overrides earlier handlers.
 */
export function pickPressHandlers(props: PressHandlers): PressHandlers {
  return Object.fromEntries(HANDLER_NAMES.map((name) => [name, props[name]]));
}

/** The identity, accessibility and handlers of a pressable element, which refuses presses while disabled. */
export function getPressAttributes(props: PressProps, tagName: "button" | "a", defaultTestId?: string) {
  // The guard must come last: its `onClick` then replaces the caller's. Hover and focus handlers
  // are not in it and go on working.
  return {
    id: props.id,
    "data-testid": props.testId ?? defaultTestId,
    draggable: props.draggable,
    ...getAriaAttributes({ ...props, tagName }),
    ...pickPressHandlers(props),
    ...disabledPressHandlers(props.disabled),
  };
}
