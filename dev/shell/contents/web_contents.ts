/*
 * Gives the application one object per page and forwards its calls to the parts that do the work.
 * The constructor makes the page first, because the other parts are built on it, and then attaches
 * request interception and event relays whenever the page reports a set-up. Loading goes through
 * the navigation, IPC and injected scripts through the worlds and the main frame, and input
 * through protocol commands. The webContents object at the end finds instances by walking the list
 * of all pages.
 */
import { EventEmitter } from "node:events";
import { readFileSync } from "node:fs";
import { resolve } from "node:path";
import { setTimeout as delay } from "node:timers/promises";
import { pathToFileURL } from "node:url";
import { checkArgument, checkState } from "#base/preconditions.ts";
import { appEvents, checkReady } from "../app/life_cycle.ts";
import type { Target } from "../chromium/browser.ts";
import { reportChange } from "../control/channel.ts";
import { fire, refuseFurtherCalls } from "../emitter.ts";
import { NativeImage } from "../images/native_image.ts";
import { Session, session as sessions } from "../session/session.ts";
import { settings } from "../settings.ts";
import { type FocusedContents, type StackedWindow, windowStack } from "../windows/window_stack.ts";
import { Debugger } from "./debugger.ts";
import { downloadUrl } from "./downloads.ts";
import { MainFrame } from "./main_frame.ts";
import { Navigation } from "./navigation.ts";
import { createNavigationHistory } from "./navigation_history.ts";
import { OffscreenPainter } from "./offscreen.ts";
import { allPages, Page } from "./page.ts";
import { relayPageEvents } from "./page_events.ts";
import { handlePageMessage } from "./page_messages.ts";
import { Popups, type WindowOpenHandler } from "./popups.ts";
import { RequestInterceptor } from "./requests.ts";
import { ScriptDialogs } from "./script_dialogs.ts";
import { Worlds } from "./worlds.ts";
import { Zoom } from "./zoom.ts";

/** One zoom level is this many times larger than the level below. */
const ZOOM_STEP = 1.2;
/**
 * How long capturePage waits for a new picture when it has an older one of the same address.
 */
const CAPTURE_PATIENCE_MS = 80;

/**
 * What the creator of a contents hands over. The window is a function because it is looked up at
 * each use and may be absent.
 */
interface Origin {
  readonly webPreferences: Electron.WebPreferences;
  readonly target: Target | undefined;
  readonly findWindow: () => StackedWindow | undefined;
}

/**
 * The members whose signatures must match Electron's own. The class implements a Pick of them, so
 * a mismatch is a type error.
 */
type Offered =
  | "loadURL"
  | "loadFile"
  | "getURL"
  | "close"
  | "send"
  | "executeJavaScript"
  | "setWindowOpenHandler"
  | "downloadURL"
  | "setZoomFactor"
  | "setZoomLevel"
  | "focus"
  | "getOSProcessId"
  | "startPainting"
  | "stopPainting";

