import * as Proto from "#base/proto/proto.ts";

export enum ColorScheme {
  LIGHT = 1,
  DARK,
}
export const ColorSchemeUtil = Proto.createEnumUtil(ColorScheme);

/** What the "PCDA" cookie tells the service of the device. Sizes are in pixels. */
export const ClientDeviceAttributes = Proto.createMessage(() => ({
  screenHeight: Proto.optionalInt32(1),
  screenWidth: Proto.optionalInt32(2),
  windowInnerHeight: Proto.optionalInt32(3),
  windowInnerWidth: Proto.optionalInt32(4),
  colorScheme: Proto.optionalStringEnum(5, ColorSchemeUtil),
}));
export type ClientDeviceAttributes = Proto.Infer<typeof ClientDeviceAttributes>;
