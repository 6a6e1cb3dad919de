import type {
  NotifyOfflineStatusChangedRequest,
  OfflineStatusService,
} from "#schemas/host_services/app/offline_status.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import type { OfflineStatusStore } from "#services/offline_status/offline_status_store.ts";

/** The tab bar watches whether the service can be reached, and the main process takes its word. */
export class OfflineStatusServiceServer implements Server<typeof OfflineStatusService> {
  constructor(private readonly deps: { offlineStatusStore: OfflineStatusStore }) {}

  notifyOfflineStatusChanged({ status }: NotifyOfflineStatusChangedRequest): void {
    this.deps.offlineStatusStore.setOfflineStatus(status);
  }
}
