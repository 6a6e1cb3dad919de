import { compareStructural, reaction } from "mobx";
import * as Proto from "#base/proto/proto.ts";
import { PersistedMessage } from "#main/foundation/stores/persisted_message.ts";
import type { Store } from "#main/foundation/stores/store.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";

/** The write waits for the disk, so it stays out of the tab switch that causes it. */
const WRITE_DELAY_MS = 250;

const CrashAnalyticsContext = Proto.createMessage(() => ({
  isInForeground: Proto.optionalBoolean(1),
  focusedTabNavigationCorrelationId: Proto.optionalString(2),
  focusedTabPageName: Proto.optionalString(3),
}));

/** What a run writes down as it goes, so that the next one can report its crash. */
const CrashInfo = Proto.createMessage(() => ({
  analyticsContext: Proto.optionalObject(1, CrashAnalyticsContext),
  /** Dumps that appeared while the application kept running, and so are no crashes of it. */
  potentialDumpWithoutCrashingMinidumps: Proto.repeatedString(2),
}));
type CrashInfo = Proto.Infer<typeof CrashInfo>;

/** The application does not need its crash record, so a write that fails is reported and no more. */
export class CrashInfoStore extends PersistedMessage<CrashInfo> {
  constructor(
    store: Store,
    private readonly errorService: Pick<ErrorService, "errorException">,
  ) {
    super(store, CrashInfo);
  }

  override set(partial: Partial<CrashInfo>): void {
    reportFailure(this.errorService, () => super.set(partial));
  }
}

/** Keeps on disk what the user is looking at. The tabs' context holds more, and those changes cost no write. */
export function keepCrashContext({
  crashInfoStore,
  crossTabHostTabStore,
}: {
  crashInfoStore: CrashInfoStore;
  crossTabHostTabStore: { readonly analyticsContext: Proto.Infer<typeof CrashAnalyticsContext> };
}): void {
  reaction(
    () => CrashAnalyticsContext.create(crossTabHostTabStore.analyticsContext),
    (analyticsContext) => crashInfoStore.set({ analyticsContext }),
    { equals: compareStructural, delay: WRITE_DELAY_MS },
  );
}
