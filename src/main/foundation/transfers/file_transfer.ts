import { basename } from "node:path";
import type { Protocol, ProtocolResponse } from "electron";
import { debounce } from "#base/async/debounce.ts";
import { EventEmitterBase } from "#base/event_emitter.ts";
import { uuidV4 } from "#base/ids.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { OpenFileWithPelkoTriggeredEvent } from "#services/analytics/events/shell_events.ts";
import { onUserLeft, type UserSource } from "../session/user_context.ts";
import { maybeGetMimeType } from "./mime_types.ts";

/** The system opens several files one by one. Those that come this close together are one batch. */
const BATCH_PAUSE_MS = 250;

export interface FileTransferToken {
  readonly filename: string;
  readonly mimeType: string;
  readonly path: string;
  /** Serves the file's bytes, once. */
  readonly url: string;
}

/** Lets a page read the files that the user opened with the application, and no others. */
export class FileTransferController extends EventEmitterBase<{ "open-file": [files: FileTransferToken[]] }> {
  private readonly fileTransferTokens = new Map<string, FileTransferToken>();
  private readonly announce = debounce(
    () => this.emit("open-file", this.getFileTransferTokens()),
    BATCH_PAUSE_MS,
  );

  constructor(
    private readonly deps: {
      analyticsService: Pick<AnalyticsClient, "track">;
      sessionController: UserSource;
      urlScheme: string;
    },
  ) {
    super();
    // Otherwise the next user's first document would take them along into that user's account.
    onUserLeft(deps.sessionController, () => this.fileTransferTokens.clear());
  }

  /** A file of an unknown type is ignored. */
  addFile(path: string): void {
    const filename = basename(path);
    const mimeType = maybeGetMimeType(filename);
    if (!mimeType) return;
    const url = `${this.deps.urlScheme}://${uuidV4()}`;
    this.fileTransferTokens.set(url, { filename, mimeType, path, url });
    void this.announce();
    this.deps.analyticsService.track(OpenFileWithPelkoTriggeredEvent, { fileType: mimeType });
  }

  /** Those that no page has fetched yet. */
  getFileTransferTokens(): FileTransferToken[] {
    return [...this.fileTransferTokens.values()];
  }

  handleFileTransferRequest(request: { url: string }): ProtocolResponse {
    // The browser gives the addresses of a standard scheme a path.
    const url = request.url.replace(/\/$/, "");
    const token = this.fileTransferTokens.get(url);
    this.fileTransferTokens.delete(url);
    return token ? { path: token.path } : { statusCode: 404 };
  }
}

export function installFileTransfer({
  analyticsService,
  bootstrap: { scheme },
  protocol,
  sessionController,
}: {
  analyticsService: Pick<AnalyticsClient, "track">;
  bootstrap: { scheme: string };
  protocol: Pick<Protocol, "interceptFileProtocol">;
  sessionController: UserSource;
}): FileTransferController {
  const controller = new FileTransferController({ analyticsService, sessionController, urlScheme: scheme });
  protocol.interceptFileProtocol(scheme, (request, callback) =>
    callback(controller.handleFileTransferRequest(request)),
  );
  return controller;
}
