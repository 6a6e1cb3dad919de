/** Switches, each sent as the lowest application version that gets the feature, with their wire keys. */
const SWITCH_KEYS = {
  ENABLE_APP_UPDATER_2: "F",
  ENABLE_APP_UPDATER_4: "G",
  ENABLE_APP_UPDATER_3: "H",
  ENABLE_RECENT_DOWNLOADS_MANAGER: "I",
  ENABLE_APP_UPDATER_5: "O",
  ENABLE_APP_UPDATER_ON_UNSUPPORTED_MAC: "Q",
  ENABLE_TAB_MEMORY_CHANGED_ANALYTICS_EVENT: "S",
  ENABLE_OFFLINE_MODE_MENU_ITEM: "a",
  ENABLE_METADATA_IN_LOCALLY_EXPORTED_IMAGES: "b",
  ENABLE_AUTOMATIC_DISABLING_GPU_ACCELERATION_FOR_PROBLEMATIC_DEVICES: "c",
  ENABLE_APP_MEMORY_PROFILER: "d",
  ENABLE_STAGED_REFACTORED_CODE_FINAL: "e",
  ENABLE_APP_UPDATER_6: "h",
  ENABLE_APP_UPDATER_USE_BETA_CHANNEL: "i",
  ENABLE_RECORDING: "j",
  ENABLE_LOCAL_EXPORT: "l",
  ENABLE_TAB_DISCARDING_ICON: "5",
  ENABLE_TAB_MULTI_SELECT: "6",
  ENABLE_TAB_GROUPING: "8",
  ENABLE_TAB_VIEW_REFACTORING: "-",
  ENABLE_HOME_TAB_COLOR_CHANGE: "_",
  ENABLE_PRELOAD_EDITOR_SHELL: "BA",
  ENABLE_ENCRYPTION_FIX_IN_LOCAL_PERSISTED_STORES: "BB",
  ENABLE_GPU_INFO_REPORTING_ON_WINDOWS: "BC",
  ENABLE_WINDOWS_VERIFICATION_FIX: "BD",
  ENABLE_GPU_INFO_REPORTING_ON_MAC: "BE",
  ENABLE_ROBUST_TAB_RESTORATION: "BF",
  ENABLE_BATCH_DOWNLOAD: "BG",
  ENABLE_ANALYTICS_UUIDV7_EVENT_ID: "BH",
  ENABLE_WEB_FILESYSTEM_API_ACCESS: "BI",
};

/**
 * These share one wire object with the switches, so no key may appear in both tables. Case
 * matters: "s" here and "S" above are different keys.
 */
const NUMBER_KEYS = {
  TAB_MAX_INACTIVE_MINUTES_ON_2048_MB_OR_LESS: "q",
  TAB_MAX_INACTIVE_MINUTES_ON_4009_MB_OR_LESS: "r",
  TAB_MAX_INACTIVE_MINUTES_ON_6144_MB_OR_LESS: "s",
  TAB_MAX_INACTIVE_MINUTES_ON_8192_MB_OR_LESS: "t",
  TAB_MAX_INACTIVE_MINUTES_ON_10240_MB_OR_LESS: "u",
  TAB_MAX_INACTIVE_MINUTES_ON_12288_MB_OR_LESS: "v",
  TAB_MAX_INACTIVE_MINUTES_ON_16384_MB_OR_LESS: "w",
  TAB_MAX_INACTIVE_MINUTES_ON_32768_MB_OR_LESS: "x",
  TAB_MAX_INACTIVE_MINUTES_ON_MORE_THAN_32768_MB: "y",
};

/** A switch is true (on for every version), false (off for every version) or a minimum version. */
export type Flags = { [Name in keyof typeof SWITCH_KEYS]?: boolean | string } & {
  /**
   * Sent unchanged, so 0 goes out as 0 and is not taken for a missing flag.
   */
  [Name in keyof typeof NUMBER_KEYS]?: number;
};

/**
 * Flags that are left out here are neither on nor off: they reach the wire object as undefined.
 */
export const DEFAULT_FLAGS: Flags = {
  ENABLE_RECORDING: true,
  ENABLE_TAB_MULTI_SELECT: true,
  ENABLE_LOCAL_EXPORT: true,
};

/** What `npm start` adds, so that there is more to try out. */
export const SHOWCASE_FLAGS: Flags = { ENABLE_BATCH_DOWNLOAD: true, ENABLE_RECENT_DOWNLOADS_MANAGER: true };

/**
 * For example, ENABLE_RECORDING: true with ENABLE_LOCAL_EXPORT: "5.1.0" gives j: "0.0.0" and l:
 * "5.1.0". The other keys are present but undefined, and JSON.stringify would drop them.
 */
export function flagsOnTheWire(flags: Flags): Record<string, string | number | undefined> {
  // A map can be looked up with the plain string names that Object.entries yields, without a cast.
  const values = new Map(Object.entries(flags));
  const wire: Record<string, string | number | undefined> = {};
  // Runs over the known names, not over the flags passed in, so a name found in neither table is
  // ignored.
  for (const [name, key] of Object.entries({ ...SWITCH_KEYS, ...NUMBER_KEYS })) {
    const value = values.get(name);
    // A switch is a minimum version, so true becomes "0.0.0", which every version reaches, and
    // false becomes "9999.0.0", far above any realistic one. Testing for a boolean, not for
    // truthiness, lets version strings, numbers and undefined through as they are.
    wire[key] = typeof value === "boolean" ? (value ? "0.0.0" : "9999.0.0") : value;
  }
  return wire;
}
