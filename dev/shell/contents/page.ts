import { EventEmitter } from "node:events";
import { browser, type Target } from "../chromium/browser.ts";
import { ignoreIfGone, type Protocol, ProtocolError, type ProtocolSession } from "../chromium/connection.ts";
import { reportChange, whenChanged } from "../control/channel.ts";
import { themeChanges } from "../desktop/native_theme.ts";
import { fire } from "../emitter.ts";
import type { Session } from "../session/session.ts";
import { settings } from "../settings.ts";
import type { StackedWindow } from "../windows/window_stack.ts";
import { Appearance } from "./appearance.ts";
import { HtmlFullScreen } from "./html_full_screen.ts";

/** Above the ids that systems give to real processes. */
const FIRST_PROCESS_ID = 5_000_000;

export const allPages = new Map<number, Page>();
themeChanges.on("change", () => {
  for (const page of allPages.values()) page.appearance.apply();
});

let lastId = 0;
let lastFocusRank = 0;

interface PageEvents {
  /** The moment to listen to the page and to send what must be in place before it runs. */
  "set-up": [session: ProtocolSession, target: Target, schemeGateway: string];
  /** The main frame has a new document. */
  committed: [];
  title: [title: string];
  "first-paint": [];
  "unload-refused": [];
  closed: [];
}

export interface PageDeps {
  /** The web contents, which emits what the application hears of this page. */
  readonly contents: EventEmitter & { readonly mainFrame: { readonly origin: string } };
  readonly session: Session;
  readonly findWindow: () => StackedWindow | undefined;
  readonly target: Target | undefined;
}

/** The browser's page behind a web contents. It takes a moment to open, and commands wait for that in order. */
export class Page extends EventEmitter<PageEvents> {
  readonly id = ++lastId;
  readonly processId = FIRST_PROCESS_ID + this.id;
  readonly appearance = new Appearance();
  readonly contents: PageDeps["contents"];
  readonly session: Session;
  readonly findWindow: PageDeps["findWindow"];
  readonly fullScreen: HtmlFullScreen;
  readonly opened: Promise<ProtocolSession>;
  targetId: string | undefined;
  title = "";
  userAgent: string;
  /** Of the pages in a window, the one with the highest rank has the keyboard. */
  focusRank = 0;
  /** Counts the documents that the main frame has had. */
  documentNumber = 0;
  heapBytes = 0;
  /** The first and the last window that it has been put in. Either may have closed since. */
  firstWindow: StackedWindow | undefined;
  lastWindow: StackedWindow | undefined;
  /** The system takes the picture away from a page that has long been hidden. */
  hasSurface = true;
  isCrashed = false;
  isClosed = false;
  /** Present while the page is being closed. Answers whether it has. */
  closing: Promise<boolean> | undefined;
  private allDrawn = Promise.resolve();

  constructor({ contents, session, findWindow, target }: PageDeps) {
    super();
    this.setMaxListeners(0);
    this.contents = contents;
    this.session = session;
    this.findWindow = findWindow;
    this.fullScreen = new HtmlFullScreen({ contents, findWindow });
    this.on("committed", () => this.fullScreen.set(false));
    this.userAgent = session.getUserAgent();
    allPages.set(this.id, this);
    this.opened = this.open(target);
  }

  private async open(adopted: Target | undefined): Promise<ProtocolSession> {
    const schemeGateway = await this.session.schemeGateway;
    const target = adopted ?? (await browser.openTarget(await this.session.contextId));
    const { session } = target;
    const onDetached = ({ sessionId }: Protocol.Target.detachedFromTargetPayload) => {
      if (sessionId !== session.id) return;
      browser.session.off("Target.detachedFromTarget", onDetached);
      this.finish();
    };
    browser.session.on("Target.detachedFromTarget", onDetached);
    this.targetId = target.id;
    session.post("Inspector.enable");
    session.post("Page.enable");
    session.post("Runtime.enable");
    // A page that is being debugged would otherwise pay for a stack trace with every error and message.
    session.post("Runtime.setMaxCallStackSizeToCapture", { size: 0 });
    session.post("Network.enable", { maxTotalBufferSize: 0, maxResourceBufferSize: 0 });
    session.post("Emulation.setFocusEmulationEnabled", { enabled: true });
    this.sendUserAgent(session);
    if (!settings.system.online) this.sendConnectivity(session);
    this.appearance.attach(session);
    this.emit("set-up", session, target, schemeGateway);
    session.post("Runtime.runIfWaitingForDebugger");
    // A page answers in order, so after this one everything above is in force.
    await session.send("Page.getFrameTree").catch(ignoreIfGone);
    reportChange();
    // A window that a page opens has a blank document from the start, and may never load another.
    if (adopted) this.emit("first-paint");
    return session;
  }

