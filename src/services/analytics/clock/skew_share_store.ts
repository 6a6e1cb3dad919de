import { isObject } from "#base/guards.ts";
import { type Clock, systemClock } from "#base/time/clock.ts";
import type { AnalyticsStorage } from "../analytics_storage.ts";

const KEY = "analytics-clock-skew";
const HEARTBEAT_TTL_MS = 15_000;
const MEMBERS = ["skewMs", "epochStartMs", "writtenAtMs", "heartbeatAtMs"] as const;

export type SharedSkew = Readonly<Record<(typeof MEMBERS)[number], number>>;

/** The record through which the leading page tells the others the skew that it has measured. */
export class SkewShareStore {
  constructor(
    private readonly storage: AnalyticsStorage,
    private readonly clock: Clock = systemClock,
  ) {}

  publish({ skewMs, epochStartMs }: Pick<SharedSkew, "skewMs" | "epochStartMs">): void {
    const now = this.clock.now();
    this.write({ skewMs, epochStartMs, writtenAtMs: now, heartbeatAtMs: now });
  }

  heartbeat(): void {
    const record = this.load();
    if (record) this.write({ ...record, heartbeatAtMs: this.clock.now() });
  }

  /** Nothing once the leader has fallen silent. */
  read(): SharedSkew | undefined {
    const record = this.load();
    return record && this.clock.now() - record.heartbeatAtMs <= HEARTBEAT_TTL_MS ? record : undefined;
  }

  private load(): SharedSkew | undefined {
    try {
      const record: unknown = JSON.parse(this.storage.getItem(KEY) ?? "null");
      return isSharedSkew(record) ? record : undefined;
    } catch {
      // What cannot be read is no record, and the leader writes a new one.
      return undefined;
    }
  }

  private write(record: SharedSkew): void {
    try {
      this.storage.setItem(KEY, JSON.stringify(record));
    } catch {
      // With full storage the other pages go without a skew, which their events can do.
    }
  }
}

function isSharedSkew(value: unknown): value is SharedSkew {
  return isObject(value) && MEMBERS.every((member) => Number.isFinite(value[member]));
}
