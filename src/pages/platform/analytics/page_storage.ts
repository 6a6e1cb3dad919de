import { type AnalyticsStorage, InMemoryStorage } from "#services/analytics/analytics_storage.ts";
import { probeLocalStorage } from "../storage/probe_local_storage.ts";

export function isLocalStorageAvailable(owner: WindowLocalStorage): boolean {
  return probeLocalStorage(owner, "AnalyticsLocalStorageTest");
}

/** Local storage, which the local pages share, or else memory of the caller's own. */
export function getAnalyticsStorage(owner: WindowLocalStorage = window): AnalyticsStorage {
  return isLocalStorageAvailable(owner) ? owner.localStorage : new InMemoryStorage();
}
