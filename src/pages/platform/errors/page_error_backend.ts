/*
 * Runs the browser SDK for a page and puts the page's own error interface on top of it. Starting
 * sets up the SDK, then the first tags and a provisional user, and leaves the early errors to the
 * pipeline. A report is normalized and captured in a scope of its own; its events then pass the
 * integrations in their listed order and end in `beforeSend`, which can still drop them. The
 * pipeline is shared with its owner, and its filters and sensitive strings are read afresh for
 * each event.
 */
import * as Sentry from "@sentry/browser";
import type { ErrorEvent, EventHint, Integration, Scope } from "@sentry/core";
import { uuidV4 } from "#base/ids.ts";
import { PageRuntime, type SentryErrorReporterConfig } from "#schemas/bootstrap/error_service_bootstrap.ts";
import { describeReport, type ErrorBackend, type Report } from "#services/errors/error_backend.ts";
import type { ErrorPipeline } from "#services/errors/error_pipeline.ts";
import { NoSuccessiveEventIntegration } from "#services/errors/integrations/no_successive_event_integration.ts";
import { SamplingIntegration } from "#services/errors/integrations/sampling_integration.ts";
import { HttpError } from "#services/http/http_errors.ts";
import { environmentTags } from "./environment_tags.ts";
import { ALLOW_URLS, IGNORE_ERRORS, shouldStoreOfflineEvent } from "./error_lists.ts";
import { CustomFingerprintingIntegration } from "./integrations/custom_fingerprinting.ts";
import { ReactComponentStackIntegration } from "./integrations/react_component_stack.ts";
import {
  HostRpcServiceErrorsIntegration,
  HttpServiceErrorsIntegration,
  PriorUnhandledErrorCountIntegration,
} from "./integrations/tagging.ts";
import { normalizeReportedErrors } from "./normalize_reported_errors.ts";
import {
  normalizeFrame,
  redactRequestUrl,
  scrubSensitiveStrings,
  UrlScrubberIntegration,
} from "./scrubbing.ts";

/**
 * The messages in `acceptsTag` and the cuts in the HTTP tagging integration repeat both limits as
 * plain numbers, so they have to change together. A value of 200 characters passes, one of 201
 * does not.
 */
const MAX_TAG_NAME_LENGTH = 32;
const MAX_TAG_VALUE_LENGTH = 200;

interface Settings {
  appName: string;
  config: SentryErrorReporterConfig;
  /** What nobody handled before the SDK was there to hear of it. */
  earlyErrors: readonly unknown[];
  integrations: readonly Integration[];
  pipeline: ErrorPipeline;
}

export function startPageErrorBackend(settings: Settings): ErrorBackend {
  const { config, earlyErrors, pipeline } = settings;
  initSdk(settings);
  // An unknown runtime gets no tag, since "false" would claim that the page is known not to be
  // hosted.
  if (config.pageRuntime !== PageRuntime.UNKNOWN)
    Sentry.setTag("kivo", String(config.pageRuntime === PageRuntime.HOSTED));
  Sentry.setTags({ ...environmentTags(window), isAnonymousUser: true, initLocation: "error_client" });
  // A random id for this start of the page, so that its events can be counted as one user until
  // `setContext` brings the real one.
  Sentry.setUser({ id: uuidV4() });
  // After the calls that are waiting, so that these errors carry the page's own tags too.
  pipeline.use(() => {
    // The mark makes these count as unhandled, which is what the integration that counts prior
    // unhandled errors looks for.
    for (const error of earlyErrors) Sentry.captureException(error, { mechanism: { handled: false } });
  });

  return {
    // The scope is a fork that ends with the call, so the tags of one report do not reach the
    // next.
    capture: (report) => Sentry.withScope((scope) => capture(scope, report)),
    acceptsTag,
    setTag: Sentry.setTag,
    setExtra: Sentry.setExtra,
    flush: Sentry.flush,
    addBreadcrumb: Sentry.addBreadcrumb,
    // Each part is optional, and a missing one leaves what was set before. Where a name occurs
    // twice in `extraContext`, the later pair wins.
    setContext({ user, locale, extraContext = [] }) {
      if (user) {
        Sentry.setUser(user);
        Sentry.setTag("isAnonymousUser", false);
      }
      if (locale) Sentry.setTag("locale", locale);
      Sentry.setExtras(Object.fromEntries(extraContext));
    },
  };
}

