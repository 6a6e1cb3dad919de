import { screen } from "../desktop/screen.ts";
import { systemRecord } from "../desktop/system.ts";
import { fire } from "../emitter.ts";
import { NativeImage } from "../images/native_image.ts";
import { settings } from "../settings.ts";
import type { MainFrame } from "./main_frame.ts";
import type { Page } from "./page.ts";

const NEXT_ANIMATION_FRAME = "new Promise((resolve) => requestAnimationFrame(() => resolve()))";

/**
 * Paints a page that is in no real window, with the worst timing that Electron can have. With the graphics card,
 * starting repeats the last frame, and the page's changes show one animation frame later. In software they have
 * been drawn before the start, so that only a new size brings a paint.
 */
export class OffscreenPainter {
  private isPainting = true;
  private lastFrame: NativeImage | undefined;
  private lastSize: Electron.Size;
  /** The frame that captures give until the page has drawn another. */
  private staleFrame: NativeImage | undefined;
  private drawing: Promise<NativeImage> | undefined;

  constructor(
    private readonly page: Page,
    private readonly frame: MainFrame,
  ) {
    this.lastSize = page.appearance.look.size;
    page.on("committed", () => {
      this.lastSize = page.appearance.look.size;
    });
  }

  start(): void {
    if (this.isPainting) return;
    this.isPainting = true;
    const { size } = this.page.appearance.look;
    const isResized = size.width !== this.lastSize.width || size.height !== this.lastSize.height;
    this.lastSize = size;
    this.drawing = undefined;
    const mode = systemRecord.hardwareAcceleration ? settings.system.offscreen : "software";
    if (mode === "gpu" && this.lastFrame) {
      setImmediate((frame) => this.paint(frame), this.lastFrame);
      // A copy of a resized page waits for a frame of that size.
      this.staleFrame = isResized ? undefined : this.lastFrame;
    }
    if (mode === "gpu" || isResized) void this.paintNextFrame();
  }

  stop(): void {
    this.isPainting = false;
  }

  /** On a scaled display the picture has that display's pixels, as it had in Electron until September 2026. */
  async capture(): Promise<NativeImage> {
    const frame = this.staleFrame ?? (await this.draw());
    const { scaleFactor } = screen.getPrimaryDisplay();
    return scaleFactor > 1 ? frame.resize({ width: Math.ceil(frame.getSize().width * scaleFactor) }) : frame;
  }

  private async paintNextFrame(): Promise<void> {
    await this.frame.executeJavaScript(NEXT_ANIMATION_FRAME);
    this.staleFrame = undefined;
    if (this.isPainting) this.paint(await this.draw());
  }

  private draw(): Promise<NativeImage> {
    this.drawing ??= this.page.capture().then((png) => {
      this.drawing = undefined;
      this.lastFrame = new NativeImage(png);
      return this.lastFrame;
    });
    return this.drawing;
  }

  private paint(image: NativeImage): void {
    if (this.isPainting && !this.page.isClosed && !image.isEmpty())
      fire(this.page.contents, "paint", { x: 0, y: 0, ...image.getSize() }, image);
  }
}
