/*
 * Defines the interface settings a page starts with. Each enum is paired with a util, and the
 * message's string-enum fields go through those utils, so code handles enum members while the util
 * decides their spelling in the data. The options differ from enum to enum, so one util cannot
 * stand in for another.
 */
import * as Proto from "#base/proto/proto.ts";

export enum Direction {
  LTR = 1,
  RTL,
}
export const DirectionUtil = Proto.createEnumUtil(Direction, { offset: 1 });

export enum UiTheme {
  ADAPTIVE = 1,
  LIGHT,
  DARK,
}
export const UiThemeUtil = Proto.createEnumUtil(UiTheme, { jsonNames: true });

export enum AutoplayVideos {
  ADAPTIVE = 1,
  DONT_AUTOPLAY,
  AUTOPLAY,
}
export const AutoplayVideosUtil = Proto.createEnumUtil(AutoplayVideos, { offset: 1 });

/** The "ui" section, which always comes from the page file. */
export const UiBootstrap = Proto.createMessage(() => ({
  enableOverrides: Proto.requiredBoolean(14),
  enableAnimations: Proto.requiredBoolean(1),
  direction: Proto.requiredStringEnum(2, DirectionUtil),
  disableFocusTraps: Proto.requiredBoolean(3),
  enableUserSelection: Proto.requiredBoolean(4),
  theme: Proto.optionalStringEnum(7, UiThemeUtil),
  enableHighColorContrast: Proto.optionalBoolean(8),
  autoplayVideos: Proto.optionalStringEnum(11, AutoplayVideosUtil),
  exposeStringIds: Proto.requiredBoolean(10),
  exposeTestIds: Proto.requiredBoolean(16),
}));
/**
 * `theme` and `autoplayVideos` may be absent. Their enums start at 1, so a truthiness test never
 * takes a present member for a missing one.
 */
export type UiBootstrap = Proto.Infer<typeof UiBootstrap>;
