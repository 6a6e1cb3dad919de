/*
 * Imitates an Electron window in memory, joined to a page peer over two message buses. Loading
 * stores the page's bootstrap and then runs the onLoad callback; the test speaks for the page
 * through controls and render. Visibility, bounds and destruction are plain fields, and the window
 * emits closed when it is destroyed.
 */
import { EventEmitter } from "node:events";
import type { LoadFileOptions, Rectangle } from "electron";
import { checkExists, checkState } from "#base/preconditions.ts";
import type { PageWindowOptions } from "#main/tabs/window/create_windows.ts";
import { DesktopRecordingBootstrap } from "#schemas/bootstrap/desktop_recording_bootstrap.ts";
import { AppHostService } from "#schemas/host_services/app/app_host.ts";
import { RecordingControlsService } from "#schemas/host_services/recording/recording_controls.ts";
import { createGuestClient } from "#services/host_rpc/client.ts";
import { createPeer, MemoryMessageBus } from "#services/host_rpc/testing/connected_peers.ts";
import type { PageWindow } from "../windows/window_factories.ts";

function ignore(): void {}

/** A window with the far end of its page's bridge. The test plays the page. */
export class FakeWindow extends EventEmitter implements PageWindow {
  readonly messageBus = new MemoryMessageBus();
  /**
   * Has to stand before controls and render, since their initialisers read its bridge.
   */
  private readonly page = createPeer();
  readonly controls = createGuestClient(RecordingControlsService, this.page.bridge);
  readonly render = createGuestClient(AppHostService, this.page.bridge).broadcastRenderComplete;
  readonly webContents = Object.assign(new EventEmitter(), {
    closeDevTools: ignore,
    isDevToolsOpened: () => false,
    openDevTools: ignore,
  });
  /** What the page was last loaded with. */
  bootstrap: DesktopRecordingBootstrap | undefined;
  focusCount = 0;
  private bounds: Rectangle;
  private visible = false;
  private destroyed = false;

  constructor(
    { windowSize }: PageWindowOptions,
    private readonly onLoad: (window: FakeWindow) => Promise<void>,
  ) {
    super();
    this.bounds = { x: 0, y: 0, ...windowSize };
    this.messageBus.peer = this.page.bus;
    this.page.bus.peer = this.messageBus;
  }

  loadFile(_path: string, options?: LoadFileOptions): Promise<void> {
    checkState(!this.destroyed, "Object has been destroyed");
    // Set before onLoad runs, so the callback can already tell the page's mode.
    this.bootstrap = DesktopRecordingBootstrap.deserialize(
      JSON.parse(checkExists(options?.query?.pageBootstrap)),
    );
    return this.onLoad(this);
  }

  getBounds = () => this.bounds;
  isVisible = () => this.visible;
  showInactive = () => this.show();
  /**
   * void drops the counter's value, so that focus returns nothing.
   */
  focus = () => void this.focusCount++;
  isDestroyed = () => this.destroyed;

  setBounds(change: Partial<Rectangle>): void {
    // A new object is made, so bounds handed out earlier by getBounds do not change. Fields left
    // out of the change keep their values.
    this.bounds = { ...this.bounds, ...change };
  }

  show(): void {
    this.visible = true;
  }

  hide(): void {
    this.visible = false;
  }

  destroy(): void {
    checkState(!this.destroyed, "Object has been destroyed");
    // Marked before the event goes out, so listeners of closed already see isDestroyed return
    // true.
    this.destroyed = true;
    this.emit("closed");
  }

  /** As in the shell, it takes a moment. */
  close(): void {
    checkState(!this.destroyed, "Object has been destroyed");
    // destroy may have been called in the meantime, and a second one would fail its check.
    setImmediate(() => this.destroyed || this.destroy());
  }

  /**
   * Looks and placement are not modelled; these calls merely have to exist.
   */
  center = ignore;
  setAlwaysOnTop = ignore;
  setContentProtection = ignore;
  setFocusable = ignore;
  setFullScreenable = ignore;
  setHasShadow = ignore;
  setMinimizable = ignore;
  setMinimumSize = ignore;
  setMovable = ignore;
  setResizable = ignore;
  setSkipTaskbar = ignore;
  setVisibleOnAllWorkspaces = ignore;
}
