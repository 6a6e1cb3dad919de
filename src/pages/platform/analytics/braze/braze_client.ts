import { memoize } from "#base/memoize.ts";
import type { AnalyticsBootstrap } from "#schemas/bootstrap/tracking_bootstrap.ts";
import type { BrazeStorage } from "./braze_storage.ts";

interface BrazeOptions {
  baseUrl: string;
  deviceId?: string;
  manageServiceWorkerExternally: boolean;
  noCookies?: boolean;
}

/** As much of the outside library as we call. */
export interface BrazeSdk {
  initialize(apiKey: string, options: BrazeOptions): void;
  changeUser(userId: string): void;
  openSession(): void;
  wipeData(): void;
  destroy(): void;
}

interface Deps {
  bootstrap: Pick<AnalyticsBootstrap, "apiKey" | "userId">;
  endpoint: string;
  /** Answers nothing if the library cannot be had. */
  loadSdk(): Promise<BrazeSdk | undefined>;
  storage: BrazeStorage;
}

/** Starts and stops the library. It comes from an outside host, so it is not fetched before it may run. */
export class BrazeClient {
  private readonly loadSdk = memoize(() => this.deps.loadSdk());
  private sdk: BrazeSdk | undefined;
  private isStarted = false;

  constructor(private readonly deps: Deps) {}

  /** `state` is read again once the library is there. */
  async apply(state: { readonly enabled: boolean }): Promise<void> {
    if (state.enabled && this.deps.bootstrap.userId && !this.sdk) {
      this.sdk = await this.loadSdk();
      if (!this.sdk) return;
    }
    if (state.enabled) this.start();
    else this.stop();
  }

  private start(): void {
    const { bootstrap, endpoint, storage } = this.deps;
    if (this.sdk && bootstrap.userId) {
      this.sdk.initialize(bootstrap.apiKey, {
        baseUrl: endpoint,
        manageServiceWorkerExternally: true,
        ...this.getStorageOptions(),
      });
      this.isStarted = true;
      this.sdk.changeUser(bootstrap.userId);
      this.sdk.openSession();
    } else {
      storage.removeCorruptMirror();
    }
    if (storage.isLocalStorageUsable()) storage.expireCookies();
  }

  private stop(): void {
    const { storage } = this.deps;
    storage.reconcile();
    if (this.sdk) {
      if (!this.isStarted) storage.removeCorruptMirror();
      this.sdk.wipeData();
      this.sdk.destroy();
      if (storage.isLocalStorageUsable()) storage.expireCookies();
    } else {
      storage.wipe();
    }
    if (this.isStarted) storage.forgetIdentifiers();
    this.isStarted = false;
  }

  /** Without cookies the library would take this for a new device, unless it is told the cookie's id. */
  private getStorageOptions(): Pick<BrazeOptions, "deviceId" | "noCookies"> {
    const { storage } = this.deps;
    const { cookieIds, mirrorId } = storage.reconcile();
    if (!storage.isLocalStorageUsable()) return {};
    const deviceId = mirrorId === undefined ? cookieIds.at(-1) : undefined;
    return deviceId ? { noCookies: true, deviceId } : { noCookies: true };
  }
}
