/*
 * Answers download requests by checking the address or token, giving the download a new id and
 * handing the saving to the flows. The statuses object follows the flow's promise and holds its
 * outcome under that id, where later status requests find it. Paths of finished files are kept
 * apart from this, in the downloads store, and showing a file looks there first. Batches add a
 * list of ids per request and read the same statuses.
 */
import { access } from "node:fs/promises";
import { hasErrorCode } from "#base/guards.ts";
import { uuidV4 } from "#base/ids.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import {
  type BatchDownloadResponse,
  type DownloadFileByBlobRequest,
  DownloadFileErrorCode,
  type DownloadFileResponse,
  type DownloadService,
  type DownloadStatus,
  type DownloadStatusRequest,
  type DownloadStatusResponse,
  type DownloadTokenRequest,
  type DownloadUrlRequest,
  type FileManagerName,
  GenerateDownloadUrlErrorCode,
  type GenerateDownloadUrlResponse,
  type GetFileManagerNameResponse,
  ShowInFileManagerErrorCode,
  type ShowInFileManagerRequest,
  type ShowInFileManagerResponse,
  type StartBatchDownloadRequest,
} from "#schemas/host_services/files/download.ts";
import { LocalFileSaveCode, type LocalFileSaveResult } from "../files/local_file_saving_helper.ts";
import { DownloadFlows, type DownloadFlowsDeps, findProtocolFault } from "./download_flows.ts";
import { DownloadStatuses, failure } from "./download_statuses.ts";

const UNPARSABLE_URL = "Invalid URL: url cannot be parsed";

/**
 * Consulted only when no path is recorded for an id. SUCCESS can occur here, because a download
 * still succeeds when its record could not be written, and old records give way to newer ones.
 */
const WHY_NO_PATH: Record<DownloadStatus["type"], ShowInFileManagerErrorCode> = {
  CANCELLED: ShowInFileManagerErrorCode.DOWNLOAD_FAILED,
  FAILED: ShowInFileManagerErrorCode.DOWNLOAD_FAILED,
  IN_PROGRESS: ShowInFileManagerErrorCode.DOWNLOAD_INCOMPLETE,
  NOT_FOUND: ShowInFileManagerErrorCode.DOWNLOAD_NOT_FOUND,
  SUCCESS: ShowInFileManagerErrorCode.DOWNLOAD_NOT_FOUND,
};

/**
 * Adds what the server needs beyond the flows; the same object is passed on to them and to the
 * statuses.
 */
export interface DownloadServerDeps extends DownloadFlowsDeps {
  enableBatchDownload: boolean;
  fileManagerName: FileManagerName;
  showItemInFolder(path: string): void;
}

/** Saves files for one tab. Every request is answered at once, and its file is saved later. */
export class DownloadServiceServer implements Server<typeof DownloadService> {
  /**
   * Both batch members stay undefined unless the constructor finds enableBatchDownload set, so a
   * caller has to allow for their absence.
   */
  readonly startBatchDownload?: (request: StartBatchDownloadRequest) => BatchDownloadResponse;
  readonly getBatchDownloadStatus?: (request: DownloadStatusRequest) => BatchDownloadResponse;

  /** The ids of each batch's downloads. */
  private readonly batchDownloadRequests = new Map<string, readonly string[]>();
  private readonly flows: DownloadFlows;
  private readonly statuses: DownloadStatuses;

  constructor(private readonly deps: DownloadServerDeps) {
    this.flows = new DownloadFlows(deps);
    this.statuses = new DownloadStatuses(deps);
    if (deps.enableBatchDownload) {
      this.startBatchDownload = ({ urls }) => this.startBatch(urls);
      this.getBatchDownloadStatus = ({ requestId }) => this.describeBatch(requestId);
    }
  }

  downloadFileByUrl(request: DownloadUrlRequest): DownloadFileResponse {
    const { fileDownloader, localFileSavingHelper } = this.deps;
    const url = URL.parse(request.url);
    if (!url) return refusal(DownloadFileErrorCode.INVALID_URL_ERROR, "Provided URL was unable to be parsed");
    // Has to come before the protocol check, which accepts nothing but "https:" and would refuse
    // the app's own addresses for exported files.
    if (localFileSavingHelper.isDownloadableUrl(url))
      return this.acceptLocalFile(localFileSavingHelper.maybeSaveFileByUrl(url, fileDownloader));
    if (findProtocolFault(url))
      return refusal(
        DownloadFileErrorCode.UNSAFE_URL_ERROR,
        `Protocol of ${request.url} was '${url.protocol}'. Expected 'https:'`,
      );
    // The flow checks the protocol again, since startDownloadByUrl reaches it without the check
    // above.
    return this.accept((id) => this.flows.saveRemoteFile(id, url));
  }

  downloadFileByToken({ token }: DownloadTokenRequest): DownloadFileResponse {
    const { fileDownloader, localFileSavingHelper } = this.deps;
    return this.acceptLocalFile(localFileSavingHelper.maybeSaveFileByToken(token, fileDownloader));
  }

  downloadFileByBlob({ data, fileName, mimeType }: DownloadFileByBlobRequest): DownloadFileResponse {
    const { fileDownloader, localFileSavingHelper } = this.deps;
    // Node skips characters that are not base64 instead of throwing, so malformed data gives
    // different bytes and not an error at this point.
    const bytes = Buffer.from(data, "base64");
    const { whenDone } = localFileSavingHelper.maybeSaveFileByBuffer(
      bytes,
      fileDownloader,
      fileName,
      mimeType,
    );
    // There is no token that could be wrong, so the save is accepted without looking at a result
    // code.
    return this.accept((id) => this.flows.finishSaving(id, whenDone));
  }

