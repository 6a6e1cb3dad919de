// The configuration of the service's mobile clients, which share the environment API with the desktop.
import * as Proto from "#base/proto/proto.ts";

/** Each member selects one section of `ClientConfig`. */
export enum ClientConfigProjection {
  /**
   * Later members count up from this one, so FONT_SIZE is 11. Each value equals the number of the
   * matching field in ClientConfig, for example BRAZE and brazeConfig are both 6. Inserting a
   * member in the middle would shift the ones after it and break that match, so append instead.
   */
  ANDROID_VERSIONS = 1,
  IOS_VERSIONS,
  DEEP_LINKS,
  ANDROID_REVIEW_PROMPT,
  IOS_REVIEW_PROMPT,
  BRAZE,
  ANDROID_PARTNER_DEVICES,
  GETUI,
  SORVI_RESIZE,
  PARTNER_PLANS,
  FONT_SIZE,
}
export const ClientConfigProjectionUtil = Proto.createEnumUtil(ClientConfigProjection, {
  jsonNames: true,
  unproducible: [ClientConfigProjection.FONT_SIZE],
});

export enum DeepLinkDestination {
  LOGIN = 1,
  HOME,
  EDITOR,
  VIEWER,
  SETTINGS,
}
export const DeepLinkDestinationUtil = Proto.createEnumUtil(DeepLinkDestination, { jsonNames: true });

/**
 * Every limit is optional, so a reader has to cope with a soft minimum without a hard one and the
 * reverse. Nothing here makes the soft build the higher of the two.
 */
export const AndroidVersionsConfig = Proto.createMessage(() => ({
  softMinimumBuild: Proto.optionalInt32("softMinimumBuild", 1),
  hardMinimumBuild: Proto.optionalInt32("hardMinimumBuild", 2),
  minimumOsVersion: Proto.optionalString("minimumOsVersion", 3),
  minimumApiLevel: Proto.optionalInt32("minimumApiLevel", 4),
}));
export type AndroidVersionsConfig = Proto.Infer<typeof AndroidVersionsConfig>;

export const IosVersionsConfig = Proto.createMessage(() => ({
  softMinimumBuild: Proto.optionalInt32("softMinimumBuild", 1),
  hardMinimumBuild: Proto.optionalInt32("hardMinimumBuild", 2),
}));
export type IosVersionsConfig = Proto.Infer<typeof IosVersionsConfig>;

/**
 * Only the path is required. A pattern may name a destination, a destinationScreen, both or
 * neither, so code that follows a link needs a case for a pattern without a target.
 */
export const DeepLinkPattern = Proto.createMessage(() => ({
  path: Proto.requiredString("path", 1),
  parameterKeys: Proto.repeatedString("parameterKeys", 2),
  destination: Proto.optionalStringEnum("destination", 3, DeepLinkDestinationUtil),
  destinationScreen: Proto.optionalString("destinationScreen", 5),
}));
export type DeepLinkPattern = Proto.Infer<typeof DeepLinkPattern>;

/**
 * Wraps the list in a message because the map in DeepLinksConfig holds one object per key, not a
 * list. PartnerDevices and PrepaidPlans exist for the same reason.
 */
export const DeepLinkPatterns = Proto.createMessage(() => ({
  patterns: Proto.repeatedObject("patterns", 1, DeepLinkPattern),
}));
export type DeepLinkPatterns = Proto.Infer<typeof DeepLinkPatterns>;

export const DeepLinksConfig = Proto.createMessage(() => ({
  patterns: Proto.stringObjectMap("patterns", 1, DeepLinkPatterns),
}));
export type DeepLinksConfig = Proto.Infer<typeof DeepLinksConfig>;

/**
 * Serves both androidReviewPromptConfig and iosReviewPromptConfig in ClientConfig, so a change
 * here affects both platforms. The two thresholds must be present, while the list of event names
 * may be empty.
 */
export const ReviewPromptConfig = Proto.createMessage(() => ({
  minimumActivationEventsCount: Proto.requiredInt32("minimumActivationEventsCount", 1),
  minimumDaysSinceLastPrompt: Proto.requiredInt32("minimumDaysSinceLastPrompt", 2),
  activationEventNames: Proto.repeatedString("activationEventNames", 3),
}));
export type ReviewPromptConfig = Proto.Infer<typeof ReviewPromptConfig>;

export const BrazeConfig = Proto.createMessage(() => ({
  analyticsEventAllowlist: Proto.repeatedString("analyticsEventAllowlist", 1),
}));
export type BrazeConfig = Proto.Infer<typeof BrazeConfig>;

export const PartnerDevice = Proto.createMessage(() => ({
  model: Proto.optionalString("model", 1),
}));
export type PartnerDevice = Proto.Infer<typeof PartnerDevice>;

export const PartnerDevices = Proto.createMessage(() => ({
  partnerDevices: Proto.repeatedObject("partnerDevices", 1, PartnerDevice),
}));
export type PartnerDevices = Proto.Infer<typeof PartnerDevices>;

