/*
 * Prints each report as one console call: a line with the client's name, the level and the error's
 * text, then whatever details exist. Level methods arrive from the base class in `report`, which
 * runs the handlers before it prints. A child shares its parent's output and handler list, but
 * starts with a copy of the tags and without a context.
 */
import type { Breadcrumb } from "@sentry/core";
import { notNull, textOf } from "#base/guards.ts";
import type { Logger } from "#base/logger.ts";
import { checkArgument } from "#base/preconditions.ts";
import { BaseErrorClient } from "./base_error_client.ts";
import type {
  BeforeReportHandler,
  ErrorContext,
  ErrorService,
  ReportLevel,
  ReportParams,
} from "./error_service.ts";

type Output = Logger & { debug(...values: unknown[]): void };

/**
 * Consoles have no method for "fatal", so it shares `error` with the level below; the printed line
 * still names the real level.
 */
const OUTPUT_METHODS = {
  fatal: "error",
  error: "error",
  warning: "warn",
  info: "info",
  debug: "debug",
} as const;

/** Writes reports to the console and sends nothing: for development builds and the retail demo. */
export class ConsoleErrorClient extends BaseErrorClient implements ErrorService {
  private readonly name: string;
  private readonly tags: Record<string, string>;
  private readonly beforeReportHandlers: BeforeReportHandler[];
  private context: ErrorContext | undefined;

  constructor(
    name = "default",
    private readonly output: Output = console,
    parent?: ConsoleErrorClient,
  ) {
    super();
    // Dots join the names of parent and child, so "page" with the child "menu" reads "page.menu".
    // A dot inside a name would look like a further generation.
    checkArgument(!name.includes("."), "name must not contain a dot");
    this.name = parent ? `${parent.name}.${name}` : name;
    // A copy, so a tag set on a child stays off its parent, and one set on the parent later does
    // not reach the child.
    this.tags = { ...parent?.tags };
    // The same array, not a copy: a handler added to any client of the family hears the reports of
    // them all.
    this.beforeReportHandlers = parent?.beforeReportHandlers ?? [];
  }

  createChild(component: string): ErrorService {
    return new ConsoleErrorClient(component, this.output, this);
  }

  setContext(context: ErrorContext): void {
    this.context = context;
  }

  setTag(name: string, value: string): void {
    this.tags[name] = value;
  }

  addBreadCrumb(breadcrumb: Breadcrumb): void {
    this.output.log("breadcrumb added", breadcrumb);
  }

  addBeforeReportHandler(handler: BeforeReportHandler): void {
    this.beforeReportHandlers.push(handler);
  }

  // No event is sent, so there is none to describe, filter, scrub or wait for.
  setExtra(): void {}
  setFilters(): void {}
  setSensitiveStrings(): void {}
  addBeforeSendHandler(): void {}
  async flush(): Promise<void> {}

  toJSON() {
    return { name: this.name, context: this.context, tags: this.tags };
  }

  protected report(level: ReportLevel, error: unknown, params?: ReportParams): void {
    // The tags that handlers answer are not used here; they run for their side effects, as in
    // `RecordingErrorService`.
    for (const handler of this.beforeReportHandlers) handler(level, error, params);
    // An `Error` is passed on as an object, so that the console can show its stack. Other values
    // appear just in the text, and absent details stay undefined for the filter below to remove.
    const details = [
      error instanceof Error ? error : undefined,
      this.context,
      params,
      Object.keys(this.tags).length > 0 ? this.tags : undefined,
    ];
    this.output[OUTPUT_METHODS[level]](
      `[ConsoleErrorClient][${this.name}][${level}]: ${textOf(error)}`,
      ...details.filter(notNull),
    );
  }
}