  generateDownloadUrl({ token }: DownloadTokenRequest): GenerateDownloadUrlResponse {
    const url = this.deps.localFileSavingHelper.generateLocalFileUrl(token);
    if (url) return { type: "RESULT", url };
    return {
      type: "ERROR",
      code: GenerateDownloadUrlErrorCode.INVALID_TOKEN_ERROR,
      message: "No file was found using the provided token",
    };
  }

  /**
   * Unlike downloadFileByUrl, this reports a bad address as a FAILED status under a fresh id. The
   * status is stored as well, so asking for it later gives the same answer.
   */
  startDownloadByUrl(request: DownloadUrlRequest): DownloadStatusResponse {
    const id = uuidV4();
    const url = URL.parse(request.url);
    if (!url) return { status: this.statuses.setDownloadStatus(failure(id, UNPARSABLE_URL)) };
    const isLocal = this.deps.localFileSavingHelper.isDownloadableUrl(url);
    // The status returned is IN_PROGRESS even for an address that the flow refuses straight away,
    // because follow returns the starting status. The refusal shows up with the next status
    // request.
    return {
      status: this.statuses.follow(id, () =>
        isLocal ? this.flows.saveLocalFile(id, url) : this.flows.saveRemoteFile(id, url),
      ),
    };
  }

  getDownloadByUrlStatus({ requestId }: DownloadStatusRequest): DownloadStatusResponse {
    return { status: this.statuses.get(requestId) };
  }

  getFileManagerName(): GetFileManagerNameResponse {
    return { name: this.deps.fileManagerName };
  }

  async showInFileManager({ id }: ShowInFileManagerRequest): Promise<ShowInFileManagerResponse> {
    // Recorded paths outlive the run while statuses do not, so a file from an earlier run can
    // still be shown although its status is NOT_FOUND.
    const path = this.deps.downloadController.getDownloadedFilePath(id);
    if (!path) return { type: "ERROR", code: WHY_NO_PATH[this.statuses.get(id).type] };
    try {
      // The file may have been moved or deleted since it was saved, so the disk is asked before
      // the file manager is.
      await access(path);
    } catch (error) {
      // Only a missing file counts as gone. Other failures, such as a folder that may not be read,
      // become UNKNOWN.
      const isGone = hasErrorCode(error, "ENOENT");
      return {
        type: "ERROR",
        code: isGone ? ShowInFileManagerErrorCode.FILE_NOT_FOUND : ShowInFileManagerErrorCode.UNKNOWN,
      };
    }
    this.deps.showItemInFolder(path);
    return { type: "RESULT" };
  }

  /** The answer does not wait for the user to choose a place. Whoever wants to know the outcome asks for the status. */
  private accept(save: (id: string) => Promise<DownloadStatus>): DownloadFileResponse {
    const id = uuidV4();
    this.statuses.follow(id, () => save(id));
    return { type: "RESULT", id };
  }

  /**
   * The save has already been started when its result arrives here; this only gives it an id to
   * follow, or turns a bad token into a refusal.
   */
  private acceptLocalFile(result: LocalFileSaveResult): DownloadFileResponse {
    return result.code === LocalFileSaveCode.VALID_TOKEN
      ? this.accept((id) => this.flows.finishSaving(id, result.whenDone))
      : refusal(DownloadFileErrorCode.INVALID_TOKEN_ERROR, result.reason);
  }

  private startBatch(addresses: readonly string[]): BatchDownloadResponse {
    const requestId = uuidV4();
    // Drops repeated addresses by their exact text and keeps the order of first appearance: a, b,
    // a, c gives statuses for a, b and c. A caller cannot match statuses to its own list by index
    // if that list has repeats.
    const statuses = [...new Set(addresses)].map((address) => this.startBatchMember(address));
    this.batchDownloadRequests.set(
      requestId,
      statuses.map(({ id }) => id),
    );
    return { requestId, statuses };
  }

  private startBatchMember(address: string): DownloadStatus {
    const id = uuidV4();
    const url = URL.parse(address);
    // Null when the address cannot be parsed, undefined when it is fine, and otherwise the reason
    // for refusing it. The fallback below therefore applies just to the unparsable case.
    const fault = url && findProtocolFault(url);
    if (!url || fault) return this.statuses.setDownloadStatus(failure(id, fault ?? UNPARSABLE_URL));
    // Saves without asking the user, unlike the single downloads. A member that fails leaves the
    // rest of the batch running, as each is followed under its own id.
    return this.statuses.follow(id, () => this.flows.saveToDownloadsFolder(id, url));
  }

  private describeBatch(requestId: string): BatchDownloadResponse {
    // Looks the statuses up anew on each call, so the list holds the current state in the order of
    // the batch.
    const statuses = this.batchDownloadRequests.get(requestId)?.map((id) => this.statuses.get(id));
    return { requestId, statuses: statuses ?? [{ type: "NOT_FOUND", id: requestId }] };
  }
}

function refusal(code: DownloadFileErrorCode, message: string): DownloadFileResponse {
  return { type: "ERROR", code, message };
}
