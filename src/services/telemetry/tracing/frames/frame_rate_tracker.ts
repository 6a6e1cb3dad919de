/*
 * Runs a loop of animation frame requests between `start` and `maybeStop`, and feeds the time
 * between successive frames to an accumulator from which the summary is read. `previousTimestamp`
 * links the steps: while it is `undefined`, the next frame adds no interval. Both the frame
 * callback and the visibility listener clear it when the document is hidden.
 */
import type { FrameRateSummary } from "../performance_context.ts";
import { StatsAccumulator } from "./stats_accumulator.ts";

/**
 * A longer interval counts as this much, so one long stall weighs less on the mean.
 */
const MAX_FRAME_DURATION_MS = 5000;

interface FrameSource {
  requestAnimationFrame(callback: (timestamp: number) => void): number;
  cancelAnimationFrame(handle: number): void;
}

interface WatchedDocument {
  readonly visibilityState: string;
  addEventListener(type: "visibilitychange", listener: () => void): void;
  removeEventListener(type: "visibilitychange", listener: () => void): void;
}

/** Measures the intervals between animation frames, leaving out those in which the document was hidden. */
export class FrameRateTracker {
  private statsAccumulator = new StatsAccumulator();
  private previousTimestamp: number | undefined;
  private animationFrameHandler: number | undefined;

  constructor(
    private readonly rafWindow: FrameSource,
    private readonly document?: WatchedDocument,
  ) {}

  get isDocumentVisible(): boolean {
    return !this.document || this.document.visibilityState === "visible";
  }

  /**
   * Each start discards earlier statistics. Stop a running tracker first, because just the latest
   * frame request can be cancelled.
   */
  start(): void {
    this.statsAccumulator = new StatsAccumulator();
    this.previousTimestamp = undefined;
    this.requestFrame();
    this.document?.addEventListener("visibilitychange", this.onVisibilityChange);
  }

  /**
   * Also works before `start`, with nothing to cancel and a summary of `{ frameCount: 0 }`. The
   * statistics stay readable afterwards.
   */
  maybeStop(): FrameRateSummary {
    if (this.animationFrameHandler !== undefined)
      this.rafWindow.cancelAnimationFrame(this.animationFrameHandler);
    this.animationFrameHandler = undefined;
    this.document?.removeEventListener("visibilitychange", this.onVisibilityChange);
    return this.getFrameRateSummary();
  }

  getFrameRateSummary(): FrameRateSummary {
    const { count, mean, populationStandardDeviation } = this.statsAccumulator;
    return count === 0
      ? { frameCount: 0 }
      : {
          frameCount: count,
          frameDurationMean: mean,
          frameDurationStandardDeviation: populationStandardDeviation,
        };
  }

  private requestFrame(): void {
    this.animationFrameHandler = this.rafWindow.requestAnimationFrame(this.recordFrame);
  }

  /**
   * An arrow function, since it is passed as a callback and needs its `this`. Visible frames at
   * 100, 116 and 133 give the intervals 16 and 17, hence a count of 2.
   */
  private readonly recordFrame = (timestamp: number): void => {
    if (this.previousTimestamp !== undefined) {
      this.statsAccumulator.add(Math.min(timestamp - this.previousTimestamp, MAX_FRAME_DURATION_MS));
    }
    this.previousTimestamp = this.isDocumentVisible ? timestamp : undefined;
    this.requestFrame();
  };

  /**
   * Browsers pause animation frames in hidden documents, so there may be no frame to clear the
   * mark. Without this, the first frame after the return would add the hidden time as an interval.
   */
  private readonly onVisibilityChange = (): void => {
    if (!this.isDocumentVisible) this.previousTimestamp = undefined;
  };
}
