import type { Observable } from "rxjs";
import type { ChannelReporting } from "#main/bridge/follow_channel.ts";
import { type EmitAppHostGuestEvent, GuestEventConnections } from "#main/bridge/guest_event_connections.ts";
import type { AppHostEvent, AppHostEventReply, AppHostService } from "#schemas/host_services/app/app_host.ts";
import type { Empty, Server } from "#schemas/host_services/declaration.ts";

/** What shows a page of the online service: a tab, or the hidden window that renders exports. */
export interface AppView {
  notifyRenderComplete(): void;
  reload(): Promise<void> | void;
  requestClose(): void;
  setEmitAppHostGuestEventHandler(emit: EmitAppHostGuestEvent): void;
}

export class AppViewAppHostServiceServer implements Server<typeof AppHostService> {
  private readonly connections: GuestEventConnections;

  constructor(
    private readonly deps: ChannelReporting & {
      appView: AppView;
      quitAndRelaunch(): void;
    },
  ) {
    this.connections = new GuestEventConnections(deps);
    deps.appView.setEmitAppHostGuestEventHandler((event) => this.connections.emit(event));
  }

  connectEvents(_request: Empty, inbound: Observable<AppHostEventReply>): Observable<AppHostEvent> {
    return this.connections.connect(inbound);
  }

  exit(): void {
    this.deps.appView.requestClose();
  }

  getEnableEditorInHome() {
    return { enableEditorInHome: true };
  }

  broadcastRenderComplete(): void {
    this.deps.appView.notifyRenderComplete();
  }

  relaunch(): void {
    this.deps.quitAndRelaunch();
  }

  /** Does not wait for the load: by its end, the page that asked is gone. A view refuses by throwing. */
  reload(): void {
    void this.deps.appView.reload();
  }
}
