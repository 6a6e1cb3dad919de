/*
 * Provides the element whose hover or keyboard focus reveals decorations and, built on it, the
 * positioned box that they are laid over. HoverBoundary attaches the marker style together with an
 * attribute that the style's selectors look for. DecorationContainer adds relative positioning and
 * passes its effective size down by context. A Decoration reads that size to place itself, and is
 * not placed where there is none.
 */
import * as stylex from "@stylexjs/stylex";
import { createContext, type DOMAttributes, type ReactNode, type Ref, use } from "react";
import { useIsKeyboardAccessMode } from "#ui/base/a11y/access_mode_state.ts";
import { type CommonProps, getCommonAttributes } from "#ui/base/layout/box/common_props.ts";
import { kitTestId } from "#ui/base/provider/test_ids.ts";
import type { StyleProps } from "#ui/base/styles/style_list.ts";
import { StyledElement } from "#ui/base/styles/styled_element.ts";
import { type DecorationSize, hoverMarkerStyle } from "./decoration_styles.ts";

/**
 * Makes this element the one that absolutely positioned decorations measure their offsets from.
 */
const styles = stylex.create({
  container: { position: "relative" },
});

/** The size of the nearest `DecorationContainer`. */
export const DecorationSizeContext = createContext<DecorationSize | undefined>(undefined);

export interface HoverBoundaryProps
  extends CommonProps,
    StyleProps,
    Pick<DOMAttributes<HTMLElement>, "onMouseEnter" | "onMouseLeave" | "onMouseDown" | "onMouseUp"> {
  tagName?: keyof HTMLElementTagNameMap;
  children?: ReactNode;
  ref?: Ref<HTMLElement>;
}

/** Reveals the on-hover decorations within it, but does not place them. */
export function HoverBoundary(props: HoverBoundaryProps) {
  // Props are picked by name, so a new one on the interface reaches the element only if it is
  // added here or getCommonAttributes passes it on.
  const { tagName, ref, className, style, onMouseEnter, onMouseLeave, onMouseDown, onMouseUp } = props;
  // False is turned into undefined to leave the attribute out. The marker's selector tests only
  // for its presence, so a rendered value of "false" would match as well.
  return (
    <StyledElement
      {...getCommonAttributes(props)}
      {...{ tagName, ref, className, style, onMouseEnter, onMouseLeave, onMouseDown, onMouseUp }}
      data-focus-visible={useIsKeyboardAccessMode() || undefined}
      styles={[hoverMarkerStyle, props.styles]}
    >
      {props.children}
    </StyledElement>
  );
}

export interface DecorationContainerProps extends HoverBoundaryProps {
  /** How far decorations keep from the edges. All is compact within a compact container. */
  size?: DecorationSize;
}

/** What decorations are laid over. */
export function DecorationContainer({ size = "standard", children, ...props }: DecorationContainerProps) {
  // Compact spreads inwards through any depth: a standard container within a compact one becomes
  // compact and provides that to its own children. A compact container within a standard one stays
  // compact.
  const effectiveSize = use(DecorationSizeContext) === "compact" ? "compact" : size;
  return (
    <HoverBoundary
      {...props}
      testId={props.testId ?? kitTestId("decoration-container")}
      styles={[styles.container, props.styles]}
    >
      <DecorationSizeContext value={effectiveSize}>{children}</DecorationSizeContext>
    </HoverBoundary>
  );
}
