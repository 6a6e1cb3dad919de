import type {
  FilesystemPermissionRequest,
  MediaAccessPermissionRequest,
  Streams,
  WebContents,
} from "electron";
import type { FrameRule, PageFrame } from "#main/bridge/message_buses.ts";
import { type FileSystemCollaborators, FileSystemPermissions } from "./file_system_permissions.ts";
import { isLocalPage } from "./trusted_frames.ts";

/** Lets the user choose what to capture, and returns once it has answered with that, or with nothing. */
export type DisplayMediaRequestHandler = (answer: (streams?: Streams) => void) => void | Promise<void>;

export interface RequestingPage extends Pick<WebContents, "getURL" | "isDestroyed"> {
  readonly mainFrame: PageFrame;
}

export type PermissionDetails = FilesystemPermissionRequest & MediaAccessPermissionRequest;

export interface PermissionCollaborators extends FileSystemCollaborators {
  isTrustedFrame: FrameRule;
}

const GRANTED_PERMISSIONS = new Set([
  "clipboard-read",
  "clipboard-sanitized-write",
  "media",
  "geolocation",
  "notifications",
  "fullscreen",
  "screen-wake-lock",
]);

/** What our own pages may use of the machine. Other pages get nothing. */
export class PagePermissions {
  readonly files: FileSystemPermissions;
  private displayMediaRequestHandler: DisplayMediaRequestHandler | undefined;

  constructor(private readonly deps: PermissionCollaborators) {
    this.files = new FileSystemPermissions(deps);
  }

  /** A frame is judged by the page that embeds it, which decides itself what it delegates. */
  request(
    page: RequestingPage,
    permission: string,
    grant: (isGranted: boolean) => void,
    details: PermissionDetails,
  ): void {
    const refuse = (reason: string) => {
      this.deps.logger.warn(`Permission request for '${permission}' rejected from ${reason}`);
      grant(false);
    };
    const url = page.getURL();

    if (!this.deps.isTrustedFrame(page.mainFrame)) refuse(`'${url}'. Invalid request source`);
    else if (permission === "fileSystem") this.files.request(page, details, grant);
    else if (this.isAllowed(url, permission, details)) grant(true);
    else refuse(`a valid request source: '${url}'.`);
  }

  setDisplayMediaRequestHandler(handler: DisplayMediaRequestHandler): void {
    if (this.displayMediaRequestHandler) this.deps.logger.warn("Display media request handler replaced.");
    this.displayMediaRequestHandler = handler;
  }

  /** Only local pages capture the screen. A failure of the handler refuses the request, and is passed on. */
  async requestDisplayMedia(frameUrl: string, answer: (streams: Streams | null) => void): Promise<void> {
    const handler = this.displayMediaRequestHandler;
    if (!handler || !this.mayCaptureScreen(frameUrl)) return answer(null);

    let chosen: Streams | undefined;
    try {
      await handler((streams) => {
        chosen = streams;
      });
    } finally {
      answer(chosen ?? null);
    }
  }

  private isAllowed(pageUrl: string, permission: string, details: PermissionDetails): boolean {
    if (isScreenCapture(permission, details)) return isLocalPage(pageUrl);
    // Browsers have no way to delegate these, so every embed would have them, under the application's name.
    if (permission === "notifications" && !details.isMainFrame)
      return this.deps.remoteRoutes.isServiceUrl(details.requestingUrl);
    return GRANTED_PERMISSIONS.has(permission);
  }

  private mayCaptureScreen(frameUrl: string): boolean {
    if (isLocalPage(frameUrl)) return true;
    this.deps.logger.warn(
      URL.canParse(frameUrl)
        ? `Blocked display media request from url '${frameUrl}'`
        : `Attempted to request display media from a frame with malformed url '${frameUrl}'`,
    );
    return false;
  }
}

/**
 * `getUserMedia` with a desktop source films the screen with no picker, so this permission is all that stands in
 * its way. Some versions of the shell ask for it as "media" that names neither camera nor microphone.
 */
function isScreenCapture(permission: string, { mediaTypes = [] }: PermissionDetails): boolean {
  return permission === "display-capture" || (permission === "media" && mediaTypes.length === 0);
}
