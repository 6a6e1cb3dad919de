import { RetryTimer } from "#base/async/retry_timer.ts";
import { EventEmitterBase } from "#base/event_emitter.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { type DockIconDeps, withoutDockIcon } from "../dock_icon.ts";
import type { OnDemandWindow } from "./on_demand_window.ts";

interface Collaborators extends DockIconDeps {
  errorService: Pick<ErrorService, "errorException">;
}

/**
 * The overlay or the talking head. Neither holds any of the recording, so one that is closed or crashes gets a
 * successor, which mission control then brings up to date. That never stops, since the overlay may hold the only
 * way to save a recording. It says "destroy" only if its first page never rendered.
 */
export class ReplaceableWindow extends EventEmitterBase<{ destroy: [] }> {
  private window: OnDemandWindow | undefined;
  private hasRendered = false;
  private isClosed = false;
  private readonly retry = new RetryTimer();

  constructor(
    private readonly deps: Collaborators,
    private readonly createWindow: () => OnDemandWindow,
  ) {
    super();
    this.create();
  }

  async load(): Promise<void> {
    await this.window?.load();
    this.hasRendered = true;
  }

  close(): void {
    const { window } = this;
    this.isClosed = true;
    this.window = undefined;
    this.retry.cancel();
    window?.close();
  }

  toggleDeveloperTools(): void {
    this.window?.toggleDeveloperTools();
  }

  private create(): void {
    const window = this.createWindow();
    this.window = window;
    window.once("destroy", () => {
      if (this.window === window) this.onLost(window);
    });
  }

  private onLost({ hasCrashed, name }: OnDemandWindow): void {
    const { errorService, logInfo } = this.deps;
    this.window = undefined;
    if (!this.hasRendered) {
      this.emit("destroy");
      return;
    }
    if (hasCrashed) errorService.errorException(new Error(`The ${name} page has crashed.`));
    logInfo(`Lost the ${name} window, replacing it.`);
    // Quitting closes the windows one by one. By then mission control has gone too, and nothing is replaced.
    this.retry.schedule(() => {
      this.replace().catch((error) => errorService.errorException(error));
    });
  }

  private async replace(): Promise<void> {
    await withoutDockIcon(this.deps, async () => this.isClosed || this.create());
    const { window } = this;
    try {
      await window?.load();
    } catch (error) {
      // A successor that does not start is of no more use than one that has crashed.
      window?.close();
      throw error;
    }
  }
}
