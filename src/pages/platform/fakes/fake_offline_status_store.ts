/*
 * An offline status store that is switched by window messages, and that keeps its first status
 * where there is no window.
 */
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import { OfflineStatusStore } from "#services/offline_status/offline_status_store.ts";

const STATUS_BY_MESSAGE = new Map<unknown, OfflineStatus>([
  ["FakeOfflineStatusStore:setOffline", OfflineStatus.OFFLINE],
  ["FakeOfflineStatusStore:setOnline", OfflineStatus.ONLINE],
]);

/** Starts online. Switch it from the console with `postMessage("FakeOfflineStatusStore:setOffline")`. */
export class FakeOfflineStatusStore extends OfflineStatusStore {
  constructor() {
    super();
    globalThis.window?.addEventListener("message", ({ data }) => {
      // The page's other messages arrive here too; they are not in the map and are passed over.
      const status = STATUS_BY_MESSAGE.get(data);
      // Compared with undefined, since a numeric enum member may be 0.
      if (status === undefined) return;
      this.setOfflineStatus(status);
      console.log(`'fakeOfflineStatusStore.status' is now ${OfflineStatus[status]}.`);
    });
  }
}
