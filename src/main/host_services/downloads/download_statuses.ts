import { messageOf } from "#base/guards.ts";
import type { DownloadStatus } from "#schemas/host_services/files/download.ts";

export const failure = (id: string, message: string): DownloadStatus => ({ type: "FAILED", id, message });

/** How the downloads of one tab stand. */
export class DownloadStatuses {
  private readonly downloadStatuses = new Map<string, DownloadStatus>();

  constructor(private readonly deps: { logInfo(text: string): void }) {}

  get(id: string): DownloadStatus {
    return this.downloadStatuses.get(id) ?? { type: "NOT_FOUND", id };
  }

  setDownloadStatus(status: DownloadStatus): DownloadStatus {
    const { id, type } = status;
    this.downloadStatuses.set(id, status);
    const detail = status.type === "FAILED" ? ` with message '${status.message}'` : "";
    this.deps.logInfo(`${id} Set download status '${type}'${detail}`);
    return status;
  }

  /** Starts a download, which is in progress until it gives its outcome or fails. That status is final. */
  follow(id: string, download: () => Promise<DownloadStatus>): DownloadStatus {
    const started = this.setDownloadStatus({ type: "IN_PROGRESS", id });
    download().then(
      (outcome) => this.setDownloadStatus(outcome),
      (error) => this.setDownloadStatus(failure(id, messageOf(error) ?? "Unknown internal error")),
    );
    return started;
  }
}
