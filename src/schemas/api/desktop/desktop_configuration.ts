// What the server tells the desktop application. Patterns and matchers are regular expressions.
import * as Proto from "#base/proto/proto.ts";

/**
 * Take a hard minimum of 1.5 and a soft one of 2.0: version 1.4 must update, 1.8 is offered the
 * update, and 2.0 is older than neither. Both are plain strings here, so comparing them is left to
 * the reader of the message.
 */
export const AppUpdateSettings = Proto.createMessage(() => ({
  /** An older application must update. */
  hardMinimumVersion: Proto.requiredString("hardMinimumVersion", 1),
  macAppStoreFrontUrl: Proto.requiredString("macAppStoreFrontUrl", 2),
  /** An older application is offered the update. */
  softMinimumVersion: Proto.requiredString("softMinimumVersion", 3),
}));
export type AppUpdateSettings = Proto.Infer<typeof AppUpdateSettings>;

/**
 * The same expression can also arrive in the top-level faviconRegex of DesktopConfigurations. The
 * kept copy has a single flat faviconRegex and no tab object.
 */
const TabSettings = Proto.createMessage(() => ({
  faviconRegex: Proto.optionalString("faviconRegex", 1),
}));

/**
 * Both numbers are whole, so a threshold such as 12.5 percent can't be expressed.
 * DesktopConfigurations calls this object tabMemory, and the kept copy calls it
 * tabMemoryReporterSettings.
 */
export const TabMemoryReporterSettings = Proto.createMessage(() => ({
  /** In milliseconds. */
  periodicCheckTimeout: Proto.requiredInt32("periodicCheckTimeout", 1),
  thresholdMemoryChangePercent: Proto.requiredInt32("thresholdMemoryChangePercent", 2),
}));
export type TabMemoryReporterSettings = Proto.Infer<typeof TabMemoryReporterSettings>;

/**
 * The endpoint and the rate are required even when isEnabled is false, so switching telemetry off
 * doesn't allow them to be left out.
 */
export const TelemetrySettings = Proto.createMessage(() => ({
  isEnabled: Proto.requiredBoolean("isEnabled", 1),
  endpoint: Proto.requiredString("endpoint", 2),
  traceSamplingRate: Proto.requiredDouble("traceSamplingRate", 3),
}));
export type TelemetrySettings = Proto.Infer<typeof TelemetrySettings>;

/**
 * Both store addresses are required, so one message serves either platform and the application
 * picks the address that fits.
 */
export const AppStoreReviewSettings = Proto.createMessage(() => ({
  minimumPromptActivationCount: Proto.requiredInt32("minimumPromptActivationCount", 1),
  minimumDaysSinceLastPrompt: Proto.requiredInt32("minimumDaysSinceLastPrompt", 2),
  maximumPromptPerYear: Proto.requiredInt32("maximumPromptPerYear", 3),
  macAppStoreUrl: Proto.requiredString("macAppStoreUrl", 4),
  windowsMicrosoftStoreUrl: Proto.requiredString("windowsMicrosoftStoreUrl", 5),
}));
export type AppStoreReviewSettings = Proto.Infer<typeof AppStoreReviewSettings>;

/** Drops the reports of matching messages from a range of versions. */
export const ErrorMessageFilter = Proto.createMessage(() => ({
  pattern: Proto.requiredString("pattern", 1),
  fromVersion: Proto.requiredString("fromVersion", 2),
  toVersion: Proto.requiredString("toVersion", 3),
}));
export type ErrorMessageFilter = Proto.Infer<typeof ErrorMessageFilter>;

/**
 * The sampleRate belongs to the settings as a whole and not to a single filter. The versions that
 * limit a filter are in the filter itself.
 */
export const ErrorSettings = Proto.createMessage(() => ({
  errorMessageFilters: Proto.repeatedObject("errorMessageFilters", 1, ErrorMessageFilter),
  sampleRate: Proto.requiredDouble("sampleRate", 2),
}));
export type ErrorSettings = Proto.Infer<typeof ErrorSettings>;

/**
 * Not exported, since other modules reach it through LocalExportSettings.
 */
const ImageXmpMetadata = Proto.createMessage(() => ({
  fbId: Proto.requiredString("fbId", 1),
  touchType: Proto.requiredString("touchType", 2),
}));

/**
 * The whole object may be missing from a configuration, but once it is present its metadata must
 * be there with both strings.
 */
export const LocalExportSettings = Proto.createMessage(() => ({
  imageXmpMetadata: Proto.requiredObject("imageXmpMetadata", 1, ImageXmpMetadata),
}));
export type LocalExportSettings = Proto.Infer<typeof LocalExportSettings>;

