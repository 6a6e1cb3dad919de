// What surrounds an event. The main process and the pages each know it in their own way.

import { UnhandledCaseError } from "#base/preconditions.ts";
import { type DeviceContext, NetworkStatus } from "#schemas/api/analytics/device_context.ts";
import type { EventContext } from "#schemas/api/analytics/event_context.ts";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import type { OfflineStatusSource } from "../offline_status/offline_status_store.ts";

/** The context of an event that has not been sent yet. The members that it adds do not travel. */
export interface ClientEventContext extends Omit<EventContext, "sentAt"> {
  /** Whether this event is the one that started its session. */
  readonly isNewSession?: boolean;
  readonly experienceBrand?: string;
}

export interface EventContextRetriever {
  getEventContext(options?: { skipSession: boolean }): Promise<ClientEventContext>;
  /** For a second event about the same moment. */
  cloneWithNewEventId(context: ClientEventContext): ClientEventContext;
  /** Only a retriever that holds on to its experiments needs this and the next. */
  updateExperiments?(experiments: ReadonlyMap<string, string>): void;
  restoreBootstrapExperiments?(): void;
  /** Ends the analytics session. */
  reset(): Promise<void>;
}

export interface DeviceContextRetriever {
  getDeviceContext(): Promise<DeviceContext>;
}

export interface AnalyticsSession {
  readonly id: string;
  readonly isNewlyGenerated: boolean;
}

export function mapOfflineStatusToNetworkStatus(
  store: OfflineStatusSource | undefined,
): NetworkStatus | undefined {
  const status = store?.status;
  switch (status) {
    case undefined:
      return undefined;
    case OfflineStatus.ONLINE:
      return NetworkStatus.ONLINE;
    case OfflineStatus.OFFLINE:
      return NetworkStatus.OFFLINE;
    default:
      throw new UnhandledCaseError(status);
  }
}
