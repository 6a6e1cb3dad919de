import type { Breadcrumb, Scope } from "@sentry/core";
import type { ErrorContext, ErrorReportOptions, ReportLevel } from "./error_service.ts";

export interface Report {
  level: ReportLevel;
  error: unknown;
  options: ErrorReportOptions | undefined;
  /** The names from the root client down to the reporting one, joined by dots. */
  component: string;
  /** From the before-report handlers and from the clients' own tags. The options' tags win over them. */
  tags: ReadonlyMap<string, string>;
}

/** What differs between the main process and the pages: their SDKs, and the rules by which they use them. */
export interface ErrorBackend {
  capture(report: Report): void;
  acceptsTag(name: string, value: string): boolean;
  setTag(name: string, value: string): void;
  setExtra(name: string, value: unknown): void;
  setContext(context: ErrorContext): void;
  addBreadcrumb(breadcrumb: Breadcrumb): void;
  flush(timeoutMs: number): Promise<unknown>;
}

/** Gives a scope that serves one report everything that both processes put on it. */
export function describeReport(scope: Scope, { level, options = {}, tags }: Report): void {
  scope.setLevel(level).setTags(Object.fromEntries(tags));
  if (options.fingerprint) scope.setFingerprint([...options.fingerprint]);
  if (options.userFlow) scope.setTag("userFlow", options.userFlow);
  scope.setExtras(Object.fromEntries(options.extra ?? [])).setTags(Object.fromEntries(options.tags ?? []));
}
