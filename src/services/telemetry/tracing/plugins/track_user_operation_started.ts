/*
 * Passes the name and type of each starting user operation to a sender that may arrive late.
 * Starts go into a bounded queue until the sender is set, which also flushes the queue; from then
 * on they are sent directly. A failed send is reported and not retried.
 */
import type { ErrorService } from "#services/errors/error_service.ts";
import { isUserOperationSpan, type RecordedSpan, userOperationTypeOf } from "../recorded_span.ts";
import type { UserOperationStart } from "../tracer.ts";
import { BaseTracingPlugin, SYNC_HEALTH_OPERATION, TracingPluginName } from "./plugin.ts";

const MAX_QUEUED = 20;

type Sender = (start: UserOperationStart) => Promise<unknown>;

/** Tells a page's host which user operations start. Until the host is connected, it keeps the latest ones. */
export class TrackUserOperationStarted extends BaseTracingPlugin {
  /** The newest first. */
  private queue: UserOperationStart[] = [];
  private sender: Sender | undefined;

  constructor(errorService: ErrorService) {
    super(TracingPluginName.TRACK_USER_OPERATION_STARTED, errorService);
  }

  setTrackUserOperationStarted(sender: Sender): void {
    this.sender = sender;
    void this.flushBuffer();
  }

  onSpanStart(span: RecordedSpan): void {
    // This hook runs inside the span's constructor, so the user operation attributes must be among
    // those the span is created with.
    if (!isUserOperationSpan(span) || span.name === SYNC_HEALTH_OPERATION) return;
    const start = { userOperationName: span.name, userOperationType: userOperationTypeOf(span) };
    if (this.sender) void this.send(start);
    else this.queue = [start, ...this.queue].slice(0, MAX_QUEUED);
  }

  async flushBuffer(): Promise<void> {
    // `splice(0)` empties the queue before the first await, so an overlapping flush cannot send
    // the same start twice. Sending goes one by one, newest first.
    for (const start of this.queue.splice(0)) await this.send(start);
  }

  private async send(start: UserOperationStart): Promise<void> {
    try {
      if (!this.sender)
        throw new Error("Attempted to send user operation before host RPC client has been initiated");
      await this.sender(start);
    } catch (error) {
      this.errorService.errorException(error);
    }
  }
}
