import type { ErrorEvent, EventHint } from "@sentry/core";
import type { ErrorBackend } from "./error_backend.ts";
import type { BeforeReportHandler, BeforeSendHandler, ErrorFilter } from "./error_service.ts";
import { scrubEvent } from "./scrub_event.ts";

/** What a root client and all its descendants share. */
export class ErrorPipeline {
  filters: readonly ErrorFilter[] = [];
  sensitiveStrings: ReadonlyMap<string, string> = new Map();
  readonly beforeSendHandlers: BeforeSendHandler[] = [];
  readonly beforeReportHandlers: BeforeReportHandler[] = [];
  private backend: ErrorBackend | undefined;
  private readonly waiting: ((backend: ErrorBackend) => void)[] = [];

  /** The SDKs are large and load apart from the program. Until then, calls wait here in order. */
  use(action: (backend: ErrorBackend) => void): void {
    if (!this.backend) {
      this.waiting.push(action);
      return;
    }
    try {
      action(this.backend);
    } catch (error) {
      // Reporting never throws at its caller, and has nobody to report to but the console.
      console.error(error);
    }
  }

  connect(loading: Promise<ErrorBackend>): void {
    void loading
      .catch((error: unknown) => {
        console.error("Sentry can not be found on the global scope.", error);
        return CONSOLE_BACKEND;
      })
      .then((backend) => {
        this.backend = backend;
        for (const action of this.waiting.splice(0)) this.use(action);
      });
  }

  /** Answers the event as it may leave the machine, or `null` once a handler has dropped it. */
  runBeforeSendHandlers(event: ErrorEvent, hint: EventHint): ErrorEvent | null {
    const handled = this.beforeSendHandlers.reduce<ErrorEvent | null>(
      (current, handler) => current && (handler(current, hint) ?? null),
      event,
    );
    return handled && scrubEvent(handled);
  }
}

/** Takes the place of an SDK that failed to load. */
const CONSOLE_BACKEND: ErrorBackend = {
  capture({ error, options }) {
    console.error(error);
    if (options) console.log("errorParams", options);
  },
  acceptsTag: () => false,
  setTag() {},
  setExtra() {},
  setContext() {},
  addBreadcrumb() {},
  async flush() {},
};
