import * as Proto from "#base/proto/proto.ts";

export enum WindowMode {
  MAXIMIZE = 1,
  NORMAL,
}
const WindowModeUtil = Proto.createEnumUtil(WindowMode, { jsonNames: true });

const WindowBounds = Proto.createMessage(() => ({
  height: Proto.requiredInt32("height", 1),
  width: Proto.requiredInt32("width", 2),
  x: Proto.optionalInt32("x", 3),
  y: Proto.optionalInt32("y", 4),
}));

/** What is saved of a window. */
export const WindowState = Proto.createMessage(() => ({
  mode: Proto.requiredStringEnum("mode", 1, WindowModeUtil),
  /** The outer bounds that the window has while it is not maximised. */
  bounds: Proto.requiredObject("bounds", 2, WindowBounds),
  menuBarVisible: Proto.requiredBoolean("menuBarVisible", 3),
}));
export type WindowState = Proto.Infer<typeof WindowState>;
