/*
 * Puts the overlay page together. The countdown and the notifications each have their own store
 * and presenter, but share one channel and one OverlayWindow. The views watch the stores, while
 * the presenters take their orders from the channel.
 */
import type { OverlayBootstrap } from "#schemas/bootstrap/desktop_recording_bootstrap.ts";
import { OverlayMissionControlChannel } from "../channels/overlay_mission_control_channel.ts";
import type { PageContext } from "../page_context.ts";
import { installRecordingHost } from "../services/install_recording_host.ts";
import { requireOverlayRecordingControls } from "../services/recording_controls.ts";
import { StudioRoot } from "../studio_root.tsx";
import { Countdown } from "./countdown.tsx";
import { CountdownPresenter, CountdownStore } from "./countdown_presenter.ts";
import { NotificationLayer } from "./notification_layer.tsx";
import { NotificationLayerPresenter, NotificationLayerStore } from "./notification_layer_presenter.ts";
import { listNotifications } from "./notifications.ts";
import { OverlayWindow } from "./overlay_window.ts";

/** The window that covers a display, for the countdown and for what mission control has to ask. */
export async function mountOverlayPage(context: PageContext, bootstrap: OverlayBootstrap): Promise<void> {
  // Comes first, since the overlay's window controls are taken from the host.
  const host = await installRecordingHost(context);
  const overlayWindow = new OverlayWindow(requireOverlayRecordingControls(host.recordingControls));
  const channel = new OverlayMissionControlChannel();

  const countdownStore = new CountdownStore();
  const countdown = new CountdownPresenter({ channel, overlayWindow, store: countdownStore });

  const notifications = listNotifications(bootstrap.maxRecordingTimeInSeconds);
  const store = new NotificationLayerStore();
  const presenter = new NotificationLayerPresenter({ channel, overlayWindow, store });

  context.content.set(() => (
    <StudioRoot>
      <Countdown store={countdownStore} />
      <NotificationLayer {...{ notifications, presenter, store }} />
    </StudioRoot>
  ));
  // Until setup has run, a countdown start has no handler from this page. Both setups therefore
  // come before the broadcast.
  presenter.setup();
  countdown.setup();
  // The timer moves the broadcast to a later task, after this function has finished. Mounting does
  // not wait for it.
  setTimeout(() => void host.appHost.broadcastRenderComplete());
}
