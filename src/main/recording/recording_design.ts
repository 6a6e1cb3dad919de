import { checkExists } from "#base/preconditions.ts";
import type { Clock } from "#base/time/clock.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import { RecordingMessages } from "#main/i18n/messages/recording.ts";
import type { DoctypeRestriction, RecordingSettings } from "#schemas/api/desktop/desktop_configuration.ts";
import type {
  CreateAndUploadRecordingRequest,
  VideoDimensions,
} from "#schemas/host_services/recording/recording_controls.ts";

export interface RecordingDesignDeps {
  clock: Pick<Clock, "now">;
  logInfo(message: string): void;
  recordingSettings: Required<RecordingSettings>;
  remoteRoutes: Pick<RemoteRoutes, "getUploadAndCreateRecordingUrl">;
  tabHostManager: {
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

const TITLE_TIME_FORMAT: Intl.DateTimeFormatOptions = {
  year: "numeric",
  month: "short",
  day: "numeric",
  hour: "numeric",
  minute: "numeric",
  second: "numeric",
};

/** Opens the editor tab that fetches a saved recording and makes a design of it. */
export async function openRecordingDesign(
  { clock, logInfo, recordingSettings, remoteRoutes, tabHostManager, translationLocale }: RecordingDesignDeps,
  {
    recordingId,
    recordingSessionId,
    videoDimensions,
  }: CreateAndUploadRecordingRequest & { recordingSessionId: string },
): Promise<void> {
  const tabHost = checkExists(
    await tabHostManager.createMainTabHostOrRestore(),
    "The main window was closed before the recording could open in it.",
  );
  const { categoryId, doctypeId, doctypeRestriction } = recordingSettings;
  const time = new Intl.DateTimeFormat(translationLocale, TITLE_TIME_FORMAT).format(clock.now());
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
