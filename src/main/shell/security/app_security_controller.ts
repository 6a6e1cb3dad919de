/*
 * Answers the shell's questions about navigation, new windows, permissions and file access.
 * Permission matters go to PagePermissions, and windows opened with a pass go to WindowManager.
 * For the rest, an address is allowed, downloaded, announced as an internal link, handed to the
 * system's browser or dropped. The two opening paths share a short memory: a window refused by
 * handleNewWindow makes handleWillNavigate cancel a navigation to the same address without opening
 * it a second time. Navigation policies are kept by page id until their disposer is called.
 */
import type {
  BrowserWindow,
  FileSystemAccessRestrictedDetails,
  HandlerDetails,
  Streams,
  WebContents,
  WindowOpenHandlerResponse,
} from "electron";
import type { Disposer } from "#base/disposables.ts";
import { EventEmitterBase } from "#base/event_emitter.ts";
import { UnhandledCaseError } from "#base/preconditions.ts";
import type { BurstLimit } from "#base/time/burst_limit.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import type {
  RequestOpenWindowRequest,
  RequestOpenWindowResponse,
} from "#schemas/host_services/desktop/window_management.ts";
import type { RestrictedPathAnswer } from "./file_system_permissions.ts";
import {
  type DisplayMediaRequestHandler,
  PagePermissions,
  type PermissionCollaborators,
  type PermissionDetails,
  type RequestingPage,
} from "./page_permissions.ts";
import type { WindowManager } from "./window_manager.ts";

/** Where a page may take itself. */
export enum NavigationPolicy {
  /** Within the service. */
  BY_ORIGIN = 1,
  /** To any secure address, as a payment does on its way through banks. */
  BY_PROTOCOL,
}

interface Collaborators extends PermissionCollaborators {
  /**
   * Lets pages under BY_PROTOCOL go to plain http as well as https.
   */
  allowInsecureProtocols: boolean;
  customProtocolName: string;
  /** Keeps outside pages from opening one thing after another without end. */
  outsideLimit: Pick<BurstLimit, "attempt">;
  remoteRoutes: Pick<RemoteRoutes, "downloadServerUrlOrigins" | "isServiceUrl" | "isShortlinkUrl">;
  safeOpenExternal: (url: string) => Promise<void>;
  windowManager: WindowManager;
}

/** What we need of the shell's `WebContents`. */
interface OpeningPage extends Pick<WebContents, "downloadURL" | "id"> {
  /**
   * In Electron the subtree includes the main frame itself, so the page's own origin is checked
   * with those of its embedded frames.
   */
  readonly mainFrame: { readonly framesInSubtree: readonly { readonly origin: string }[] };
}

/**
 * Matched against the start of the path, so "/design/A/edit" counts and "/pricing" does not.
 */
const INTERNAL_LINK_PATHS = ["/design", "/oauth"];
/** A page that is refused a window often navigates itself to the same address instead. */
const BLOCKED_WINDOW_MEMORY_MS = 200;

