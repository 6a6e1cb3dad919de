import type { Visibility, VisibilitySource } from "./visibility_source.ts";

const CACHE_LIMIT = 40;

/** Remembers the latest changes of a source. It listens for as long as the process lives. */
export class VisibilityHistory {
  private readonly createdAt = performance.now();
  private readonly entries: { visibility: Visibility; time: number }[];

  constructor(source: VisibilitySource) {
    this.entries = [{ visibility: source.visibility, time: this.createdAt }];
    source.subscribe((visibility) => {
      if (this.entries.length >= CACHE_LIMIT) this.entries.shift();
      this.entries.push({ visibility, time: performance.now() });
    });
  }

  /** Answers nothing when the range starts in a time that has been forgotten. */
  wasVisibleBetweenTimes(start: number, end: number): boolean | undefined {
    const { entries } = this;
    if (entries.some(({ time, visibility }) => time >= start && time <= end && visibility !== "visible"))
      return false;
    const atStart =
      entries.findLast(({ time }) => time <= start) ?? entries.find(({ time }) => time === this.createdAt);
    return atStart && atStart.visibility === "visible";
  }
}
