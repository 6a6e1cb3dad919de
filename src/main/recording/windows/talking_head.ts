import type { Point, Rectangle } from "electron";
import { OnDemandWindow } from "./on_demand_window.ts";

const EDGE_MARGIN_PX = 16;

/** The camera bubble. It is recorded simply by being on the screen. */
export class TalkingHeadImpl extends OnDemandWindow {
  readonly name = "TalkingHead";
  private lastPosition: { displayId: number; point: Point } | undefined;

  load(): Promise<void> {
    return this.loadUntilRendered({ mode: "talking-head" });
  }

  /** Leaves the bubble where the user dragged it for as long as the display stays the same. */
  async show({ displayId }: { displayId: number }): Promise<void> {
    const { logInfo, window } = this.deps;
    await this.firstRender.promise;
    if (window.isVisible() && this.isOn(displayId)) {
      logInfo("Window already visible on requested display.");
      return;
    }

    const last = this.lastPosition;
    this.lastPosition = undefined;
    logInfo(
      last
        ? `Last known window position (${last.point.x}, ${last.point.y}) on displayId ${last.displayId}.`
        : "No last known window position.",
    );

    const { id, workArea } = this.displayOrPrimary(displayId);
    const { width, height } = window.getBounds();
    if (last?.displayId === displayId && id === displayId) {
      window.setBounds({ ...last.point, width, height });
      logInfo("Window shown at last position.");
    } else {
      const y = workArea.y + workArea.height - height - EDGE_MARGIN_PX;
      window.setBounds({ x: workArea.x + EDGE_MARGIN_PX, y, width, height });
      logInfo(`Window shown on displayId ${id} in default bottom/left position.`);
    }
    window.showInactive();
  }

  override hide(): void {
    const { logInfo, window } = this.deps;
    if (window.isVisible()) {
      const { x, y } = window.getBounds();
      const displayId = this.getAssociatedDisplay().id;
      this.lastPosition = { displayId, point: { x, y } };
      logInfo(`Stored last window position (${x}, ${y}) on displayId: ${displayId}.`);
    }
    super.hide();
  }

  /** Being nearest is not enough: the bubble may have been left where an unplugged display was. */
  private isOn(displayId: number): boolean {
    const { bounds, id } = this.getAssociatedDisplay();
    return id === displayId && overlap(bounds, this.deps.window.getBounds());
  }
}

function overlap(a: Rectangle, b: Rectangle): boolean {
  return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
}
