// The integrations that only add tags.
import type { Client, Event, EventHint } from "@sentry/core";
import { isObject } from "#base/guards.ts";
import { findHttpError } from "#services/http/http_errors.ts";

/** How the SDK names the timers, listeners and other callbacks that it watches. */
const BROWSER_API_ERRORS = "auto.browser.browserapierrors.";

function tagging(name: string, tagsOf: (event: Event, hint: EventHint) => Event["tags"]) {
  return {
    name,
    processEvent(event: Event, hint: EventHint): Event {
      event.tags = { ...event.tags, ...tagsOf(event, hint) };
      return event;
    },
  };
}

/** After an unhandled error a page is in an unknown state, and its later errors mean less. */
export function PriorUnhandledErrorCountIntegration() {
  let count = 0;
  return {
    ...tagging("PriorUnhandledErrorCountIntegration", ({ exception }) => {
      const tags = { "prior.unhandled.error.count": count };
      if (exception?.values?.some(({ mechanism }) => mechanism?.handled === false)) count++;
      return tags;
    }),
    // What a timer or a listener throws is marked only after the integrations have run. Other marks may lack the type.
    setup(client: Client): void {
      client.on("postprocessEvent", ({ exception }) => {
        if (exception?.values?.some(({ mechanism }) => mechanism?.type?.startsWith(BROWSER_API_ERRORS)))
          count++;
      });
    },
  };
}

export function HostRpcServiceErrorsIntegration() {
  return tagging("HostRpcServiceErrorsIntegration", (_event, { originalException: error }) => {
    // By its members and not by its class, since a reported error arrives here as a copy.
    const isExecError = isObject(error) && String(error.message).includes("[ExecError:");
    return isExecError && typeof error.requestId === "string" ? { requestId: error.requestId } : {};
  });
}

export function HttpServiceErrorsIntegration() {
  return tagging("HttpServiceErrorsIntegration", (event, { originalException }) => {
    const error = findHttpError(originalException);
    if (!error) return {};
    const { customTags, requestId, requestUrl, statusCode } = error;
    return {
      ...Object.fromEntries(
        customTags.map(([name, value]) => [name.slice(0, 32), value.slice(0, 200)]).toReversed(),
      ),
      ...event.tags,
      http_service_error: true,
      statusCode,
      ...(requestId && { requestId }),
      ...(requestUrl && { phase: requestUrl.includes("/csrf3/") ? "csrf" : "request" }),
    };
  });
}
