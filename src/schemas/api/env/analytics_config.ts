/*
 * Describes the analytics settings handed to a client: its experiment variants, locale and the
 * kind of client it counts as.
 */
import * as Proto from "#base/proto/proto.ts";

export enum AnalyticsExperience {
  NONE = 1,
  WEB,
  MOBILE_WEB,
  DESIGN_BUTTON,
  EMBED,
  PUBLIC_API,
  IPAD,
  IPHONE,
  ANDROID,
  MINI_APP,
  DESKTOP_APP,
  HARMONY,
}
/**
 * The twelve numbers pair with the twelve members by position, so EMBED is 5 in code but 4 here,
 * and PUBLIC_API is 6 but 16. A new member needs its number at the same place; unproducible
 * members keep theirs too.
 */
export const AnalyticsExperienceUtil = Proto.createEnumUtil(AnalyticsExperience, {
  numbers: [0, 1, 2, 3, 4, 16, 5, 6, 9, 13, 14, 15],
  jsonNames: true,
  unproducible: [
    AnalyticsExperience.PUBLIC_API,
    AnalyticsExperience.DESKTOP_APP,
    AnalyticsExperience.HARMONY,
  ],
});

export const GetAnalyticsConfigRequest = Proto.createMessage(() => ({}));
export type GetAnalyticsConfigRequest = Proto.Infer<typeof GetAnalyticsConfigRequest>;

export const AnalyticsConfig = Proto.createMessage(() => ({
  /** The user's variant of each experiment, by the experiment's name. */
  experiments: Proto.stringStringMap("experiments", 12),
  impl: Proto.optionalString("impl", 1),
  experience: Proto.optionalStringEnum("experience", 11, AnalyticsExperienceUtil),
  userLocale: Proto.optionalString("userLocale", 14),
}));
export type AnalyticsConfig = Proto.Infer<typeof AnalyticsConfig>;
