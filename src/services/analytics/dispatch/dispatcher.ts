import type { AnalyticsEvent } from "#schemas/api/analytics/analytics_event.ts";

export interface Urgency {
  /** The page or the process is about to end, and would take an event that still waits with it. */
  readonly isImmediate?: boolean;
}

/** Takes finished events to the service. */
export interface AnalyticsEventDispatcher {
  /** Resolves once the event is taken, which is before it has arrived. An immediate one is by then stored or posted. */
  dispatch(event: AnalyticsEvent, urgency?: Urgency): Promise<void>;
  /** Sends what has been held back. */
  flush(): Promise<void>;
  /** Stops what runs by itself. Events are still taken afterwards. */
  dispose(): Promise<void>;
}

/** Keeps events until they are sent. Several pages may share one. */
export interface AnalyticsEventBuffer {
  /** Fails when the event cannot be kept. */
  put(event: AnalyticsEvent): Promise<void>;
  /** The user's events, then those that were made without a user. */
  getAllByUserId(userId: string | undefined): Promise<readonly AnalyticsEvent[]>;
  getStorageUsage(): Promise<{ totalEventCount: number; totalBufferByteSize?: number }>;
  /** Events are told apart by their ids. */
  bulkDelete(events: readonly AnalyticsEvent[]): Promise<void>;
  /** Lets go of its connection. A later call opens it again. */
  close?(): void;
}

/** Chooses, for each user, the one client that sends from a shared buffer. */
export interface LeadershipCoordinator {
  tryAcquireLeadership(claim: { userId: string }): Promise<boolean>;
  resign(): Promise<void>;
}
