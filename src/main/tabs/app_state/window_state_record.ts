/*
 * Translates a window's state to and from its stored form. Size, position and menu bar flag pass
 * through as they are; the mode goes through one lookup table per direction. The two tables must
 * mirror each other, or a window would come back in another mode than it was saved in.
 */
import * as Proto from "#base/proto/proto.ts";
import { WindowMode, type WindowState } from "../window/window_state.ts";

enum WindowModeRecord {
  MAXIMIZE = 1,
  NORMAL,
}
const WindowModeRecordUtil = Proto.createEnumUtil(WindowModeRecord);

const WindowBoundsRecord = Proto.createMessage(() => ({
  height: Proto.requiredInt32(1),
  width: Proto.requiredInt32(2),
  x: Proto.optionalInt32(3),
  y: Proto.optionalInt32(4),
}));

/** The stored form of a `WindowState`. */
export const WindowStateRecord = Proto.createMessage(() => ({
  mode: Proto.requiredStringEnum(1, WindowModeRecordUtil),
  bounds: Proto.requiredObject(2, WindowBoundsRecord),
  menuBarVisible: Proto.requiredBoolean(3),
}));
export type WindowStateRecord = Proto.Infer<typeof WindowStateRecord>;

/**
 * `Record` over the enum makes the type check demand an entry for a mode added later.
 */
const RECORD_MODES: Record<WindowMode, WindowModeRecord> = {
  [WindowMode.MAXIMIZE]: WindowModeRecord.MAXIMIZE,
  [WindowMode.NORMAL]: WindowModeRecord.NORMAL,
};

const WINDOW_MODES: Record<WindowModeRecord, WindowMode> = {
  [WindowModeRecord.MAXIMIZE]: WindowMode.MAXIMIZE,
  [WindowModeRecord.NORMAL]: WindowMode.NORMAL,
};

export function toWindowStateRecord(state: WindowState): WindowStateRecord {
  // After the spread, so that it replaces the mode copied there.
  return { ...state, mode: RECORD_MODES[state.mode] };
}

export function toWindowState(record: WindowStateRecord): WindowState {
  return { ...record, mode: WINDOW_MODES[record.mode] };
}