/** Decides everything that a page may do beyond showing itself. Every page and session is hooked to it. */
export class AppSecurityController<Page extends OpeningPage = WebContents> extends EventEmitterBase<{
  "new-window-to-internal-link": [url: URL, webContents: Page];
}> {
  private readonly permissions: PagePermissions;
  /**
   * Keyed by the id of the page. A page without an entry is held to BY_ORIGIN.
   */
  private readonly navigationPolicies = new Map<number, NavigationPolicy>();
  private readonly recentBlockedNewWindowUrls = new Set<string>();

  constructor(private readonly deps: Collaborators) {
    super();
    this.permissions = new PagePermissions(deps);
  }

  setDisplayMediaRequestHandler(handler: DisplayMediaRequestHandler): void {
    this.permissions.setDisplayMediaRequestHandler(handler);
  }

  handleDisplayMediaRequest(
    request: { frame: { url: string } | null },
    callback: (streams: Streams | null) => void,
  ): Promise<void> {
    // A request without a frame is passed on with an empty address.
    return this.permissions.requestDisplayMedia(request.frame?.url ?? "", callback);
  }

  handlePermissionRequest(
    page: RequestingPage,
    permission: string,
    callback: (isGranted: boolean) => void,
    details: PermissionDetails,
  ): void {
    this.permissions.request(page, permission, callback, details);
  }

  async handleFileSystemAccessRestricted(
    details: Pick<FileSystemAccessRestrictedDetails, "origin" | "path">,
    callback: (answer: RestrictedPathAnswer) => void,
  ): Promise<void> {
    callback(await this.permissions.files.answerRestricted(details));
  }

  /** Call the result when the page has gone. */
  setNavigationPolicy({
    webContentsId,
    policy,
  }: {
    webContentsId: number;
    policy: NavigationPolicy;
  }): Disposer {
    // A second policy for the same page replaces the first.
    this.navigationPolicies.set(webContentsId, policy);
    return () => this.navigationPolicies.delete(webContentsId);
  }

  /**
   * Does nothing when the navigation may go ahead, since the shell continues unless the event is
   * prevented. The checks go from the quiet refusals to the one that may open the address outside,
   * so a download or a window refused a moment ago never reaches the browser from here.
   */
  handleWillNavigate({
    event,
    navigationUrl,
    webContents,
  }: {
    event: { readonly initiator?: { readonly origin: string } | null; preventDefault(): void };
    navigationUrl: string;
    webContents: Page;
  }): void {
    const { logger } = this.deps;
    const url = URL.parse(navigationUrl);
    if (!url) {
      event.preventDefault();
      logger.warn(`Attempted to navigate to malformed url '${navigationUrl}'`);
    } else if (this.isDownloadSource(url) || this.recentBlockedNewWindowUrls.has(url.href)) {
      event.preventDefault();
    } else if (!this.mayNavigate(webContents.id, url)) {
      event.preventDefault();
      // The navigation is already cancelled by now. The limit decides only whether the address
      // opens elsewhere.
      if (this.mayOpenMore(webContents, event.initiator?.origin)) this.openOutside(url);
      logger.warn(`Blocked navigation to '${navigationUrl}'`);
    }
  }

  handleNewWindow({
    disposition,
    frameName,
    navigationUrl: url,
    referrer,
    webContents,
  }: Pick<HandlerDetails, "disposition" | "frameName" | "referrer"> & {
    navigationUrl: URL;
    webContents: Page;
  }): WindowOpenHandlerResponse {
    const { remoteRoutes, windowManager } = this.deps;
    // Asked first, so a window with a valid pass is neither counted against the outside limit nor
    // sorted by its address.
    const bounds = windowManager.maybeOpenWindow(
      remoteRoutes.isServiceUrl(url.href),
      url.href,
      frameName,
      disposition,
    );
    // A pop-up can be redirected anywhere, and inherits only some of its opener's preferences.
    const webPreferences = { safeDialogs: true };
    // webPreferences comes after the spread, so it wins over a field of that name in the bounds.
    if (bounds) return { action: "allow", overrideBrowserWindowOptions: { ...bounds, webPreferences } };

    // Stands before all three branches, so downloads and internal links are limited as well as the
    // browser.
    if (!this.mayOpenMore(webContents, referrer.url)) return { action: "deny" };

    if (this.isDownloadSource(url)) {
      webContents.downloadURL(url.href);
    } else if (this.isInternalLink(url)) {
      this.emit("new-window-to-internal-link", url, webContents);
    } else {
      // Noted before the address is opened, so a navigation that follows at once finds it.
      this.recentBlockedNewWindowUrls.add(url.href);
      setTimeout(() => this.recentBlockedNewWindowUrls.delete(url.href), BLOCKED_WINDOW_MEMORY_MS);
      this.openOutside(url);
    }
    // The address has been dealt with in another way, so the shell must not open a window too.
    return { action: "deny" };
  }

  handleDidCreateWindow(window: BrowserWindow, details: { frameName: string }): void {
    this.deps.windowManager.handleDidCreateWindow(window, details);
  }

  requestWindowOpenPass(preferences: RequestOpenWindowRequest): RequestOpenWindowResponse {
    return this.deps.windowManager.requestWindowOpenPass(preferences);
  }

  /** The shell does not say which frame opens a window. The referrer does, but a mail program, for one, is told none. */
  private mayOpenMore({ mainFrame }: Page, asker = ""): boolean {
    const { outsideLimit, remoteRoutes } = this.deps;
    // An address of the service as asker is enough. Without one, every frame has to belong to the
    // service, because any of them might be the one asking. The limit is not touched when either
    // holds.
    const isAskedByService =
      remoteRoutes.isServiceUrl(asker) ||
      mainFrame.framesInSubtree.every(({ origin }) => remoteRoutes.isServiceUrl(origin));
    // Only a result of true counts as leave to open. A limit that answers undefined refuses.
    return isAskedByService || outsideLimit.attempt(() => true) === true;
  }

  private isDownloadSource(url: URL): boolean {
    return (
      this.deps.remoteRoutes.downloadServerUrlOrigins.has(url.origin) &&
      isContentDispositionForDownload(url.searchParams.get("response-content-disposition") ?? "")
    );
  }

  private mayNavigate(webContentsId: number, url: URL): boolean {
    // The default is the narrower policy.
    const policy = this.navigationPolicies.get(webContentsId) ?? NavigationPolicy.BY_ORIGIN;
    switch (policy) {
      case NavigationPolicy.BY_ORIGIN:
        return this.deps.remoteRoutes.isServiceUrl(url.href);
      case NavigationPolicy.BY_PROTOCOL:
        return url.protocol === "https:" || (url.protocol === "http:" && this.deps.allowInsecureProtocols);
      default:
        throw new UnhandledCaseError(policy);
    }
  }

  private isInternalLink(url: URL): boolean {
    const { customProtocolName, remoteRoutes } = this.deps;
    // URL.protocol includes the colon, hence the one added to the name. Short links count whatever
    // their path.
    return (
      url.protocol === `${customProtocolName}:` ||
      (remoteRoutes.isServiceUrl(url.href) &&
        INTERNAL_LINK_PATHS.some((path) => url.pathname.startsWith(path))) ||
      remoteRoutes.isShortlinkUrl(url.href)
    );
  }

  private openOutside({ href }: URL): void {
    const { logger, safeOpenExternal } = this.deps;
    // The callers do not wait for the result, so a failure is logged here and would otherwise be
    // an unhandled rejection.
    safeOpenExternal(href).catch((error) => logger.warn(`Failed to open '${href}': ${error}`));
  }
}

function isContentDispositionForDownload(disposition: string): boolean {
  // For "attachment; filename=a.png" the type is "attachment" and the one parameter is
  // "filename=a.png", so it is a download. A bare "attachment" has no parameters and is not. The
  // pattern also takes the extended form "filename*=".
  const [type, ...parameters] = disposition.split("; ");
  return type === "attachment" && parameters.some((parameter) => /^filename\*?=/.test(parameter));
}
