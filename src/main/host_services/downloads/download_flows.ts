import type { DownloadItem } from "electron";
import { checkState } from "#base/preconditions.ts";
import { onUserLeft, type UserSource } from "#main/foundation/session/user_context.ts";
import type { DownloadStatus } from "#schemas/host_services/files/download.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import {
  LocalFileSaveCode,
  type LocalFileSavingHelper,
  type SaveDialogOwner,
} from "../files/local_file_saving_helper.ts";
import { failure } from "./download_statuses.ts";
import type { DownloadedFilesStore } from "./downloaded_files_store.ts";
import type { DownloadsFolder } from "./downloads_folder.ts";

type ItemState = ReturnType<DownloadItem["getState"]>;

/** What we need of the shell's `DownloadItem`. */
export interface Transfer
  extends Pick<DownloadItem, "cancel" | "getFilename" | "getSavePath" | "getState" | "setSavePath"> {
  on(event: "updated", listener: (event: unknown, state: ItemState) => void): unknown;
  once(event: "done", listener: (event: unknown, state: ItemState) => void): unknown;
}

export interface DownloadFlowsDeps {
  downloadController: DownloadedFilesStore;
  downloadsFolder: DownloadsFolder;
  errorService: Pick<ErrorService, "errorException">;
  fileDownloader: SaveDialogOwner & { downloadUrl(url: string): Promise<Transfer> };
  localFileSavingHelper: LocalFileSavingHelper;
  logInfo(text: string): void;
  sessionController: UserSource;
}

/** Why the address may not be downloaded, if there is a reason. */
export function findProtocolFault({ protocol }: URL): string | undefined {
  return protocol === "https:" ? undefined : `Invalid URL: expected 'https' protocol but got '${protocol}'`;
}

/** The ways in which a file gets to the disk. Each gives its outcome, and records the path of a file that is complete. */
export class DownloadFlows {
  constructor(private readonly deps: DownloadFlowsDeps) {}

  /** For a file that the user is being asked where to put. */
  async finishSaving(id: string, whenSaved: Promise<string | undefined>): Promise<DownloadStatus> {
    try {
      const path = await whenSaved;
      return path ? this.succeed(id, path) : failure(id, "Download cancelled");
    } catch (error) {
      this.deps.errorService.errorException(error);
      throw error;
    }
  }

  async saveLocalFile(id: string, url: URL): Promise<DownloadStatus> {
    const { fileDownloader, localFileSavingHelper, logInfo } = this.deps;
    logInfo(`${id} Trigger 'LOCAL' file download`);
    const result = localFileSavingHelper.maybeSaveFileByUrl(url, fileDownloader);
    return result.code === LocalFileSaveCode.VALID_TOKEN
      ? this.finishSaving(id, result.whenDone)
      : failure(id, "Invalid URL: local file not found");
  }

  /** The shell asks the user where to put it. */
  async saveRemoteFile(id: string, url: URL): Promise<DownloadStatus> {
    const { logInfo } = this.deps;
    const fault = findProtocolFault(url);
    if (fault) return failure(id, fault);

    logInfo(`${id} Trigger 'REMOTE' file download and wait for 'DownloadItem'.`);
    const item = await this.beginForThisUser(url);
    logInfo(`${id} Matching 'DownloadItem' created.`);
    const { state, path } = await whenDone(item);
    if (state === "completed") return this.succeed(id, path);
    return state === "cancelled" ? { type: "CANCELLED", id } : failure(id, "Download failed");
  }

  async saveToDownloadsFolder(id: string, url: URL): Promise<DownloadStatus> {
    const item = await this.deps.fileDownloader.downloadUrl(url.href);
    const { path, release } = this.findPlaceFor(item);
    item.setSavePath(path);
    const { state } = await whenDone(item).finally(release);
    checkState(state === "completed", "Download of '{}' failed with state '{}'", url.href, state);
    return this.succeed(id, path);
  }

  /** The home tab passes to the next user, who must not be asked where to put a file that was slow to begin. */
  private async beginForThisUser(url: URL): Promise<Transfer> {
    const { fileDownloader, sessionController } = this.deps;
    let hasUserLeft = false;
    const unsubscribe = onUserLeft(sessionController, () => {
      hasUserLeft = true;
    });
    try {
      const item = await fileDownloader.downloadUrl(url.href);
      if (hasUserLeft) item.cancel();
      return item;
    } finally {
      unsubscribe();
    }
  }

  private findPlaceFor(item: Transfer) {
    try {
      return this.deps.downloadsFolder.reserve(item.getFilename());
    } catch (error) {
      item.cancel();
      throw error;
    }
  }

  private succeed(id: string, path: string): DownloadStatus {
    const { downloadController, errorService } = this.deps;
    // The file is saved even if its record is not, which only serves to show it later.
    reportFailure(errorService, () => downloadController.addDownloadedFilePath(id, path));
    return { type: "SUCCESS", id };
  }
}

/** The item is read during its last event: the shell destroys it afterwards. */
function whenDone(item: Transfer): Promise<{ state: ItemState; path: string }> {
  return new Promise((resolve) => {
    const finish = (state: ItemState) => resolve({ state, path: item.getSavePath() });
    if (item.getState() !== "progressing") return finish(item.getState());
    item.once("done", (_event, state) => finish(state));
    // It is then cancelled, but not by the user.
    item.on("updated", (_event, state) => {
      if (state === "interrupted") finish(state);
    });
  });
}
