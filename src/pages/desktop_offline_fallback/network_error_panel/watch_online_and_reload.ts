import { reaction } from "mobx";
import type { AppHost } from "#pages/platform/host/app_host.ts";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import type { OfflineStatusSource } from "#services/offline_status/offline_status_store.ts";

/** A connection that is gone again within this time does not count. */
const SETTLE_MS = 50;

/** Has the host load the tab's address again whenever the network comes back. It ends with the page. */
export function watchOnlineAndReload(appHost: Pick<AppHost, "reload">, store: OfflineStatusSource): void {
  reaction(
    () => store.status,
    (status) => {
      if (status === OfflineStatus.ONLINE) void appHost.reload();
    },
    { delay: SETTLE_MS },
  );
}
