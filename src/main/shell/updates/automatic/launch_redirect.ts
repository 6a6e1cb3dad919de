import type { Logger } from "#base/logger.ts";
import * as Proto from "#base/proto/proto.ts";
import type { Clock } from "#base/time/clock.ts";
import { PersistedMessage } from "#main/foundation/stores/persisted_message.ts";
import type { Store } from "#main/foundation/stores/store.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";

const LIFETIME_MS = 300_000;

const LaunchRedirect = Proto.createMessage(() => ({
  timestamp: Proto.requiredInt64(1),
  url: Proto.requiredString(2),
}));

const AppUpdaterState = Proto.createMessage(() => ({
  launchRedirect: Proto.optionalObject(1, LaunchRedirect),
}));

/** Carries the address that the user was at across the relaunch that installs an update. */
export class LaunchRedirectStore {
  private readonly state: PersistedMessage<Proto.Infer<typeof AppUpdaterState>>;

  constructor(
    private readonly deps: { clock: Clock; errorService: ErrorService; logger: Logger; store: Store },
  ) {
    this.state = new PersistedMessage(deps.store, AppUpdaterState);
  }

  /** A failure must not hold up the installation. */
  save(url: string): void {
    reportFailure(this.deps.errorService, () =>
      this.state.set({ launchRedirect: { timestamp: this.deps.clock.now(), url } }),
    );
  }

  /** Answers each saved address at most once, and only if the relaunch followed soon. */
  take(): string | undefined {
    const { launchRedirect } = this.state.get();
    if (!launchRedirect) return undefined;
    this.state.set({ launchRedirect: undefined });
    if (this.deps.clock.now() - launchRedirect.timestamp < LIFETIME_MS) return launchRedirect.url;
    this.deps.logger.info("Launch redirect has expired.");
    return undefined;
  }
}
