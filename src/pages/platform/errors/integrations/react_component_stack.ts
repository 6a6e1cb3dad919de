/*
 * Moves a component stack from the event's extras into a chained exception in front of the others,
 * and leaves the event alone when there is no exception or no frame can be parsed.
 */
import type { Integration } from "@sentry/core";

/** Turns the component stack that an error boundary puts into the extras into an exception of its own. */
export function ReactComponentStackIntegration(): Integration {
  return {
    name: "ReactComponentStackIntegration",
    processEvent(event, _hint, client) {
      const { componentStack, ...otherExtras } = event.extra ?? {};
      const values = event.exception?.values ?? [];
      const thrown = values.at(-1);
      const frames =
        typeof componentStack === "string" ? client.getOptions().stackParser(componentStack) : [];
      if (!thrown || frames.length === 0) return event;

      // Defaults only: what the mechanism already holds wins. The id is needed as the parent of
      // the new exception.
      thrown.mechanism = { handled: true, type: "generic", exception_id: 0, ...thrown.mechanism };
      // The length is read before the insertion, so a single exception with id 0 gets a child with
      // id 1.
      values.unshift({
        type: `React ComponentStack ${thrown.type ?? "Error"}`,
        value: thrown.value,
        stacktrace: { frames },
        mechanism: {
          handled: true,
          type: "chained",
          source: "componentStack",
          exception_id: values.length,
          parent_id: thrown.mechanism.exception_id,
        },
      });
      event.extra = otherExtras;
      return event;
    },
  };
}