/** The main process's memory in gigabytes, `from` included and `to` not. */
export const MemoryBucket = Proto.createMessage(() => ({
  from: Proto.requiredDouble("from", 1),
  to: Proto.requiredDouble("to", 2),
  sampleRate: Proto.requiredDouble("sampleRate", 3),
}));
export type MemoryBucket = Proto.Infer<typeof MemoryBucket>;

/**
 * With buckets of 0 to 2 and 2 to 4, a process that uses exactly 2 gigabytes falls into the
 * second, because the upper end is left out. Adjoining buckets should therefore share their
 * boundary value. Mind the units: the delay is in minutes and the interval in hours, while the tab
 * reporter counts in milliseconds.
 */
export const AppMemorySettings = Proto.createMessage(() => ({
  buckets: Proto.repeatedObject("buckets", 1, MemoryBucket),
  startDelayMinutes: Proto.requiredInt32("startDelayMinutes", 2),
  periodicCheckIntervalHours: Proto.requiredInt32("periodicCheckIntervalHours", 3),
}));
export type AppMemorySettings = Proto.Infer<typeof AppMemorySettings>;

export const DeeplinkPattern = Proto.createMessage(() => ({
  destination: Proto.requiredString("destination", 1),
  path: Proto.requiredString("path", 2),
}));
export type DeeplinkPattern = Proto.Infer<typeof DeeplinkPattern>;

/**
 * Wraps a single string map in a message, so that DeeplinkSettings can hold a list of such maps.
 */
const LocalizedPathSegments = Proto.createMessage(() => ({
  map: Proto.stringStringMap("map", 1),
}));

/**
 * The patterns and the localized segments are separate lists, and nothing in the message pairs an
 * entry of one with an entry of the other.
 */
export const DeeplinkSettings = Proto.createMessage(() => ({
  patterns: Proto.repeatedObject("patterns", 1, DeeplinkPattern),
  localizedPathSegments: Proto.repeatedObject("localizedPathSegments", 2, LocalizedPathSegments),
}));
export type DeeplinkSettings = Proto.Infer<typeof DeeplinkSettings>;

/**
 * The kinds of address have a list apiece, and an address may be matched by several expressions of
 * its kind. The expressions travel as plain strings, so a malformed one passes through this
 * declaration and shows up where it is compiled.
 */
export const RouteSettings = Proto.createMessage(() => ({
  designDocumentIdMatchers: Proto.repeatedString("designDocumentIdMatchers", 1),
  designEditPathMatchers: Proto.repeatedString("designEditPathMatchers", 2),
  designViewPathMatchers: Proto.repeatedString("designViewPathMatchers", 3),
  designWatchPathMatchers: Proto.repeatedString("designWatchPathMatchers", 4),
  contentIdMatchers: Proto.repeatedString("contentIdMatchers", 5),
  shortlinkUrlMatchers: Proto.repeatedString("shortlinkUrlMatchers", 6),
}));
export type RouteSettings = Proto.Infer<typeof RouteSettings>;

/**
 * The numbers put height before width and the maximum before the minimum, unlike the width-first
 * order of DesignDimensions. All four bounds are required, so a limit on one side alone can't be
 * left implicit.
 */
export const DoctypeRestriction = Proto.createMessage(() => ({
  maxHeight: Proto.requiredInt32("maxHeight", 1),
  maxWidth: Proto.requiredInt32("maxWidth", 2),
  minHeight: Proto.requiredInt32("minHeight", 3),
  minWidth: Proto.requiredInt32("minWidth", 4),
}));
export type DoctypeRestriction = Proto.Infer<typeof DoctypeRestriction>;

/**
 * Every field is optional, so an empty object is valid and a reader must cope with the absence of
 * any of them. Retention is bounded by age and by count independently: either may be given without
 * the other. The recording time is in seconds, but the retention is in days.
 */
export const RecordingSettings = Proto.createMessage(() => ({
  doctypeId: Proto.optionalString("doctypeId", 1),
  doctypeRestriction: Proto.optionalObject("doctypeRestriction", 2, DoctypeRestriction),
  maxRecordingTimeInSeconds: Proto.optionalInt32("maxRecordingTimeInSeconds", 3),
  categoryId: Proto.optionalString("categoryId", 4),
  recordingFileRetentionDays: Proto.optionalInt32("recordingFileRetentionDays", 5),
  recordingFileRetentionCount: Proto.optionalInt32("recordingFileRetentionCount", 6),
}));
export type RecordingSettings = Proto.Infer<typeof RecordingSettings>;

