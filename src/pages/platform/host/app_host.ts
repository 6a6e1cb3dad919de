import type { Observable } from "rxjs";
import { checkExists } from "#base/preconditions.ts";
import type {
  AppHostEvent,
  AppHostEventReply,
  AppHostService,
  Reload2Request,
} from "#schemas/host_services/app/app_host.ts";
import type { Client } from "#services/host_rpc/client.ts";

/** The life of this page, as its host manages it. */
export class AppHost {
  readonly relaunch?: () => Promise<void>;
  /** Streams what the host is about to do. Each event must be answered on `replies`. */
  readonly connectEvents?: (replies: Observable<AppHostEventReply>) => Observable<AppHostEvent>;
  readonly enableEditorInHome: boolean;

  constructor(private readonly client: Client<typeof AppHostService>) {
    const { relaunch, connectEvents } = client;
    this.relaunch = relaunch && (() => relaunch());
    this.connectEvents = connectEvents && ((replies) => connectEvents({}, replies));
    // A host that has the method always answers yes, so it isn't asked.
    this.enableEditorInHome = client.getEnableEditorInHome !== undefined;
  }

  exit(): Promise<void> {
    return this.client.exit();
  }

  broadcastRenderComplete(): Promise<void> {
    return this.client.broadcastRenderComplete();
  }

  reload(): Promise<void> {
    return this.client.reload();
  }

  async reload2(request: Reload2Request): Promise<void> {
    await checkExists(this.client.reload2, "Expected `reload2` to be supported, but it is not.")(request);
  }
}