export const AndroidPartnerDevicesConfig = Proto.createMessage(() => ({
  partnerDeviceMap: Proto.stringObjectMap("partnerDeviceMap", 1, PartnerDevices),
}));
export type AndroidPartnerDevicesConfig = Proto.Infer<typeof AndroidPartnerDevicesConfig>;

/** A tree of property names. */
export interface GetuiAnalyticsNode {
  /**
   * A leaf is a node whose map is empty. The path a, b is stored as a root whose map has "a",
   * leading to a node whose map has "b", leading to a node with an empty map.
   */
  readonly properties: ReadonlyMap<string, GetuiAnalyticsNode>;
}
/**
 * The message refers to itself, which works because the reference sits inside a function that is
 * run only after the constant is set. The interface is written by hand and the constant annotated
 * with it, since TypeScript cannot infer a type from an initializer that refers back to itself.
 */
export const GetuiAnalyticsNode: Proto.MessageType<GetuiAnalyticsNode> = Proto.createMessage(() => ({
  properties: Proto.stringObjectMap("properties", 1, GetuiAnalyticsNode),
}));

/**
 * Carries an allowlist as JSON text and a tree of nodes side by side. The text is required but
 * declared as a plain string, so its content is not checked by this message; whoever reads it must
 * parse it and handle failure.
 */
export const GetuiConfig = Proto.createMessage(() => ({
  analyticsAllowlistJson: Proto.requiredString("analyticsAllowlistJson", 1),
  analytics: Proto.stringObjectMap("analytics", 3, GetuiAnalyticsNode),
}));
export type GetuiConfig = Proto.Infer<typeof GetuiConfig>;

/**
 * The version is text here, unlike the integer versions of design revisions. Width and height are
 * optional independently of each other, so check both before computing a ratio.
 */
export const SorviResizeDocType = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  version: Proto.requiredString("version", 2),
  width: Proto.optionalDouble("width", 3),
  height: Proto.optionalDouble("height", 4),
  name: Proto.optionalString("name", 5),
}));
export type SorviResizeDocType = Proto.Infer<typeof SorviResizeDocType>;

export const SorviResizeConfig = Proto.createMessage(() => ({
  docTypeMapping: Proto.stringObjectMap("docTypeMapping", 1, SorviResizeDocType),
}));
export type SorviResizeConfig = Proto.Infer<typeof SorviResizeConfig>;

export const PrepaidPlan = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
}));
export type PrepaidPlan = Proto.Infer<typeof PrepaidPlan>;

export const PrepaidPlans = Proto.createMessage(() => ({
  prepaidPlans: Proto.repeatedObject("prepaidPlans", 1, PrepaidPlan),
}));
export type PrepaidPlans = Proto.Infer<typeof PrepaidPlans>;

/**
 * The default is optional too: a key that is missing from partnerPlans may find no defaultPlans to
 * fall back on. A PrepaidPlans object that is present can still hold an empty list.
 */
export const PartnerPlansConfig = Proto.createMessage(() => ({
  partnerPlans: Proto.stringObjectMap("partnerPlans", 1, PrepaidPlans),
  defaultPlans: Proto.optionalObject("defaultPlans", 2, PrepaidPlans),
}));
export type PartnerPlansConfig = Proto.Infer<typeof PartnerPlansConfig>;

export const FontSizeConfig = Proto.createMessage(() => ({
  baseFontSizeScale: Proto.requiredDouble("baseFontSizeScale", 1),
}));
export type FontSizeConfig = Proto.Infer<typeof FontSizeConfig>;

/**
 * The projection is a list, so one request can select several sections, for example DEEP_LINKS and
 * GETUI together.
 */
export const GetClientConfigRequest = Proto.createMessage(() => ({
  projection: Proto.repeatedStringEnum(1, ClientConfigProjectionUtil),
  clientUserAgent: Proto.optionalString(2),
}));
export type GetClientConfigRequest = Proto.Infer<typeof GetClientConfigRequest>;

/**
 * Every section is optional, so test for it before use even when its projection was requested. A
 * new section needs a field here and a member with the same value in ClientConfigProjection.
 */
export const ClientConfig = Proto.createMessage(() => ({
  androidVersionsConfig: Proto.optionalObject(1, AndroidVersionsConfig),
  iosVersionsConfig: Proto.optionalObject(2, IosVersionsConfig),
  deepLinksConfig: Proto.optionalObject(3, DeepLinksConfig),
  androidReviewPromptConfig: Proto.optionalObject(4, ReviewPromptConfig),
  iosReviewPromptConfig: Proto.optionalObject(5, ReviewPromptConfig),
  brazeConfig: Proto.optionalObject(6, BrazeConfig),
  androidPartnerDevicesConfig: Proto.optionalObject(7, AndroidPartnerDevicesConfig),
  getuiConfig: Proto.optionalObject(8, GetuiConfig),
  sorviResizeConfig: Proto.optionalObject(9, SorviResizeConfig),
  partnerPlansConfig: Proto.optionalObject(10, PartnerPlansConfig),
  fontSizeConfig: Proto.optionalObject(11, FontSizeConfig),
}));
export type ClientConfig = Proto.Infer<typeof ClientConfig>;
