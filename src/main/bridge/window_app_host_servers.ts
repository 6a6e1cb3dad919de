import type { AppHostService } from "#schemas/host_services/app/app_host.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import type { GuestEventConnections } from "./guest_event_connections.ts";

interface OwnWindow {
  /** For a page that is asked before the application quits. */
  readonly guestEvents?: GuestEventConnections;
  notifyRenderComplete(): void;
  reload?(): Promise<void> | void;
}

function refuse(): never {
  throw new Error("Not implemented");
}

/** For the page of one of the application's own windows: a tab bar, a recording window, the background page. */
export class WindowAppHostServiceServer implements Server<typeof AppHostService> {
  constructor(private readonly deps: { appWindow: OwnWindow }) {}

  get connectEvents(): Server<typeof AppHostService>["connectEvents"] {
    const { guestEvents } = this.deps.appWindow;
    return guestEvents && ((_request, inbound) => guestEvents.connect(inbound));
  }

  exit(): void {
    refuse();
  }

  getEnableEditorInHome() {
    return { enableEditorInHome: true };
  }

  broadcastRenderComplete(): void {
    this.deps.appWindow.notifyRenderComplete();
  }

  reload(): Promise<void> | void {
    const { appWindow } = this.deps;
    return appWindow.reload ? appWindow.reload() : refuse();
  }
}

/** Only the methods that every page must find. */
export class MinimalAppHostServiceServer implements Server<typeof AppHostService> {
  constructor(private readonly deps: { onReload?(): void } = {}) {}

  exit(): void {
    refuse();
  }

  broadcastRenderComplete(): void {}

  reload(): void {
    (this.deps.onReload ?? refuse)();
  }
}
