/*
 * Gathers what the later startup stages read: the settings on disk, the bootstrap, and the dynamic
 * config. The settings are opened first, because the bootstrap takes the installation id from
 * them. The overrides come next, because they name the server that the bootstrap and the dynamic
 * config both need. All of it is returned directly, with no promise to wait for.
 */
import { app } from "electron";
import { createAppBootstrap } from "#main/foundation/bootstrap/app_bootstrap.ts";
import {
  readBootstrapOverridesFromArgv,
  resolveBootstrapOverrides,
} from "#main/foundation/bootstrap/bootstrap_overrides.ts";
import { readPackageInfo } from "#main/foundation/bootstrap/package_info.ts";
import { createDynamicConfig } from "#main/foundation/dynamic_config/dynamic_config.ts";
import type { FileLogger } from "#main/foundation/logger.ts";
import { platform } from "#main/foundation/platform.ts";
import { createAppSettingsStore } from "#main/foundation/stores/app_settings.ts";
import { openFileStore } from "#main/foundation/stores/file_store.ts";
import { PersistedSettingsStore } from "#main/foundation/stores/persisted_settings_store.ts";
import { PersistedStoreController } from "#main/foundation/stores/persisted_store_controller.ts";

export type Configured = ReturnType<typeof loadConfiguration>;

/** The user's settings, what the build says about itself, and what the server last told it. */
export function loadConfiguration(logger: FileLogger) {
  const persistedStoreController = new PersistedStoreController({
    // The folder is looked up whenever a store is opened. A custom `userData` path must be set
    // before this function runs, as the settings are read a few lines below.
    openStore: (options) => openFileStore(app.getPath("userData"), options, logger),
  });
  // The app settings and the dynamic config both work on this one store.
  const persistedSettingsStore = new PersistedSettingsStore(
    persistedStoreController.createStore({ name: "settings" }),
  );
  const appPersistedSettingsStore = createAppSettingsStore({ persistedSettingsStore });
  const appSettings = appPersistedSettingsStore.get();
  logger.info("Loaded app settings: ", appSettings);

  const overrides = resolveBootstrapOverrides({
    packageInfo: readPackageInfo(app, logger, platform),
    // Passed as a function, so the resolver decides whether the command line is read. The package
    // info is read in any case.
    getAppProcessEnvOverrides: () => readBootstrapOverridesFromArgv(process.argv, logger),
  });
  // One value for the bootstrap, the dynamic config and the returned context, which must agree on
  // the server.
  const server = overrides.SERVER;
  // `deviceId` is the installation id that `loadSession` stores once a session is up, read back
  // here by the next launch.
  const appBootstrap = createAppBootstrap({
    appName: app.getName(),
    appVersion: app.getVersion(),
    deviceId: appSettings.installationId,
    distributionChannel: overrides.DISTRIBUTION_CHANNEL,
    fileAssociations: overrides.FILE_ASSOCIATIONS,
    isPackaged: app.isPackaged,
    kivoServicesPagePort: overrides.KIVO_SERVICES_PAGE_PORT,
    nativeModules: overrides.NATIVE_MODULES,
    osRelease: platform.release,
    platform: platform.name,
    server,
  });
  const dynamicConfig = createDynamicConfig({ persistedSettingsStore, server });

  return {
    app,
    appBootstrap,
    appPersistedSettingsStore,
    dynamicConfig,
    logger,
    persistedSettingsStore,
    persistedStoreController,
    platform,
    server,
  };
}
