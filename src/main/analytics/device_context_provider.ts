/*
 * Describes the device for analytics by joining facts that are read once with values that may
 * change during the run. The first call reads the static part through `memoize`, and later calls
 * reuse it.
 */
import { memoize } from "#base/memoize.ts";
import type { DeviceContext } from "#schemas/api/analytics/device_context.ts";
import {
  type DeviceContextRetriever,
  mapOfflineStatusToNetworkStatus,
} from "#services/analytics/contexts.ts";
import type { OfflineStatusSource } from "#services/offline_status/offline_status_store.ts";
import type { SessionController } from "../foundation/session/session_controller.ts";
import { type DeviceInfoSources, readStaticDeviceInfo } from "./static_device_info.ts";

const LIBRARY = { name: "analytics-desktop", version: "1.0.0" };

export interface DeviceContextSources extends DeviceInfoSources {
  offlineStatusStore: OfflineStatusSource;
  sessionController: Pick<SessionController, "getDeviceId" | "getUserAgent">;
}

export class DeviceContextProvider implements DeviceContextRetriever {
  /**
   * The callback touches `this.deps` only when it is called, so it does not matter whether this
   * field is initialized before the constructor's parameter is assigned.
   */
  private readonly getStaticInfo = memoize(() => readStaticDeviceInfo(this.deps), {
    invalidateOnError: true,
  });

  constructor(private readonly deps: DeviceContextSources) {}

  async getDeviceContext(): Promise<DeviceContext> {
    const { offlineStatusStore, sessionController } = this.deps;
    const { app, device, os, screen } = await this.getStaticInfo();
    // The device id, network status and user agent are read on each call, so they must stay out of
    // the memoized part.
    return {
      app: { ...app, variant: "desktop" },
      device: { ...device, id: sessionController.getDeviceId() },
      library: LIBRARY,
      network: { status: mapOfflineStatusToNetworkStatus(offlineStatusStore) },
      os,
      screen,
      userAgent: sessionController.getUserAgent(),
    };
  }
}
