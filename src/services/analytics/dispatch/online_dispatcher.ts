import type { AnalyticsEvent } from "#schemas/api/analytics/analytics_event.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { ExecError, MessageBusError } from "#services/host_rpc/errors.ts";
import { NetworkRequestError } from "#services/http/engine.ts";
import {
  HttpForbiddenError,
  HttpServerError,
  HttpTimeoutError,
  HttpTooManyRequestsError,
} from "#services/http/http_errors.ts";
import type { Tracer } from "#services/telemetry/tracing/tracer.ts";
import type { AnalyticsEventService } from "../analytics_event_service.ts";
import type { AnalyticsEventDispatcher, Urgency } from "./dispatcher.ts";

const EXPECTED_ERRORS = [
  HttpTimeoutError,
  HttpServerError,
  HttpForbiddenError,
  HttpTooManyRequestsError,
  MessageBusError,
  NetworkRequestError,
];
const LOST_CONNECTION =
  /Connection reset|Software caused connection abort|Socket is closed|Connection closed|Connection refused|Broken pipe|Stream closed/i;

export interface OnlineDispatcherDeps {
  analyticsEventService: Pick<AnalyticsEventService, "recordAnalyticsEventV2">;
  errorService: Pick<ErrorService, "errorException">;
  /** Runs the callback when the process has nothing better to do. */
  idleCallback(callback: () => void): void;
  tracer?: Tracer;
}

/** Posts each event by itself, once. An event that fails to arrive is lost. */
export class OnlineAnalyticsEventDispatcher implements AnalyticsEventDispatcher {
  constructor(private readonly deps: OnlineDispatcherDeps) {}

  async dispatch(event: AnalyticsEvent, { isImmediate }: Urgency = {}): Promise<void> {
    if (isImmediate) await this.send(event);
    else this.deps.idleCallback(() => void this.send(event));
  }

  async flush(): Promise<void> {}

  async dispose(): Promise<void> {}

  private async send(event: AnalyticsEvent): Promise<void> {
    const { analyticsEventService, errorService, tracer } = this.deps;
    const post = () => analyticsEventService.recordAnalyticsEventV2({ body: { event } });
    try {
      await (tracer ? tracer.runRootAsync("online_analytics.dispatch", post) : post());
    } catch (error) {
      if (!isExpected(error)) errorService.errorException(error);
    }
  }
}

/** Whether the failure is the network's or the server's doing, and says nothing about the event. */
function isExpected(error: unknown): boolean {
  return (
    EXPECTED_ERRORS.some((kind) => error instanceof kind) ||
    (error instanceof ExecError && LOST_CONNECTION.test(error.message)) ||
    (error instanceof Error && error.message === "xhr internal error")
  );
}
