import { EventEmitter } from "node:events";
import type { LoadFileOptions, WebContentsView } from "electron";

function createEvent<Details extends object>(details: Details) {
  const event = {
    ...details,
    defaultPrevented: false,
    preventDefault: () => {
      event.defaultPrevented = true;
    },
  };
  return event;
}

/** A page and its view without a browser. It emits a real page's events, in their order, as it is told. */
export class FakePage extends EventEmitter {
  /** Its before-unload handler objects. */
  hasUnsavedChanges = false;
  /** Scripts are never run. */
  isHung = false;
  /** Loads wait for `finishLoad` or `failLoad`. */
  holdsLoads = false;
  /** It counts as loading, although its document is there. Its next load cuts this one short. */
  hasSlowImage = false;
  isViewVisible = true;
  zoomFactor = 1;
  /** The query of the last local file that was loaded. */
  fileQuery: LoadFileOptions["query"];

  /** It has only the members that tabs use, which the compiler cannot be told. */
  readonly view = {
    webContents: this,
    setBackgroundColor: () => {},
    setVisible: (isVisible: boolean) => {
      this.isViewVisible = isVisible;
    },
  } as unknown as WebContentsView;

  readonly navigationHistory = {
    getActiveIndex: () => this.history.length - 1,
    getAllEntries: () => this.history.map((url) => ({ url })),
  };

  private readonly history: string[] = [];
  private load: (PromiseWithResolvers<void> & { url: string }) | undefined;
  private state: "live" | "crashed" | "destroyed" = "live";

  constructor(
    readonly id: number,
    readonly session: EventEmitter,
  ) {
    super();
  }

  /** As it is at this moment. It understands only a script that navigates. */
  get mainFrame() {
    return {
      executeJavaScript: async (code: string): Promise<void> => {
        const url = /location\.assign\("(.+)"\)/.exec(code)?.[1];
        if (url && !this.isHung) this.navigate(url);
      },
      isDestroyed: () => this.isDestroyed(),
      origin: URL.parse(this.getURL())?.origin ?? "null",
      parent: null,
      url: this.getURL(),
    };
  }

  loadURL(url: string): Promise<void> {
    this.rejectLoad("ERR_ABORTED (-3)");
    const load = { ...Promise.withResolvers<void>(), url };
    this.load = load;
    this.state = "live";
    this.announceNavigation(url);
    if (!this.holdsLoads) queueMicrotask(() => this.load === load && this.finishLoad());
    return load.promise;
  }

  loadFile(path: string, options?: LoadFileOptions): Promise<void> {
    this.fileQuery = options?.query;
    return this.loadURL(`file:///app/${path}`);
  }

  /** The server may have redirected it to another address. */
  finishLoad(status = 200, url = this.load?.url ?? ""): void {
    const { load } = this;
    if (!load) return;
    if (!this.hasSlowImage) this.load = undefined;
    this.history.push(url);
    this.emit("did-navigate", createEvent({}), url, status);
    this.emit("dom-ready");
    if (this.load === load) return;
    for (const event of ["did-finish-load", "did-stop-loading"]) this.emit(event);
    load.resolve();
  }

  failLoad(code: number, url = this.load?.url): void {
    this.rejectLoad(`ERR (${code})`);
    this.emit("did-fail-load", createEvent({}), code, "ERR", url, true);
  }

  /** As when the page follows a link. */
  navigate(url: string): void {
    if (this.hasUnsavedChanges && !this.isPrevented("will-prevent-unload", {})) return;
    this.announceNavigation(url);
    if (this.isPrevented("will-navigate", { url })) this.emit("did-stop-loading");
    else void this.loadURL(url);
  }

  navigateInPage(url: string): void {
    this.announceNavigation(url, true);
    this.history.push(url);
    this.emit("did-navigate-in-page", createEvent({}), url, true);
  }

  crash(): void {
    this.state = "crashed";
    this.emit("render-process-gone", createEvent({}), { reason: "crashed" });
    this.rejectLoad("ERR_FAILED (-2)");
  }

  close(): void {
    this.state = "destroyed";
    this.rejectLoad("ERR_FAILED (-2)");
    this.emit("destroyed");
  }

  /** Emits the event, and answers whether a listener prevented it. */
  isPrevented(name: string, details: object): boolean {
    const event = createEvent(details);
    this.emit(name, event);
    return event.defaultPrevented;
  }

  getURL(): string {
    return this.history.at(-1) ?? "";
  }
  getOSProcessId(): number {
    return this.id;
  }
  isLoadingMainFrame(): boolean {
    return this.load !== undefined || this.hasSlowImage;
  }
  isCrashed(): boolean {
    return this.state === "crashed";
  }
  isDestroyed(): boolean {
    return this.state === "destroyed";
  }
  setZoomFactor(zoomFactor: number): void {
    this.zoomFactor = zoomFactor;
  }
  downloadURL(): void {}
  focus(): void {}
  send(): void {}
  toggleDevTools(): void {}

  private announceNavigation(url: string, isSameDocument = false): void {
    this.emit("did-start-navigation", createEvent({ isMainFrame: true, isSameDocument, url }));
  }

  private rejectLoad(message: string): void {
    this.load?.reject(new Error(message));
    this.load = undefined;
  }
}
