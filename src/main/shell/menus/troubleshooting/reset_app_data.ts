import type { App, BaseWindow } from "electron";
import { withTimeout } from "#base/async/timers.ts";
import { type Dialog, yesOrNo } from "#main/foundation/dialog.ts";
import type { SessionController } from "#main/foundation/session/session_controller.ts";
import type { PersistedStoreController } from "#main/foundation/stores/persisted_store_controller.ts";
import { HelpMenuMessages as Messages } from "#main/i18n/messages/menus.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { ResetAppDataTriggeredEvent } from "#services/analytics/events/shell_events.ts";
import type { ErrorService } from "#services/errors/error_service.ts";

interface Collaborators {
  analyticsService: Pick<AnalyticsClient, "trackImmediate">;
  app: Pick<App, "exit">;
  dialog: Pick<Dialog, "showModalMessageBoxSync">;
  errorService: Pick<ErrorService, "errorException">;
  persistedStoreController: Pick<PersistedStoreController, "clearAll">;
  relaunchApp: (() => void) | undefined;
  sessionController: Pick<SessionController, "clearStorageData">;
}

/** The longest time that the event gets to leave, while the cookies that identify it are still there. */
const ANALYTICS_GRACE_MS = 1000;

/** Signs out, empties every store and ends the process. If the session cannot be cleared, nothing else is. */
export async function confirmAndResetAppData(
  deps: Collaborators,
  window: BaseWindow | undefined,
): Promise<void> {
  const isConfirmed = deps.dialog.showModalMessageBoxSync(window, {
    type: "warning",
    title: Messages.resetAppDataConfirmationDialogTitle(),
    message: Messages.resetAppDataConfirmationDialogQuestion(),
    detail: Messages.resetAppDataConfirmationDialogAppExitDescription(),
    ...yesOrNo(
      Messages.resetAppDataConfirmationDialogConfirmButtonLabel(),
      Messages.resetAppDataConfirmationDialogCancelButtonLabel(),
    ),
  });
  if (!isConfirmed) return;

  try {
    const sent = deps.analyticsService.trackImmediate(ResetAppDataTriggeredEvent, {});
    await withTimeout(sent, ANALYTICS_GRACE_MS, () => {});
  } catch (error) {
    deps.errorService.errorException(error);
  }

  await deps.sessionController.clearStorageData();
  deps.persistedStoreController.clearAll();
  deps.relaunchApp?.();
  // An orderly quit would save the open tabs again.
  deps.app.exit();
}
