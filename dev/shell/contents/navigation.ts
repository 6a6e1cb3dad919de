import { setTimeout as delay } from "node:timers/promises";
import { ignoreIfGone, type Protocol, type ProtocolSession } from "../chromium/connection.ts";
import { reportChange } from "../control/channel.ts";
import { fire, fireWith } from "../emitter.ts";
import { netErrorNumber } from "../net/errors.ts";
import type { Page } from "./page.ts";

/** The schemes that the browser loads itself. The others never become requests. */
const BROWSER_SCHEMES = /^(https?|file|about|data|blob|javascript):/;
/** The browser shows a page of its own for an error status without a body; a desktop shell does not. */
const EMPTY_ERROR_RESPONSE = "ERR_HTTP_RESPONSE_CODE_FAILURE";
const MAX_URL_LENGTH = 2 * 1024 * 1024;
const HISTORY_TRIES = 100;
const HISTORY_RETRY_MS = 10;

/** A navigation of the main frame that the application has asked for. */
interface Load {
  readonly url: string;
  /** Not a reload, nor a step through the history. */
  readonly isByAddress: boolean;
  readonly ended: Promise<void>;
  hasStarted: boolean;
  resolve(): void;
  reject(error: Error): void;
}

interface Attempt {
  /** None when the navigation is the page's own doing. */
  readonly load: Load | undefined;
  status?: number;
  isSandboxed?: boolean;
  error?: string | undefined;
}

/** The policy by which a server denies its document the server's own origin. */
const SANDBOX = /(^|[;,\s])sandbox\b(?![^;,]*\ballow-same-origin\b)/i;

const withoutFragment = (url: string) => url.split("#")[0];

/** Follows the main frame from document to document, and emits the navigation events. */
export class Navigation {
  url = "";
  isLoading = false;
  /** The present document stands for one that could not be loaded. */
  showsFailure = false;
  isSandboxed = false;
  /** The origin that the present document's scripts run under. A blank one has that of whoever made it. */
  scriptOrigin = "";
  /** Those of the frames in it, by their ids. */
  readonly embeddedOrigins = new Map<string, string>();
  history: { entries: Protocol.Page.NavigationEntry[]; currentIndex: number } = {
    entries: [],
    currentIndex: -1,
  };
  private readonly loads = new Set<Load>();
  /** The navigations that have started and not yet brought a document, by the id of their loader. */
  private readonly attempts = new Map<string, Attempt>();
  /** The application's load that the present document serves. */
  private committedLoad: Load | undefined;
  /** Loads of its address that were asked for while it arrived. The browser may drop them without a word. */
  private doubtfulLoads: readonly Load[] = [];
  private objectedUrl: string | undefined;

  constructor(
    private readonly page: Page,
    private readonly preferences: Pick<Electron.WebPreferences, "focusOnNavigation">,
  ) {
    page.on("set-up", (session) => this.listen(session));
    page.on("closed", () => this.failAll());
  }

  /** `command` makes the browser go to the address, where a plain navigation would not do. */
  load(address: string, command?: () => Promise<unknown>): Promise<void> {
    const { promise, resolve, reject } = Promise.withResolvers<void>();
    const url = URL.parse(address)?.href;
    const load: Load = {
      url: url ?? address,
      isByAddress: !command,
      ended: promise,
      hasStarted: false,
      resolve,
      reject,
    };
    this.loads.add(load);
    this.setLoading(true);
    if (!url || url.length > MAX_URL_LENGTH) setImmediate(() => this.fail(load.url, "ERR_INVALID_URL", load));
    else if (command) command().catch(() => this.abandon(load, "ERR_ABORTED"));
    else {
      this.page.activate();
      this.page.send("Page.navigate", { url }).then(
        ({ loaderId, errorText }) => {
          if (errorText === "net::ERR_ABORTED") {
            // The browser drops a load that repeats the one under way. In Electron, both then end alike.
            const repeated = [...this.loads].find((other) => other !== load && other.url === load.url);
            if (repeated) this.settle(load, () => resolve(repeated.ended));
            else void this.abandon(load, "ERR_ABORTED");
          } else if (!loaderId) this.settle(load, resolve);
        },
        () => this.abandon(load, "ERR_FAILED"),
      );
    }
    // As in Electron, a load that nobody waits for may fail unnoticed.
    promise.catch(() => {});
    return promise;
  }

