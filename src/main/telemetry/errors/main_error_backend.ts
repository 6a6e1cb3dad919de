import type { ErrorEvent, EventHint, Scope } from "@sentry/core";
import * as Sentry from "@sentry/electron/main";
import { isObject } from "#base/guards.ts";
import type { Logger } from "#base/logger.ts";
import type { SentryErrorReporterConfig } from "#schemas/bootstrap/error_service_bootstrap.ts";
import { amendError, nullErrorThrown, readMessage } from "#services/errors/copy_error.ts";
import { describeReport, type ErrorBackend, type Report } from "#services/errors/error_backend.ts";
import type { ErrorPipeline } from "#services/errors/error_pipeline.ts";
import { NoSuccessiveEventIntegration } from "#services/errors/integrations/no_successive_event_integration.ts";
import { SamplingIntegration } from "#services/errors/integrations/sampling_integration.ts";
import { SampledError } from "#services/errors/sampled_error.ts";
import { scrubHomeDirectory } from "./scrubbing.ts";

const UNWANTED_INTEGRATIONS = [
  // Pages report by themselves, and need no script of the SDK.
  "PreloadInjection",
  // It takes over quitting, and holds it up for as long as the reporting service is slow.
  "MainProcessSession",
  // It sets the switch "enable-features" anew, which would undo the features that start-up has asked for.
  "RendererEventLoopBlock",
];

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
    return pipeline.runBeforeSendHandlers(event, hint);
  }

  Sentry.init({
    dsn: config.dsn,
    environment: config.environment,
    release: config.release,
    sampleRate: 1,
    // Else every bare message gets the reporter's own stack, and with it counts as an exception that repeats.
    attachStacktrace: false,
    onFatalError: (error) => logger.error(error),
    beforeSend,
    dataCollection: {
      // The SDK notes the address of every page and request, on disk too, and queries hold tokens and signatures.
      urlQueryParams: false,
      // Else the service keeps the network address that a report came from.
      userInfo: false,
    },
    // Else it adds headers of its own to every request, whoever that goes to.
    tracePropagationTargets: [],
    // The other modes register a privileged scheme, which every page could write to.
    ipcMode: Sentry.IPCMode.Classic,
    integrations: (defaults) => [
      ...defaults.filter(({ name }) => !UNWANTED_INTEGRATIONS.includes(name)),
      Sentry.extraErrorDataIntegration(),
      NoSuccessiveEventIntegration({ timeInMs: 2000 }),
      SamplingIntegration({ defaultSampleRate: sampleRate, defaultNonErrorSampleRate: sampleRate }),
    ],
  });

  return {
    capture: (report) => Sentry.withScope((scope) => capture(scope, report)),
    acceptsTag: () => true,
    setTag: Sentry.setTag,
    setExtra: Sentry.setExtra,
    flush: Sentry.flush,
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
      ...(prefix && { message: `${prefix} ${readMessage(error) || "[error has no message]"}` }),
    }),
  );
}
