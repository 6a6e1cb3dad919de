import type { AnalyticsService } from "#schemas/host_services/diagnostics/analytics.ts";
import type { AnalyticsStorage } from "#services/analytics/analytics_storage.ts";
import type { AnalyticsSession } from "#services/analytics/contexts.ts";
import type { Client } from "#services/host_rpc/client.ts";
import { type SessionIdProvider, StorageSlot } from "./session_id_provider.ts";

const STORAGE_KEY = "ASI";

type HostSessions = Pick<
  Client<typeof AnalyticsService>,
  "getSessionId" | "resetSessionId" | "clearSessionId"
>;

/** The host's session. It is new to the pages when it differs from the last one that any of them saw. */
export class HostSessionIdProvider implements SessionIdProvider {
  private constructor(
    private readonly host: Required<Omit<HostSessions, "resetSessionId">>,
    private readonly lastSeenId: StorageSlot,
  ) {}

  /** Answers nothing for a host that does not share its session. */
  static create(host: HostSessions, storage: AnalyticsStorage): HostSessionIdProvider | undefined {
    const { getSessionId, resetSessionId, clearSessionId } = host;
    if (!getSessionId || !resetSessionId) return undefined;
    return new HostSessionIdProvider(
      { getSessionId, clearSessionId: clearSessionId ?? resetSessionId },
      new StorageSlot(storage, STORAGE_KEY),
    );
  }

  async getSessionId(): Promise<AnalyticsSession> {
    const { sessionId: id } = await this.host.getSessionId();
    const isNewlyGenerated = id !== this.lastSeenId.read();
    if (isNewlyGenerated) this.lastSeenId.write(id);
    return { id, isNewlyGenerated };
  }

  async clearSessionId(): Promise<void> {
    await this.host.clearSessionId();
  }
}
