/*
 * Asks a bridge's peer for a sign of life at intervals and keeps the outcome as a run length of
 * equal results. A round either checks the peer or, while the process is inactive, extends the
 * current run unchecked. The report of a change reads the old status, so it must come before the
 * new one is recorded.
 */
import { delay } from "#base/async/timers.ts";
import { ExecErrorType2 } from "#schemas/bridge/envelopes.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { ExecError } from "../errors.ts";
import type { KivoBridge } from "../peer/kivo_bridge.ts";

const INTERVAL_MS = 60_000;
const TIMEOUT_MS = 500;

export interface HealthcheckStatus {
  readonly type: "responsive" | "unresponsive";
  /** How many rounds in a row found it so, or were skipped. */
  readonly consecutiveCount: number;
}

/** Checks that a bridge's peer still answers. Only the changes are reported. */
export class BridgeHealthcheck {
  /**
   * A new bridge is presumed responsive, so a failure in the very first round counts as a change
   * and is reported, with a count of 0.
   */
  private status: HealthcheckStatus = { type: "responsive", consecutiveCount: 0 };

  constructor(
    private readonly deps: {
      bridge: Pick<KivoBridge, "requestHealthcheck">;
      errorService: Pick<ErrorService, "errorException" | "info">;
      scheduler: { requestIdleCallback(callback: () => void): void };
      isProcessActive(): boolean;
      /** Tags the reports. */
      sessionId: string;
      logDevInfo?(text: string): void;
    },
  ) {}

  get healthcheckStatus(): HealthcheckStatus {
    return this.status;
  }

  /** Checks once a minute, for as long as the process lives. */
  async startGuestToHostPeriodicHealthcheck(): Promise<never> {
    this.deps.logDevInfo?.("Periodic healthcheck started.");
    for (;;) {
      // Waiting comes first, so nothing is checked at the start, and a slow check delays the next
      // round instead of overlapping it.
      await delay(INTERVAL_MS);
      if (this.deps.isProcessActive()) {
        await this.healthcheck();
      } else {
        this.deps.logDevInfo?.("Healthcheck skipped due to inactivity.");
        // Recording the current type again lengthens the run without claiming a change.
        this.record(this.status.type);
      }
    }
  }

  async healthcheck(): Promise<void> {
    const { bridge, errorService } = this.deps;
    try {
      // The callback gives a promise that can only reject, so the check succeeds only if the
      // peer's answer settles it first.
      await bridge.requestHealthcheck((requestId) => this.throwBridgeUnresponsiveAfterTimeout(requestId));
    } catch (error) {
      this.deps.logDevInfo?.("Healthcheck failed.");
      // Later failures in the same run are counted but not reported.
      if (this.status.type === "responsive")
        errorService.errorException(error, this.reportOptions("consecutiveSuccessCount"));
      this.record("unresponsive");
      // A failure ends here without a throw, which keeps the endless loop running.
      return;
    }
    this.deps.logDevInfo?.("Healthcheck succeed.");
    if (this.status.type === "unresponsive")
      errorService.info("Bridge responsive.", this.reportOptions("consecutiveFailureCount"));
    this.record("responsive");
  }

  private record(type: HealthcheckStatus["type"]): void {
    // After two good rounds, a failure gives unresponsive 1, a second one unresponsive 2, and the
    // next answer responsive 1.
    this.status = {
      type,
      consecutiveCount: type === this.status.type ? this.status.consecutiveCount + 1 : 1,
    };
  }

  private reportOptions(countName: string) {
    return {
      tags: new Map([["sessionId", this.deps.sessionId]]),
      extra: new Map([[countName, this.status.consecutiveCount]]),
    };
  }

  private async throwBridgeUnresponsiveAfterTimeout(requestId: string): Promise<never> {
    await delay(TIMEOUT_MS);
    // If it was this process that was busy, the answer may be waiting in its queue.
    await new Promise<void>((resolve) => this.deps.scheduler.requestIdleCallback(resolve));
    throw new ExecError({
      requestId,
      type2: ExecErrorType2.BRIDGE_UNRESPONSIVE,
      methodName: "healthcheck",
      message: `Timeout reached (${TIMEOUT_MS} ms) before receiving a response.`,
    });
  }
}