/**
 * A stop may come without a position, so a reader can't count on positionPercent when it lays out
 * the gradient.
 */
const GradientStop = Proto.createMessage(() => ({
  color: Proto.requiredString("color", 1),
  positionPercent: Proto.optionalDouble("positionPercent", 2),
}));

export const RemoteThemeSettings = Proto.createMessage(() => ({
  titleBarGradient: Proto.repeatedObject("titleBarGradient", 1, GradientStop),
}));
export type RemoteThemeSettings = Proto.Infer<typeof RemoteThemeSettings>;

/**
 * Only appUpdate is required. The settings from tabMemory to theme are numbered three higher here
 * than in DesktopConfiguration, for example telemetry is 10 here and 7 there, so data written in
 * one format can't be read as the other and has to be copied field by field. Numbers 2, 3, 8 and
 * 12 are not in use, and 20 is the first one past the end.
 */
export const DesktopConfigurations = Proto.createMessage(() => ({
  minimumVersion: Proto.optionalString("minimumVersion", 1),
  macAppStoreFrontUrl: Proto.optionalString("macAppStoreFrontUrl", 4),
  faviconRegex: Proto.optionalString("faviconRegex", 5),
  appUpdate: Proto.requiredObject("appUpdate", 6, AppUpdateSettings),
  tab: Proto.optionalObject("tab", 7, TabSettings),
  tabMemory: Proto.optionalObject("tabMemory", 9, TabMemoryReporterSettings),
  telemetry: Proto.optionalObject("telemetry", 10, TelemetrySettings),
  appStoreReview: Proto.optionalObject("appStoreReview", 11, AppStoreReviewSettings),
  error: Proto.optionalObject("error", 13, ErrorSettings),
  localExport: Proto.optionalObject("localExport", 14, LocalExportSettings),
  appMemory: Proto.optionalObject("appMemory", 15, AppMemorySettings),
  deeplink: Proto.optionalObject("deeplink", 16, DeeplinkSettings),
  route: Proto.optionalObject("route", 17, RouteSettings),
  recording: Proto.optionalObject("recording", 18, RecordingSettings),
  theme: Proto.optionalObject("theme", 19, RemoteThemeSettings),
}));
export type DesktopConfigurations = Proto.Infer<typeof DesktopConfigurations>;

/** The copy that is kept in the settings. */
export const DesktopConfiguration = Proto.createMessage(() => ({
  /** In milliseconds since the epoch. */
  lastUpdatedTimestamp: Proto.optionalInt64("lastUpdatedTimestamp", 2),
  faviconRegex: Proto.optionalString("faviconRegex", 3),
  tabMemoryReporterSettings: Proto.optionalObject("tabMemoryReporterSettings", 6, TabMemoryReporterSettings),
  telemetry: Proto.optionalObject("telemetry", 7, TelemetrySettings),
  appStoreReview: Proto.optionalObject("appStoreReview", 8, AppStoreReviewSettings),
  error: Proto.optionalObject("error", 10, ErrorSettings),
  localExport: Proto.optionalObject("localExport", 11, LocalExportSettings),
  appMemory: Proto.optionalObject("appMemory", 12, AppMemorySettings),
  deeplink: Proto.optionalObject("deeplink", 13, DeeplinkSettings),
  route: Proto.optionalObject("route", 14, RouteSettings),
  recording: Proto.optionalObject("recording", 15, RecordingSettings),
  theme: Proto.optionalObject("theme", 16, RemoteThemeSettings),
}));
/**
 * With every field optional, an empty copy is valid, as before the first update. It has no place
 * for appUpdate or minimumVersion, so those are available only from the server's answer. A setting
 * that is to be kept must be added to both messages.
 */
export type DesktopConfiguration = Proto.Infer<typeof DesktopConfiguration>;

/**
 * Carries no fields, so the request can't tell the server anything through its body.
 */
export const GetDesktopConfigurationsRequest = Proto.createMessage(() => ({}));
export type GetDesktopConfigurationsRequest = Proto.Infer<typeof GetDesktopConfigurationsRequest>;

/**
 * The outer config is keyed by number alone, while the fields inside it carry names too.
 */
export const GetDesktopConfigurationsResponse = Proto.createMessage(() => ({
  config: Proto.requiredObject(1, DesktopConfigurations),
}));
export type GetDesktopConfigurationsResponse = Proto.Infer<typeof GetDesktopConfigurationsResponse>;
