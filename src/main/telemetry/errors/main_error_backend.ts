import type { ErrorEvent, EventHint, Scope } from "@sentry/core";
import * as Sentry from "@sentry/electron/main";
import { isObject } from "#base/guards.ts";
import type { Logger } from "#base/logger.ts";
import type { SentryErrorReporterConfig } from "#schemas/bootstrap/error_service_bootstrap.ts";
import { amendError, messageOf, nullErrorThrown } from "#services/errors/copy_error.ts";
import { NoSuccessiveEventIntegration } from "#services/errors/integrations/no_successive_event_integration.ts";
import { SamplingIntegration } from "#services/errors/integrations/sampling_integration.ts";
import { SampledError } from "#services/errors/sampled_error.ts";
import {
  describeReport,
  type ErrorBackend,
  type ErrorPipeline,
  type Report,
} from "#services/errors/sentry_error_client.ts";
import { dropLocalPageQueries, scrubHomeDirectory } from "./scrubbing.ts";

interface Settings {
  config: SentryErrorReporterConfig;
  logger: Logger;
  pipeline: ErrorPipeline;
  sampleRate: number;
  username: string;
}

/** Starts the SDK, and with it the native crash reporter. It must run before the application is ready. */
export function startMainErrorBackend({
  config,
  logger,
  pipeline,
  sampleRate,
  username,
}: Settings): ErrorBackend {
  function beforeSend(event: ErrorEvent, hint: EventHint): ErrorEvent | null {
    const exception = event.exception?.values?.[0];
    const candidate = {
      message: event.message ?? exception?.value,
      filename: exception?.stacktrace?.frames?.[0]?.filename,
    };
    if (pipeline.filters.some((filter) => filter(candidate))) return null;
    scrubHomeDirectory(event, username);
    dropLocalPageQueries(event);
    return pipeline.runBeforeSendHandlers(event, hint);
  }

  Sentry.init({
    dsn: config.dsn,
    environment: config.environment,
    release: config.release,
    sampleRate: 1,
    onFatalError: (error) => logger.error(error),
    beforeSend,
    // Pages report by themselves, so the SDK needs neither its scheme nor its script in every page.
    ipcMode: Sentry.IPCMode.Classic,
    integrations: (defaults) => [
      ...defaults.filter(({ name }) => name !== "PreloadInjection"),
      Sentry.extraErrorDataIntegration(),
      NoSuccessiveEventIntegration({ timeInMs: 2000 }),
      SamplingIntegration({ defaultSampleRate: sampleRate, defaultNonErrorSampleRate: sampleRate }),
    ],
  });

  return {
    capture: (report) => Sentry.withScope((scope) => capture(scope, report)),
    acceptsTag: () => true,
    setTag: Sentry.setTag,
    addBreadcrumb: Sentry.addBreadcrumb,
    setContext({ user, locale, extraContext = [] }) {
      Sentry.setUser(user ?? null);
      Sentry.setTag("locale", locale);
      Sentry.setExtras(Object.fromEntries(extraContext));
    },
  };
}

function capture(scope: Scope, report: Report): void {
  const { component, error, level, options } = report;
  const { errorMessagePrefix: prefix, sampleRate } = options ?? {};
  if (options && component) scope.setTag("component", component);
  describeReport(scope, report);

  if (!isObject(error)) {
    if (sampleRate !== undefined) scope.setTag("customSampleRate", String(sampleRate));
    if (error == null) scope.captureException(nullErrorThrown(prefix));
    else scope.captureMessage(String(error), level);
    return;
  }
  scope.captureException(
    amendError(error, {
      ...(sampleRate !== undefined && !(error instanceof SampledError) && { sampleRate }),
      ...(prefix && { message: `${prefix} ${messageOf(error) || "[error has no message]"}` }),
    }),
  );
}
