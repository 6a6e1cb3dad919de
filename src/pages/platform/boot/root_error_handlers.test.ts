/*
 * Sends one error of each kind through the handlers with mocked services, and checks that the
 * caught and recoverable ones end as warnings while the uncaught one ends as an error.
 */
import { expect, test, vi } from "vitest";
import { SpanStatus } from "#services/telemetry/tracing/span.ts";
import { createReactRootErrorHandlers } from "./root_error_handlers.ts";

test("only an uncaught render error is reported as an error and fails the start", () => {
  const errorService = { errorException: vi.fn(), warningException: vi.fn() };
  const span = { addEvent: vi.fn(), setStatus: vi.fn() };
  const handlers = createReactRootErrorHandlers(errorService, span);

  handlers.onCaughtError("a", {});
  handlers.onRecoverableError("b", {});
  expect(errorService.warningException).toHaveBeenCalledTimes(2);
  // Checked before the uncaught error is sent, since that one does set the status.
  expect(span.setStatus).not.toHaveBeenCalled();

  handlers.onUncaughtError("c", { componentStack: "at Tab" });
  expect(errorService.errorException).toHaveBeenCalledExactlyOnceWith("c", {
    tags: new Map([["kind", "uncaught"]]),
    extra: new Map([["componentStack", "at Tab"]]),
  });
  expect(span.setStatus).toHaveBeenCalledWith(SpanStatus.ERROR);
  // Two events from the warnings and one from the uncaught error: the span hears of all three
  // kinds.
  expect(span.addEvent).toHaveBeenCalledTimes(3);
});
