/*
 * Brings up the mission control window: it installs the host, gathers the services, builds the
 * recording control and renders the bar. From then on events drive the page. Device and screen
 * changes reach the stores once setup has run, while closing the window and quitting the
 * application both go to the presenter, which can refuse while a recording is held. A render
 * failure is reported and then closes the studio.
 */
import type { ErrorInfo } from "react";
import { Subject } from "rxjs";
import type { MissionControlBootstrap } from "#schemas/bootstrap/desktop_recording_bootstrap.ts";
import type { AppHostEventReply } from "#schemas/host_services/app/app_host.ts";
import { OverlayNotificationKind } from "../channels/messages.ts";
import { MissionControlOverlayChannel } from "../channels/mission_control_overlay_channel.ts";
import type { PageContext } from "../page_context.ts";
import { getDesktopMedia } from "../recorder/capture_stream.ts";
import { createSaveRecording } from "../recorder/save_recording.ts";
import { RenderFailureBoundary } from "../render_failure_boundary.tsx";
import { installRecordingHost } from "../services/install_recording_host.ts";
import { installStudioAnalytics } from "../services/install_studio_analytics.ts";
import { requireMissionControlRecordingControls } from "../services/recording_controls.ts";
import type { RecordingHost } from "../services/recording_host.ts";
import { StudioRoot } from "../studio_root.tsx";
import { createRecordingControl, type MissionControlServices } from "./create_recording_control.ts";
import { MediaDeviceChoiceStore } from "./devices/media_device_choice_store.ts";
import type { RecordingControlPresenter } from "./recording_control_presenter.ts";
import { ControlBar } from "./views/control_bar.tsx";

export async function mountMissionControlPage(
  context: PageContext,
  bootstrap: MissionControlBootstrap,
): Promise<void> {
  // The token is part of the page's address, which goes into every error report.
  context.errorService.setSensitiveStrings(
    new Map([["RECORDING_API_AUTH_TOKEN", bootstrap.recordingApiAuthToken]]),
  );

  const host = await installRecordingHost(context, { streamLibrary: Subject });
  const services = await installMissionControlServices(context, bootstrap, host);
  const control = createRecordingControl(bootstrap, services);

  context.content.set(() => (
    <StudioRoot>
      <RenderFailureBoundary onError={(error, info) => void closeAfterRenderFailure(services, error, info)}>
        <ControlBar control={control} />
      </RenderFailureBoundary>
    </StudioRoot>
  ));
  control.setup();
  // With no recording held the window may go at once. Otherwise the unload is cancelled, and the
  // presenter closes the studio itself if the user discards the recording.
  window.addEventListener("beforeunload", (event) => {
    if (!control.presenter.requestClose()) event.preventDefault();
  });
  answerQuits(host, control.presenter);
  // Runs in a later task, so the content has been set and the listeners attached before the host
  // is told.
  setTimeout(() => void host.appHost.broadcastRenderComplete());
}

/** The application asks before it quits. */
function answerQuits({ appHost }: RecordingHost, presenter: RecordingControlPresenter): void {
  const replies = new Subject<AppHostEventReply>();
  // On a host without connectEvents the whole chain is skipped, and nothing subscribes.
  appHost.connectEvents?.(replies).subscribe(async ({ id }) => {
    // The id ties the reply to its event. The answer is inverted: when requestQuit gives false
    // because a recording is still held, defaultPrevented is true.
    replies.next({ serverMessageId: id, defaultPrevented: !(await presenter.requestQuit()) });
  });
}

async function installMissionControlServices(
  context: PageContext,
  bootstrap: MissionControlBootstrap,
  host: RecordingHost,
): Promise<MissionControlServices> {
  // The module with the fakes is imported only when the mode is something other than REAL.
  const capture =
    host.mode === "REAL"
      ? {
          getDisplayMedia: getDesktopMedia,
          saveRecording: createSaveRecording(bootstrap, context.errorService),
        }
      : (await import("../fakes/fake_capture.ts")).createFakeCapture(host);
  return {
    ...capture,
    analyticsClient: installStudioAnalytics(context, host),
    channel: new MissionControlOverlayChannel(),
    choices: new MediaDeviceChoiceStore(window),
    errorService: context.errorService,
    recordingControls: requireMissionControlRecordingControls(host.recordingControls),
    recordingSessionId: context.recordingSessionId,
  };
}

async function closeAfterRenderFailure(
  { channel, errorService, recordingControls }: MissionControlServices,
  error: unknown,
  info: ErrorInfo,
): Promise<void> {
  errorService.errorException(error, { extra: new Map(Object.entries(info)) });
  // The overlay hears of the failure before the studio closes, and closing waits until this call
  // has resolved.
  await channel.ask(OverlayNotificationKind.MISSION_CONTROL_FAILED);
  await recordingControls.closeRecordingStudio();
}
