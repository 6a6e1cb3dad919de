/*
 * Turns changes in the tab hosts store, and one session event, into follow-up work: tracking a
 * close, quitting the app, handing on a user change and pruning the closed tabs history. The
 * store-driven parts are MobX reactions, whose effects wait for the watched value to change, so
 * installing them has no immediate effect. Their disposers are not kept, so a second installation
 * would double the work.
 */
import { reaction } from "mobx";
import { startTimeout } from "#base/async/timers.ts";
import type { Clock } from "#base/time/clock.ts";
import type { SessionController } from "#main/foundation/session/session_controller.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { AppClosedEvent } from "#services/analytics/events/lifecycle_events.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import type { TabHostManager } from "./tab_host_manager.ts";
import type { TabHostsStore } from "./tab_hosts_store.ts";

/** Time for the last analytics event to leave before the process does. */
const QUIT_DELAY_MS = 100;

interface Deps {
  analyticsService: Pick<AnalyticsClient, "track">;
  appBootstrap: { enableAppQuitWhenNoOpenWindow: boolean };
  clock: Clock;
  crossTabHostTabManager: TabHostManager;
  crossTabHostTabStore: TabHostsStore;
  errorService: Pick<ErrorService, "errorException">;
  /** Observable. Whether something goes on that closing the last window must not cut short. */
  isBusyWithoutTabs(): boolean;
  quitApp(): void;
  sessionController: Pick<SessionController, "on">;
}

/** What follows from windows closing, designs opening and users changing, for as long as the process lives. */
export function installTabReactions(deps: Deps): void {
  const {
    crossTabHostTabManager: manager,
    crossTabHostTabStore: store,
    errorService,
    sessionController,
  } = deps;
  reaction(
    () => store.tabHostCount,
    (count) => {
      if (count === 0) reportFailure(errorService, () => trackClosed(deps));
    },
  );
  if (deps.appBootstrap.enableAppQuitWhenNoOpenWindow) quitOnceUnused(deps);
  sessionController.on("active-user-cookie-changed", (...change) =>
    manager.handleActiveUserChanged(...change),
  );
  reaction(
    () => store.currentOpenContents,
    () => manager.removeCurrentOpenContentsFromClosedTabsHistory(),
  );
}

function trackClosed({ analyticsService, clock, crossTabHostTabStore }: Deps): void {
  const openedAt = crossTabHostTabStore.lastMainTabHostCreated;
  // Opened at 1,000 and closed at 61,000 gives a duration of 60,000. Without a recorded opening
  // the event still goes out, with no duration.
  analyticsService.track(AppClosedEvent, {
    duration: openedAt === undefined ? undefined : clock.now() - openedAt,
  });
}

function quitOnceUnused({ crossTabHostTabStore, isBusyWithoutTabs, quitApp }: Deps): void {
  // With work going on, closing the last window leaves this true. It turns false when that work
  // ends, and the quit follows then.
  const isInUse = () => crossTabHostTabStore.tabHostCount > 0 || isBusyWithoutTabs();
  const quitIfUnused = () => {
    if (!isInUse()) quitApp();
  };
  // This runs on a flip in either direction, so the timer asks again: a window opened within the
  // delay keeps the process alive.
  reaction(isInUse, () => startTimeout(quitIfUnused, QUIT_DELAY_MS));
}
