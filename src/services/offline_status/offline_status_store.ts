import { action, observableRef } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";

/** Observable: whether the service can be reached. A page may not know yet. */
export interface OfflineStatusSource {
  readonly status: OfflineStatus | undefined;
}

/** What the pages last reported to the main process. Every run starts online. */
export class OfflineStatusStore implements OfflineStatusSource {
  status = OfflineStatus.ONLINE;

  constructor() {
    makeObservable(this, { status: observableRef, setOfflineStatus: action });
  }

  setOfflineStatus(status: OfflineStatus): void {
    this.status = status;
  }
}
