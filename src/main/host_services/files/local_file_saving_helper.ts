/*
 * Takes a page's file from a request to a finished save. An exported file needs two steps: its
 * token is first turned into an address, which records the file, and a later request with that
 * address or token finds it again. Plain bytes need no token. Both ways meet in one private
 * method, which asks for a path, writes there and keeps the set of running saves that isSaving
 * reads.
 */
import { copyFile, writeFile } from "node:fs/promises";
import type { BaseWindow, SaveDialogOptions, WebContents } from "electron";
import { extension as standardExtensionOf } from "mime-types";
import { observable, runInAction } from "mobx";
import type { Logger } from "#base/logger.ts";
import { checkExists } from "#base/preconditions.ts";
import type { Dialog } from "#main/foundation/dialog.ts";
import type { TellOfFailedSave } from "#main/foundation/failed_saves.ts";
import { replaceFile, type WriteFile } from "#main/foundation/replace_file.ts";
import type { FileMeta, TemporaryFileStorage } from "#main/foundation/temporary_file_storage.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { extensionOf, getSaveDialogFilters, toFileName } from "./save_file_name.ts";

const URL_HOST = "local-export-result";

/**
 * INVALID_URL means that the address has the wrong protocol or host, INVALID_TOKEN that no address
 * was given out for the token.
 */
export enum LocalFileSaveCode {
  VALID_TOKEN = 1,
  INVALID_TOKEN,
  INVALID_URL,
}

/** The path that the file was saved to, or nothing when the user cancelled. */
type WhenSaved = Promise<string | undefined>;

/**
 * A refusal is known at once and comes with a reason. A valid token only means that the dialog is
 * being opened: whenDone can still resolve to nothing or reject.
 */
export type LocalFileSaveResult =
  | { code: LocalFileSaveCode.VALID_TOKEN; whenDone: WhenSaved }
  | { code: LocalFileSaveCode.INVALID_TOKEN | LocalFileSaveCode.INVALID_URL; reason: string };

/**
 * Resolves to the chosen path, or to undefined when the user cancels.
 */
export interface SaveDialogOwner {
  requestOpenFileSaveDialog(options: SaveDialogOptions): Promise<string | undefined>;
}

/** Saves what a page has made, an exported file or plain bytes, where the user chooses. */
export class LocalFileSavingHelper {
  /** Only a file whose address was given out can be saved. */
  private readonly generatedUrlMap = new Map<string, FileMeta>();
  /**
   * A set and not a flag, since saves can overlap: when one ends, isSaving must stay true for the
   * others.
   */
  private readonly savesUnderWay = observable.set<Promise<void>>([], { deep: false });

  constructor(
    private readonly deps: {
      /**
       * Without the colon, which findFault adds before it compares.
       */
      customProtocolName: string;
      fileStorage: Pick<TemporaryFileStorage, "getFileMeta">;
      logger: Pick<Logger, "info">;
      tellOfFailedSave: TellOfFailedSave;
    },
  ) {}

  /** Observable. Whether a file is on its way to the place that the user chose. */
  get isSaving(): boolean {
    // Still false while the dialog is open, since a save is added only once a path is chosen.
    return this.savesUnderWay.size > 0;
  }

  /**
   * Has to come before a save by address or token. It keeps the file's details as they are now,
   * and the save does not ask the storage again. An unknown token gets no address and leaves no
   * entry.
   */
  generateLocalFileUrl(token: string): string | undefined {
    const fileMeta = this.deps.fileStorage.getFileMeta(token);
    if (!fileMeta) return undefined;
    this.generatedUrlMap.set(token, fileMeta);
    return `${this.deps.customProtocolName}://${URL_HOST}/${token}`;
  }

  /**
   * Looks at protocol and host only. An address that passes can still be refused for its token.
   */
  isDownloadableUrl(url: URL): boolean {
    return this.findFault(url) === undefined;
  }

  maybeSaveFileByUrl(url: URL, owner: SaveDialogOwner): LocalFileSaveResult {
    const reason = this.findFault(url);
    if (reason) return { code: LocalFileSaveCode.INVALID_URL, reason };
    // The path "/token" becomes "token".
    return this.maybeSaveFileByToken(url.pathname.slice(1), owner);
  }

