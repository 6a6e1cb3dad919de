import { OnDemandWindow } from "./on_demand_window.ts";
import type { StudioWindowDeps } from "./studio_window.ts";

export interface OverlayArgs {
  maxRecordingTimeInSeconds: number;
}

/** Covers a whole display with the countdown or a notification. */
export class OverlayImpl extends OnDemandWindow<StudioWindowDeps & OverlayArgs> {
  readonly name = "Overlay";

  async show({ displayId }: { displayId: number }): Promise<void> {
    const { logInfo, window } = this.deps;
    await this.loaded;
    window.setBounds(this.displayOrPrimary(displayId).bounds);
    window.show();
    logInfo(`Window shown on display ${displayId}.`);
  }

  protected pageArgs() {
    const { maxRecordingTimeInSeconds, recordingSessionId } = this.deps;
    return { mode: "overlay", maxRecordingTimeInSeconds, recordingSessionId } as const;
  }
}
