/*
 * Models a window as plain state: normal bounds, four mode flags, a title and colour, and a tree
 * of views. The bounds that callers see are computed from that state and the display, not stored.
 * Changes of place or mode run through #reshape, which compares the bounds before and after, lays
 * out the content, reports the change and fires the events. Order and focus among windows live in
 * the shared windowStack, which the class also asks for its lists. Closing is asynchronous and can
 * be refused, while destroy is immediate.
 */
import type { EventEmitter } from "node:events";
import { appName } from "../app/identity.ts";
import { checkReady } from "../app/life_cycle.ts";
import type { WebContents } from "../contents/web_contents.ts";
import { reportChange } from "../control/channel.ts";
import { endDialogsOf } from "../desktop/dialog.ts";
import { screen } from "../desktop/screen.ts";
import { fire, refuseFurtherCalls } from "../emitter.ts";
import { isMac, settings } from "../settings.ts";
import { awaitSlowClose } from "./close_delay.ts";
import { parseColor } from "./color.ts";
import { centeredIn, checkWholeNumbers, covers, wholeRectangle } from "./geometry.ts";
import { layersOf, View } from "./view.ts";
import { type StackedWindow, windowStack } from "./window_stack.ts";
import { WindowWithTraits } from "./window_traits.ts";

type Rectangle = Electron.Rectangle;

/** What a maximised window leaves free on Windows until the system has said whether the taskbar hides there. */
const HIDDEN_TASKBAR_PX = 2;
/**
 * Shared by all windows: once the first question about the taskbar is settled, later windows
 * maximise without the gap.
 */
let isTaskbarKnown = isMac;

let lastId = 0;

/** A window has no frame here, so its content area is all of it. */
export class BaseWindow extends WindowWithTraits implements StackedWindow {
  readonly #id = ++lastId;
  readonly #contentView: View = new View(this);
  readonly #parent: BaseWindow | undefined;
  /**
   * Where the window lies when it is neither maximised nor in full screen. Those modes leave it
   * untouched, so leaving them brings the window back here.
   */
  #normalBounds: Rectangle;
  /** What Electron takes for them on macOS while the window is zoomed or in full screen. */
  #notedBounds: Rectangle;
  #taskbarPx = 0;
  #minimumSize: [number, number];
  #backgroundColor: string;
  #title: string;
  /**
   * The flags are independent, so a window can be minimised and maximised at once. Full screen
   * takes precedence over maximised in getBounds.
   */
  readonly #mode = { shown: false, minimized: false, maximized: false, fullScreen: false };
  #isDestroyed = false;

  static getAllWindows(): BaseWindow[] {
    return windowStack.all.filter((window) => window instanceof BaseWindow);
  }

  static getFocusedWindow(): BaseWindow | null {
    return windowStack.focused instanceof BaseWindow ? windowStack.focused : null;
  }

  static fromId(id: number): BaseWindow | null {
    return BaseWindow.getAllWindows().find((window) => window.id === id) ?? null;
  }

  constructor(options: Electron.BaseWindowConstructorOptions = {}) {
    super(options);
    checkReady("A window");
    const { x, y, width = 800, height = 600, minWidth = 0, minHeight = 0, parent } = options;
    const centered = centeredIn(screen.getPrimaryDisplay().workArea, { width, height });
    // A position counts only when both x and y are given; with just one of them the window is
    // centred.
    this.#normalBounds = wholeRectangle({ ...centered, ...(x !== undefined && y !== undefined && { x, y }) });
    this.#notedBounds = this.#normalBounds;
    this.#minimumSize = [minWidth, minHeight];
    this.#backgroundColor = options.backgroundColor ?? (options.transparent ? "transparent" : "#fff");
    this.#title = options.title ?? appName;
    this.#parent = parent instanceof BaseWindow ? parent : undefined;
    this.#contentView.setBounds({ x: 0, y: 0, width, height });
    windowStack.raise(this);
    // Runs before the fields of a subclass exist, so nothing on this path may call an override
    // that reads them.
    if (options.show ?? true) this.show();
  }

  get id(): number {
    return this.#id;
  }
  get contentView(): View {
    return this.#contentView;
  }

