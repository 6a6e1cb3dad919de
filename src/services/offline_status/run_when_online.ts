/*
 * Wraps an async operation so that a call made while offline waits for the status to become
 * online. All calls of one wrapper share latestWait, through which a newer call or
 * cancelPendingWait ends the wait; the caller then gets "aborted" as a value, not as a rejection.
 */
import { when } from "mobx";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import type { OfflineStatusSource } from "./offline_status_store.ts";

export type OnlineOutcome<T> = { status: "complete"; value: T } | { status: "aborted" };

export interface OnlineOperation<Args extends unknown[], T> {
  (...args: Args): Promise<OnlineOutcome<T>>;
  cancelPendingWait(): void;
}

/** Holds the operation back while offline. Only the latest call waits: it aborts the one before it. */
export function runWhenOnline<Args extends unknown[], T>(
  operation: (...args: Args) => Promise<T>,
  offlineStatusStore: OfflineStatusSource,
): OnlineOperation<Args, T> {
  const isOnline = () => offlineStatusStore.status === OfflineStatus.ONLINE;
  let latestWait: AbortController | undefined;
  const cancelPendingWait = () => latestWait?.abort();

  async function run(...args: Args): Promise<OnlineOutcome<T>> {
    cancelPendingWait();
    if (!isOnline()) {
      latestWait = new AbortController();
      // Kept in a local, since a later call replaces latestWait before this one resumes.
      const { signal } = latestWait;
      const wasAborted = await when(isOnline, { signal }).then(
        () => false,
        () => signal.aborted,
      );
      if (wasAborted) return { status: "aborted" };
    }
    // Once started, the operation can no longer be aborted here, and its rejection reaches the
    // caller.
    return { status: "complete", value: await operation(...args) };
  }

  return Object.assign(run, { cancelPendingWait });
}
