/*
 * Ties the flag names used in the application to the fields that the server sends. One table holds
 * features that start at a minimum version, the other holds plain numbers. `Flags` looks a name up
 * here, reads that field from the kept record, and compares versions or returns the number. The
 * name types are derived from the tables, so a new entry is at once a valid argument there, and a
 * field that is unknown or of the wrong type does not compile.
 */
import type { DesktopClientFlags } from "#schemas/api/env/client_flags.ts";

/**
 * Gives the names of the fields whose values are of type `T`. Each field is mapped to its own name
 * or to `never`, and the index at the end makes a union in which `never` vanishes. `-?` and
 * `NonNullable` are needed because the fields may be optional, and `string | undefined` does not
 * extend `string`. So `FieldOf<string>` has `enableRecordingMinimumVersion`, and `FieldOf<number>`
 * has `tabMaxInactiveMinutesOn2048MbOrLess`.
 */
type FieldOf<T> = {
  [Field in keyof DesktopClientFlags]-?: NonNullable<DesktopClientFlags[Field]> extends T ? Field : never;
}[keyof DesktopClientFlags];

export interface FlagDefinition {
  /** Where the server names the lowest version of the application that gets the feature. */
  readonly field: FieldOf<string>;
  /**
   * The answer when the field is absent, empty or not a version. A readable version overrides it
   * in both directions.
   */
  readonly defaultValue: boolean;
}

const offByDefault = (field: FieldOf<string>): FlagDefinition => ({ field, defaultValue: false });
/**
 * The server turns such a feature off by naming a version above the running one: with `1.42`, it
 * is off in 1.41.9.
 */
const onByDefault = (field: FieldOf<string>): FlagDefinition => ({ field, defaultValue: true });

/**
 * The table has no type annotation, because `Record<string, FlagDefinition>` would widen
 * `FlagName` to any string. Flag and field names do not always correspond, as in
 * `ENABLE_WINDOWS_VERIFICATION_FIX`, so neither can be computed from the other. Fields without
 * `MinimumVersion` in their name are read as versions all the same.
 */