  /**
   * Looks among the tokens given out, not in the storage. The entry stays after a save, so the
   * same address can be saved again.
   */
  maybeSaveFileByToken(token: string, owner: SaveDialogOwner): LocalFileSaveResult {
    const file = this.generatedUrlMap.get(token);
    if (!file) {
      return {
        code: LocalFileSaveCode.INVALID_TOKEN,
        reason: `The given token ("${token}") does not exist in the app.`,
      };
    }
    // The cleaned name is only the dialog's suggestion. The stored file is copied, not moved, so
    // it remains for another save.
    const whenDone = this.save(owner, toFileName(file.fileName), (path) => copyFile(file.path, path));
    return { code: LocalFileSaveCode.VALID_TOKEN, whenDone };
  }

  maybeSaveFileByBuffer(
    bytes: Uint8Array,
    owner: SaveDialogOwner,
    fileName: string,
    mimeType: string,
  ): { whenDone: WhenSaved } {
    // Cleaned first, so that the extension is judged on the name that the dialog will show.
    // "design" of type image/png becomes "design.png". For an unknown type the lookup gives false,
    // and the name stays without one.
    const name = toFileName(fileName);
    const missingExtension = !extensionOf(name) && standardExtensionOf(mimeType);
    const defaultName = missingExtension ? `${name}.${missingExtension}` : name;
    return { whenDone: this.save(owner, defaultName, (path) => writeFile(path, bytes)) };
  }

  /**
   * Returns the reason for a refusal, or undefined for an address of the right form.
   */
  private findFault({ hostname, protocol }: URL): string | undefined {
    if (protocol !== `${this.deps.customProtocolName}:`)
      return `Invalid custom protocol name ("${protocol}") within an URL.`;
    if (hostname !== URL_HOST) return `Invalid host name ("${hostname}") within an URL.`;
    return undefined;
  }

  /**
   * The write callback gets its target from replaceFile, so it must use the path that it is
   * handed.
   */
  private async save(owner: SaveDialogOwner, defaultName: string, write: WriteFile): WhenSaved {
    this.deps.logger.info("Open a dialog for saving a local exported file");
    const path = await owner.requestOpenFileSaveDialog({
      defaultPath: defaultName,
      filters: getSaveDialogFilters(defaultName),
    });
    // A cancelled dialog counts as success without a path: nothing is written, and no failure is
    // told.
    if (!path) return undefined;
    const saved = replaceFile(path, write);
    // After an await the code no longer runs inside a MobX action, so each change to the set needs
    // its own.
    runInAction(() => this.savesUnderWay.add(saved));
    try {
      await saved;
      return path;
    } catch (error) {
      // The user is told here, and the error still goes on to the caller, who could otherwise take
      // the failure for a cancelled save.
      this.deps.tellOfFailedSave(path);
      throw error;
    } finally {
      // Also reached after a failure. Otherwise isSaving would stay true for good.
      runInAction(() => this.savesUnderWay.delete(saved));
    }
  }
}

/** The helper also offers to save an exported file whose address a page opens as a new window. */
export function createLocalFileSavingHelper(deps: {
  appBootstrap: { customProtocolName: string };
  appSecurityController: {
    on(event: "new-window-to-internal-link", listener: (url: URL, page: WebContents) => void): unknown;
  };
  dialog: Pick<Dialog, "showSaveDialog">;
  errorService: Pick<ErrorService, "errorException">;
  findWindowOf(page: WebContents): BaseWindow | undefined;
  localExportTemporaryFileStorage: Pick<TemporaryFileStorage, "getFileMeta">;
  logger: Pick<Logger, "info">;
  tellOfFailedSave: TellOfFailedSave;
}): LocalFileSavingHelper {
  const helper = new LocalFileSavingHelper({
    ...deps,
    customProtocolName: deps.appBootstrap.customProtocolName,
    fileStorage: deps.localExportTemporaryFileStorage,
  });
  deps.appSecurityController.on("new-window-to-internal-link", (url, page) => {
    const result = helper.maybeSaveFileByUrl(url, {
      // The window is looked up when the dialog is requested. If there is none, the check throws
      // inside the async save, and so arrives as a rejection of whenDone.
      requestOpenFileSaveDialog: (options) =>
        deps.dialog.showSaveDialog(
          checkExists(deps.findWindowOf(page), "Expected the page to be in a window."),
          options,
        ),
    });
    // A refused address has no promise to wait for. For a valid one nobody else holds whenDone, so
    // a failed save would be an unhandled rejection without this catch.
    if (result.code === LocalFileSaveCode.VALID_TOKEN)
      result.whenDone.catch((error) => deps.errorService.errorException(error));
  });
  return helper;
}