function initSdk({ appName, config, integrations, pipeline }: Settings): void {
  // The second default leans on the first: a config with only `sampleRate` 0.5 gives 0.5 for both,
  // and one with neither gives 1. These rates go to the sampling integration, while the SDK's own
  // rate stays at 1, else events would be sampled twice.
  const { dsn, environment, release, sampleRate = 1, nonErrorSampleRate = sampleRate } = config;
  const offlineTransport = Sentry.makeBrowserOfflineTransport(Sentry.makeFetchTransport);
  Sentry.init({
    dsn,
    environment,
    release,
    maxValueLength: 1024,
    sampleRate: 1,
    // Else the service keeps the network address that a report came from.
    dataCollection: { userInfo: false },
    allowUrls: ALLOW_URLS,
    ignoreErrors: IGNORE_ERRORS,
    beforeSend: (event, hint) => beforeSend(pipeline, event, hint),
    transport: (options) =>
      offlineTransport({
        ...options,
        dbName: `pelko-${appName}-offline`,
        flushAtStartup: true,
        maxQueueSize: 100,
        shouldStore: shouldStoreOfflineEvent,
      }),
    integrations: [
      ReactComponentStackIntegration(),
      ...integrations,
      PriorUnhandledErrorCountIntegration(),
      NoSuccessiveEventIntegration({ timeInMs: 2000 }),
      CustomFingerprintingIntegration(),
      SamplingIntegration({ defaultSampleRate: sampleRate, defaultNonErrorSampleRate: nonErrorSampleRate }),
      HostRpcServiceErrorsIntegration(),
      HttpServiceErrorsIntegration(),
      UrlScrubberIntegration({ allowUrls: ALLOW_URLS, location }),
      Sentry.dedupeIntegration(),
      Sentry.extraErrorDataIntegration(),
      Sentry.rewriteFramesIntegration({ iteratee: normalizeFrame }),
    ],
  });
}

/**
 * Null drops the event. The filters run before the scrubbing and so see the unscrubbed strings;
 * the handlers run after it and get the placeholders.
 */
function beforeSend(pipeline: ErrorPipeline, event: ErrorEvent, hint: EventHint): ErrorEvent | null {
  event.request &&= redactRequestUrl(event.request);

  const values = event.exception?.values ?? [];
  // The exception made from a component stack stands first in the list, but the filters should
  // judge the error itself. It serves only when there is no other.
  const exception = values.find(({ mechanism }) => mechanism?.source !== "componentStack") ?? values[0];
  // The SDK orders frames from the outermost call to the innermost, so the file name is that of
  // the outermost.
  const candidate = {
    message: event.message ?? exception?.value,
    filename: exception?.stacktrace?.frames?.[0]?.filename,
    location,
    tags: event.tags,
    event,
  };
  if (pipeline.filters.some((filter) => filter(candidate))) return null;

  const { originalException } = hint;
  // The class check works because HTTP errors are captured as themselves and not as copies. The
  // tag is set before the scrubbing, so that it is covered too.
  if (originalException instanceof HttpError && originalException.requestId)
    event.tags = { ...event.tags, requestId: originalException.requestId };
  scrubSensitiveStrings(event, pipeline.sensitiveStrings);
  return pipeline.runBeforeSendHandlers(event, hint);
}

function capture(scope: Scope, report: Report): void {
  const { values, hasPrefixCollision } = normalizeReportedErrors(report.error, report.options);
  describeReport(scope, report);
  scope.setTag("component", report.component);
  if (hasPrefixCollision) scope.setTag("prefixCollision", "true");
  // An aggregate of three errors becomes three events, which share this scope and its tags.
  for (const value of values) {
    if (typeof value === "string") scope.captureMessage(value, report.level);
    else scope.captureException(value);
  }
}

/** The service would cut an overlong tag short without a word, so it is refused aloud here. */
function acceptsTag(name: string, value: string): boolean {
  let faults = "";
  if (name.length > MAX_TAG_NAME_LENGTH) faults += "Key name length cannot exceed 32 characters.\n";
  if (value.length > MAX_TAG_VALUE_LENGTH) faults += "Key value length cannot exceed 200 characters.\n";
  // The refused pair travels in the message and not as a tag, so it cannot be cut short in the
  // same way. Both faults are reported together.
  if (faults) Sentry.captureException(new Error(`${faults}Tag: ${name}:${value}`));
  return !faults;
}
