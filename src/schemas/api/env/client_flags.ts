/*
 * Defines two ways of delivering feature flags to a client. The older shape is a map from flag
 * name to a value tagged with its kind, so new flags need no change to the schema. The V3 shape
 * has a message with named fields for each platform, and the request may name one platform to
 * select. A flag added to a V3 message must therefore be declared here before typed code can read
 * it.
 */
import * as Proto from "#base/proto/proto.ts";

/**
 * The values 1 to 4 are also the numbers of the matching fields in GetClientFlagsV3Response:
 * DESKTOP is 2 and so is desktopFlags. Append new platforms at the end to keep the two in step.
 */
export enum ClientPlatform {
  ANDROID = 1,
  DESKTOP,
  IOS,
  HARMONY,
}
export const ClientPlatformUtil = Proto.createEnumUtil(ClientPlatform, { jsonNames: true });

/**
 * The type field decides which alternative applies, so check it before using value. Number 1 can
 * serve for value in all of them because a flag holds just one alternative. The kinds are finer
 * than the TypeScript types: FLOAT_VALUE and DOUBLE_VALUE both hold a double, STRING_VALUE and
 * ENUM_VALUE both hold a string, and only the tag tells them apart.
 */
export const ClientFlagValue = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "BOOL_VALUE"), value: Proto.requiredBoolean(1) },
  { type: Proto.constantString(2, "INT_VALUE"), value: Proto.requiredInt32(1) },
  { type: Proto.constantString(3, "LONG_VALUE"), value: Proto.requiredInt64(1) },
  { type: Proto.constantString(4, "FLOAT_VALUE"), value: Proto.requiredDouble(1) },
  { type: Proto.constantString(5, "DOUBLE_VALUE"), value: Proto.requiredDouble(1) },
  { type: Proto.constantString(6, "STRING_VALUE"), value: Proto.requiredString(1) },
  { type: Proto.constantString(7, "ENUM_VALUE"), value: Proto.requiredString(1) },
]);
export type ClientFlagValue = Proto.Infer<typeof ClientFlagValue>;

/** A text is the lowest application version for which the feature is on. */
export const DesktopClientFlags = Proto.createMessage(() => ({
  enableCreateDesignMenuEditExistingMinimumVersion: Proto.optionalString(2),
  enableDragTabBetweenWindowMinimumVersion: Proto.optionalString(4),
  enableHostRpc2MinimumVersion: Proto.optionalString(5),
  enableAppUpdater2MinimumVersion: Proto.optionalString(6),
  enableAppUpdater4MinimumVersion: Proto.optionalString(7),
  enableAppUpdater3MinimumVersion: Proto.optionalString(8),
  enableRecentDownloadsManagerMinimumVersion: Proto.optionalString(9),
  enableCompleteTeamSwitchRpcsMinimumVersion: Proto.optionalString(10),
  enableSequenceViewerNavigation: Proto.optionalString(11),
  enableCompleteUserSwitchRpcsMinimumVersion: Proto.optionalString(12),
  enableAppLocaleAndProfileLocaleSyncMinimumVersion: Proto.optionalString(13),
  enableTitleBarHighContrastSupportMinimumVersion: Proto.optionalString(14),
  enableAppUpdater5MinimumVersion: Proto.optionalString(15),
  enableExtendedHardwareReportingMinimumVersion: Proto.optionalString(16),
  enableAppUpdaterOnUnsupportedMacMinimumVersion: Proto.optionalString(17),
  enableAppStoreReviewPromptMinimumVersion: Proto.optionalString(18),
  enableTabMemoryChangedAnalyticsEventMinimumVersion: Proto.optionalString(19),
  enableTelemetryRemoteExportMinimumVersion: Proto.optionalString(20),
  enableNetworkDiagnosticsHelperMinimumVersion: Proto.optionalString(21),
  enableTabThumbnailMinimumVersion: Proto.optionalString(22),
  enableKnowledgePagesMinimumVersion: Proto.optionalString(23),
  enableKnowledgePagesMinimumVersion2: Proto.optionalString(24),
  enablePquCookieUserInfoMigrationMinimumVersion: Proto.optionalString(25),
  enableTabSwitchedAnalyticsEventMinimumVersion: Proto.optionalString(26),
  enableOfflineModeMenuItemMinimumVersion: Proto.optionalString(27),
  enableMetadataInLocallyExportedImagesMinimumVersion: Proto.optionalString(28),
  enableAutomaticDisablingGpuAccelerationForProblematicDevices: Proto.optionalString(29),
  enableAppMemoryProfilerMinimumVersion: Proto.optionalString(30),
  enableStagedRefactorCodeFinal: Proto.optionalString(31),
  enableIndexedDbUsageInAnalyticsMinimumVersion: Proto.optionalString(32),
  enableUrgentTabDiscardingMinimumVersion: Proto.optionalString(33),
  enableAppUpdater6MinimumVersion: Proto.optionalString(34),
  enableAppUpdaterUseBetaChannelMinimumVersion: Proto.optionalString(35),
  enableRecordingMinimumVersion: Proto.optionalString(36),
  tabThumbnailHoverTimeoutMs: Proto.optionalInt32(37),
  enableLocalExportMinimumVersion: Proto.optionalString(38),
  enableProactiveTabDiscardingMinimumVersion: Proto.optionalString(39),
  tabMaxInactiveMinutesOn2048MbOrLess: Proto.optionalInt32(43),
  tabMaxInactiveMinutesOn4009MbOrLess: Proto.optionalInt32(44),
  tabMaxInactiveMinutesOn6144MbOrLess: Proto.optionalInt32(45),
  tabMaxInactiveMinutesOn8192MbOrLess: Proto.optionalInt32(46),
  tabMaxInactiveMinutesOn10240MbOrLess: Proto.optionalInt32(47),
  tabMaxInactiveMinutesOn12288MbOrLess: Proto.optionalInt32(48),
  tabMaxInactiveMinutesOn16384MbOrLess: Proto.optionalInt32(49),
  tabMaxInactiveMinutesOn32768MbOrLess: Proto.optionalInt32(50),
  tabMaxInactiveMinutesOnMoreThan32768Mb: Proto.optionalInt32(51),
  enableBaseWindowInAppWindowMinimumVersion: Proto.optionalString(52),
  enableMultipleAttachedTabViewsOnWindowsMinimumVersion: Proto.optionalString(54),
  enableDesignCreationModalMinimumVersion: Proto.optionalString(55),
  enableHostToGuestApiMigrationToChannelRpcMinimumVersion: Proto.optionalString(56),
  enablePageBeforeUnloadCheckBeforeTabCloseMinimumVersion: Proto.optionalString(57),
  enableTabDiscardingIconMinimumVersion: Proto.optionalString(58),
  enableTabMultiSelectMinimumVersion: Proto.optionalString(59),
  enableUniqueDesignTabMinimumVersion: Proto.optionalString(60),
  enableTabGroupingMinimumVersion: Proto.optionalString(61),
  enableHostDrivenNativeNotificationMinimumVersion: Proto.optionalString(62),
  enableTabViewRefactoringMinimumVersion: Proto.optionalString(63),
  enableHomeTabColorChangeMinimumVersion: Proto.optionalString(64),
  enablePreloadEditorShellMinimumVersion: Proto.optionalString(65),
  enableEncryptionFixInLocalPersistedStores: Proto.optionalString(66),
  enableGpuInfoReportingOnWindowsMinimumVersion: Proto.optionalString(67),
  enableWindowsUpdateVerificationFixMinimumVersion: Proto.optionalString(68),
  enableGpuInfoReportingOnMacMinimumVersion: Proto.optionalString(69),
  enableRobustTabRestorationMinimumVersion: Proto.optionalString(70),
  enableBatchDownloadMinimumVersion: Proto.optionalString(71),
  enableAnalyticsUuidv7EventIdMinimumVersion: Proto.optionalString(72),
  enableWebFileSystemAccessApiMinimumVersion: Proto.optionalString(73),
}));
/**
 * Some version texts lack the MinimumVersion ending, such as enableSequenceViewerNavigation, so go
 * by the declared type and not by the name. The integer fields are not versions: they are the
 * thumbnail hover timeout and the inactivity limits by memory size. Those tiers are named by upper
 * bound: a machine with 6000 MB is above 4009 and so belongs to the 6144 field, number 45, while
 * anything above 32768 belongs to number 51. Each tier is optional, so a reader needs a fallback.
 */
