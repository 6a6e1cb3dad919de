import { json } from "../http/reply.ts";
import type { ServiceRequest } from "../http/request.ts";
import type { Routes } from "../http/router.ts";

export const ERROR_REPORTS = "POST /api/:project/envelope/";

interface ReportedEvent {
  readonly level?: string;
  readonly message?: string;
  readonly tags?: Readonly<Record<string, unknown>>;
  /** An error after what has led to it. */
  readonly exception?: { readonly values: readonly ReportedError[] };
}

interface ReportedError {
  readonly type: string;
  readonly value: string;
  readonly mechanism?: { readonly handled?: boolean };
  /** The innermost call comes last. */
  readonly stacktrace?: {
    readonly frames: readonly { filename: string; function: string; lineno?: number; colno?: number }[];
  };
}

/** The error-reporting service. It takes everything; tests read it from the request log. */
export const errorReportRoutes = (): Routes => ({ [ERROR_REPORTS]: () => json({}) });

/** The events in an envelope, which is lines of JSON: its own header, then a header and a payload per item. */
export function eventsIn({ body }: ServiceRequest): ReportedEvent[] {
  const lines = body.toString().split("\n");
  return lines
    .filter((_line, index) => lines[index - 1]?.startsWith('{"type":"event"'))
    .map((line) => JSON.parse(line));
}

/** What has been reported, for people to read, but for what is printed already: the main process's uncaught errors. */
export function describeErrors(request: ServiceRequest): string[] {
  return eventsIn(request)
    .filter((event) => event.tags?.processName !== "main" || !isUncaught(event))
    .map(({ exception, level, message, tags }) =>
      [
        `${tags?.processName} has reported (${level}):`,
        ...(exception?.values.toReversed().map(describeError) ?? [message]),
      ].join("\n"),
    );
}

/** Unlike an exception, a rejected promise that nobody handles is not reported as fatal. */
function isUncaught({ exception, level }: ReportedEvent): boolean {
  return (
    level === "fatal" || exception?.values.some(({ mechanism }) => mechanism?.handled === false) === true
  );
}

function describeError({ stacktrace, type, value }: ReportedError): string {
  const frames = stacktrace?.frames.filter(({ lineno }) => lineno !== undefined).toReversed() ?? [];
  return [
    `${type}: ${value}`,
    ...frames.map((frame) => `    at ${frame.function} (${frame.filename}:${frame.lineno}:${frame.colno})`),
  ].join("\n");
}
