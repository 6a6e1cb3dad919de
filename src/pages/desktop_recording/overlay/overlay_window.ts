/*
 * Passes showing and hiding on to the recording controls, and keeps a set of the types in need of
 * the window to decide whether it may go.
 */
import type { OverlayKind } from "#schemas/host_services/recording/recording_controls.ts";
import type { OverlayRecordingControls } from "../services/recording_controls.ts";

/** The countdown and the notifications share one window, which goes only when neither needs it. */
export class OverlayWindow {
  /**
   * Holds types, not counts, so one `hide` undoes several calls of `show` for the same type.
   */
  private readonly shownFor = new Set<OverlayKind["type"]>();

  constructor(
    private readonly recordingControls: Pick<OverlayRecordingControls, "hideOverlay" | "showOverlay">,
  ) {}

  async show(kind: OverlayKind): Promise<void> {
    // Added before the wait, so that a `hide` for the other type in the meantime leaves the window
    // up.
    this.shownFor.add(kind.type);
    try {
      await this.recordingControls.showOverlay(kind);
    } catch (error) {
      this.shownFor.delete(kind.type);
      throw error;
    }
  }

  async hide(type: OverlayKind["type"]): Promise<void> {
    this.shownFor.delete(type);
    if (this.shownFor.size === 0) await this.recordingControls.hideOverlay();
  }
}
