/*
 * Assembles the camera window: a channel's orders drive the presenter, the presenter changes the
 * store, and the view draws the store and tells the presenter when the picture is ready. The host
 * comes first, because the presenter needs its recording controls.
 */
import { TalkingHeadChannel } from "../channels/talking_head_channel.ts";
import type { PageContext } from "../page_context.ts";
import { installRecordingHost } from "../services/install_recording_host.ts";
import { requireTalkingHeadRecordingControls } from "../services/recording_controls.ts";
import { StudioRoot } from "../studio_root.tsx";
import { TalkingHeadCameraPresenter } from "./talking_head_camera_presenter.ts";
import { TalkingHeadCameraStore } from "./talking_head_camera_store.ts";
import { TalkingHeadCameraView } from "./talking_head_camera_view.tsx";

export async function mountTalkingHeadPage(context: PageContext): Promise<void> {
  const host = await installRecordingHost(context);
  const store = new TalkingHeadCameraStore();
  const presenter = new TalkingHeadCameraPresenter({
    recordingControls: requireTalkingHeadRecordingControls(host.recordingControls),
    store,
  });

  // The page's handler of unhandled rejections reports their failures.
  const channel = new TalkingHeadChannel();
  // Neither handler waits for the order before it, so orders can overlap. The presenter sorts that
  // out.
  channel.onCameraChange = (change) => void presenter.changeCamera(change);
  channel.onCameraOff = () => void presenter.cameraOff();

  context.content.set(() => (
    <StudioRoot>
      <TalkingHeadCameraView presenter={presenter} store={store} />
    </StudioRoot>
  ));
  // A later task, so that the work `content.set` does at once precedes the broadcast.
  setTimeout(() => void host.appHost.broadcastRenderComplete());
}
