/*
 * Mimics the page's host with browser means: ending or reloading the page waits, shows an alert
 * and reloads, while the render notice only waits. The host's optional members are left out, so
 * callers find them undefined.
 */
import type { AppHost } from "../host/app_host.ts";
import type { Latency } from "./fake_latency.ts";

/** Stands for the host of a page that runs in a plain browser. */
export class FakeAppHost implements Pick<AppHost, keyof AppHost> {
  readonly enableEditorInHome = false;

  constructor(private readonly latency: Latency) {}

  exit(): Promise<void> {
    return this.announceAndReload("Exit");
  }

  broadcastRenderComplete(): Promise<void> {
    return this.latency();
  }

  reload(): Promise<void> {
    return this.announceAndReload("Reload");
  }

  reload2(): Promise<void> {
    return this.announceAndReload("Reload2");
  }

  private async announceAndReload(operation: string): Promise<void> {
    await this.latency();
    // The alert blocks until it is dismissed, so its text can be read before the page goes.
    alert(`FakeAppHost:${operation}`);
    location.reload();
  }
}
