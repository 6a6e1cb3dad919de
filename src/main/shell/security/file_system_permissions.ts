/*
 * Decides whether a page may read or write a path, by asking the user and remembering a yes. A
 * request that passes the flag and origin checks is keyed by origin and path, then answered from
 * the remembered grants, attached to a pending prompt, or given a new one. A prompt stays in its
 * map from scheduling until its dialog settles, and a yes then leaves its access in the other map.
 * Restricted paths take a separate route that touches neither map.
 */
import type { FileSystemAccessRestrictedDetails, FilesystemPermissionRequest, WebContents } from "electron";
import type { Logger } from "#base/logger.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";

type Access = "read" | "write";
type Grant = (isGranted: boolean) => void;

export type RestrictedPathAnswer = "tryAgain" | "deny";

export interface FileAccessRequest {
  path: string;
  isDirectory: boolean;
  access: Access;
}

/** The questions that are put to the user. */
export interface FileSystemAccess {
  confirm(request: FileAccessRequest): Promise<boolean>;
  restricted(path: string): Promise<RestrictedPathAnswer>;
}

export interface FileSystemCollaborators {
  enableWebFileSystemAccessApi: boolean;
  fileSystemAccess: FileSystemAccess;
  logger: Pick<Logger, "warn">;
  remoteRoutes: Pick<RemoteRoutes, "isServiceUrl">;
}

interface Prompt extends FileAccessRequest {
  shown: boolean;
  readonly grants: Grant[];
}

function covers(granted: Access | undefined, wanted: Access): boolean {
  // A "write" grant also covers "read", but a "read" grant does not cover "write", and no grant
  // covers neither.
  return granted === "write" || granted === wanted;
}

/** Which files and folders the service's pages may use. The user's yes holds until the application quits. */
export class FileSystemPermissions {
  private readonly allowedFileSystemAccess = new Map<string, Access>();
  /**
   * At most one prompt exists per key. A refusal is stored nowhere, so the next request for that
   * key asks again.
   */
  private readonly fileSystemAccessPrompts = new Map<string, Prompt>();

  constructor(private readonly deps: FileSystemCollaborators) {}

  request(page: Pick<WebContents, "isDestroyed">, details: FilesystemPermissionRequest, grant: Grant): void {
    const { enableWebFileSystemAccessApi, logger, remoteRoutes } = this.deps;
    const { fileAccessType, filePath: path, isDirectory = false, requestingUrl } = details;
    if (!enableWebFileSystemAccessApi) {
      logger.warn("Permission request for `fileSystem` rejected because it is disabled by feature flag");
      grant(false);
      return;
    }
    if (!path || !remoteRoutes.isServiceUrl(requestingUrl)) {
      logger.warn(`Permission request for 'fileSystem' rejected from '${requestingUrl}'.`);
      grant(false);
      return;
    }

    const access = fileAccessType === "writable" ? "write" : "read";
    // An origin contains no space, so the first space ends it and two different pairs cannot share
    // a key.
    const key = `${new URL(requestingUrl).origin} ${path}`;
    const prompt = this.fileSystemAccessPrompts.get(key);
    if (covers(this.allowedFileSystemAccess.get(key), access)) {
      grant(true);
    } else if (!prompt) {
      this.schedule(key, { access, isDirectory, path, shown: false, grants: [grant] });
    } else if (covers(prompt.access, access)) {
      prompt.grants.push(grant);
    } else if (!prompt.shown) {
      // The dialog has not read the access yet, so raising "read" to "write" here makes one dialog
      // ask for both. The earlier callers are covered by the wider answer.
      prompt.access = access;
      prompt.grants.push(grant);
    } else {
      // The open dialog asks for less than this. If the user agrees to that, ask for the rest.
      prompt.grants.push((isGranted) =>
        isGranted && !page.isDestroyed() ? this.request(page, details, grant) : grant(false),
      );
    }
  }

  /** The user picked a place that no page may have, such as a system folder. */
  async answerRestricted({
    origin,
    path,
  }: Pick<FileSystemAccessRestrictedDetails, "origin" | "path">): Promise<RestrictedPathAnswer> {
    const { enableWebFileSystemAccessApi, fileSystemAccess, logger, remoteRoutes } = this.deps;
    if (!enableWebFileSystemAccessApi) {
      logger.warn('Page bypassed lack "file-system" permission');
      return "deny";
    }
    if (!remoteRoutes.isServiceUrl(origin)) {
      logger.warn(`Blocked access to restricted path from '${origin}'.`);
      return "deny";
    }
    try {
      return await fileSystemAccess.restricted(path);
    } catch (error) {
      logger.warn(`Restricted path dialog failed: ${error}`);
      return "deny";
    }
  }

  /** A page asks to read and to write in one go. Waiting a turn lets both share a dialog. */
  private schedule(key: string, prompt: Prompt): void {
    // The prompt must be in the map before the timer fires, or a second request in the same turn
    // would open its own dialog.
    this.fileSystemAccessPrompts.set(key, prompt);
    setTimeout(() => this.show(key, prompt), 0);
  }

  private async show(key: string, prompt: Prompt): Promise<void> {
    const { access, isDirectory, path } = prompt;
    // Set in the same synchronous step that reads the access, so no request can raise it after the
    // dialog has been given the narrower one.
    prompt.shown = true;
    const isGranted = await this.deps.fileSystemAccess
      .confirm({ path, isDirectory, access })
      .catch((error) => {
        this.deps.logger.warn(`Permission request for 'fileSystem' failed: ${error}`);
        return false;
      });

    // The prompt must be gone before the callbacks run. A deferred "write" calls `request` again,
    // and if it still found this "read" prompt it would append itself to the list being walked,
    // without end.
    this.fileSystemAccessPrompts.delete(key);
    if (isGranted) this.allowedFileSystemAccess.set(key, access);
    for (const grant of prompt.grants) grant(isGranted);
  }
}