export type DesktopClientFlags = Proto.Infer<typeof DesktopClientFlags>;

/** The desktop never asks for the flags of the mobile clients, so it need not know their fields. */
export const AndroidClientFlags = Proto.createMessage(() => ({}));
export type AndroidClientFlags = Proto.Infer<typeof AndroidClientFlags>;

/**
 * Has no fields but must exist, because GetClientFlagsV3Response declares iosFlags with this type.
 */
export const IosClientFlags = Proto.createMessage(() => ({}));
export type IosClientFlags = Proto.Infer<typeof IosClientFlags>;

/**
 * Unlike the desktop message, which holds version texts, this one mixes a boolean with integer
 * build numbers. A missing build number is a case of its own and should not be read as build 0,
 * which would let every build pass a minimum check.
 */
export const HarmonyClientFlags = Proto.createMessage(() => ({
  enableTestFeatureBoolFlag: Proto.optionalBoolean(1),
  enableTestFeatureBuildNumber: Proto.optionalInt32(2),
  enableInAppReviewBuildNumber: Proto.optionalInt32(3),
}));
export type HarmonyClientFlags = Proto.Infer<typeof HarmonyClientFlags>;

/**
 * Has no fields, so a caller cannot narrow the answer to one platform as it can with
 * GetClientFlagsV3Request.
 */
export const GetClientFlagsRequest = Proto.createMessage(() => ({}));
export type GetClientFlagsRequest = Proto.Infer<typeof GetClientFlagsRequest>;

/**
 * The keys are plain strings that the compiler cannot check. A lookup may find nothing, and a
 * value that is found still has to be narrowed by its type.
 */
export const GetClientFlagsResponse = Proto.createMessage(() => ({
  flags: Proto.stringObjectMap(1, ClientFlagValue),
}));
export type GetClientFlagsResponse = Proto.Infer<typeof GetClientFlagsResponse>;

/**
 * Takes at most one platform, unlike GetClientConfigRequest, whose projection is a list.
 */
export const GetClientFlagsV3Request = Proto.createMessage(() => ({
  projection: Proto.optionalStringEnum(1, ClientPlatformUtil),
}));
export type GetClientFlagsV3Request = Proto.Infer<typeof GetClientFlagsV3Request>;

/**
 * The platforms are separate optional fields and not alternatives of a oneof, so the type permits
 * none or several at once. Read the field of the platform that was asked for and handle its
 * absence.
 */
export const GetClientFlagsV3Response = Proto.createMessage(() => ({
  androidFlags: Proto.optionalObject(1, AndroidClientFlags),
  desktopFlags: Proto.optionalObject(2, DesktopClientFlags),
  iosFlags: Proto.optionalObject(3, IosClientFlags),
  harmonyFlags: Proto.optionalObject(4, HarmonyClientFlags),
}));
export type GetClientFlagsV3Response = Proto.Infer<typeof GetClientFlagsV3Response>;
