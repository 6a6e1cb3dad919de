import { Flags } from "#main/foundation/flags/flags.ts";
import { FlagsStore } from "#main/foundation/flags/flags_store.ts";
import { ConsoleErrorClient } from "#services/errors/console_error_client.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { Configured } from "./configuration.ts";

export type WithReporting = ReturnType<typeof installReporting>;

/** Error reporting, and the flags, which are the first to need it. */
export function installReporting(context: Configured) {
  const { appBootstrap, persistedStoreController } = context;

  const errorService: ErrorService = new ConsoleErrorClient();

  const flags = new Flags({
    appVersion: appBootstrap.appVersion,
    errorService,
    store: new FlagsStore(persistedStoreController.createStore({ name: "flags" })),
  });

  return { ...context, errorService, flags };
}
