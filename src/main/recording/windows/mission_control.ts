import type { Size } from "electron";
import type { InitialScreenSource } from "#schemas/bootstrap/desktop_recording_bootstrap.ts";
import { StudioWindow, type StudioWindowDeps } from "./studio_window.ts";

export interface MissionControlArgs {
  maxRecordingTimeInSeconds: number;
  recordingApiAuthToken: string;
  saveRecordingUrl: string;
}

/** The room under the bar that its menus and tooltips open into. */
const HEADROOM_PX = 240;
const BOTTOM_MARGIN_PX = 16;

/** The control bar. Its window is no larger than it must be, since even its clear parts catch clicks. */
export class MissionControlImpl extends StudioWindow<StudioWindowDeps & MissionControlArgs> {
  load({ initialScreenSources }: { initialScreenSources: readonly InitialScreenSource[] }): Promise<void> {
    const { maxRecordingTimeInSeconds, recordingApiAuthToken, recordingSessionId, saveRecordingUrl } =
      this.deps;
    this.moveToCursorDisplay();
    return this.loadPage({
      mode: "mission-control",
      initialScreenSources,
      maxRecordingTimeInSeconds,
      recordingApiAuthToken,
      recordingSessionId,
      saveRecordingUrl,
    });
  }

  notifyRenderComplete(): void {
    this.deps.window.show();
  }

  expandForOverlays(): void {
    const { height } = this.deps.window.getBounds();
    if (height < HEADROOM_PX) this.resize({ height: height + HEADROOM_PX });
  }

  restoreSize(): void {
    const { height } = this.deps.window.getBounds();
    if (height > HEADROOM_PX) this.resize({ height: height - HEADROOM_PX });
  }

  resize(size: Partial<Size>): void {
    const { window } = this.deps;
    const current = window.getBounds();
    // On Windows, `setSize` cannot shrink a window that is not resizable.
    window.setBounds({
      width: Math.ceil(size.width ?? current.width),
      height: Math.ceil(size.height ?? current.height),
    });
  }

  private moveToCursorDisplay(): void {
    const { logInfo, screen, window } = this.deps;
    const display = screen.getDisplayNearestPoint(screen.getCursorScreenPoint());
    logInfo(`Position window on display: ${JSON.stringify(display, undefined, 2)}.`);

    const area = display.workArea;
    const { width, height } = window.getBounds();
    const position = {
      x: area.x + Math.max(0, Math.trunc((area.width - width) / 2)),
      y: area.y + Math.max(1, area.height - height - HEADROOM_PX - BOTTOM_MARGIN_PX),
    };
    logInfo(`Position window for bounds: ${JSON.stringify(position)}.`);
    window.setBounds({ ...position, width, height });
  }
}
