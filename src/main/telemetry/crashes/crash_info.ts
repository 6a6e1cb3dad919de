import * as Proto from "#base/proto/proto.ts";

const CrashAnalyticsContext = Proto.createMessage(() => ({
  isInForeground: Proto.optionalBoolean(1),
  focusedTabNavigationCorrelationId: Proto.optionalString(2),
  focusedTabPageName: Proto.optionalString(3),
}));

/** What a run writes down as it goes, so that the next one can report its crash. */
export const CrashInfo = Proto.createMessage(() => ({
  analyticsContext: Proto.optionalObject(1, CrashAnalyticsContext),
  /** Dumps that appeared while the application kept running, and so are no crashes of it. */
  potentialDumpWithoutCrashingMinidumps: Proto.repeatedString(2),
}));
export type CrashInfo = Proto.Infer<typeof CrashInfo>;