export class WebContents
  extends EventEmitter
  implements FocusedContents, Pick<Electron.WebContents, Offered>
{
  readonly id: number;
  readonly session: Session;
  readonly debugger: Debugger;
  readonly navigationHistory: ReturnType<typeof createNavigationHistory>;
  /** For the rest of the shell. */
  readonly page: Page;
  readonly worlds: Worlds;
  readonly #mainFrame: MainFrame;
  readonly #navigation: Navigation;
  readonly #popups: Popups;
  readonly #zoom: Zoom;
  /**
   * Set only for pages with the offscreen preference. For others, startPainting and stopPainting
   * do nothing.
   */
  readonly #offscreen: OffscreenPainter | undefined;
  #isDevToolsOpened = false;
  #lastCapture?: { url: string; png: Buffer | undefined };

  constructor({ webPreferences, target, findWindow }: Origin) {
    super();
    checkReady("A page");
    // Isolation counts as on when it is left out, so only an explicit false, or nodeIntegration
    // set to true, fails the check below.
    const { session, partition = "", preload, nodeIntegration, contextIsolation = true } = webPreferences;
    checkArgument(contextIsolation && !nodeIntegration, "The stand-in has isolated pages without Node only.");
    // A session object takes precedence over a partition name.
    this.session = session instanceof Session ? session : sessions.fromPartition(partition);
    // Before there is a page, which would stay for good: a build that goes on meanwhile takes the file away.
    const preloadScript = preload ? readFileSync(preload, "utf8") : "";
    const page = new Page({ contents: this, session: this.session, findWindow, target });
    const navigation = new Navigation(page, webPreferences);
    this.id = page.id;
    this.page = page;
    this.#navigation = navigation;
    this.#mainFrame = new MainFrame(page, navigation);
    this.#offscreen = webPreferences.offscreen ? new OffscreenPainter(page, this.#mainFrame) : undefined;
    this.#popups = new Popups(page);
    this.worlds = new Worlds(page, preloadScript, (message) =>
      handlePageMessage(page, this.#mainFrame, message),
    );
    this.debugger = new Debugger(page);
    this.navigationHistory = createNavigationHistory(page, navigation);
    this.#zoom = new Zoom(page, navigation, webPreferences);
    const dialogs = new ScriptDialogs(page, webPreferences);
    // Each set-up brings its own session line, which needs a new interceptor and new relays. The
    // navigation, popups and dialogs are made once and shared by them all, so what they remember,
    // such as silenced origins, outlasts a set-up.
    page.on("set-up", (line, _target, schemeGateway) => {
      new RequestInterceptor(page, navigation, line, schemeGateway).start();
      relayPageEvents(page, line, navigation, this.#popups, dialogs);
    });
    page.on("closed", () => {
      // This runs before the event, so listeners of "destroyed" meet the contents with further
      // calls already refused.
      refuseFurtherCalls(this);
      fire(this, "destroyed");
    });
    // Fired last, so that listeners receive contents with every part in place.
    fire(appEvents, "web-contents-created", this);
  }

  get mainFrame(): MainFrame {
    return this.#mainFrame;
  }

  loadURL(url: string): Promise<void> {
    return this.#navigation.load(url);
  }

  loadFile(path: string, { query, search, hash = "" }: Electron.LoadFileOptions = {}): Promise<void> {
    // A relative path is resolved against the application's folder; an absolute one is used as it
    // is.
    const url = pathToFileURL(resolve(settings.appPath, path));
    // `search` wins over `query`. URLSearchParams writes a space as "+", which is changed to
    // "%20"; a real plus is already "%2B" by then, so { q: "a b+c" } becomes "q=a%20b%2Bc".
    url.search = search ?? new URLSearchParams(query).toString().replaceAll("+", "%20");
    url.hash = hash;
    return this.loadURL(url.href);
  }

  reload(): void {
    // The reload command is handed to the same `load` that loadURL uses, so the navigation is
    // involved in a reload as well.
    void this.#navigation.load(this.getURL(), () => this.page.send("Page.reload"));
  }
  reloadIgnoringCache(): void {
    this.reload();
  }
  stop(): void {
    this.page.post("Page.stopLoading");
  }
  getURL(): string {
    return this.#navigation.url;
  }
  getTitle(): string {
    return this.page.title || this.getURL();
  }
  isLoading(): boolean {
    return this.#navigation.isLoading;
  }
  isLoadingMainFrame(): boolean {
    return this.isLoading();
  }
  downloadURL(url: string): void {
    void downloadUrl(this.page, url);
  }
  setWindowOpenHandler(handler: WindowOpenHandler): void {
    this.#popups.handler = handler;
  }
  send(channel: string, ...args: unknown[]): void {
    this.worlds.sendIpc(channel, args);
  }

  /** Waits until there is a document and loading has stopped, whoever began it. */
  async executeJavaScript(expression: string, userGesture = false): Promise<unknown> {
    // An empty address means that no document has been loaded yet. If nothing ever loads, the
    // promise stays pending.
    if (!this.getURL() || this.isLoadingMainFrame())
      await new Promise((resolve) => this.once("did-stop-loading", resolve));
    return this.#mainFrame.executeJavaScript(expression, userGesture);
  }

  /**
   * A page that is in no window is not drawn. Electron copies a finished frame, while the browser has to draw and
   * encode one: when that takes long, the last picture of the same address stands in for it.
   */
  async capturePage(): Promise<NativeImage> {
    checkState(this.page.hasSurface, "Current display surface not available for capture");
    if (this.#offscreen) return this.#offscreen.capture();
    // A page in no window yields an empty image rather than an error.
    if (!this.page.findWindow()) return new NativeImage();
    const url = this.getURL();
    const last = this.#lastCapture;
    // The new capture starts in any case and stores its picture even when it loses the race. If it
    // takes 200 ms, this call returns the old picture after 80 ms and the next one can fall back
    // on the newer. The first capture of an address has nothing to fall back on and waits for as
    // long as it takes.
    const fresh = this.page.capture().then((png) => {
      this.#lastCapture = { url, png };
      return png;
    });
    return new NativeImage(
      await (last?.url === url ? Promise.race([fresh, delay(CAPTURE_PATIENCE_MS, last.png)]) : fresh),
    );
  }

  startPainting(): void {
    this.#offscreen?.start();
  }
  stopPainting(): void {
    this.#offscreen?.stop();
  }

  getZoomFactor(): number {
    return this.#zoom.factor;
  }

  setZoomFactor(zoomFactor: number): void {
    this.#zoom.setFactor(zoomFactor);
  }

  getZoomLevel(): number {
    // The inverse of setZoomLevel: level 2 sets a factor of 1.2 * 1.2 = 1.44, and log(1.44) /
    // log(1.2) gives 2 again. Rounding to six decimals removes the floating-point remainder, so
    // whole levels come back whole.
    return Math.round((Math.log(this.getZoomFactor()) / Math.log(ZOOM_STEP)) * 1e6) / 1e6;
  }
  setZoomLevel(level: number): void {
    this.setZoomFactor(ZOOM_STEP ** level);
  }
  async setVisualZoomLevelLimits(): Promise<void> {}
  /** Hidden pages are never slowed down here. */
  setBackgroundThrottling(): void {}

  getUserAgent(): string {
    return this.page.userAgent;
  }

  setUserAgent(userAgent: string): void {
    this.page.userAgent = userAgent;
    this.page.sendUserAgent();
  }

  /** Raises the window too, which is the last one that the page was put in. */
  focus(): void {
    // Comparing with false covers both cases in which there is nothing to raise: no window yet,
    // which gives undefined, and a destroyed one.
    if (this.page.lastWindow?.isDestroyed() === false) this.page.lastWindow.focus();
    this.page.focus();
  }
  isFocused(): boolean {
    return windowStack.focused?.focusedContents() === this;
  }

  undo(): void {
    this.#edit("Undo");
  }
  redo(): void {
    this.#edit("Redo");
  }
  cut(): void {
    this.#edit("Cut");
  }
  copy(): void {
    this.#edit("Copy");
  }
  paste(): void {
    this.#edit("Paste");
  }
  pasteAndMatchStyle(): void {
    this.#edit("PasteAndMatchStyle");
  }
  delete(): void {
    this.#edit("Delete");
  }
  selectAll(): void {
    this.#edit("SelectAll");
  }
  replaceMisspelling(text: string): void {
    this.page.post("Input.insertText", { text });
  }

  #edit(command: string): void {
    // The event names no key, only an editing command, which the browser applies to whatever has
    // the focus in the page.
    this.page.post("Input.dispatchKeyEvent", { type: "rawKeyDown", commands: [command] });
  }

  isDevToolsOpened(): boolean {
    return this.#isDevToolsOpened;
  }
  openDevTools(): void {
    this.#showDevTools(true);
  }
  closeDevTools(): void {
    this.#showDevTools(false);
  }
  toggleDevTools(): void {
    this.#showDevTools(!this.#isDevToolsOpened);
  }

  #showDevTools(isOpened: boolean): void {
    // Only this flag stands for the tools. It is changed before the event, so listeners read the
    // new state, and the event is fired even if the state was the same before.
    this.#isDevToolsOpened = isOpened;
    reportChange();
    fire(this, isOpened ? "devtools-opened" : "devtools-closed");
  }

  getOSProcessId(): number {
    return this.page.processId;
  }
  isCrashed(): boolean {
    return this.page.isCrashed;
  }
  forcefullyCrashRenderer(): void {
    void this.page.crash();
  }
  isDestroyed(): boolean {
    return this.page.isClosed;
  }

  close(options?: Electron.CloseOpts): void {
    // With waitForBeforeUnload the page is asked to close, as when a script in it reports "close".
    // Otherwise it is closed directly.
    if (options?.waitForBeforeUnload) void this.page.requestClose();
    else this.page.close();
  }
}

/**
 * The contents of a page need not be of this class, so others are filtered out, which also narrows
 * the type.
 */
const getAllWebContents = () =>
  [...allPages.values()]
    .map(({ contents }) => contents)
    .filter((contents) => contents instanceof WebContents);

export const webContents = {
  getAllWebContents,
  // Gives undefined for an unknown id, whereas getFocusedWebContents gives null when nothing has
  // the focus.
  fromId: (id: number) => getAllWebContents().find((contents) => contents.id === id),
  getFocusedWebContents: () => getAllWebContents().find((contents) => contents.isFocused()) ?? null,
};
