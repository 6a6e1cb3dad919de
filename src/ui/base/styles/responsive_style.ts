import * as stylex from "@stylexjs/stylex";
import {
  type MapValue,
  type ResponsiveValue,
  resolveResponsive,
  withDefault,
} from "../responsive/responsive_value.ts";
import type { StyleList } from "./style_list.ts";

// The compiler reads styles without running code, so each property is spelt out.
const properties = stylex.create({
  alignItems: (value: string) => ({ alignItems: value }),
  backgroundImage: (value: string) => ({ backgroundImage: value }),
  borderRadius: (value: string) => ({ borderRadius: value }),
  columnGap: (value: string) => ({ columnGap: value }),
  display: (value: string) => ({ display: value }),
  flexBasis: (value: string) => ({ flexBasis: value }),
  flexDirection: (value: string) => ({ flexDirection: value }),
  flexGrow: (value: string) => ({ flexGrow: value }),
  flexShrink: (value: string) => ({ flexShrink: value }),
  gap: (value: string) => ({ gap: value }),
  gridAutoRows: (value: string) => ({ gridAutoRows: value }),
  gridTemplateColumns: (value: string) => ({ gridTemplateColumns: value }),
  height: (value: string) => ({ height: value }),
  justifyContent: (value: string) => ({ justifyContent: value }),
  justifyItems: (value: string) => ({ justifyItems: value }),
  marginInlineStart: (value: string) => ({ marginInlineStart: value }),
  padding: (value: string) => ({ padding: value }),
  paddingBlock: (value: string) => ({ paddingBlock: value }),
  paddingBlockEnd: (value: string) => ({ paddingBlockEnd: value }),
  paddingBlockStart: (value: string) => ({ paddingBlockStart: value }),
  paddingInline: (value: string) => ({ paddingInline: value }),
  paddingInlineEnd: (value: string) => ({ paddingInlineEnd: value }),
  paddingInlineStart: (value: string) => ({ paddingInlineStart: value }),
  rowGap: (value: string) => ({ rowGap: value }),
  textAlign: (value: string) => ({ textAlign: value }),
  width: (value: string) => ({ width: value }),
});

/**
 * Sets a property through custom properties, so that the browser follows the breakpoints without a render. Below
 * the first breakpoint that the value names, the property is reset, unless `beneath` says what it overrides.
 */
export function responsiveStyle<T extends string | number>(
  property: keyof typeof properties,
  value: ResponsiveValue<T> | undefined,
  mapValue: MapValue<T> = String,
  beneath?: ResponsiveValue<T>,
): StyleList {
  if (value === undefined) return undefined;
  return properties[property](resolveResponsive(withDefault(value, beneath) ?? value, mapValue));
}
