import type { AnalyticsStorage } from "#services/analytics/analytics_storage.ts";
import type { AnalyticsSession } from "#services/analytics/contexts.ts";

export interface SessionIdProvider {
  /** Prolongs the session, or starts one. */
  getSessionId(): Promise<AnalyticsSession>;
  clearSessionId(): Promise<void>;
}

/** One entry of a storage. What a full storage refuses is kept in memory, so that no event is lost over it. */
export class StorageSlot {
  private unsaved: string | undefined;

  constructor(
    private readonly storage: AnalyticsStorage,
    private readonly key: string,
  ) {}

  read(): string | undefined {
    return this.unsaved ?? this.storage.getItem(this.key) ?? undefined;
  }

  write(text: string): void {
    try {
      this.storage.setItem(this.key, text);
      this.unsaved = undefined;
    } catch {
      this.unsaved = text;
    }
  }

  clear(): void {
    this.unsaved = undefined;
    this.storage.removeItem(this.key);
  }
}