export const FLAG_DEFINITIONS = {
  ENABLE_ANALYTICS_UUIDV7_EVENT_ID: offByDefault("enableAnalyticsUuidv7EventIdMinimumVersion"),
  ENABLE_APP_MEMORY_PROFILER: offByDefault("enableAppMemoryProfilerMinimumVersion"),
  ENABLE_APP_UPDATER_2: onByDefault("enableAppUpdater2MinimumVersion"),
  ENABLE_APP_UPDATER_3: onByDefault("enableAppUpdater3MinimumVersion"),
  ENABLE_APP_UPDATER_4: onByDefault("enableAppUpdater4MinimumVersion"),
  ENABLE_APP_UPDATER_5: onByDefault("enableAppUpdater5MinimumVersion"),
  ENABLE_APP_UPDATER_6: offByDefault("enableAppUpdater6MinimumVersion"),
  ENABLE_APP_UPDATER_ON_UNSUPPORTED_MAC: offByDefault("enableAppUpdaterOnUnsupportedMacMinimumVersion"),
  ENABLE_APP_UPDATER_USE_BETA_CHANNEL: offByDefault("enableAppUpdaterUseBetaChannelMinimumVersion"),
  ENABLE_AUTOMATIC_DISABLING_GPU_ACCELERATION_FOR_PROBLEMATIC_DEVICES: offByDefault(
    "enableAutomaticDisablingGpuAccelerationForProblematicDevices",
  ),
  ENABLE_BATCH_DOWNLOAD: offByDefault("enableBatchDownloadMinimumVersion"),
  ENABLE_ENCRYPTION_FIX_IN_LOCAL_PERSISTED_STORES: offByDefault("enableEncryptionFixInLocalPersistedStores"),
  ENABLE_GPU_INFO_REPORTING_ON_MAC: offByDefault("enableGpuInfoReportingOnMacMinimumVersion"),
  ENABLE_GPU_INFO_REPORTING_ON_WINDOWS: offByDefault("enableGpuInfoReportingOnWindowsMinimumVersion"),
  ENABLE_HOME_TAB_COLOR_CHANGE: offByDefault("enableHomeTabColorChangeMinimumVersion"),
  ENABLE_LOCAL_EXPORT: offByDefault("enableLocalExportMinimumVersion"),
  ENABLE_METADATA_IN_LOCALLY_EXPORTED_IMAGES: offByDefault(
    "enableMetadataInLocallyExportedImagesMinimumVersion",
  ),
  ENABLE_OFFLINE_MODE_MENU_ITEM: offByDefault("enableOfflineModeMenuItemMinimumVersion"),
  ENABLE_RECENT_DOWNLOADS_MANAGER: offByDefault("enableRecentDownloadsManagerMinimumVersion"),
  ENABLE_RECORDING: offByDefault("enableRecordingMinimumVersion"),
  ENABLE_ROBUST_TAB_RESTORATION: offByDefault("enableRobustTabRestorationMinimumVersion"),
  ENABLE_STAGED_REFACTORED_CODE_FINAL: offByDefault("enableStagedRefactorCodeFinal"),
  ENABLE_TAB_DISCARDING_ICON: onByDefault("enableTabDiscardingIconMinimumVersion"),
  ENABLE_TAB_GROUPING: offByDefault("enableTabGroupingMinimumVersion"),
  ENABLE_TAB_MEMORY_CHANGED_ANALYTICS_EVENT: offByDefault(
    "enableTabMemoryChangedAnalyticsEventMinimumVersion",
  ),
  ENABLE_TAB_MULTI_SELECT: offByDefault("enableTabMultiSelectMinimumVersion"),
  ENABLE_TAB_VIEW_REFACTORING: offByDefault("enableTabViewRefactoringMinimumVersion"),
  ENABLE_WINDOWS_VERIFICATION_FIX: offByDefault("enableWindowsUpdateVerificationFixMinimumVersion"),
  ENABLE_PRELOAD_EDITOR_SHELL: offByDefault("enablePreloadEditorShellMinimumVersion"),
  ENABLE_WEB_FILESYSTEM_API_ACCESS: offByDefault("enableWebFileSystemAccessApiMinimumVersion"),
};
export type FlagName = keyof typeof FLAG_DEFINITIONS;

/** Numbers that the server sends to be used as they are. */
export const RAW_FLAG_FIELDS = {
  TAB_MAX_INACTIVE_MINUTES_ON_2048_MB_OR_LESS: "tabMaxInactiveMinutesOn2048MbOrLess",
  TAB_MAX_INACTIVE_MINUTES_ON_4009_MB_OR_LESS: "tabMaxInactiveMinutesOn4009MbOrLess",
  TAB_MAX_INACTIVE_MINUTES_ON_6144_MB_OR_LESS: "tabMaxInactiveMinutesOn6144MbOrLess",
  TAB_MAX_INACTIVE_MINUTES_ON_8192_MB_OR_LESS: "tabMaxInactiveMinutesOn8192MbOrLess",
  TAB_MAX_INACTIVE_MINUTES_ON_10240_MB_OR_LESS: "tabMaxInactiveMinutesOn10240MbOrLess",
  TAB_MAX_INACTIVE_MINUTES_ON_12288_MB_OR_LESS: "tabMaxInactiveMinutesOn12288MbOrLess",
  TAB_MAX_INACTIVE_MINUTES_ON_16384_MB_OR_LESS: "tabMaxInactiveMinutesOn16384MbOrLess",
  TAB_MAX_INACTIVE_MINUTES_ON_32768_MB_OR_LESS: "tabMaxInactiveMinutesOn32768MbOrLess",
  TAB_MAX_INACTIVE_MINUTES_ON_MORE_THAN_32768_MB: "tabMaxInactiveMinutesOnMoreThan32768Mb",
} as const satisfies Record<string, FieldOf<number>>;
/**
 * `as const` keeps each field name as a literal, which lets `getRawValue` index the record and get
 * a number. `satisfies` checks the fields without widening the keys, so this stays a union of the
 * exact names.
 */
export type RawFlagName = keyof typeof RAW_FLAG_FIELDS;
