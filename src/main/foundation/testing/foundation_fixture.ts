/*
 * Wires the main process's foundation together for tests, replacing only its edges: stores and
 * cookies live in memory, and errors and log lines go to recorders. Settings come first, since the
 * dynamic configuration reads them and the routes are built from that. The flags are written
 * before they are read, and the session controller is installed over the fake cookies. The
 * finished set then serves as the dependencies of the local routes, and is returned with them so
 * that a test can reach each part.
 */
import { RecordingLogger } from "#base/testing/recording_logger.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { OfflineStatusStore } from "#services/offline_status/offline_status_store.ts";
import {
  type AppBootstrap,
  type AppBootstrapInputs,
  createAppBootstrap,
} from "../bootstrap/app_bootstrap.ts";
import { createDynamicConfig } from "../dynamic_config/dynamic_config.ts";
import { FLAG_DEFINITIONS, type FlagName } from "../flags/flag_definitions.ts";
import { Flags } from "../flags/flags.ts";
import { FlagsStore } from "../flags/flags_store.ts";
import { LocalRoutes } from "../local_routes/local_routes.ts";
import { RendererBootstrapFactory } from "../local_routes/renderer_bootstrap_factory.ts";
import { RemoteRoutes } from "../routes/remote_routes.ts";
import { installSessionController } from "../session/session_controller.ts";
import { PersistedSettingsStore } from "../stores/persisted_settings_store.ts";
import { PersistedStoreController } from "../stores/persisted_store_controller.ts";
import { InMemoryStore } from "../stores/store.ts";
import { FakeBrowsingSession } from "./fake_browsing_session.ts";

/** The build that most users have. */
const WEB_BUILD: AppBootstrapInputs = {
  appName: "Pelko",
  appVersion: "1.42.0",
  distributionChannel: "web",
  fileAssociations: [],
  isPackaged: true,
  nativeModules: [],
  osRelease: "24.0.0",
  platform: "darwin",
  server: "prod",
};

export function createTestBootstrap(inputs: Partial<AppBootstrapInputs> = {}): AppBootstrap {
  // Later keys win, so a test names only the inputs that it cares about.
  return createAppBootstrap({ ...WEB_BUILD, ...inputs });
}

/** The real components, over stores and cookies in memory. */
export async function createFoundationFixture({
  bootstrap = {},
  flags: enabledFlags = [],
}: {
  bootstrap?: Partial<AppBootstrapInputs>;
  flags?: readonly FlagName[];
} = {}) {
  // Merged from the same defaults as `createTestBootstrap`, so that flags, routes and platform
  // agree with the bootstrap. A test that passes `platform: "win32"` changes it in both places.
  const { appVersion, platform, server } = { ...WEB_BUILD, ...bootstrap };
  const errorService = new RecordingErrorService();
  const logger = new RecordingLogger();
  // Every opened name gets a memory store of its own, and a new fixture starts with none of the
  // content of an earlier one.
  const persistedStoreController = new PersistedStoreController({ openStore: () => new InMemoryStore() });
  const persistedSettingsStore = new PersistedSettingsStore(
    persistedStoreController.createStore({ name: "settings" }),
  );
  const dynamicConfig = createDynamicConfig({ persistedSettingsStore, server });
  const remoteRoutes = new RemoteRoutes({
    errorService,
    routeSettings: dynamicConfig.getRouteSettings(),
    server,
  });
  const browsingSession = new FakeBrowsingSession();
  // This store is not one of the controller's, so `persistedStoreController.clearAll()` leaves the
  // flags as they are.
  const flags = new Flags({ appVersion, errorService, store: new FlagsStore(new InMemoryStore()) });
  // Must come before `foundation` is built, which reads two flags once. Changing the flag store
  // later does not alter those two values.
  flags.store.set({
    clientFlags: Object.fromEntries(enabledFlags.map((flag) => [FLAG_DEFINITIONS[flag].field, "0.0"])),
  });

  // The property names matter: the whole object is spread into the constructors below as their
  // dependencies.
  const foundation = {
    appBootstrap: createTestBootstrap(bootstrap),
    browsingSession,
    dynamicConfig,
    enableTabDiscardingIcon: flags.get("ENABLE_TAB_DISCARDING_ICON"),
    enableTabMultiSelect: flags.get("ENABLE_TAB_MULTI_SELECT"),
    errorService,
    flags,
    logger,
    offlineStatusStore: new OfflineStatusStore(),
    persistedSettingsStore,
    persistedStoreController,
    remoteRoutes,
    sessionController: await installSessionController({
      defaultSession: browsingSession,
      errorService,
      logger,
      remoteRoutes,
    }),
    translationLocale: "en",
  };
  // Comes last because it needs the finished foundation, including the session controller that had
  // to be awaited.
  const bootstrapFactory = new RendererBootstrapFactory({ ...foundation, platformName: platform });
  return { ...foundation, localRoutes: new LocalRoutes({ ...foundation, bootstrapFactory }) };
}
