// Options for publishing a design as a website.

import * as Proto from "#base/proto/proto.ts";

/**
 * Each variant is one kind of site. The body is a function so that the shared fields can be built
 * once and can refer to messages declared further down.
 */
export const WebsiteFormat = Proto.createOneof("type", () => {
  // Shared fields use 11 to 16 and a variant's own fields start at 31, so spreading them together
  // causes no clash. A new shared field needs a number that is free in all five variants.
  const common = {
    favicon: Proto.optionalObject(11, WebsiteMediaRef),
    shareImage: Proto.optionalObject(12, WebsiteMediaRef),
    locale: Proto.requiredString(13),
    googleAnalyticsId: Proto.optionalString(14),
    analytics: Proto.repeatedObject(15, WebsiteAnalyticsTracker),
    cookieBanner: Proto.optionalObject(16, WebsiteCookieBanner),
  };
  // The same field can have different numbers in different variants: enableNavigation is 32 under
  // SCROLLING but 31 under MULTI_PAGE, where SCROLLING has enableReflow. Do not move these two
  // fields into the shared set without allowing for that.
  return [
    {
      type: Proto.constantString(1, "SCROLLING"),
      ...common,
      enableReflow: Proto.requiredBoolean(31),
      enableNavigation: Proto.requiredBoolean(32),
      navigationStyle: Proto.optionalObject(33, WebsiteNavigationStyle),
    },
    { type: Proto.constantString(2, "RESPONSIVE"), ...common },
    { type: Proto.constantString(3, "PRESENTATION"), ...common },
    { type: Proto.constantString(4, "VIDEO"), ...common },
    {
      type: Proto.constantString(5, "MULTI_PAGE"),
      ...common,
      enableNavigation: Proto.requiredBoolean(31),
      navigationStyle: Proto.optionalObject(32, WebsiteNavigationStyle),
      pages: Proto.repeatedObject(33, WebsitePage),
    },
  ];
});
export type WebsiteFormat = Proto.Infer<typeof WebsiteFormat>;

/**
 * One page of a MULTI_PAGE site. It has its own optional shareImage, separate from the site's, and
 * its numbers are its own too: 11 is pageId here but favicon in WebsiteFormat.
 */
export const WebsitePage = Proto.createOneof("type", () => {
  const common = {
    pageId: Proto.requiredString(11),
    pagePath: Proto.optionalString(12),
    pageTitle: Proto.optionalString(15),
    pageDescription: Proto.optionalString(13),
    shareImage: Proto.optionalObject(14, WebsiteMediaRef),
  };
  return [
    {
      type: Proto.constantString(1, "SCROLLING"),
      ...common,
      reflow: Proto.optionalObject(31, WebsitePageReflow),
      frame: Proto.optionalObject(32, WebsitePageFrame),
    },
  ];
});
export type WebsitePage = Proto.Infer<typeof WebsitePage>;

export const WebsitePageFrame = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "ROUNDED_CORNERS_FRAME"),
    frameMaxWidth: Proto.requiredInt32(1),
    frameStartBreakpoint: Proto.requiredInt32(2),
    frameMaxWidthOverride: Proto.optionalObject(3, WebsiteFrameWidthOverride),
  },
]);
export type WebsitePageFrame = Proto.Infer<typeof WebsitePageFrame>;

/**
 * Both numbers are required, so an override is either a complete pair of breakpoint and width or
 * left out altogether.
 */
export const WebsiteFrameWidthOverride = Proto.createMessage(() => ({
  breakpoint: Proto.requiredInt32(1),
  maxWidth: Proto.requiredInt32(2),
}));
export type WebsiteFrameWidthOverride = Proto.Infer<typeof WebsiteFrameWidthOverride>;

/**
 * Wrapping the boolean in a message gives a page three states: no reflow object, reflow switched
 * off, and reflow switched on.
 */
export const WebsitePageReflow = Proto.createMessage(() => ({ enableReflow: Proto.requiredBoolean(1) }));
export type WebsitePageReflow = Proto.Infer<typeof WebsitePageReflow>;

export const WebsiteNavigationStyle = Proto.createMessage(() => ({
  primaryFont: Proto.optionalString(1),
  primaryColor: Proto.optionalString(2),
  secondaryColor: Proto.optionalString(3),
}));
export type WebsiteNavigationStyle = Proto.Infer<typeof WebsiteNavigationStyle>;

/**
 * The version is required beside the id, so a reference names one particular version of the media.
 */
export const WebsiteMediaRef = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  version: Proto.requiredInt32(2),
}));
export type WebsiteMediaRef = Proto.Infer<typeof WebsiteMediaRef>;

/**
 * The switch itself is optional, so a banner object being present does not prove that the banner
 * is enabled; check enableCookieBanner as well.
 */
export const WebsiteCookieBanner = Proto.createMessage(() => ({
  enableCookieBanner: Proto.optionalBoolean(1),
  position: Proto.optionalStringEnum(2, CookieBannerPositionUtil),
  primaryColor: Proto.optionalString(3),
  secondaryColor: Proto.optionalString(4),
  enablePersistentSetting: Proto.optionalBoolean(5),
  linkToPolicy: Proto.optionalString(6),
}));
export type WebsiteCookieBanner = Proto.Infer<typeof WebsiteCookieBanner>;

/**
 * The numbers list has one entry for each of the two values and starts at 0. Adding a value means
 * raising the count and extending the list together.
 */
export const CookieBannerPositionUtil = Proto.createEnumUtil(2, { numbers: [0, 1] });
export type CookieBannerPosition = Proto.Infer<typeof CookieBannerPositionUtil>;

/**
 * A Google Analytics id can reach a site by two routes: a tracker in this list, or the separate
 * googleAnalyticsId field of WebsiteFormat. For DYNAMICS_365 all five settings are required, so a
 * partly configured tracker does not fit the schema.
 */
export const WebsiteAnalyticsTracker = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "GOOGLE_ANALYTICS"), measurementId: Proto.requiredString(31) },
  {
    type: Proto.constantString(2, "DYNAMICS_365"),
    ingestionKey: Proto.requiredString(32),
    orgId: Proto.requiredString(33),
    orgTenantId: Proto.requiredString(34),
    orgGeo: Proto.requiredString(35),
    scriptSrc: Proto.requiredString(36),
  },
]);
export type WebsiteAnalyticsTracker = Proto.Infer<typeof WebsiteAnalyticsTracker>;
