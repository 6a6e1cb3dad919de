import type { Rectangle } from "electron";
import { OnDemandWindow } from "./on_demand_window.ts";
import type { StudioWindowDeps } from "./studio_window.ts";
import { OVERLAY_CORNER_SIZE } from "./window_settings.ts";

export interface OverlayArgs {
  maxRecordingTimeInSeconds: number;
}

const CORNER_MARGIN_PX = 16;

/** Covers a whole display with the countdown or a notification, or stands in its corner and leaves the rest usable. */
export class OverlayImpl extends OnDemandWindow<StudioWindowDeps & OverlayArgs> {
  readonly name = "Overlay";

  load(): Promise<void> {
    const { maxRecordingTimeInSeconds } = this.deps;
    return this.loadUntilRendered({ mode: "overlay", maxRecordingTimeInSeconds });
  }

  async show({ displayId, inCorner }: { displayId: number; inCorner?: boolean }): Promise<void> {
    const { logInfo, window } = this.deps;
    await this.firstRender.promise;
    const { bounds, workArea } = this.displayOrPrimary(displayId);
    window.setBounds(inCorner ? cornerOf(workArea) : bounds);
    window.show();
    logInfo(`Window shown on display ${displayId}.`);
  }
}

/** The bottom right one, since the camera bubble has the other. */
function cornerOf({ x, y, width, height }: Rectangle): Rectangle {
  return {
    x: x + width - OVERLAY_CORNER_SIZE.width - CORNER_MARGIN_PX,
    y: y + height - OVERLAY_CORNER_SIZE.height - CORNER_MARGIN_PX,
    ...OVERLAY_CORNER_SIZE,
  };
}
