import { BrowserWindow, type NativeImage, type Size, type WebContents } from "electron";
import { checkState } from "#base/preconditions.ts";
import { ElectronMessageBus } from "#main/bridge/message_buses.ts";
import type { PageOptions } from "#main/tabs/window/create_windows.ts";
import type { RenderSurface } from "./image_renderer.ts";

/** A window of any size that is never shown, and that paints only when it is to be captured. */
export class RenderWindow implements RenderSurface {
  readonly messageBus: ElectronMessageBus;
  private readonly page: WebContents;
  private readonly window: BrowserWindow;

  constructor({ preloadFileName, rendererWebPreferences }: PageOptions) {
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
    this.messageBus = new ElectronMessageBus(this.page);
  }

  load(url: string): Promise<void> {
    return this.page.loadURL(url);
  }

  onLost(listener: (error: Error) => void): void {
    this.page.once("render-process-gone", (_event, { reason }) =>
      listener(new Error(`The render page is gone: ${reason}.`)),
    );
    this.window.once("closed", () => listener(new Error("The render window was closed.")));
  }

  async capture({ width, height }: Size): Promise<NativeImage> {
    this.window.setContentSize(width, height);
    await this.paintOnce();
    const area = { x: 0, y: 0, width, height };
    const image = (await this.page.capturePage(area)).crop(area);
    checkState(!image.isEmpty(), "Nothing was captured of a page of {}x{}", width, height);
    return image;
  }

  destroy(): void {
    if (!this.window.isDestroyed()) this.window.destroy();
  }

  private async paintOnce(): Promise<void> {
    this.page.stopPainting();
    await new Promise((resolve) => {
      this.page.once("paint", resolve);
      this.page.startPainting();
    });
    this.page.stopPainting();
  }
}
