/*
 * Maps each feedback tone to a background and an icon colour, which two small lookups hand out as
 * strings for use in dynamic styles.
 */
import { color } from "#ui/base/tokens/color.stylex.ts";

/**
 * The keys define `FeedbackTone`, so a new entry widens that type by itself. A subtle tone differs
 * from its strong counterpart in the background alone; the icon colour is the same, so both must
 * be changed together.
 */
const FEEDBACK_COLORS = {
  feedbackCritical: { background: color.feedbackCritical, icon: color.actionCriticalHover },
  feedbackCriticalSubtle: { background: color.feedbackCriticalSubtle, icon: color.actionCriticalHover },
  feedbackHint: { background: color.feedbackHint, icon: "#8a9cf5" },
  feedbackHintSubtle: { background: color.feedbackHintSubtle, icon: "#8a9cf5" },
  feedbackInfo: { background: color.feedbackInfo, icon: "#3D8BFF" },
  feedbackInfoSubtle: { background: color.feedbackInfoSubtle, icon: "#3D8BFF" },
  feedbackOverlay: { background: color.feedbackOverlay, icon: color.actionContrastHover },
  feedbackPositive: { background: color.feedbackPositive, icon: "#36A138" },
  feedbackPositiveSubtle: { background: color.feedbackPositiveSubtle, icon: "#36A138" },
  feedbackWarn: { background: color.feedbackWarn, icon: "#D17600" },
  feedbackWarnSubtle: { background: color.feedbackWarnSubtle, icon: "#D17600" },
  neutral: { background: color.neutralStrong, icon: color.contentSubtlest },
};

export type FeedbackTone = keyof typeof FEEDBACK_COLORS;

export const feedbackBackgroundColor = (tone: FeedbackTone): string => FEEDBACK_COLORS[tone].background;
export const feedbackIconColor = (tone: FeedbackTone): string => FEEDBACK_COLORS[tone].icon;
