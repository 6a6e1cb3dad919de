import { withTimeout } from "#base/async/timers.ts";
import type { CaptureSource } from "../capture_sources.ts";
import { StudioWindow, type StudioWindowDeps } from "./studio_window.ts";

export interface DisplayMediaPickerArgs {
  desktopCaptureSources: readonly CaptureSource[];
}

const RENDER_TIMEOUT_MS = 2000;
/** The pictures travel in the page's address, and Chromium refuses an address of more than 2 MiB. */
const MAX_PICTURES_LENGTH = 1.5 * 1024 * 1024;

/** Lets the user choose what one display-media request captures. */
export class DisplayMediaPicker extends StudioWindow<StudioWindowDeps & DisplayMediaPickerArgs> {
  private readonly result = Promise.withResolvers<CaptureSource | undefined>();

  /** Gives nothing when the user cancels or closes the window. Whatever the outcome, the window is gone after it. */
  async getSelection(): Promise<CaptureSource | undefined> {
    const { desktopCaptureSources, window } = this.deps;
    this.once("destroy", () => this.cancel());
    this.loadPage({
      mode: "display-media-picker",
      screenSources: withPicturesThatFit(desktopCaptureSources),
      windowSources: [],
    })
      .then(() => this.waitForRenderCompleteOrAbortAfter(RENDER_TIMEOUT_MS))
      .catch((error) => this.abort(error));
    try {
      return await this.result.promise;
    } finally {
      if (!window.isDestroyed()) window.destroy();
    }
  }

  override notifyRenderComplete(): void {
    super.notifyRenderComplete();
    this.deps.window.center();
    this.deps.window.show();
  }

  selectSource(sourceId: string): void {
    const source = this.deps.desktopCaptureSources.find(({ id }) => id === sourceId);
    if (source) this.result.resolve(source);
    else this.abort(new Error("Expected a selected source to exist, but it is not."));
  }

  cancel(): void {
    this.result.resolve(undefined);
  }

  abort(error: unknown): void {
    this.result.reject(error);
  }

  /** The window is hidden until its page renders, so the user could not end the request by closing it. */
  private waitForRenderCompleteOrAbortAfter(ms: number): Promise<void> {
    return withTimeout(this.firstRender.promise, ms, () => {
      throw new Error(`Picker content did not load after ${ms / 1000} seconds.`);
    });
  }
}

/** A screen whose picture finds no more room is still offered, by its name. */
function withPicturesThatFit(sources: readonly CaptureSource[]): CaptureSource[] {
  let room = MAX_PICTURES_LENGTH;
  return sources.map((source) => {
    const { length } = encodeURIComponent(source.thumbnail);
    if (length > room) return { ...source, thumbnail: "" };
    room -= length;
    return source;
  });
}
