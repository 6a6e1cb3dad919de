import { reaction, when } from "mobx";
import { delay } from "#base/async/timers.ts";
import type { Clock } from "#base/time/clock.ts";
import type { SessionController } from "#main/foundation/session/session_controller.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { AppClosedEvent } from "#services/analytics/events/lifecycle_events.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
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
  quitApp(): void;
  recordingController: { readonly isStudioOpen: boolean } | undefined;
  sessionController: Pick<SessionController, "on">;
}

/** What follows from windows closing, designs opening and users changing, for as long as the process lives. */
export function installTabReactions(deps: Deps): void {
  const { crossTabHostTabManager: manager, crossTabHostTabStore: store, sessionController } = deps;
  reaction(
    () => store.tabHostCount,
    (count) => {
      if (count === 0) void handleLastWindowClosed(deps);
    },
  );
  sessionController.on("active-user-cookie-changed", () => manager.handleActiveUserChanged());
  reaction(
    () => store.currentOpenContents,
    () => manager.removeCurrentOpenContentsFromClosedTabsHistory(),
  );
}

async function handleLastWindowClosed({
  analyticsService,
  appBootstrap,
  clock,
  crossTabHostTabStore,
  errorService,
  quitApp,
  recordingController,
}: Deps): Promise<void> {
  const openedAt = crossTabHostTabStore.lastMainTabHostCreated;
  try {
    analyticsService.track(AppClosedEvent, {
      duration: openedAt === undefined ? undefined : clock.now() - openedAt,
    });
  } catch (error) {
    // Otherwise the process would stay behind without a window.
    errorService.errorException(error);
  }
  if (!appBootstrap.enableAppQuitWhenNoOpenWindow) return;

  // The studio may hold the only copy of a recording, and brings a main window back to hand it over.
  const hasWindowAgain = () => crossTabHostTabStore.tabHostCount > 0;
  await when(() => hasWindowAgain() || !recordingController?.isStudioOpen);
  await delay(QUIT_DELAY_MS);
  if (!hasWindowAgain() && !recordingController?.isStudioOpen) quitApp();
}
