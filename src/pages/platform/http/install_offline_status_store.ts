import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import { PolledOfflineStatusStore } from "#services/offline_status/polled_offline_status_store.ts";

let installed: PolledOfflineStatusStore | undefined;

/** Starts the page's one store, which polls for as long as the page lives. Later calls return that store. */
export function installOfflineStatusStore(
  onlineCheckUrl?: string,
  initialStatus = OfflineStatus.ONLINE,
): PolledOfflineStatusStore {
  if (!installed) {
    const check = () => checkOnline(onlineCheckUrl || "/_online");
    installed = new PolledOfflineStatusStore({ check, eventTarget: window, document }, initialStatus);
    installed.init();
  }
  return installed;
}

/** Any answer that can be read counts, whatever its status. The time in the query keeps caches out of it. */
function checkOnline(url: string): Promise<boolean> {
  return fetch(`${url}?${Date.now()}`)
    .then((response) => response.text())
    .then(
      () => true,
      () => false,
    );
}