  readonly send: ProtocolSession["send"] = async (method, params) => {
    const session = await this.opened;
    if (this.isClosed) throw new ProtocolError(`${method}: the page is gone`);
    return session.send(method, params);
  };

  readonly post: ProtocolSession["post"] = (method, params) => {
    this.send(method, params).catch(ignoreIfGone);
  };

  sendUserAgent(line: Pick<ProtocolSession, "post"> = this): void {
    line.post("Emulation.setUserAgentOverride", {
      userAgent: this.userAgent,
      acceptLanguage: settings.locale,
    });
  }

  sendConnectivity(line: Pick<ProtocolSession, "post"> = this): void {
    const offline = !settings.system.online;
    line.post("Network.emulateNetworkConditions", {
      offline,
      latency: 0,
      downloadThroughput: -1,
      uploadThroughput: -1,
    });
  }

  async whenUncovered(): Promise<void> {
    while (this.findWindow()?.isCovered(this.contents)) await whenChanged();
  }

  noticeWindow(): void {
    this.lastWindow = this.findWindow() ?? this.lastWindow;
    this.firstWindow ??= this.lastWindow;
  }

  /** Does nothing before there is a document, or after a crash. */
  focus(): void {
    if (this.documentNumber === 0 || this.isCrashed) return;
    const previous = this.findWindow()?.focusedContents();
    this.focusRank = ++lastFocusRank;
    reportChange();
    if (previous === this.findWindow()?.focusedContents()) return;
    if (previous) fire(previous, "blur");
    fire(this.contents, "focus");
  }

  sampleHeap(): void {
    this.send("Runtime.getHeapUsage").then(({ totalSize }) => {
      this.heapBytes = totalSize;
    }, ignoreIfGone);
  }

  /** The expression's value, or nothing when the page is gone. */
  async evaluate(expression: string) {
    if (this.isCrashed) return undefined;
    const outcome = await this.send("Runtime.evaluate", { expression, returnByValue: true }).catch(
      ignoreIfGone,
    );
    if (outcome?.exceptionDetails) throw new Error(outcome.result.description);
    return outcome?.result.value;
  }

  /** A PNG file, or nothing when the page is gone. */
  async capture(): Promise<Buffer | undefined> {
    if (this.isCrashed) return undefined;
    const drawn = this.send("Page.captureScreenshot", { optimizeForSpeed: true }).catch(ignoreIfGone);
    this.allDrawn = Promise.all([this.allDrawn, drawn]).then(() => {});
    const shot = await drawn;
    return shot && Buffer.from(shot.data, "base64");
  }

  /** The browser itself would not outlive the crash of a page that it is drawing. */
  async crash(): Promise<void> {
    await this.allDrawn;
    this.post("Page.crash");
  }

  /** Only a page that has been used may object to being left. Electron counts a load and a close as a use. */
  activate(): void {
    if (this.documentNumber > 0 && !this.isCrashed)
      this.post("Runtime.evaluate", { expression: "", userGesture: true });
  }

  /** Lets the page's before-unload handlers run. Answers whether the page has closed. */
  requestClose(): Promise<boolean> {
    if (this.isClosed) return Promise.resolve(true);
    if (this.isCrashed || !this.targetId) this.close();
    else {
      this.activate();
      // In the middle of a navigation the browser has no document to ask.
      this.send("Page.close").catch(() => this.close());
    }
    return this.beginClosing();
  }

  private beginClosing(): Promise<boolean> {
    this.closing ??= new Promise((resolve) => {
      const answer = () => {
        this.off("closed", answer).off("unload-refused", answer);
        this.closing = undefined;
        resolve(this.isClosed);
      };
      this.on("closed", answer).on("unload-refused", answer);
    });
    return this.closing;
  }

  close(): void {
    if (this.isClosed) return;
    void this.beginClosing();
    setImmediate(() => this.finish());
    void this.opened.then(
      () => this.targetId && browser.session.post("Target.closeTarget", { targetId: this.targetId }),
    );
  }

  private finish(): void {
    if (this.isClosed) return;
    this.isClosed = true;
    allPages.delete(this.id);
    void this.opened.then((session) => session.removeAllListeners());
    reportChange();
    this.emit("closed");
  }
}