  /** Called before each request for the main frame's document. False when the application forbids it. */
  allowRequest(url: string, loaderId: string | undefined, isRedirect: boolean): boolean {
    if (isRedirect) return this.announce("will-redirect", url);
    const attempt = this.start(url);
    if (loaderId) this.attempts.set(loaderId, attempt);
    return attempt.load !== undefined || this.announce("will-navigate", url);
  }

  /** A redirect to another program's scheme is announced, although no request follows it. */
  noticeRedirect(url: string, isMainFrame: boolean): void {
    if (!BROWSER_SCHEMES.test(url)) this.announce("will-redirect", url, { isMainFrame });
  }

  /**
   * The page has objected to being left. Electron forgets the address that it was to load only once it has
   * reported it, so after an objection that was overruled, the next one that holds reports the old address.
   */
  noticeObjection(stays: boolean): void {
    const load = [...this.loads].findLast(({ isByAddress, hasStarted }) => isByAddress && !hasStarted);
    const url = load?.url ?? this.objectedUrl;
    this.objectedUrl = stays ? undefined : url;
    if (!stays || !url) return;
    fire(this.page.contents, "did-fail-load", netErrorNumber("ERR_ABORTED"), "ERR_ABORTED", url, true);
    if (load) this.reject(load, "ERR_ABORTED");
  }

  failAll(): void {
    for (const load of this.loads) this.reject(load, "ERR_FAILED");
  }

  private listen(session: ProtocolSession): void {
    const isMain = (frameId: string | undefined) => frameId === this.page.targetId;
    session.on("Page.frameRequestedNavigation", ({ frameId, url, disposition }) => {
      if (isMain(frameId) && disposition === "currentTab" && !BROWSER_SCHEMES.test(url))
        this.allowRequest(url, undefined, false);
    });
    session.on("Network.responseReceived", ({ requestId, response }) => {
      const attempt = this.attempts.get(requestId);
      if (!attempt) return;
      attempt.status = response.status;
      attempt.isSandboxed = Object.entries(response.headers).some(
        ([name, policy]) => name.toLowerCase() === "content-security-policy" && SANDBOX.test(policy),
      );
    });
    session.on("Network.loadingFailed", ({ requestId, errorText }) => {
      const attempt = this.attempts.get(requestId);
      if (attempt) attempt.error = /ERR_\w+/.exec(errorText)?.[0];
    });
    session.on("Page.frameNavigated", ({ frame }) => {
      const isInitialBlank = frame.url === "about:blank" && !this.url && !this.findLoad(frame.url);
      if (isMain(frame.id) && !isInitialBlank)
        session.holdEvents(this.readHistory(session).then(() => this.commit(frame)));
    });
    session.on("Page.navigatedWithinDocument", ({ frameId, url }) => {
      if (isMain(frameId)) session.holdEvents(this.readHistory(session).then(() => this.commitInPage(url)));
    });
    session.on("Runtime.executionContextCreated", ({ context: { origin, auxData } }) => {
      if (!auxData?.isDefault) return;
      if (isMain(auxData.frameId)) {
        this.scriptOrigin = origin;
        this.embeddedOrigins.clear();
      } else this.embeddedOrigins.set(String(auxData.frameId), origin);
    });
    session.on("Page.frameDetached", ({ frameId }) => this.embeddedOrigins.delete(frameId));
    session.on("Page.domContentEventFired", () => {
      if (!this.url) return;
      fire(this.page.contents, "dom-ready");
      this.page.emit("first-paint");
    });
    session.on("Page.loadEventFired", () => this.finish());
    session.on("Page.frameStoppedLoading", ({ frameId }) => {
      if (isMain(frameId) && this.loads.size === 0) this.setLoading(false);
    });
  }

  private findLoad(url: string): Load | undefined {
    return [...this.loads].find(
      (load) => !load.hasStarted && withoutFragment(load.url) === withoutFragment(url),
    );
  }

  private start(url: string): Attempt {
    const load = this.findLoad(url);
    const replaced = [...this.loads].filter(({ hasStarted }) => hasStarted);
    if (load) load.hasStarted = true;
    for (const earlier of replaced) this.reject(earlier, "ERR_ABORTED");
    this.page.isCrashed = false;
    this.setLoading(true);
    this.announce("did-start-navigation", url);
    return { load };
  }

