import type { Rectangle, Size } from "electron";
import { GuestEventConnections } from "#main/bridge/guest_event_connections.ts";
import type { InitialScreenSource } from "#schemas/bootstrap/desktop_recording_bootstrap.ts";
import { StudioWindow, type StudioWindowDeps } from "./studio_window.ts";

export interface MissionControlArgs {
  maxRecordingTimeInSeconds: number;
  recordingApiAuthToken: string;
  saveRecordingUrl: string;
}

/** The room under the bar, or over it, that its menus and tooltips open into. */
const HEADROOM_PX = 240;
const BOTTOM_MARGIN_PX = 16;

/** The control bar. Its window is no larger than it must be, since even its clear parts catch clicks. */
export class MissionControlImpl extends StudioWindow<StudioWindowDeps & MissionControlArgs> {
  readonly guestEvents = new GuestEventConnections(this.deps);
  /** Whether the bar stands at the bottom of its window, which then grows upward. */
  private isHeadroomAbove = false;

  load({ initialScreenSources }: { initialScreenSources: readonly InitialScreenSource[] }): Promise<void> {
    const { maxRecordingTimeInSeconds, recordingApiAuthToken, saveRecordingUrl } = this.deps;
    this.moveToCursorDisplay();
    return this.loadUntilRendered({
      mode: "mission-control",
      initialScreenSources,
      maxRecordingTimeInSeconds,
      recordingApiAuthToken,
      saveRecordingUrl,
    });
  }

  override notifyRenderComplete(): void {
    super.notifyRenderComplete();
    this.deps.window.show();
  }

  /** Asks the page, which holds the recording, whether the application may quit. One that is gone does not object. */
  async mayQuit(): Promise<boolean> {
    try {
      const { defaultPrevented } = await this.guestEvents.emit({ event: "will-exit" });
      return !defaultPrevented;
    } catch (error) {
      this.deps.errorService.errorException(error);
      return true;
    }
  }

  /** The bar stays where it is. Near the bottom of its display the room is made above it, which the page must know. */
  expandForOverlays(): { isAbove: boolean } {
    const { screen, window } = this.deps;
    const bar = this.getBarBounds();
    const area = screen.getDisplayNearestPoint({ x: bar.x, y: bar.y }).workArea;
    const roomBelow = area.y + area.height - bar.y - bar.height;
    const isAbove = roomBelow < HEADROOM_PX && roomBelow < bar.y - area.y;
    this.isHeadroomAbove = isAbove;
    window.setBounds({ ...bar, y: isAbove ? bar.y - HEADROOM_PX : bar.y, height: bar.height + HEADROOM_PX });
    return { isAbove };
  }

  restoreSize(): void {
    this.resize({ height: this.getBarBounds().height });
  }

  resize(size: Partial<Size>): void {
    const current = this.getBounds();
    const height = Math.ceil(size.height ?? current.height);
    // On Windows, `setSize` cannot shrink a window that is not resizable.
    this.deps.window.setBounds({
      y: this.isHeadroomAbove ? current.y + current.height - height : current.y,
      width: Math.ceil(size.width ?? current.width),
      height,
    });
  }

  /** The page objects to a closing while it holds a recording. That is for the system's command, not for ours. */
  protected override closeNativeWindow(): void {
    if (this.hasCrashed) super.closeNativeWindow();
    else this.deps.window.destroy();
  }

  private getBarBounds(): Rectangle {
    const bounds = this.getBounds();
    if (bounds.height <= HEADROOM_PX) return bounds;
    const y = this.isHeadroomAbove ? bounds.y + HEADROOM_PX : bounds.y;
    return { ...bounds, y, height: bounds.height - HEADROOM_PX };
  }

  private moveToCursorDisplay(): void {
    const { logInfo, screen, window } = this.deps;
    const display = screen.getDisplayNearestPoint(screen.getCursorScreenPoint());
    logInfo(`Position window on display: ${JSON.stringify(display, undefined, 2)}.`);

    const area = display.workArea;
    const { width, height } = this.getBounds();
    const position = {
      x: area.x + Math.max(0, Math.trunc((area.width - width) / 2)),
      y: area.y + Math.max(1, area.height - height - HEADROOM_PX - BOTTOM_MARGIN_PX),
    };
    logInfo(`Position window for bounds: ${JSON.stringify(position)}.`);
    window.setBounds({ ...position, width, height });
  }
}
