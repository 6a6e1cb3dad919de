import type { Integration } from "@sentry/core";
import { memoize } from "#base/memoize.ts";
import type {
  ErrorServiceBootstrap,
  SentryErrorReporterConfig,
} from "#schemas/bootstrap/error_service_bootstrap.ts";
import { ConsoleErrorClient } from "#services/errors/console_error_client.ts";
import { ErrorPipeline } from "#services/errors/error_pipeline.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { SentryErrorClient } from "#services/errors/sentry_error_client.ts";

/** Long enough to stay out of the page's start. */
const SDK_LOAD_DELAY_MS = 3000;
/** A page that draws a camera's picture may never fall idle. */
const LONGEST_IDLE_WAIT_MS = 1000;

interface Settings {
  bootstrap: ErrorServiceBootstrap | undefined;
  appName: string;
  /** Those of the chunk runtime, which map stack frames back to their files. */
  integrations: readonly Integration[];
}

/** The one root client of a page. */
export function createErrorService(settings: Settings): ErrorService {
  if (settings.bootstrap?.impl === "SENTRY") return createSentryErrorClient(settings.bootstrap, settings);
  logUnhandledErrors();
  return new ConsoleErrorClient(settings.appName);
}

const logUnhandledErrors = memoize(() => {
  addEventListener("error", ({ message, filename, lineno, colno, error }) =>
    console.error("unhandled error:", message, filename, lineno, colno, error),
  );
  addEventListener("unhandledrejection", (event) =>
    console.error("[ConsoleErrorClient]: Unhandled promise rejection", event),
  );
});

/** The SDK loads with the first error, or once the page is up; what goes wrong before is kept for it. */
function createSentryErrorClient(
  config: SentryErrorReporterConfig,
  { appName, integrations }: Settings,
): ErrorService {
  const pipeline = new ErrorPipeline();
  const earlyErrors: unknown[] = [];
  const listening = new AbortController();

  const loadSdk = memoize(() => {
    const loading = import("./page_error_backend.ts").finally(() => listening.abort());
    pipeline.connect(
      loading.then(({ startPageErrorBackend }) =>
        startPageErrorBackend({ appName, config, earlyErrors, integrations, pipeline }),
      ),
    );
  });
  function keep(error: unknown) {
    earlyErrors.push(error);
    loadSdk();
  }
  addEventListener("error", ({ error, message }) => keep(error ?? message), { signal: listening.signal });
  addEventListener("unhandledrejection", ({ reason }) => keep(reason), { signal: listening.signal });
  setTimeout(
    () => requestIdleCallback(() => loadSdk(), { timeout: LONGEST_IDLE_WAIT_MS }),
    SDK_LOAD_DELAY_MS,
  );

  const client = new SentryErrorClient({
    pipeline,
    componentStack: [appName],
    errorLevels: ["fatal", "error", "warning", "info", "debug"],
    scrubsSensitiveStrings: true,
  });
  client.setTags(config.tags);
  client.setExtras(config.extra);
  client.addBeforeReportHandler(() => void loadSdk());
  return client;
}
