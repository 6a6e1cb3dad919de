import * as stylex from "@stylexjs/stylex";
import {
  type MapValue,
  type ResponsiveValue,
  resolveResponsive,
  type Step,
  type Steps,
} from "../responsive/responsive_value.ts";
import type { StyleList } from "./style_list.ts";

// The compiler reads styles without running code, so each property is spelt out: once with one value...
const plain = stylex.create({
  alignItems: (value: Step) => ({ alignItems: value }),
  backgroundImage: (value: Step) => ({ backgroundImage: value }),
  borderRadius: (value: Step) => ({ borderRadius: value }),
  columnGap: (value: Step) => ({ columnGap: value }),
  display: (value: Step) => ({ display: value }),
  flexBasis: (value: Step) => ({ flexBasis: value }),
  flexDirection: (value: Step) => ({ flexDirection: value }),
  flexGrow: (value: Step) => ({ flexGrow: value }),
  flexShrink: (value: Step) => ({ flexShrink: value }),
  gap: (value: Step) => ({ gap: value }),
  gridAutoRows: (value: Step) => ({ gridAutoRows: value }),
  gridTemplateColumns: (value: Step) => ({ gridTemplateColumns: value }),
  height: (value: Step) => ({ height: value }),
  justifyContent: (value: Step) => ({ justifyContent: value }),
  justifyItems: (value: Step) => ({ justifyItems: value }),
  marginInlineStart: (value: Step) => ({ marginInlineStart: value }),
  padding: (value: Step) => ({ padding: value }),
  paddingBlock: (value: Step) => ({ paddingBlock: value }),
  paddingBlockEnd: (value: Step) => ({ paddingBlockEnd: value }),
  paddingBlockStart: (value: Step) => ({ paddingBlockStart: value }),
  paddingInline: (value: Step) => ({ paddingInline: value }),
  paddingInlineEnd: (value: Step) => ({ paddingInlineEnd: value }),
  paddingInlineStart: (value: Step) => ({ paddingInlineStart: value }),
  rowGap: (value: Step) => ({ rowGap: value }),
  textAlign: (value: Step) => ({ textAlign: value }),
  width: (value: Step) => ({ width: value }),
});

const S = "@media (min-width: 600px)";
const M = "@media (min-width: 900px)";
const L = "@media (min-width: 1200px)";
const XL = "@media (min-width: 1650px)";

// ...and once with a value for each breakpoint.
const perBreakpoint = stylex.create({
  alignItems: (at: Steps) => ({
    alignItems: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] },
  }),
  backgroundImage: (at: Steps) => ({
    backgroundImage: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] },
  }),
  borderRadius: (at: Steps) => ({
    borderRadius: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] },
  }),
  columnGap: (at: Steps) => ({
    columnGap: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] },
  }),
  display: (at: Steps) => ({ display: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] } }),
  flexBasis: (at: Steps) => ({
    flexBasis: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] },
  }),
  flexDirection: (at: Steps) => ({
    flexDirection: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] },
  }),
  flexGrow: (at: Steps) => ({
    flexGrow: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] },
  }),
  flexShrink: (at: Steps) => ({
    flexShrink: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] },
  }),
  gap: (at: Steps) => ({ gap: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] } }),
  gridAutoRows: (at: Steps) => ({
    gridAutoRows: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] },
  }),
  gridTemplateColumns: (at: Steps) => ({
    gridTemplateColumns: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] },
  }),
  height: (at: Steps) => ({ height: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] } }),
  justifyContent: (at: Steps) => ({
    justifyContent: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] },
  }),
  justifyItems: (at: Steps) => ({
    justifyItems: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] },
  }),
  marginInlineStart: (at: Steps) => ({
    marginInlineStart: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] },
  }),
  padding: (at: Steps) => ({ padding: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] } }),
  paddingBlock: (at: Steps) => ({
    paddingBlock: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] },
  }),
  paddingBlockEnd: (at: Steps) => ({
    paddingBlockEnd: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] },
  }),
  paddingBlockStart: (at: Steps) => ({
    paddingBlockStart: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] },
  }),
  paddingInline: (at: Steps) => ({
    paddingInline: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] },
  }),
  paddingInlineEnd: (at: Steps) => ({
    paddingInlineEnd: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] },
  }),
  paddingInlineStart: (at: Steps) => ({
    paddingInlineStart: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] },
  }),
  rowGap: (at: Steps) => ({ rowGap: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] } }),
  textAlign: (at: Steps) => ({
    textAlign: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] },
  }),
  width: (at: Steps) => ({ width: { default: at[0], [S]: at[1], [M]: at[2], [L]: at[3], [XL]: at[4] } }),
});

/** Sets a property through custom properties, so that the browser follows the breakpoints without a render. */
export function responsiveStyle<T extends string | number>(
  property: keyof typeof plain,
  value: ResponsiveValue<T> | undefined,
  mapValue: MapValue<T> = String,
): StyleList {
  return resolveResponsive<T, StyleList>(value, mapValue, plain[property], perBreakpoint[property]);
}
