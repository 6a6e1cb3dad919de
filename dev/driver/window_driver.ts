/*
 * Drives one window by its id, sending each request through the owner's `call`. It keeps no copy
 * of the window's state: `state` asks for it anew, `views` filters that answer, and `page` and
 * `screenshot` build on both. Input is addressed to the window and not to a view, so callers give
 * points and need not know what lies under them.
 */
import type { Page } from "playwright-core";
import type { MouseInput, WindowAction } from "../shell/control/messages.ts";
import type { ViewState, WindowState } from "../shell/control/state.ts";
import type { Call } from "./shell_process.ts";

type ClickOptions = Pick<MouseInput, "button" | "clickCount" | "modifiers">;

interface WindowOwner {
  readonly call: Call;
  page(contentsId: number): Promise<Page>;
}

/** One window, used as a person uses it: input reaches whichever view is on top. */
export class WindowDriver {
  readonly id: number;
  private readonly app: WindowOwner;

  constructor(app: WindowOwner, id: number) {
    this.app = app;
    this.id = id;
  }

  async state(): Promise<WindowState> {
    // A closed window is missing from the list, so `views`, `page` and `screenshot` fail with this
    // error too.
    const window = (await this.app.call("state")).windows.find(({ id }) => id === this.id);
    if (!window) throw new Error(`Window ${this.id} has closed.`);
    return window;
  }

  /** The views that are on show, bottom first. */
  async views(): Promise<ViewState[]> {
    const { views } = await this.state();
    // A view that ends at the left edge is off show: x -300 with width 300 gives 0.
    return views.filter(({ visible, bounds }) => visible && bounds.x + bounds.width > 0 && bounds.height > 0);
  }

  /** The page of the view at a place in the stack: 0 is the bottom, -1 the top. */
  async page(index = -1): Promise<Page> {
    const view = (await this.views()).at(index);
    if (!view) throw new Error(`Window ${this.id} has no view at ${index}.`);
    return this.app.page(view.id);
  }

  mouse(input: MouseInput): Promise<void> {
    return this.app.call("mouse", this.id, input);
  }

  async click(point: Electron.Point, options: ClickOptions = {}): Promise<void> {
    // The pointer arrives before the press, as a real one would. Button, count and modifiers go
    // only with the press and the release.
    await this.mouse({ ...point, type: "move" });
    await this.mouse({ ...point, ...options, type: "down" });
    await this.mouse({ ...point, ...options, type: "up" });
  }

  /** Presses, moves in steps and lets go, in this window or over another. */
  async drag(from: Electron.Point, to: Electron.Point, target: WindowDriver = this): Promise<void> {
    await this.mouse({ ...from, type: "move" });
    await this.mouse({ ...from, type: "down" });
    // Within one window the steps follow the straight line: from x 100 to x 300 they pass 120,
    // 160, 220 and 280. Towards another window the two points are not compared, and the pointer
    // just moves 2, 6, 12 and 18 pixels to the right of the start.
    for (const share of [0.1, 0.3, 0.6, 0.9]) {
      const [x, y] = target === this ? [(to.x - from.x) * share, (to.y - from.y) * share] : [share * 20, 0];
      await this.mouse({ x: from.x + x, y: from.y + y, type: "move" });
    }
    // The steps stop at nine tenths, so this move reaches the exact end before the release, both
    // through the target window.
    await target.mouse({ ...to, type: "move" });
    await target.mouse({ ...to, type: "up" });
  }

  /** Takes an accelerator such as "Command+Shift+T". */
  press(accelerator: string): Promise<void> {
    return this.app.call("press", this.id, accelerator);
  }

  act(action: WindowAction): Promise<void> {
    return this.app.call("actOnWindow", this.id, action);
  }

  setBounds(bounds: Partial<Electron.Rectangle>): Promise<void> {
    return this.app.call("setWindowBounds", this.id, bounds);
  }

  setFullScreen(isOn: boolean): Promise<void> {
    return this.app.call("setFullScreen", this.id, isOn);
  }

  /** A PNG of the views in their stacking order over the window's background. */
  async screenshot(path?: string): Promise<Buffer> {
    const { default: sharp } = await import("sharp");
    const { bounds, backgroundColor: background } = await this.state();
    const layers = [];
    for (const view of await this.views()) {
      const { x, y, width, height } = view.bounds;
      const png = await this.app.call("capture", view.id);
      const [left, top] = [Math.max(x, 0), Math.max(y, 0)];
      // The part of the view that lies within the window, in the view's own coordinates. A view at
      // x -50, 400 wide, in a window 300 wide gives left 50 and width 300, drawn at 0.
      const inside = {
        left: left - x,
        top: top - y,
        width: Math.min(x + width, bounds.width) - left,
        height: Math.min(y + height, bounds.height) - top,
      };
      // A view wholly outside the window leaves an empty area, which sharp refuses to extract.
      if (!png || inside.width <= 0 || inside.height <= 0) continue;
      // Resizing comes first, since `inside` is measured in the view's size and not in the
      // capture's pixels.
      layers.push({
        left,
        top,
        input: await sharp(png).resize(width, height, { fit: "fill" }).extract(inside).toBuffer(),
      });
    }
    const picture = sharp({ create: { width: bounds.width, height: bounds.height, channels: 4, background } })
      .composite(layers)
      .png();
    if (path) await picture.toFile(path);
    return picture.toBuffer();
  }
}