  private commit({ url, urlFragment = "", unreachableUrl, loaderId }: Protocol.Page.Frame): void {
    if (this.page.isClosed) return;
    this.url = unreachableUrl ?? url + urlFragment;
    // Blank and data pages come without a request.
    const attempt = this.attempts.get(loaderId) ?? this.start(this.url);
    const { load, status = 200, isSandboxed = false, error = "ERR_FAILED" } = attempt;
    this.attempts.delete(loaderId);
    this.committedLoad = load;
    this.doubtfulLoads = [...this.loads].filter((other) => !other.hasStarted && other.url === this.url);
    this.showsFailure = unreachableUrl !== undefined && error !== EMPTY_ERROR_RESPONSE;
    this.isSandboxed = isSandboxed;
    this.page.documentNumber++;
    this.page.title = "";
    if (this.url.startsWith("http")) this.page.session.visitedOrigins.add(new URL(this.url).origin);
    this.page.emit("committed");
    // Electron gives the keyboard to a page that navigates in the active window.
    const { focusOnNavigation = true } = this.preferences;
    if (focusOnNavigation && this.page.findWindow()?.isFocused()) this.page.focus();
    reportChange();
    if (this.showsFailure) this.fail(this.url, error, load);
    else fire(this.page.contents, "did-navigate", this.url, status, "");
  }

  private commitInPage(url: string): void {
    if (this.page.isClosed) return;
    const load = this.findLoad(url);
    this.announce("did-start-navigation", url, { isSameDocument: true });
    this.url = url;
    reportChange();
    fire(this.page.contents, "did-navigate-in-page", url, true);
    if (load?.url === url) this.settle(load, load.resolve);
  }

  private finish(): void {
    if (!this.url) return;
    const load = this.committedLoad;
    this.page.sampleHeap();
    fire(this.page.contents, "did-finish-load");
    if (load) this.settle(load, load.resolve);
    for (const dropped of this.doubtfulLoads) if (!dropped.hasStarted) this.settle(dropped, dropped.resolve);
  }

  private fail(url: string, error: string, load: Load | undefined): void {
    if (load) this.reject(load, error);
    for (const event of ["did-fail-provisional-load", "did-fail-load"]) {
      fire(this.page.contents, event, netErrorNumber(error), error, url, true);
    }
  }

  /** The load of a page that is closing fails once the page is gone, and with the code for that. */
  private async abandon(load: Load, code: string): Promise<void> {
    await this.page.closing;
    this.reject(load, code);
  }

  private reject(load: Load, code: string): void {
    const errno = netErrorNumber(code);
    const error = Object.assign(new Error(`${code} (${errno}) loading '${load.url}'`), {
      errno,
      code,
      url: load.url,
    });
    this.settle(load, () => load.reject(error));
  }

  private settle(load: Load, outcome: () => void): void {
    if (!this.loads.delete(load)) return;
    outcome();
    if (this.loads.size === 0) this.setLoading(false);
  }

  private setLoading(isLoading: boolean): void {
    if (isLoading === this.isLoading || this.page.isClosed) return;
    this.isLoading = isLoading;
    fire(this.page.contents, isLoading ? "did-start-loading" : "did-stop-loading");
  }

  private announce(event: string, url: string, { isMainFrame = true, isSameDocument = false } = {}): boolean {
    const details = { url, isSameDocument, isMainFrame, frame: null };
    return fireWith(this.page.contents, event, details, url, isSameDocument, isMainFrame);
  }

  private async readHistory(session: ProtocolSession): Promise<void> {
    // For a moment after a commit the browser has not yet switched to the new document, and refuses.
    for (let tries = 0; tries < HISTORY_TRIES && !this.page.isClosed; tries++) {
      try {
        // The blank page that every target starts with is no part of its history.
        if (!this.url) await session.send("Page.resetNavigationHistory");
        this.history = await session.send("Page.getNavigationHistory");
        return;
      } catch (error) {
        ignoreIfGone(error);
        await delay(HISTORY_RETRY_MS);
      }
    }
  }
}
