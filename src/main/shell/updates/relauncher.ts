import type { App } from "electron";
import type { AppEventSource } from "../events/app_event_source.ts";

/** Starts the application again after the quit that follows. */
export class Relauncher {
  isDue = false;
  /** Whether that quit runs an installer, which ends every process that it finds, and can start the new version. */
  isLeftToInstaller = () => false;

  constructor(
    private readonly deps: {
      app: Pick<App, "relaunch">;
      appEventSource: Pick<AppEventSource, "lastingArgs">;
    },
  ) {}

  relaunch(): void {
    this.isDue = true;
    const { app, appEventSource } = this.deps;
    if (!this.isLeftToInstaller()) app.relaunch({ args: appEventSource.lastingArgs });
  }
}
