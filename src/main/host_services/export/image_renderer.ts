import type { Size } from "electron";
import { startInterval } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";
import type { Logger } from "#base/logger.ts";
import type { RenderJob } from "#schemas/host_services/export/local_renderer.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { AppView } from "../app_host/app_view_app_host_server.ts";
import type { ExportedPages, PageImage } from "./exported_pages.ts";

const NO_PROGRESS_LIMIT_SECONDS = 120;

/** Where the render page draws. */
export interface RenderSurface {
  capture(size: Size): Promise<PageImage>;
  /** May be called again. */
  destroy(): void;
  load(url: string): Promise<void>;
  /** The page has crashed or is the server's error page, or its window is gone. */
  onLost(listener: (error: Error) => void): void;
}

/** One export. The render page fetches its job, reports each page that it has drawn, and exits. */
export class ImageRenderer implements AppView {
  private readonly whenRenderComplete = Promise.withResolvers<void>();
  private pendingCaptures = 0;
  /** Counted one by one, since the clock also runs while the computer sleeps. */
  private secondsWithoutProgress = 0;
  private stopWatchdog: Disposer | undefined;

  constructor(
    private readonly deps: {
      baseUrl: string;
      errorService: Pick<ErrorService, "warning">;
      job: RenderJob;
      logger: Pick<Logger, "info">;
      pages: ExportedPages;
      surface: RenderSurface;
    },
  ) {}

  /** Gives the token of the exported file. */
  async render(): Promise<string> {
    const { baseUrl, pages, surface } = this.deps;
    let fileToken: string | undefined;
    try {
      this.stopWatchdog = startInterval(() => this.countSecond(), 1000);
      surface.onLost((error) => this.cancelPendingRender(error));
      // Not awaited: a quick page has exited before it counts as loaded.
      surface.load(`${baseUrl}/local-renderer`).catch((error) => this.cancelPendingRender(error));
      await this.whenRenderComplete.promise;
      fileToken = await pages.finish();
      return fileToken;
    } finally {
      this.requestClose();
      await pages.clearUp(fileToken);
    }
  }

  getRenderSpec(): RenderJob {
    this.noteProgress();
    return this.deps.job;
  }

  async capturePage(pageNumber: number, pageTitle: string, dimensions: Size): Promise<void> {
    const { logger, pages, surface } = this.deps;
    this.noteProgress();
    this.pendingCaptures++;
    try {
      const image = await surface.capture(this.toWholePixels(dimensions));
      logger.info(`capturing page${pageNumber}: painted`);
      await pages.add(pageNumber, pageTitle, image);
      this.noteProgress();
    } finally {
      this.pendingCaptures--;
    }
  }

  cancelPendingRender(error: unknown): void {
    this.whenRenderComplete.reject(error);
  }

  requestClose(): void {
    if (this.pendingCaptures > 0)
      this.cancelPendingRender(new Error("The render page exited while a page was being captured"));
    else this.whenRenderComplete.resolve();
    this.stopWatchdog?.();
    this.deps.surface.destroy();
  }

  notifyRenderComplete(): void {}

  setEmitAppHostGuestEventHandler(): void {}

  reload(): never {
    throw new Error("ImageRenderer does not support reload");
  }

  private toWholePixels({ width, height }: Size): Size {
    if (!Number.isInteger(width) || !Number.isInteger(height))
      this.deps.errorService.warning(
        `Expected dimensions to be in integer but found, '${width}'x'${height}'`,
      );
    return { width: Math.floor(width), height: Math.floor(height) };
  }

  private noteProgress(): void {
    this.secondsWithoutProgress = 0;
  }

  private countSecond(): void {
    if (++this.secondsWithoutProgress > NO_PROGRESS_LIMIT_SECONDS)
      this.cancelPendingRender(
        new Error(`The render page made no progress for ${NO_PROGRESS_LIMIT_SECONDS} seconds`),
      );
  }
}
