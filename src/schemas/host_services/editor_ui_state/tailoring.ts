/*
 * Declares the schemas for the greetings, prompts and guided exercises a user may meet on entering
 * the editor. Three tagged unions name an onboarding variant or an exercise, and the closing
 * message reaches each of them through an optional group. Most other settings are plain switches,
 * some that enable and some that disable, with no rule here for which wins when they conflict.
 */
import * as Proto from "#base/proto/proto.ts";
import { optionalRecord } from "./optional_record.ts";

/**
 * The tags go from 1 straight to 4, so they cannot be worked out from position. Only the photo
 * editor case has a second level, and there `subVariant` is required: that variant cannot be named
 * without also saying which kind.
 */
export const OnboardingVariant = Proto.createOneof("variant", () => [
  {
    variant: Proto.constantString(1, "PHOTO_EDITOR_ONBOARDING_VARIANT"),
    subVariant: Proto.requiredStringEnum(1, Proto.createEnumUtil(5)),
  },
  { variant: Proto.constantString(4, "BACKGROUND_REMOVER_ONBOARDING_VARIANT") },
  { variant: Proto.constantString(5, "RESUME_ONBOARDING_VARIANT") },
  { variant: Proto.constantString(6, "LOGO_ONBOARDING_VARIANT") },
]);
/**
 * Carried by `mediaUpload`, where it is optional, so an upload can be described without any
 * onboarding variant.
 */
export type OnboardingVariant = Proto.Infer<typeof OnboardingVariant>;

/**
 * Tags start at 51 and are listed out of order, with a gap between 66 and 71. Compare a new one
 * with every entry; the last line holds 72 although 77 is already taken further up.
 */
export const TutorialExercise = Proto.createOneof("type", () => [
  { type: Proto.constantString(52, "ADVANCED_SORVI_WRITE") },
  { type: Proto.constantString(63, "SORVI_ERASE") },
  { type: Proto.constantString(58, "PHOTO_TO_MOCKUP") },
  { type: Proto.constantString(64, "REMOVE_BACKGROUND_FROM_PHOTO") },
  { type: Proto.constantString(54, "ADVANCED_ANIMATIONS") },
  { type: Proto.constantString(56, "POLLS_AND_QUIZZES") },
  { type: Proto.constantString(76, "ANIMATION_LIBRARY") },
  { type: Proto.constantString(60, "PRESENTATION_PHOTO_AND_VIDEO_ANIMATIONS") },
  { type: Proto.constantString(59, "NEW_CHART_TYPES") },
  { type: Proto.constantString(57, "NEW_INTERACTIVE_CHART_TYPES") },
  { type: Proto.constantString(66, "AUDIO_ALIGN") },
  { type: Proto.constantString(65, "REMOVE_BACKGROUND_FROM_VIDEO") },
  { type: Proto.constantString(55, "VIDEO_CAPTIONS") },
  { type: Proto.constantString(61, "WEBSITE_POLLS_AND_QUIZZES") },
  { type: Proto.constantString(53, "SORVI_WRITE_SUMMARY") },
  { type: Proto.constantString(62, "RESIZE_AND_SORVI_SWITCH") },
  { type: Proto.constantString(51, "WHITEBOARD_SORTING") },
  { type: Proto.constantString(77, "PREMIUM_GRAPHICS") },
  { type: Proto.constantString(71, "REUSABLE_TEMPLATES") },
  { type: Proto.constantString(72, "SCHEDULE_POSTS") },
]);
/**
 * A bare number does not identify an exercise without its union: 51 is `WHITEBOARD_SORTING` here,
 * but `ADVANCED_ANIMATIONS` in `FeatureActionExercise`, while the entry of that name here is 54.
 */
export type TutorialExercise = Proto.Infer<typeof TutorialExercise>;

/** Numbered apart from `TutorialExercise`, although it has an exercise of the same name. */
export const FeatureActionExercise = Proto.createOneof("type", () => [
  { type: Proto.constantString(51, "ADVANCED_ANIMATIONS") },
]);
/**
 * Has a single case today but is still a union, so a further exercise can be added without
 * changing the shape of `featureActionExercise`.
 */
export type FeatureActionExercise = Proto.Infer<typeof FeatureActionExercise>;

/** The tooltips, welcomes and tutorials that greet the user in the editor. */
export const TailoringUiState = Proto.createMessage(() => ({
  enableMarketingSeoTooltipFlow: Proto.optionalBoolean(1),
  disableTooltips: Proto.optionalBoolean(2),
  disableContextualNudges: Proto.optionalBoolean(18),
  enableWelcomeDialog: Proto.optionalBoolean(3),
  postUpgradeWelcome: optionalRecord(8, {
    enableConfetti: Proto.requiredBoolean(1),
    showWelcomeToast: Proto.requiredBoolean(2),
    variant: Proto.optionalStringEnum(4, Proto.createEnumUtil(3, { numbers: [2, 3, 4], unproducible: [1] })),
  }),
  disableAnonymousUserWelcomeTooltip: Proto.optionalBoolean(21),
  disablePopups: Proto.optionalBoolean(22),
  enableAuthDialogOnLoad: Proto.requiredBoolean(5),
  disableOnLoadAllUsersAuthDialog: Proto.requiredBoolean(25),
  selectDesignTitleTextOnLoad: Proto.optionalBoolean(26),
  mediaUpload: optionalRecord(4, {
    mediaId: Proto.optionalString(1),
    anonToken: Proto.optionalString(2),
    onboardingVariant: Proto.optionalObject(4, OnboardingVariant),
  }),
  nextDesignFromTemplateTooltip: optionalRecord(12, { localisedQuery: Proto.requiredString(1) }),
  welcomeBanner: optionalRecord(9, {
    welcomeBannerVariant: Proto.requiredStringEnum(
      1,
      Proto.createEnumUtil(5, { unproducible: [1, 2, 3, 4, 5] }),
    ),
  }),
  enableTeamsB2bOnboardingTooltipTour: Proto.optionalBoolean(19),
  tutorial: optionalRecord(17, { exercise: Proto.optionalObject(1, TutorialExercise) }),
  lessonViewBanner: optionalRecord(20, {
    containingSequencedFolderId: Proto.optionalString(1),
    activityId: Proto.optionalString(2),
    generatedActivityJobId: Proto.optionalString(3),
  }),
  featureActionExercise: optionalRecord(24, { exercise: Proto.optionalObject(1, FeatureActionExercise) }),
  lessonLibrary: optionalRecord(27, {
    readyToTeachTemplateId: Proto.optionalString(1),
    activityDraftId: Proto.optionalString(2),
    activityCategory: Proto.optionalString(3),
  }),
  fromPrintStore: Proto.optionalBoolean(28),
  autoFocusOnListingsTab: Proto.optionalBoolean(29),
}));
/**
 * An empty object is not a complete value here: `enableAuthDialogOnLoad` and
 * `disableOnLoadAllUsersAuthDialog` are required at the top level, so whoever builds this state
 * must decide both. In `postUpgradeWelcome.variant`, the enum numbers are 2, 3 and 4 while
 * `unproducible` lists 1, so that entry is not one of the numbers and the two lists must be read
 * separately.
 */
export type TailoringUiState = Proto.Infer<typeof TailoringUiState>;
