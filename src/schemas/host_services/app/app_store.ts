/*
 * Declares the traffic about app stores in both directions. A page calls AppStoreService to
 * suggest a review prompt or to report an action, and the guest service carries the request to
 * draw the prompt to the window chrome. Neither request to the host returns data, so a page cannot
 * learn from the reply whether a prompt was shown.
 */
import * as Proto from "#base/proto/proto.ts";
import { declareHostService, declareService, Empty, optionalMethod, requiredMethod } from "../declaration.ts";

export enum AppStoreAction {
  DESIGN_OPENED = 1,
  ENTERPRISE_SUBSCRIPTION,
  PRO_TRIAL,
  SIGNUP,
  SUBSCRIPTION,
}
export const AppStoreActionUtil = Proto.createEnumUtil(AppStoreAction, { jsonNames: true });

export const MaybePromptReviewRequest = Proto.createMessage(() => ({ source: Proto.optionalString(1) }));
export type MaybePromptReviewRequest = Proto.Infer<typeof MaybePromptReviewRequest>;

/**
 * `action` is required and limited to the enum, so a new goal needs a new AppStoreAction member
 * first. Adding it at the end keeps the values of the existing members.
 */
export const TrackRequest = Proto.createMessage(() => ({
  action: Proto.requiredStringEnum(1, AppStoreActionUtil),
}));
export type TrackRequest = Proto.Infer<typeof TrackRequest>;

/** Review prompts and conversion goals, in builds that come from a store. */
export const AppStoreService = declareHostService(
  "AppStoreService",
  { key: "appStore", tag: 79 },
  {
    maybePromptReview: requiredMethod(2, MaybePromptReviewRequest, Empty),
    track: optionalMethod(3, TrackRequest, Empty),
  },
);

/**
 * `storeUrl` is required, so whoever asks for the prompt must already know the store address; the
 * correlation id may be left out.
 */
export const ShowAppReviewPromptRequest = Proto.createMessage(() => ({
  analyticsCorrelationId: Proto.optionalString(1),
  storeUrl: Proto.requiredString(2),
}));
export type ShowAppReviewPromptRequest = Proto.Infer<typeof ShowAppReviewPromptRequest>;

/** Served by the window chrome, which draws the review prompt. */
export const GuestAppStoreService = declareService("GuestAppStoreService", {
  showAppReviewPrompt: requiredMethod(2, ShowAppReviewPromptRequest, Empty),
});
