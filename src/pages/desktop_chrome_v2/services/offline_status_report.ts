import { autorun } from "mobx";
import type { OfflineStatusService } from "#schemas/host_services/app/offline_status.ts";
import type { Client } from "#services/host_rpc/client.ts";
import type { OfflineStatusSource } from "#services/offline_status/offline_status_store.ts";

const REPORT_DELAY_MS = 50;

/** Keeps the host told whether the service can be reached, for as long as the page lives. */
export function reportOfflineStatus(
  store: OfflineStatusSource,
  client: Client<typeof OfflineStatusService>,
): void {
  autorun(
    () => {
      const { status } = store;
      if (status !== undefined) void client.notifyOfflineStatusChanged({ status });
    },
    { delay: REPORT_DELAY_MS },
  );
}
