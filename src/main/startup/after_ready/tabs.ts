import { safeStorage } from "electron";
import { uuidV4 } from "#base/ids.ts";
import { getGpuInfo } from "#main/foundation/hardware/gpu_info.ts";
import { getHardwareInfo } from "#main/foundation/hardware/hardware_info.ts";
import { createEncryptionKeyManager } from "#main/foundation/stores/encryption_key_manager.ts";
import { InMemoryStore, type Store } from "#main/foundation/stores/store.ts";
import type { WithControllers } from "./controllers.ts";

export type WithTabs = ReturnType<typeof prepareTabs>;

/** What tabs are saved in and restored from. */
export function prepareTabs(context: WithControllers) {
  const appStateStores = openAppStateStores(context);
  const getAppOpenedAnalyticsContext = describeLaunch(context);

  return { ...context, appStateStores, getAppOpenedAnalyticsContext };
}

/** `legacy` is where earlier versions kept the state. In demo mode, and without a key, none reaches the disk. */
function openAppStateStores(context: WithControllers): { current: Store; legacy?: Store } {
  const keyManager = createEncryptionKeyManager({ ...context, safeStorage });
  const key = keyManager.getKey();
  if (context.appBootstrap.enableDemoMode) return { current: new InMemoryStore() };

  const open = (name: string, encryptionKey: string | undefined) =>
    encryptionKey
      ? context.persistedStoreController.createEncryptedStore({
          name,
          encryptionKey,
          clearInvalidConfig: true,
        })
      : new InMemoryStore();
  return { legacy: open("app-state", keyManager.getFallbackKey()), current: open("app-state-2", key) };
}

function describeLaunch({ app, errorService, flags, platform }: WithControllers) {
  const appLaunchId = uuidV4();
  const gpuFlag =
    platform.name === "darwin" ? "ENABLE_GPU_INFO_REPORTING_ON_MAC" : "ENABLE_GPU_INFO_REPORTING_ON_WINDOWS";
  return async () => ({
    appLaunchId,
    hardwareInfo: await getHardwareInfo({
      app,
      errorService,
      getGpuInfo: flags.get(gpuFlag) ? getGpuInfo : undefined,
    }),
  });
}
