/*
 * Renders a row of columns that share their settings through a context. The outer element works
 * out where the layout collapses and passes that test down with the spacing and alignment, and
 * each column reads them to compute its own gutter and size. The two pairs of components differ in
 * how they size themselves and in what their `ref` receives, and end in the same rendering code.
 */
import { Children, createContext, use } from "react";
import { createLayoutHandle, type LayoutHandle } from "../hooks/handles.ts";
import { useHandleRef } from "../hooks/use_handle_ref.ts";
import { kitTestId } from "../provider/test_ids.ts";
import type { ResponsiveValue } from "../responsive/responsive_value.ts";
import { htmlElementOf } from "../styles/html_elements.ts";
import { getCommonAttributes } from "./box/common_props.ts";
import {
  type ColumnsLayoutProps,
  type ColumnsSettings,
  type ColumnWidth,
  computeColumnLayout,
  computeColumnsLayout,
  reversesByStyle,
} from "./columns_layout.ts";
import { collapseTest, type LayoutModel, type LayoutProps } from "./layout_props.ts";

/**
 * The default serves a column rendered outside any `Columns`: it is never collapsed and has
 * neither gutter nor alignment.
 */
const ColumnsContext = createContext<ColumnsSettings>({ isCollapsed: () => false });

export interface ColumnsProps<Target = LayoutHandle> extends LayoutProps<Target>, ColumnsLayoutProps {}

/** `Column`s side by side, which can collapse into a stack. Their parent is a flex container. */
export function Columns({ ref, ...props }: ColumnsProps) {
  return <LegacyColumns {...props} layoutModel="flexbox" ref={useHandleRef(ref, createLayoutHandle)} />;
}

/** `Columns` for any parent. */
export function LegacyColumns({
  layoutModel = "legacy",
  ...props
}: ColumnsProps<HTMLElement> & { layoutModel?: LayoutModel }) {
  // Where the layout cannot collapse, `reversed` reorders the children themselves, so the DOM
  // order changes too. `Children.toArray` makes a new array with keys, which leaves the caller's
  // children untouched.
  const { children, spacing, align } = props;
  const Element = htmlElementOf(props.tagName);
  const isCollapsed = collapseTest(props);
  return (
    <Element
      {...getCommonAttributes(props, kitTestId("columns"))}
      ref={props.ref}
      style={computeColumnsLayout(props, isCollapsed, layoutModel)}
    >
      <ColumnsContext value={{ isCollapsed, spacing, align }}>
        {props.reversed && !reversesByStyle(props) ? Children.toArray(children).reverse() : children}
      </ColumnsContext>
    </Element>
  );
}

export interface ColumnProps<Target = LayoutHandle> extends LayoutProps<Target> {
  width?: ResponsiveValue<ColumnWidth>;
}

/** A column whose content is a flex column in turn. */
export function Column({ ref, ...props }: ColumnProps) {
  return <ColumnElement {...props} display="flex" ref={useHandleRef(ref, createLayoutHandle)} />;
}

/** A column whose content flows as blocks. */
export function LegacyColumn({ width = "fluid", ...props }: ColumnProps<HTMLElement>) {
  // `display` comes after the spread, so a caller's props cannot replace it.
  return <ColumnElement {...props} width={width} display="block" />;
}

function ColumnElement(props: ColumnProps<HTMLElement> & { display: "flex" | "block" }) {
  const Element = htmlElementOf(props.tagName);
  return (
    <Element
      {...getCommonAttributes(props, kitTestId("column"))}
      ref={props.ref}
      style={computeColumnLayout(props.width, props.display, use(ColumnsContext))}
    >
      {props.children}
    </Element>
  );
}
