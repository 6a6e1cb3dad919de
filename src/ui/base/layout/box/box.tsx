import type { ReactNode, Ref } from "react";
import { createLayoutHandle, type LayoutHandle } from "#ui/base/hooks/handles.ts";
import { useHandleRef } from "#ui/base/hooks/use_handle_ref.ts";
import { type HtmlTagName, htmlElementOf } from "#ui/base/styles/html_elements.ts";
import type { StyleList, StyleProps } from "#ui/base/styles/style_list.ts";
import { StyledElement } from "#ui/base/styles/styled_element.ts";
import { type BoxStyleProps, getBoxStyles } from "./box_styles.ts";
import { type CommonProps, getCommonAttributes } from "./common_props.ts";

interface SharedBoxProps extends CommonProps {
  children?: ReactNode;
  /** Tells session recorders how to treat the content. */
  fsPrivacy?: string;
  styles?: StyleList;
}

export interface BoxProps extends SharedBoxProps, Omit<BoxStyleProps, "width" | "height" | "gridAlignSelf"> {
  tagName?: HtmlTagName;
  ref?: Ref<LayoutHandle>;
}

/** A flex column, unless told otherwise, whose look is chosen by name. */
export function Box({ display = "flex", flexDirection = "column", ref, ...props }: BoxProps) {
  const Element = htmlElementOf(props.tagName);
  return (
    <Element
      {...getCommonAttributes(props)}
      ref={useHandleRef(ref, createLayoutHandle)}
      data-fs-privacy={props.fsPrivacy}
      style={[getBoxStyles({ ...props, display, flexDirection }), props.styles]}
    >
      {props.children}
    </Element>
  );
}

export interface WebBoxProps extends SharedBoxProps, BoxStyleProps, StyleProps {
  tagName?: keyof HTMLElementTagNameMap;
  tabIndex?: number;
  ref?: Ref<HTMLElement>;
}

/** A box without defaults, which also takes a class name and an inline style and hands out its element. */
export function WebBox(props: WebBoxProps) {
  return (
    <StyledElement
      {...getCommonAttributes(props)}
      tagName={props.tagName}
      ref={props.ref}
      tabIndex={props.tabIndex}
      data-fs-privacy={props.fsPrivacy}
      className={props.className}
      style={props.style}
      styles={[getBoxStyles(props), props.styles]}
    >
      {props.children}
    </StyledElement>
  );
}
