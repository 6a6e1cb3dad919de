/*
 * Creates the tab manager and chooses where its saved state is kept. The choice is made once,
 * while the manager is built: one store in memory, or a pair of stores of which each is encrypted
 * or in memory, depending on its own key. The description of the launch is handed over as a
 * function, so the hardware is examined only when someone calls it.
 */
import { safeStorage } from "electron";
import { uuidV4 } from "#base/ids.ts";
import { systemClock } from "#base/time/clock.ts";
import { getGpuInfo } from "#main/foundation/hardware/gpu_info.ts";
import { getHardwareInfo } from "#main/foundation/hardware/hardware_info.ts";
import { createEncryptionKeyManager } from "#main/foundation/stores/encryption_key_manager.ts";
import { InMemoryStore } from "#main/foundation/stores/store.ts";
import { AppStateStore, DualAppStateStore } from "#main/tabs/app_state/app_state_store.ts";
import { TabHostManager } from "#main/tabs/manager/tab_host_manager.ts";
import type { WithControllers } from "./controllers.ts";

export type WithTabs = ReturnType<typeof prepareTabs>;

/** The manager of all windows and tabs. It opens none yet. */
export function prepareTabs(context: WithControllers) {
  const { flags, logger, tracerProvider } = context;
  const crossTabHostTabManager = new TabHostManager({
    ...context,
    clock: systemClock,
    enableRobustTabRestoration: flags.get("ENABLE_ROBUST_TAB_RESTORATION"),
    generateTabHostId: uuidV4,
    getAppOpenedAnalyticsContext: describeLaunch(context),
    logInfo: (text) => logger.info(`[TabHostManager]: ${text}`),
    persistedAppStateStore: openAppStateStore(context),
    process,
    store: context.crossTabHostTabStore,
    tracer: tracerProvider.getTracer("desktop_app.tab_host_manager"),
  });

  return { ...context, crossTabHostTabManager };
}

/** In demo mode, and without a key, the state never reaches the disk. */
function openAppStateStore(context: WithControllers): AppStateStore {
  // The key is in the settings. A run that lacks them leaves the saved tabs to one that has them.
  if (!context.persistedSettingsStore.isAvailable) return new AppStateStore(new InMemoryStore());

  // This comes after the check above because the key manager depends on the settings. The key is
  // fetched ahead of the demo check, so a demo run goes through the key manager as well, though it
  // saves no tabs under the key.
  const keyManager = createEncryptionKeyManager({ ...context, safeStorage });
  const key = keyManager.getKey();
  if (context.appBootstrap.enableDemoMode) return new AppStateStore(new InMemoryStore());

  // Each store is decided by its own key. With a key but no fallback key, "app-state" is in memory
  // while "app-state-2" is encrypted.
  const open = (name: string, encryptionKey: string | undefined) =>
    encryptionKey
      ? context.persistedStoreController.createEncryptedStore({
          name,
          encryptionKey,
          clearInvalidConfig: true,
        })
      : new InMemoryStore();
  return new DualAppStateStore(open("app-state", keyManager.getFallbackKey()), open("app-state-2", key));
}

function describeLaunch({ app, errorService, flags, platform }: WithControllers) {
  // Drawn outside the returned function, so that each call in this run reports the same id.
  const appLaunchId = uuidV4();
  // Any platform other than darwin goes by the Windows flag.
  const gpuFlag =
    platform.name === "darwin" ? "ENABLE_GPU_INFO_REPORTING_ON_MAC" : "ENABLE_GPU_INFO_REPORTING_ON_WINDOWS";
  // The flag is read when the function is called, not at startup. If it is off, `getHardwareInfo`
  // gets no GPU reader.
  return async () => ({
    appLaunchId,
    hardwareInfo: await getHardwareInfo({
      app,
      errorService,
      getGpuInfo: flags.get(gpuFlag) ? getGpuInfo : undefined,
    }),
  });
}
