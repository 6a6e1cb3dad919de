import { compareStructural, reaction } from "mobx";
import * as Proto from "#base/proto/proto.ts";
import type { PersistedMessage } from "#main/foundation/stores/persisted_message.ts";

/** The write waits for the disk, so it stays out of the tab switch that causes it. */
const WRITE_DELAY_MS = 250;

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

/** Keeps on disk what the user is looking at. The tabs' context holds more, and those changes cost no write. */
export function keepCrashContext({
  crashInfoStore,
  crossTabHostTabStore,
}: {
  crashInfoStore: PersistedMessage<CrashInfo>;
  crossTabHostTabStore: { readonly analyticsContext: Proto.Infer<typeof CrashAnalyticsContext> };
}): void {
  reaction(
    () => CrashAnalyticsContext.create(crossTabHostTabStore.analyticsContext),
    (analyticsContext) => crashInfoStore.set({ analyticsContext }),
    { equals: compareStructural, delay: WRITE_DELAY_MS },
  );
}
