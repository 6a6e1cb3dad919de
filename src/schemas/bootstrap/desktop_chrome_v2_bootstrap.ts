/*
 * Describes the first state of a window's tab bar: title bar measures, window activity, colours,
 * server addresses and feature switches. Only enableDemoMode, initialIsActive, serverBaseUrl and
 * titleBarHeight are required, so a reader must cope with the absence of any other single value
 * and with empty lists.
 */
import * as Proto from "#base/proto/proto.ts";

/**
 * The bootstrap's titleBarVariant is optional, so code that branches on it has a third case,
 * absence, beside these two.
 */
export enum TitleBarVariant {
  MAC_OS = 1,
  WINDOWS,
}
const TitleBarVariantUtil = Proto.createEnumUtil(TitleBarVariant);

export const TabStripGradientStop = Proto.createMessage(() => ({
  color: Proto.requiredString(1),
  positionPercent: Proto.optionalDouble(2),
}));
export type TabStripGradientStop = Proto.Infer<typeof TabStripGradientStop>;

/** What the tab bar of a window starts from. */
export const DesktopChromeV2Bootstrap = Proto.createMessage(() => ({
  myString: Proto.optionalString(1),
  enableAppMenu: Proto.optionalBoolean(5),
  enableDemoMode: Proto.requiredBoolean(23),
  enableTabDiscardingIcon: Proto.optionalBoolean(19),
  enableTabMultiSelect: Proto.optionalBoolean(20),
  initialIsActive: Proto.requiredBoolean(13),
  initialIsHighColorContrast: Proto.optionalBoolean(14),
  initialShowWindowControls: Proto.optionalBoolean(6),
  tabHostId: Proto.optionalString(21),
  serverBaseUrl: Proto.requiredString(7),
  shortlinkUrlMatchers: Proto.repeatedString(22),
  storeUrl: Proto.optionalString(15),
  tabStripGradientStops: Proto.repeatedObject(24, TabStripGradientStop),
  titleBarHeight: Proto.requiredInt32(11),
  titleBarVariant: Proto.optionalStringEnum(4, TitleBarVariantUtil),
  windowControlsWidth: Proto.optionalInt32(8),
}));
export type DesktopChromeV2Bootstrap = Proto.Infer<typeof DesktopChromeV2Bootstrap>;
