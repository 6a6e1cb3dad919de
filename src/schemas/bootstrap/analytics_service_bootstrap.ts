/*
 * Describes, as message schemas, the settings from which a page's analytics client starts.
 * AnalyticsServiceBootstrap is the root: its `impl` picks one of four variants, and all four carry
 * the same common fields for events, consent and build. The product variant adds plugin records
 * and feature switches, and the consent variant holds a complete product record inside itself. A
 * reader therefore checks `impl` first and only then reads what belongs to that variant.
 */
import * as Proto from "#base/proto/proto.ts";

export const AnalyticsUserProperties = Proto.createMessage(() => ({
  experience: Proto.requiredString(27),
}));
/**
 * Shares its name with the schema constant. TypeScript keeps types and values apart, so one import
 * brings both, and the type follows when a field of the schema changes.
 */
export type AnalyticsUserProperties = Proto.Infer<typeof AnalyticsUserProperties>;

/**
 * The field numbers do not follow the source order: organizationId is 37 and stands between 31 and
 * 34, while 36 is not used. No two fields here share a number, so compare a new one with the whole
 * list.
 */
export const AnalyticsEventProperties = Proto.createMessage(() => ({
  experience: Proto.requiredString(27),
  countryCode: Proto.optionalString(28),
  locale: Proto.requiredString(29),
  cohort: Proto.optionalInt32(30),
  brandId: Proto.optionalString(31),
  organizationId: Proto.optionalString(37),
  userId: Proto.optionalString(34),
  experienceBrand: Proto.optionalString(32),
  externalAppPlatform: Proto.optionalString(33),
  deviceId: Proto.optionalString(35),
}));
export type AnalyticsEventProperties = Proto.Infer<typeof AnalyticsEventProperties>;

/**
 * The build context may be left out as a whole, but once it is present it needs both version and
 * releaseName.
 */
export const AnalyticsBuildContext = Proto.createMessage(() => ({
  variant: Proto.optionalString(1),
  version: Proto.requiredString(2),
  releaseName: Proto.requiredString(3),
  deploymentGroup: Proto.optionalString(4),
}));
export type AnalyticsBuildContext = Proto.Infer<typeof AnalyticsBuildContext>;

export const GtmPluginConfig = Proto.createMessage(() => ({
  containerId: Proto.requiredString(1),
  enableFirstPartyGtmDomain: Proto.requiredBoolean(2),
}));
export type GtmPluginConfig = Proto.Infer<typeof GtmPluginConfig>;

export const OptimizelyApiPluginConfig = Proto.createMessage(() => ({
  accountId: Proto.requiredString(1),
  projectId: Proto.requiredString(2),
}));
export type OptimizelyApiPluginConfig = Proto.Infer<typeof OptimizelyApiPluginConfig>;

export const BaiduTrackerPluginConfig = Proto.createMessage(() => ({
  apiKey: Proto.requiredString(1),
}));
export type BaiduTrackerPluginConfig = Proto.Infer<typeof BaiduTrackerPluginConfig>;

/**
 * Has no fields, so its presence is all that it says: an empty record under getuiPlugin is enough
 * to have the plugin loaded, and leaving the record out is the way to turn it off.
 */
export const GetuiPluginConfig = Proto.createMessage(() => ({}));
export type GetuiPluginConfig = Proto.Infer<typeof GetuiPluginConfig>;

export const AdSignalEnrichmentPluginConfig = Proto.createMessage(() => ({}));
export type AdSignalEnrichmentPluginConfig = Proto.Infer<typeof AdSignalEnrichmentPluginConfig>;

/** A plugin is loaded only when its record is present. */
export const AnalyticsPluginsConfig = Proto.createMessage(() => ({
  gtmPluginConfig: Proto.optionalObject(2, GtmPluginConfig),
  optimizelyApiPluginConfig: Proto.optionalObject(4, OptimizelyApiPluginConfig),
  baiduTrackerPluginConfig: Proto.optionalObject(6, BaiduTrackerPluginConfig),
  getuiPlugin: Proto.optionalObject(7, GetuiPluginConfig),
  adSignalEnrichmentPluginConfig: Proto.optionalObject(8, AdSignalEnrichmentPluginConfig),
}));
export type AnalyticsPluginsConfig = Proto.Infer<typeof AnalyticsPluginsConfig>;

/**
 * Each call builds new field descriptors, so the variants that spread them share none. The numbers
 * 3 to 21 belong to this set, and a variant's own fields start above it. As eventProperties is
 * required, even a NOOP record must supply an experience and a locale.
 */
const commonFields = () => ({
  userProperties: Proto.optionalObject(3, AnalyticsUserProperties),
  eventProperties: Proto.requiredObject(4, AnalyticsEventProperties),
  experiments: Proto.stringStringMap(5),
  appName: Proto.optionalString(9),
  initialConsent: Proto.repeatedInt32(16),
  targetingConsent: Proto.repeatedInt32(17),
  enableConsentInLocalstorage: Proto.requiredBoolean(18),
  disableIndexedDbUsageInElectron: Proto.optionalBoolean(19),
  pageLoadTraceId: Proto.optionalString(20),
  buildContext: Proto.optionalObject(21, AnalyticsBuildContext),
});

/**
 * Used twice: as a variant of its own and as the productAnalytics record of the consent variant. A
 * field written after the spread replaces a common field of the same name without an error, so new
 * names must differ from those in commonFields.
 */
export const ProductAnalyticsBootstrap = Proto.createMessage(() => ({
  impl: Proto.constantString(14, "PRODUCT_ANALYTICS"),
  ...commonFields(),
  plugins: Proto.optionalObject(32, AnalyticsPluginsConfig),
  kivoDeviceContextRetryCount: Proto.optionalInt32(36),
  enableSensorsDataPropertyConflictResolution: Proto.requiredBoolean(37),
  kivoIncludeFiredFromWebviewProperty: Proto.requiredBoolean(40),
  enableLeadershipReconnection: Proto.requiredBoolean(45),
  enableBufferDispatcherCircuitBreaker: Proto.requiredBoolean(47),
  enableUuidv7EventId: Proto.requiredBoolean(51),
  enableTelemetryContextTrackEvents: Proto.requiredBoolean(52),
}));
export type ProductAnalyticsBootstrap = Proto.Infer<typeof ProductAnalyticsBootstrap>;

/** Which analytics client a page builds, and what it knows of the user. */
export const AnalyticsServiceBootstrap = Proto.createOneof("impl", () => [
  { impl: Proto.constantString(2, "CONSOLE"), ...commonFields() },
  { impl: Proto.constantString(8, "NOOP"), ...commonFields() },
  ProductAnalyticsBootstrap,
  {
    impl: Proto.constantString(15, "PRODUCT_ANALYTICS_WITH_CONSENT"),
    ...commonFields(),
    productAnalytics: Proto.requiredObject(27, ProductAnalyticsBootstrap),
  },
]);
/**
 * With "PRODUCT_ANALYTICS_WITH_CONSENT" the common fields occur twice, once beside `impl` and once
 * inside productAnalytics. The schema does not tie the two sets together, so whoever builds the
 * record has to fill in both.
 */
export type AnalyticsServiceBootstrap = Proto.Infer<typeof AnalyticsServiceBootstrap>;
