/*
 * Installs the error service first, because crash reporting, the listener for invalid settings and
 * the flags all take it. The dynamic config already exists by then and supplies the settings for
 * it.
 */
import { Flags } from "#main/foundation/flags/flags.ts";
import { FlagsStore } from "#main/foundation/flags/flags_store.ts";
import { installCrashReporting } from "#main/telemetry/crashes/install_crash_reporting.ts";
import { installErrorService } from "#main/telemetry/errors/install_error_service.ts";
import type { Configured } from "./configuration.ts";

export type WithReporting = ReturnType<typeof installReporting>;

/** Error reporting, and the flags, which are the first to need it. */
export function installReporting(context: Configured) {
  const { appBootstrap, dynamicConfig, persistedStoreController } = context;

  const errorService = installErrorService({ ...context, errorSettings: dynamicConfig.getErrorSettings() });
  const crashReporting = installCrashReporting({ ...context, errorService });
  // The config is made before there is an error service to give it, so its bad settings are passed
  // on through an event.
  dynamicConfig.on("invalid-setting", (error) => errorService.errorException(error));

  const flags = new Flags({
    appVersion: appBootstrap.appVersion,
    errorService,
    store: new FlagsStore(persistedStoreController.createStore({ name: "flags" })),
  });

  // `errorService` and `flags` come last, so no field of the crash reporting can replace them.
  return { ...context, ...crashReporting, errorService, flags };
}
