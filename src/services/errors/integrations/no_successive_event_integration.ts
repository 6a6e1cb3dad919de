import type { Event } from "@sentry/core";

const REMEMBERED_EVENTS = 10;

/** Drops an exception that equals one which passed less than `timeInMs` before. */
export function NoSuccessiveEventIntegration({ timeInMs = 0 } = {}) {
  let recent: { identity: string; timestamp: number }[] = [];
  return {
    name: "NoSuccessiveEventIntegration",
    processEvent(event: Event): Event | null {
      const identity = identityOf(event);
      if (identity === undefined) return event;
      const timestamp = Date.now();
      if (recent.some((seen) => seen.identity === identity && timestamp - seen.timestamp < timeInMs))
        return null;
      recent = [...recent, { identity, timestamp }].slice(-REMEMBERED_EVENTS);
      return event;
    },
  };
}

/** A text rather than the event itself, which later steps scrub and rewrite in place. */
function identityOf({ message, exception }: Event): string | undefined {
  const values = exception?.values?.map(({ type, value, stacktrace }) => [
    type,
    value,
    stacktrace?.frames?.map(({ filename, lineno, colno }) => [filename, lineno, colno]),
  ]);
  return values && JSON.stringify([message, values]);
}
