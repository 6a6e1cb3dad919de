import { withTimeout } from "#base/async/timers.ts";
import { checkExists, checkState } from "#base/preconditions.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import type { SessionController } from "#main/foundation/session/session_controller.ts";
import { RecordingMessages } from "#main/i18n/messages/recording.ts";
import type { DoctypeRestriction, RecordingSettings } from "#schemas/api/desktop/desktop_configuration.ts";
import type {
  CreateAndUploadRecordingRequest,
  VideoDimensions,
} from "#schemas/host_services/recording/recording_controls.ts";
import { toIntlLocale } from "#services/i18n/locales.ts";

export interface RecordingDesignDeps {
  logInfo(message: string): void;
  recordingSettings: Required<RecordingSettings>;
  remoteRoutes: Pick<RemoteRoutes, "getUploadAndCreateRecordingUrl">;
  sessionController: Pick<SessionController, "getCurrentUserProfile">;
  tabHostManager: {
    readonly isOwnerSignedIn: boolean;
    createMainTabHostOrRestore(): Promise<
      | {
          createTabView(request: { url: string }): string;
          focusTabView(request: { tabViewId: string }): void;
        }
      | undefined
    >;
  };
  translationLocale: string;
}

interface HandOver extends CreateAndUploadRecordingRequest {
  readonly ownerId: string;
  readonly recordingSessionId: string;
}

/** A new main window waits for its home page. Once that has taken too long, a second attempt finds the window there. */
const MAIN_WINDOW_TIMEOUT_MS = 30_000;

const TITLE_TIME_FORMAT: Intl.DateTimeFormatOptions = {
  year: "numeric",
  month: "short",
  day: "numeric",
  hour: "numeric",
  minute: "numeric",
  second: "numeric",
};

/** Opens the editor tab that fetches a saved recording and makes a design of it, for its owner and nobody else. */
export async function openRecordingDesign(
  deps: RecordingDesignDeps,
  { ownerId, recordingId, recordingSessionId, videoDimensions }: HandOver,
): Promise<void> {
  const { logInfo, recordingSettings, remoteRoutes, sessionController, translationLocale } = deps;
  const tabHost = await bringUpMainWindow(deps);
  // After the wait, during which the user may change. It also leaves the owner a window in which to sign in.
  checkState(
    sessionController.getCurrentUserProfile()?.userId === ownerId,
    "The user who made the recording is not signed in.",
  );
  // The new tab would be put away with the others, and return to whoever they belong to.
  checkState(deps.tabHostManager.isOwnerSignedIn, "The main window still holds another account's tabs.");

  const { categoryId, doctypeId, doctypeRestriction } = recordingSettings;
  const time = new Intl.DateTimeFormat(toIntlLocale(translationLocale), TITLE_TIME_FORMAT).format();
  const url = remoteRoutes.getUploadAndCreateRecordingUrl({
    ...clampToDoctypeRestriction(videoDimensions, doctypeRestriction),
    analyticsCorrelationId: recordingSessionId,
    categoryId,
    doctypeId,
    recordingId,
    title: RecordingMessages.designTitle(time),
  });
  logInfo(`New design create url ${url}`);
  tabHost.focusTabView({ tabViewId: tabHost.createTabView({ url }) });
}

async function bringUpMainWindow({ tabHostManager }: RecordingDesignDeps) {
  const tabHost = await withTimeout(
    tabHostManager.createMainTabHostOrRestore(),
    MAIN_WINDOW_TIMEOUT_MS,
    () => {
      throw new Error("The main window was not ready for the recording in time.");
    },
  );
  return checkExists(tabHost, "The main window was closed before the recording could open in it.");
}

/** The nearest size that a design may have. It keeps the video's shape as far as the limits allow. */
export function clampToDoctypeRestriction(
  { height, width }: VideoDimensions,
  { maxHeight, maxWidth, minHeight, minWidth }: DoctypeRestriction,
): VideoDimensions {
  function scale(from: number, to: number): void {
    // A side of 0 has no shape to keep.
    if (from === 0) return;
    height = Math.round(height * (to / from));
    width = Math.round(width * (to / from));
  }

  if (height > maxHeight) scale(height, maxHeight);
  if (width > maxWidth) scale(width, maxWidth);
  if (height < minHeight) scale(height, minHeight);
  if (width < minWidth) scale(width, minWidth);
  return {
    height: Math.min(Math.max(height, minHeight), maxHeight),
    width: Math.min(Math.max(width, minWidth), maxWidth),
  };
}
