import * as stylex from "@stylexjs/stylex";
import type { ReactNode, Ref } from "react";
import { createElementHandle, type ElementHandle } from "../hooks/handles.ts";
import { useHandleRef } from "../hooks/use_handle_ref.ts";
import { type CommonProps, getCommonAttributes } from "../layout/box/common_props.ts";
import { focusRing } from "../styles/focus_ring.ts";
import type { StyleList, StyleProps } from "../styles/style_list.ts";
import { StyledElement } from "../styles/styled_element.ts";
import { space } from "../tokens/shape.stylex.ts";
import {
  type FontStack,
  fontStackStyles,
  gradientTextStyles,
  type TextAlignment,
  type TextGradient,
  type TextTone,
  type TextWrap,
  textAlignmentStyles,
  textToneStyles,
  textWrapStyles,
} from "./text_styles.ts";

const styles = stylex.create({
  base: { margin: 0, overflowWrap: "break-word" },
  legacy: { marginBottom: { default: space.u1, ":last-child": 0 } },
  uppercase: { textTransform: "uppercase", letterSpacing: "0.04em" },
  selectable: { userSelect: "text" },
  sizeAdjust: (adjustment: string) => ({ fontSizeAdjust: adjustment }),
  gradientBox: { display: "inline-block" },
});

/** What `Text` and `Title` have in common. */
export interface TypographyProps extends CommonProps, StyleProps {
  children?: ReactNode;
  tagName?: keyof HTMLElementTagNameMap;
  tone?: TextTone;
  alignment?: TextAlignment;
  /** Cuts the text off with an ellipsis after so many lines. */
  lineClamp?: number;
  textWrap?: TextWrap;
  textTransform?: "default" | "uppercase";
  fontStack?: FontStack;
  fontSizeAdjust?: { metric: string; value: number };
  /** "legacy" leaves room below, for text that stands in no layout primitive. */
  styleMode?: "legacy";
  /** Lets the text be selected in a page where selection is off. */
  selectable?: boolean;
  elementTiming?: string;
  tabIndex?: number;
  ref?: Ref<ElementHandle>;
}

/** The element under all text. It renders nothing for no text, so that no empty line is left. */
export function Typography(props: TypographyProps & { sizeStyles: StyleList; gradient: TextGradient }) {
  const {
    children,
    tone = "content",
    alignment = "start",
    fontStack = "default",
    fontSizeAdjust,
    lineClamp,
  } = props;
  const ref = useHandleRef(props.ref, createElementHandle);
  if (children == null || children === "") return null;

  // The gradient spans a box that hugs the glyphs, but a clamp could not cut into such a box.
  const gradient = tone === "gradientBrand" && gradientTextStyles(props.gradient);
  const isClamped = lineClamp !== undefined;
  const attributes = { ...getCommonAttributes(props), elementtiming: props.elementTiming };
  return (
    <StyledElement
      {...attributes}
      tagName={props.tagName}
      ref={ref}
      tabIndex={props.tabIndex}
      className={props.className}
      style={props.style}
      styles={[
        styles.base,
        props.sizeStyles,
        props.styleMode === "legacy" && styles.legacy,
        textAlignmentStyles(alignment, isClamped),
        props.textTransform === "uppercase" && styles.uppercase,
        props.tabIndex === -1 && focusRing.keyboardModeOnly,
        props.selectable && styles.selectable,
        tone === "gradientBrand" ? isClamped && gradient : textToneStyles[tone],
        fontStackStyles[fontStack],
        fontSizeAdjust && styles.sizeAdjust(`${fontSizeAdjust.metric} ${fontSizeAdjust.value}`),
        textWrapStyles(lineClamp, props.textWrap),
        props.styles,
      ]}
    >
      {gradient && !isClamped ? (
        <span {...stylex.props(styles.gradientBox, gradient)}>{children}</span>
      ) : (
        children
      )}
    </StyledElement>
  );
}
