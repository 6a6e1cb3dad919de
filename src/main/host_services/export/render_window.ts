import { BrowserWindow, type NativeImage, type Size, screen, type WebContents } from "electron";
import { withTimeout } from "#base/async/timers.ts";
import type { Logger } from "#base/logger.ts";
import { checkState } from "#base/preconditions.ts";
import { ElectronMessageBus, type FrameRule } from "#main/bridge/message_buses.ts";
import type { PageOptions } from "#main/tabs/window/create_windows.ts";
import { isErrorStatus } from "#services/http/http_status.ts";
import type { RenderSurface } from "./image_renderer.ts";

/** Without a GPU no paint comes for a page that looks like the one before. */
const SAME_SIZE_PAINT_LIMIT_MS = 1000;
const FRAMES_LIMIT_MS = 10_000;
/** When the second frame begins, the first has been drawn. */
const WAIT_FOR_TWO_FRAMES =
  "new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve)))";

/** A window of any size that is never shown, and that paints only when it is to be captured. */
export class RenderWindow implements RenderSurface {
  readonly messageBus: ElectronMessageBus;
  private readonly logger: Pick<Logger, "warn">;
  private readonly page: WebContents;
  private readonly window: BrowserWindow;

  constructor({
    isTrustedFrame,
    logger,
    preloadFileName,
    rendererWebPreferences,
  }: PageOptions & { isTrustedFrame: FrameRule; logger: Pick<Logger, "warn"> }) {
    this.logger = logger;
    this.window = new BrowserWindow({
      enableLargerThanScreen: true,
      frame: false,
      show: false,
      transparent: true,
      webPreferences: {
        ...rendererWebPreferences,
        devTools: false,
        offscreen: true,
        preload: preloadFileName,
        // Pages of one origin share their zoom, so the tabs' interface scale would enlarge and crop the export.
        zoomMode: "isolated",
      },
    });
    this.page = this.window.webContents;
    this.page.stopPainting();
    this.messageBus = new ElectronMessageBus(this.page, isTrustedFrame);
  }

  load(url: string): Promise<void> {
    return this.page.loadURL(url);
  }

  onLost(listener: (error: Error) => void): void {
    this.page.once("render-process-gone", (_event, { reason }) =>
      listener(new Error(`The render page is gone: ${reason}.`)),
    );
    this.page.on("did-navigate", (_event, _url, status) => {
      if (isErrorStatus(status)) listener(new Error(`The render page answered with status ${status}.`));
    });
    this.window.once("closed", () => listener(new Error("The render window was closed.")));
  }

  async capture({ width, height }: Size): Promise<NativeImage> {
    const [oldWidth, oldHeight] = this.window.getContentSize();
    this.window.setContentSize(width, height);
    await this.paintOnce({ isResized: width !== oldWidth || height !== oldHeight });
    const area = { x: 0, y: 0, width, height };
    const captured = await this.page.capturePage(area);
    const image = isEnlarged(captured, area) ? captured.resize({ width, height }) : captured.crop(area);
    checkState(!image.isEmpty(), "Nothing was captured of a page of {}x{}", width, height);
    return image;
  }

  destroy(): void {
    if (!this.window.isDestroyed()) this.window.destroy();
  }

  /** With a GPU the first paint may repeat the page before, so the page's own frames are awaited too. */
  private async paintOnce({ isResized }: { isResized: boolean }): Promise<void> {
    const { page } = this;
    const paint = Promise.withResolvers<void>();
    const onPaint = () => paint.resolve();
    page.stopPainting();
    page.on("paint", onPaint);
    page.startPainting();
    await Promise.all([
      isResized ? paint.promise : withTimeout(paint.promise, SAME_SIZE_PAINT_LIMIT_MS, () => {}),
      this.waitForFrames(),
    ]);
    page.off("paint", onPaint);
    page.stopPainting();
  }

  /** Never fails: without the frames the capture is still most likely right. */
  private async waitForFrames(): Promise<void> {
    try {
      // The page's own `executeJavaScript` would wait until it has stopped loading.
      await withTimeout(this.page.mainFrame.executeJavaScript(WAIT_FOR_TWO_FRAMES), FRAMES_LIMIT_MS, () => {
        throw new Error(`None came within ${FRAMES_LIMIT_MS} ms.`);
      });
    } catch (error) {
      this.logger.warn("[RenderWindow]: Capturing without the page's animation frames.", error);
    }
  }
}

/** On a scaled display some versions of the shell capture a page with that display's pixels, and not with its own. */
function isEnlarged(image: NativeImage, asked: Size): boolean {
  const { width, height } = image.getSize();
  return screen.getAllDisplays().some(({ scaleFactor }) => {
    const isScaled = (actual: number, length: number) => Math.abs(actual - length * scaleFactor) <= 1;
    return scaleFactor > 1 && isScaled(width, asked.width) && isScaled(height, asked.height);
  });
}
