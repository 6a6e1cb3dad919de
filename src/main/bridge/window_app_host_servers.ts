import type { AppHostService } from "#schemas/host_services/app/app_host.ts";
import type { Server } from "#schemas/host_services/declaration.ts";

function refuse(): never {
  throw new Error("Not implemented");
}

/** For the page of one of the application's own windows: a tab bar, a recording window, the background page. */
export class WindowAppHostServiceServer implements Server<typeof AppHostService> {
  constructor(
    private readonly deps: { appWindow: { notifyRenderComplete(): void; reload?(): Promise<void> | void } },
  ) {}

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
