/*
 * Carries out camera orders by opening a stream, swapping it into the store and then placing the
 * window. The store's stream is the one in use, and it is stopped when another state replaces it.
 */
import { runInAction } from "mobx";
import { openCameraStream, stopLiveTracks } from "../media/device_streams.ts";
import type { TalkingHeadRecordingControls } from "../services/recording_controls.ts";
import type { CameraState, TalkingHeadCameraStore } from "./talking_head_camera_store.ts";

/** Does as mission control says. A camera is slow to open, so an order may overtake another: the last one counts. */
export class TalkingHeadCameraPresenter {
  private lastOrder = 0;

  constructor(
    private readonly deps: { recordingControls: TalkingHeadRecordingControls; store: TalkingHeadCameraStore },
  ) {}

  async changeCamera({ cameraId, displayId }: { cameraId: string; displayId: number }): Promise<void> {
    // Counted even when no camera needs opening: with "front" on, an order for "rear" and then one
    // for "front" must still discard the late "rear" stream.
    const order = ++this.lastOrder;
    const { state } = this.deps.store;
    if (state.type === "no_camera" || state.cameraId !== cameraId) {
      const stream = await openCameraStream(cameraId);
      // If order 1 is still opening when order 2 arrives, 1 differs from 2 and the stream is
      // stopped here, since the store never held it.
      if (order !== this.lastOrder) return stopLiveTracks(stream);
      this.replaceCamera({ type: "streaming", cameraId, stream, visible: false });
    }
    await this.deps.recordingControls.showTalkingHead({ displayId });
  }

  async cameraOff(): Promise<void> {
    this.lastOrder++;
    this.replaceCamera({ type: "no_camera" });
    await this.deps.recordingControls.hideTalkingHead();
  }

  markVisible(): void {
    const { state } = this.deps.store;
    if (state.type === "streaming" && !state.visible) this.setState({ ...state, visible: true });
  }

  private replaceCamera(next: CameraState): void {
    const { state } = this.deps.store;
    if (state.type === "streaming") stopLiveTracks(state.stream);
    this.setState(next);
  }

  private setState(state: CameraState): void {
    runInAction(() => {
      this.deps.store.state = state;
    });
  }
}
