/*
 * Turns calls from the studio's frames into changes of one HarnessState, which the view observes
 * to show, hide and size those frames. Window controls replace single fields through update. A
 * recording passes through two calls in a fixed order: saveRecording stores its blob, then
 * createAndUploadRecording replaces that entry with one that has a download URL.
 */
import { runInAction } from "mobx";
import type { Observable } from "rxjs";
import { checkExists, checkState } from "#base/preconditions.ts";
import type { Empty, Server } from "#schemas/host_services/declaration.ts";
import type {
  CreateAndUploadRecordingRequest,
  ExpandMissionControlResponse,
  RecordingControlsService,
  ResizeMissionControlRequest,
} from "#schemas/host_services/recording/recording_controls.ts";
import type { SaveRecordingRequest } from "../fakes/harness_service.ts";
import { SilentScreenStream } from "../fakes/silent_screen_stream.ts";
import type { HarnessState } from "./harness_state.ts";

/**
 * Pixels added to mission control's height while its menus are open, and also the threshold that
 * tells an expanded frame from a plain one.
 */
const MENU_HEADROOM = 240;

/** Does to frames what the application does to windows. */
export class HarnessRecordingControlsServiceServer implements Server<typeof RecordingControlsService> {
  private readonly screens = new SilentScreenStream();

  constructor(private readonly state: HarnessState) {}

  setMaxRecordingTime(seconds: number): void {
    this.update({ maxRecordingTimeInSeconds: seconds });
  }

  openStudio(): void {
    this.update({ isStudioOpen: true });
  }

  /** The next studio's frames start hidden, as new windows would. */
  closeRecordingStudio(): void {
    this.update({ isStudioOpen: false, isOverlayVisible: false, isTalkingHeadVisible: false });
  }

  showOverlay(): void {
    this.update({ isOverlayVisible: true });
  }

  hideOverlay(): void {
    this.update({ isOverlayVisible: false });
  }

  showTalkingHead(): void {
    this.update({ isTalkingHeadVisible: true });
  }

  hideTalkingHead(): void {
    this.update({ isTalkingHeadVisible: false });
  }

  resizeMissionControl({ height, width }: ResizeMissionControlRequest): void {
    const size = this.state.missionControlSize;
    // A dimension left out of the request keeps its present value. The size is replaced as a whole
    // because the state observes the reference, not the fields within.
    this.update({ missionControlSize: { height: height ?? size.height, width: width ?? size.width } });
  }

  expandMissionControlForOverlays(): ExpandMissionControlResponse {
    const { height } = this.state.missionControlSize;
    // The initial height of 50 becomes 290. A repeated call finds 290, which is not under 240, and
    // adds nothing.
    if (height < MENU_HEADROOM) this.resizeMissionControl({ height: height + MENU_HEADROOM });
    return { isAbove: false };
  }

  restoreMissionControlSize(): void {
    const { height } = this.state.missionControlSize;
    // Undoes the expansion, 290 back to 50. A height of 240 or less has nothing to take away, so
    // restoring without expanding first leaves it alone.
    if (height > MENU_HEADROOM) this.resizeMissionControl({ height: height - MENU_HEADROOM });
  }

  connectScreen(_request: Empty, fromPage: Observable<Empty>): Observable<never> {
    return this.screens.connect(fromPage);
  }

  saveRecording({ blob, recordingId }: SaveRecordingRequest): boolean {
    // Copied, because the blob was made by a frame that is about to go.
    const copy = new Blob([blob], { type: blob.type });
    // Saving again under the same id replaces the earlier entry, even one that was already
    // uploaded.
    runInAction(() =>
      this.state.recordings.set(recordingId, { state: "saveRecording", recordingId, blob: copy }),
    );
    return true;
  }

  createAndUploadRecording({ recordingId }: CreateAndUploadRecordingRequest): void {
    const { recordings } = this.state;
    const saved = checkExists(recordings.get(recordingId), "Expected recording to exist from saveRecording");
    // A second upload of the same id stops here, since the first one has already changed the
    // entry's state. The check also narrows the type, so that the blob can be read below.
    checkState(saved.state === "saveRecording", "Expected recording to be in savedRecording state");
    // The new entry no longer holds the blob itself: the object URL keeps it reachable until it is
    // revoked or the page goes away.
    runInAction(() =>
      recordings.set(recordingId, {
        state: "createAndUploadRecording",
        recordingId,
        objectUrl: URL.createObjectURL(saved.blob),
        createdAt: new Date(),
        sizeInBytes: saved.blob.size,
      }),
    );
  }

  private update(changes: Partial<HarnessState>): void {
    // Assigning inside one action lets observers see several changes at once, such as the three
    // that closing the studio makes.
    runInAction(() => Object.assign(this.state, changes));
  }
}