  getBounds(): Rectangle {
    const { maximized, fullScreen } = this.#mode;
    if (!maximized && !fullScreen) return { ...this.#normalBounds };
    // The normal bounds choose the display, so a window is maximised on the screen where it lay
    // before.
    const display = screen.getDisplayMatching(this.#normalBounds);
    return fullScreen ? display.bounds : display.workArea;
  }

  /** On Windows a minimised window has no content area. */
  getContentBounds(): Rectangle {
    if (this.#mode.minimized && !isMac) return { x: 0, y: 0, width: 0, height: 0 };
    const bounds = this.getBounds();
    // While the taskbar is unknown, a work area 1040 high leaves 1038 for the content; getBounds
    // still says 1040.
    return { ...bounds, height: bounds.height - this.#taskbarPx };
  }
  getNormalBounds(): Rectangle {
    const isNoted = isMac && (this.#mode.maximized || this.#mode.fullScreen);
    return { ...(isNoted ? this.#notedBounds : this.#normalBounds) };
  }
  getContentView(): View {
    return this.#contentView;
  }
  getContentSize(): number[] {
    const { width, height } = this.getContentBounds();
    return [width, height];
  }
  getMinimumSize(): number[] {
    return [...this.#minimumSize];
  }

  getSize(): number[] {
    const { width, height } = this.getBounds();
    return [width, height];
  }

  getPosition(): number[] {
    const { x, y } = this.getBounds();
    return [x, y];
  }

  /** Needs all four values, whatever Electron's types say. */
  setBounds(bounds: Rectangle): void {
    this.#place(wholeRectangle(bounds));
  }

  /** Does what a person does to the frame, of which Electron takes no note on macOS. */
  byHand(act: (window: this) => void): void {
    // Whatever act does to the noted bounds is undone afterwards, while its effect on the normal
    // bounds and the modes stays.
    const noted = this.#notedBounds;
    act(this);
    this.#notedBounds = noted;
  }

  /**
   * Lays the change over the current bounds, so resizing a maximised window starts from the
   * display's position. Fractions throw before anything has changed.
   */
  #place(change: Partial<Rectangle>): void {
    const bounds = wholeRectangle({ ...this.getBounds(), ...change });
    const [minWidth, minHeight] = this.#minimumSize;
    // The minimum applies only to a dimension that is being set: moving a window that is already
    // too small does not make it grow.
    if (change.width !== undefined) bounds.width = Math.max(bounds.width, minWidth);
    if (change.height !== undefined) bounds.height = Math.max(bounds.height, minHeight);
    this.#reshape(() => {
      // Placing a window ends its maximised mode, but not full screen, where the new bounds show
      // only after leaving it.
      this.#normalBounds = this.#notedBounds = bounds;
      this.#mode.maximized = false;
    });
  }

  setSize(width: number, height: number): void {
    this.#place({ width, height });
  }
  setContentSize(width: number, height: number): void {
    this.setSize(width, height);
  }
  setPosition(x: number, y: number): void {
    this.#place({ x, y });
  }

  /**
   * Does not resize the window; the new minimum counts from the next change of size on.
   */
  setMinimumSize(width: number, height: number): void {
    checkWholeNumbers(width, height);
    this.#minimumSize = [width, height];
  }

  center(): void {
    const { x, y } = centeredIn(screen.getDisplayMatching(this.getBounds()).workArea, this.getBounds());
    this.setPosition(x, y);
  }

  /** Makes a change that may move or resize the window, and tells what it did. */
  #reshape(change: () => void): void {
    // Going from 800 by 600 at (100, 50) to a maximised 1920 by 1040 at (0, 0) fires "resize" and
    // then "move". The layout comes first, so listeners already find the content in its new size.
    const before = this.getBounds();
    change();
    const { x, y, width, height } = this.getBounds();
    this.#layOutContent();
    reportChange();
    if (width !== before.width || height !== before.height) fire(this, "resize");
    if (x !== before.x || y !== before.y) fire(this, "move");
  }

  #layOutContent(): void {
    const { width, height } = this.getContentBounds();
    this.#contentView.setBounds({ x: 0, y: 0, width, height });
  }

  isMaximized(): boolean {
    return this.#mode.maximized;
  }
  isMinimized(): boolean {
    return this.#mode.minimized;
  }
  isFullScreen(): boolean {
    return this.#mode.fullScreen;
  }
  isVisible(): boolean {
    return this.#mode.shown && !this.#mode.minimized;
  }
  isFocused(): boolean {
    return windowStack.focused === this;
  }

  maximize(): void {
    // A hidden window becomes visible by being maximised, but does not take the focus.
    this.showInactive();
    // Must come before the mode changes, since afterwards getNormalBounds on macOS answers with
    // the noted bounds themselves.
    this.#noteBounds();
    if (!isTaskbarKnown) this.#askForTaskbar();
    this.#switchMode("maximized", true, "maximize");
  }

  unmaximize(): void {
    this.#switchMode("maximized", false, "unmaximize");
  }

  setFullScreen(isOn: boolean): void {
    if (!this.traits.fullScreenable) return;
    this.#noteBounds();
    const event = isOn ? "enter-full-screen" : "leave-full-screen";
    // Windows tells of it beforehand, and also when nothing changes.
    if (!isMac) fire(this, event);
    // A listener to the event above may have destroyed the window. On macOS the event is left to
    // #switchMode, which fires it after the change and only if there is one.
    if (!this.#isDestroyed) this.#switchMode("fullScreen", isOn, isMac ? event : undefined);
  }

  #noteBounds(): void {
    this.#notedBounds = this.getNormalBounds();
  }

  /**
   * Makes the content 2 pixels shorter for the maximise that follows, then lays it out again at
   * full height on a later turn of the event loop. Pages thus see two sizes in a row.
   */
  #askForTaskbar(): void {
    this.#taskbarPx = HIDDEN_TASKBAR_PX;
    setImmediate(() => {
      isTaskbarKnown = true;
      this.#taskbarPx = 0;
      if (!this.#isDestroyed) this.#layOutContent();
    });
  }

  minimize(): void {
    this.#switchMode("minimized", true, "minimize");
    windowStack.passFocusOn(this);
  }

  restore(): void {
    // Clears only the minimised flag, so a window that was maximised before comes back maximised.
    this.#switchMode("minimized", false, "restore");
    this.focus();
  }

  show(): void {
    this.showInactive();
    this.restore();
  }

  showInactive(): void {
    this.#switchMode("shown", true, "show");
  }

  hide(): void {
    this.#switchMode("shown", false, "hide");
    windowStack.passFocusOn(this);
  }

  #switchMode(mode: "shown" | "minimized" | "maximized" | "fullScreen", isOn: boolean, event?: string): void {
    // Calls that change nothing stay silent: showing a visible window fires no second "show".
    if (this.#mode[mode] === isOn) return;
    this.#reshape(() => {
      this.#mode[mode] = isOn;
    });
    if (event) fire(this, event);
  }

  focus(): void {
    if (this.isVisible() && this.isFocusable()) windowStack.focus(this);
  }

  blur(): void {
    if (this.isFocused()) windowStack.focus(undefined);
  }

  moveTop(): void {
    windowStack.raise(this);
  }

  /** A page that is hidden loses the keyboard, but can take it again. */
  focusedContents(): WebContents | undefined {
    const candidates = layersOf(this.#contentView)
      .filter(({ contents, visible }) => visible || contents.page.focusRank > 0)
      .map(({ contents }) => contents);
    // The highest rank wins. Sorting is stable and the layers come bottom first, so among equal
    // ranks the topmost page is taken.
    return candidates.sort((a, b) => a.page.focusRank - b.page.focusRank).at(-1);
  }

  /**
   * One opaque page above must cover the whole of this one; two that cover half each do not count.
   * A page that is hidden or not in this window is never covered.
   */
  isCovered(contents: EventEmitter): boolean {
    const shown = layersOf(this.#contentView).filter(({ visible }) => visible);
    const index = shown.findIndex((layer) => layer.contents === contents);
    const own = shown[index];
    const isOpaque = ({ page }: WebContents) => page.appearance.look.background.a === 1;
    return (
      own !== undefined &&
      shown.slice(index + 1).some((above) => isOpaque(above.contents) && covers(above.bounds, own.bounds))
    );
  }

  getParentWindow(): BaseWindow | null {
    return this.#parent ?? null;
  }
  getTitle(): string {
    return this.#title;
  }

  setTitle(title: string): void {
    this.#title = title;
    reportChange();
  }

  getBackgroundColor(): string {
    return this.#backgroundColor;
  }

  setBackgroundColor(color: string): void {
    // Called only for its error, so that an unreadable colour never gets stored.
    parseColor(color);
    this.#backgroundColor = color;
    reportChange();
  }

  close(): void {
    void this.requestClose();
  }

  /**
   * Resolves to whether the window is gone in the end. Each wait gives other code the chance to
   * destroy the window, hence the repeated checks.
   */
  async requestClose(): Promise<boolean> {
    if (settings.system.windowCloseMs > 0) await awaitSlowClose();
    if (this.#isDestroyed) return true;
    if (isMac) endDialogsOf(this.#id);
    // A listener can stop the close, or destroy the window itself, so the answer is read from the
    // flag.
    if (!fire(this, "close")) return this.#isDestroyed;
    await new Promise(setImmediate);
    if (!this.#isDestroyed && (await this.releaseContent()) && !this.#isDestroyed) this.destroy();
    return this.#isDestroyed;
  }

  /** Answers false when what the window shows objects to being closed. */
  protected async releaseContent(): Promise<boolean> {
    return true;
  }

  isDestroyed(): boolean {
    return this.#isDestroyed;
  }

  /** The pages of the window's views live on. */
  destroy(): void {
    this.#isDestroyed = true;
    refuseFurtherCalls(this);
    windowStack.remove(this);
    endDialogsOf(this.#id);
    // Each child destroys its own children first, so "closed" is fired from the innermost windows
    // outwards. The window has left the stack by now and is not in this list.
    for (const child of BaseWindow.getAllWindows().filter((window) => window.#parent === this))
      child.destroy();
    fire(this, "closed");
  }
}
