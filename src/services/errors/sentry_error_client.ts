/*
 * Turns the calls of an `ErrorService` into actions on a backend that may not have loaded yet.
 * What needs the backend goes through `pipeline.use`, which keeps the order of calls; filters,
 * sensitive strings and handlers are stored on the pipeline at once. A root and its children share
 * that pipeline, while each client has its own tags and finds inherited ones through its parent.
 */
import type { Breadcrumb } from "@sentry/core";
import { toError } from "#base/guards.ts";
import type { ErrorExtraValue } from "#schemas/bootstrap/error_service_bootstrap.ts";
import { BaseErrorClient } from "./base_error_client.ts";
import type { ErrorBackend } from "./error_backend.ts";
import type { ErrorPipeline } from "./error_pipeline.ts";
import type {
  BeforeReportHandler,
  BeforeSendHandler,
  ErrorContext,
  ErrorFilter,
  ErrorService,
  ReportLevel,
  ReportParams,
  TagScope,
} from "./error_service.ts";

const FLUSH_TIMEOUT_MS = 2000;

interface Options {
  pipeline: ErrorPipeline;
  componentStack: readonly string[];
  /** The levels at which a bare text is reported as an error, with a stack, rather than as a message. */
  errorLevels: readonly ReportLevel[];
  /** Whether the backend replaces sensitive strings. If not, naming some throws, so that nobody relies on it. */
  scrubsSensitiveStrings?: boolean;
  parent?: SentryErrorClient;
}

/** Reports to the error-reporting service, from the main process or from a page. */
export class SentryErrorClient extends BaseErrorClient implements ErrorService {
  /**
   * Holds the "SELF" tags of this client alone. Children read them through `inheritedTags` rather
   * than copy them.
   */
  private readonly ownTags = new Map<string, string>();

  constructor(private readonly options: Options) {
    super();
  }

  createChild(component: string): ErrorService {
    // `parent` comes after the spread, so it replaces this client's own parent; otherwise a
    // grandchild would skip a generation of tags.
    return new SentryErrorClient({
      ...this.options,
      componentStack: [...this.options.componentStack, component],
      parent: this,
    });
  }

  setContext(context: ErrorContext): void {
    this.options.pipeline.use((backend) => backend.setContext(context));
  }

  setTag(name: string, value: string, scope: TagScope = "GLOBAL"): void {
    // "SELF" tags wait in the queue too, though they are kept here. `acceptsTag` needs the
    // backend, and a report queued earlier must not pick up a tag that was set after it.
    this.options.pipeline.use((backend) => {
      if (!backend.acceptsTag(name, value)) return;
      if (scope === "SELF") this.ownTags.set(name, value);
      else backend.setTag(name, value);
    });
  }

  setExtra(name: string, value: ErrorExtraValue): void {
    this.options.pipeline.use((backend) => backend.setExtra(name, toPlainValue(value)));
  }

  setFilters(filters: readonly ErrorFilter[]): void {
    // Replaces the filters of the whole family, whichever client is called.
    this.options.pipeline.filters = filters;
  }

  setSensitiveStrings(strings: ReadonlyMap<string, string>): void {
    if (!this.options.scrubsSensitiveStrings) throw new Error("Not implemented");
    this.options.pipeline.sensitiveStrings = strings;
  }

  addBreadCrumb(breadcrumb: Breadcrumb): void {
    this.options.pipeline.use((backend) => backend.addBreadcrumb(breadcrumb));
  }

  addBeforeSendHandler(handler: BeforeSendHandler): void {
    this.options.pipeline.beforeSendHandlers.push(handler);
  }

  addBeforeReportHandler(handler: BeforeReportHandler): void {
    this.options.pipeline.beforeReportHandlers.push(handler);
  }

  async flush(): Promise<void> {
    // The action is queued like any other, so it resolves after the calls made before it. If the
    // SDK fails to load, the pipeline's console backend resolves it instead.
    const backend = await new Promise<ErrorBackend>((resolve) => this.options.pipeline.use(resolve));
    // The timeout starts once there is a backend and does not cover the wait for it. A rejected
    // flush is printed, so the caller sees none.
    await backend.flush(FLUSH_TIMEOUT_MS).catch(console.error);
  }

  protected override reportOwn(level: ReportLevel, error: unknown, params?: ReportParams): void {
    // With "error" in `errorLevels`, `error("broken")` reports an `Error`, while
    // `errorException("broken")` leaves the text as it is.
    this.report(level, this.options.errorLevels.includes(level) ? toError(error) : error, params);
  }

  protected report(level: ReportLevel, error: unknown, params?: ReportParams): void {
    const { componentStack, pipeline } = this.options;
    // Handlers run now, not inside the queued action below, so that their tags describe the moment
    // of the report even if the backend comes much later.
    const handlerTags = pipeline.beforeReportHandlers.flatMap((handler) => [
      ...(handler(level, error, params) ?? []),
    ]);
    const options = typeof params === "string" ? { errorMessagePrefix: params } : params;
    // Own tags are read when this action runs. They stand after the handlers' tags in the map, so
    // they win where names are equal.
    pipeline.use((backend) =>
      backend.capture({
        level,
        error,
        options,
        component: componentStack.join("."),
        tags: new Map([...handlerTags, ...this.inheritedTags()]),
      }),
    );
  }

  private inheritedTags(): [string, string][] {
    // Oldest ancestor first, this client last: if the root sets "team" to "a" and a child sets it
    // to "b", the child's reports carry "b".
    return [...(this.options.parent?.inheritedTags() ?? []), ...this.ownTags];
  }
}

/**
 * Unwraps the tagged values recursively: an ARRAY holding the INT 3 becomes `[3]`, and a KVLIST
 * becomes an object in which the last of equal names wins.
 */
function toPlainValue(extra: ErrorExtraValue): unknown {
  if (extra.type === "ARRAY") return extra.values.map(toPlainValue);
  if (extra.type === "KVLIST")
    return Object.fromEntries(extra.values.map(({ name, value }) => [name, toPlainValue(value)]));
  return extra.value;
}
