import type { App } from "electron";

/** Starts the application again after the quit that follows. */
export class Relauncher {
  isDue = false;
  /** Whether that quit runs an installer, which ends every process that it finds, and can start the new version. */
  isLeftToInstaller = () => false;

  constructor(private readonly deps: { app: Pick<App, "relaunch"> }) {}

  relaunch(): void {
    this.isDue = true;
    if (!this.isLeftToInstaller()) this.deps.app.relaunch();
  }
}
