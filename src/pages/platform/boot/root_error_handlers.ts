/*
 * Makes the error callbacks of a React root from one factory, so that they differ just in their
 * kind. Each notes an event on the span, if there is one, and then reports to the error service.
 * Caught and recoverable errors are warnings, because React has already dealt with them.
 */
import type { ErrorService } from "#services/errors/error_service.ts";
import { type Span, SpanStatus } from "#services/telemetry/tracing/span.ts";

/** Reports what goes wrong while the page renders, at its start or later. */
export function createReactRootErrorHandlers(
  errorService: Pick<ErrorService, "errorException" | "warningException">,
  span?: Pick<Span, "addEvent" | "setStatus">,
) {
  function createHandler(kind: "caught" | "uncaught" | "recoverable") {
    return (error: unknown, { componentStack }: { componentStack?: string | null }) => {
      const tags = new Map([["kind", kind]]);
      span?.addEvent("react_root_error", tags);
      // A null, absent or empty component stack leaves `extra` undefined.
      const params = {
        tags,
        extra: componentStack ? new Map([["componentStack", componentStack]]) : undefined,
      };
      if (kind === "uncaught") {
        // React unmounts the whole tree after an uncaught error, so the page is gone.
        span?.setStatus(SpanStatus.ERROR);
        errorService.errorException(error, params);
      } else {
        errorService.warningException(error, params);
      }
    };
  }

  return {
    onCaughtError: createHandler("caught"),
    onUncaughtError: createHandler("uncaught"),
    onRecoverableError: createHandler("recoverable"),
  };
}
