import type { BrowserWindow, Display, Point, Rectangle, WebContents } from "electron";
import { withTimeout } from "#base/async/timers.ts";
import { EventEmitterBase } from "#base/event_emitter.ts";
import { isObject } from "#base/guards.ts";
import type { ChannelReporting } from "#main/bridge/follow_channel.ts";
import type { LocalRoutes } from "#main/foundation/local_routes/local_routes.ts";
import type { RecordingPage } from "#main/foundation/local_routes/renderer_bootstrap_factory.ts";

export interface NativeWindow
  extends Pick<
    BrowserWindow,
    | "center"
    | "close"
    | "destroy"
    | "focus"
    | "getBounds"
    | "hide"
    | "isDestroyed"
    | "isVisible"
    | "loadFile"
    | "setBounds"
    | "show"
    | "showInactive"
  > {
  once(event: "closed", listener: () => void): unknown;
  readonly webContents: Pick<WebContents, "closeDevTools" | "isDevToolsOpened" | "openDevTools"> & {
    once(event: "render-process-gone", listener: () => void): unknown;
  };
}

export type StudioDisplay = Pick<Display, "bounds" | "id" | "label" | "workArea">;

export interface Displays {
  getAllDisplays(): StudioDisplay[];
  getCursorScreenPoint(): Point;
  getDisplayNearestPoint(point: Point): StudioDisplay;
  getPrimaryDisplay(): StudioDisplay;
}

export interface StudioWindowDeps extends ChannelReporting {
  localRoutes: Pick<LocalRoutes, "getDesktopRecordingFile">;
  recordingSessionId: string;
  screen: Displays;
  window: NativeWindow;
}

/** A window stays hidden until its page has rendered, so nobody could close one whose page never does. */
const RENDER_TIMEOUT_MS = 30_000;

/** A window that shows the recording page in one of its modes. It says "destroy" when it has closed, by any means. */
export abstract class StudioWindow<
  Deps extends StudioWindowDeps = StudioWindowDeps,
> extends EventEmitterBase<{ destroy: [] }> {
  hasCrashed = false;
  protected readonly firstRender = Promise.withResolvers<void>();
  private readonly closed = new Promise<void>((resolve) => this.once("destroy", resolve));
  private isClosing = false;

  constructor(protected readonly deps: Deps) {
    super();
    deps.window.once("closed", () => this.emit("destroy"));
    // Most of these windows have no frame, so without its page nobody could close one.
    deps.window.webContents.once("render-process-gone", () => {
      this.hasCrashed = true;
      this.close();
    });
  }

  /** The page has drawn itself for the first time. */
  notifyRenderComplete(): void {
    this.firstRender.resolve();
  }

  whenClosed(): Promise<void> {
    return this.closed;
  }

  focus(): void {
    this.deps.window.focus();
    this.deps.logInfo("Window focused.");
  }

  close(): void {
    if (this.isGone) return;
    this.isClosing = true;
    this.closeNativeWindow();
    this.deps.logInfo("Window closed.");
  }

  toggleDeveloperTools(): void {
    const { webContents } = this.deps.window;
    if (webContents.isDevToolsOpened()) webContents.closeDevTools();
    else webContents.openDevTools({ mode: "detach" });
  }

  getBounds(): Rectangle {
    return this.deps.window.getBounds();
  }

  /** The display nearest to the window's top-left corner. */
  getAssociatedDisplay(): StudioDisplay {
    const { x, y } = this.getBounds();
    return this.deps.screen.getDisplayNearestPoint({ x, y });
  }

  protected closeNativeWindow(): void {
    this.deps.window.close();
  }

  /** Ends when the page has rendered, or the window has closed. */
  protected async loadUntilRendered(page: RecordingPage): Promise<void> {
    const rendered = this.loadPage(page).then(() => Promise.race([this.firstRender.promise, this.closed]));
    await withTimeout(rendered, RENDER_TIMEOUT_MS, () => {
      throw new Error("The recording studio's pages did not render.");
    });
  }

  /** A load that is cut short by the window's closing is no failure. */
  protected async loadPage(page: RecordingPage): Promise<void> {
    const { localRoutes, recordingSessionId, window } = this.deps;
    const { path, options } = localRoutes.getDesktopRecordingFile({ ...page, recordingSessionId });
    try {
      await Promise.race([window.loadFile(path, options), this.closed]);
    } catch (error) {
      if (this.isGone) return;
      // The shell's own error quotes the address, whose query holds the upload token.
      throw new Error(`Failed to load the ${page.mode} page (${isObject(error) ? error.code : "unknown"}).`);
    }
  }

  private get isGone(): boolean {
    return this.isClosing || this.deps.window.isDestroyed();
  }
}
