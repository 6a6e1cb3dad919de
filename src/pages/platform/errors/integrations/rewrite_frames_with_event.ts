import type { Client, Event, Integration, StackFrame } from "@sentry/core";

type ReportingClient = Pick<Client, "captureEvent">;

interface Options {
  /** Without an `iteratee`, file names that begin with this get `prefix` in its place. */
  root?: string;
  prefix?: string;
  iteratee?(frame: StackFrame, event: Event, client: ReportingClient): StackFrame;
}

/** Like the SDK's own rewriting of stack frames, but the function also sees the event, and may add to it. */
export function RewriteFramesWithEvent({ root, prefix = "app:///", iteratee }: Options = {}) {
  const replaceRoot = (frame: StackFrame) =>
    root && frame.filename?.startsWith(root)
      ? { ...frame, filename: prefix + frame.filename.slice(root.length) }
      : frame;
  const rewrite = iteratee ?? replaceRoot;

  return {
    name: "RewriteFramesWithEvent",
    processEvent(event: Event, _hint: unknown, client: ReportingClient): Event {
      if (!event.exception?.values) return event;
      const rewritten = { ...event };
      try {
        const values = event.exception.values.map(({ stacktrace, ...value }) => {
          const frames = stacktrace?.frames?.map((frame) => rewrite(frame, rewritten, client));
          return stacktrace ? { ...value, stacktrace: { ...stacktrace, frames } } : value;
        });
        return { ...rewritten, exception: { ...event.exception, values } };
      } catch {
        // A report with its frames as they were is better than none.
        return event;
      }
    },
  } satisfies Integration;
}
