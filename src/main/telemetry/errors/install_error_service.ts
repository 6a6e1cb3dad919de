/*
 * Builds the error service of the main process, either a Sentry client or a ConsoleErrorClient, as
 * the bootstrap configuration says. The Sentry client is returned at once, while the backend that
 * starts the SDK is still being imported. An ErrorPipeline links the two, and the backend asks it
 * for filters and handlers before it lets an event go.
 */
import { userInfo } from "node:os";
import type { Logger } from "#base/logger.ts";
import type { AppBootstrap } from "#main/foundation/bootstrap/app_bootstrap.ts";
import type { ErrorSettings } from "#schemas/api/desktop/desktop_configuration.ts";
import type { SentryErrorReporterConfig } from "#schemas/bootstrap/error_service_bootstrap.ts";
import { ConsoleErrorClient } from "#services/errors/console_error_client.ts";
import { ErrorPipeline } from "#services/errors/error_pipeline.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { SentryErrorClient } from "#services/errors/sentry_error_client.ts";
import { isErrorMessageFiltered } from "./message_filters.ts";

interface Deps {
  appBootstrap: Pick<AppBootstrap, "appVersion" | "errorServices">;
  errorSettings: ErrorSettings;
  logger: Logger;
}

export function installErrorService(deps: Deps): ErrorService {
  const { appVersion, errorServices } = deps.appBootstrap;
  const config = errorServices.main;
  const errorService =
    config.impl === "SENTRY" ? createSentryErrorService(config, deps) : new ConsoleErrorClient();
  // The filters are looked up again for each message, so a new list in errorSettings counts from
  // the next error on.
  errorService.setFilters([
    ({ message }) =>
      isErrorMessageFiltered({ appVersion, filters: deps.errorSettings.errorMessageFilters, message }),
  ]);
  return errorService;
}

function createSentryErrorService(
  config: SentryErrorReporterConfig,
  { errorSettings, logger }: Deps,
): ErrorService {
  const pipeline = new ErrorPipeline();
  // The chunk is read synchronously, so the SDK starts right after this turn, well before the application is ready.
  pipeline.connect(
    import("./main_error_backend.ts").then(({ startMainErrorBackend }) =>
      startMainErrorBackend({
        config,
        logger,
        pipeline,
        sampleRate: errorSettings.sampleRate,
        username: userInfo().username,
      }),
    ),
  );

  const errorService = new SentryErrorClient({
    pipeline,
    componentStack: [],
    errorLevels: ["fatal", "error"],
  });
  // This only copies the exception to the log and leaves the event as it is. The backend applies
  // the filters before it runs handlers, so a silenced error does not get this far.
  errorService.addBeforeSendHandler((event, { originalException }) => {
    if (originalException) logger.error(originalException);
    return event;
  });
  // The import cannot resolve within this turn, so the tags are set while no backend is connected
  // yet.
  errorService.setTags(config.tags);
  return errorService;
}
