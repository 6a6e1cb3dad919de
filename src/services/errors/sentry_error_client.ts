import type { Breadcrumb, ErrorEvent, EventHint, Scope } from "@sentry/core";
import { toError } from "#base/guards.ts";
import type { ErrorExtraValue } from "#schemas/bootstrap/error_service_bootstrap.ts";
import { BaseErrorClient } from "./base_error_client.ts";
import type {
  BeforeReportHandler,
  BeforeSendHandler,
  ErrorContext,
  ErrorFilter,
  ErrorReportOptions,
  ErrorService,
  ReportLevel,
  ReportParams,
  TagScope,
} from "./error_service.ts";

const FLUSH_TIMEOUT_MS = 2000;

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

/** What a root client and all its descendants share. */
export class ErrorPipeline {
  filters: readonly ErrorFilter[] = [];
  sensitiveStrings: ReadonlyMap<string, string> = new Map();
  readonly beforeSendHandlers: BeforeSendHandler[] = [];
  readonly beforeReportHandlers: BeforeReportHandler[] = [];
  private backend: ErrorBackend | undefined;
  private waiting: ((backend: ErrorBackend) => void)[] = [];

  /** The SDKs are large and load apart from the program. Until then, calls wait here in order. */
  use(action: (backend: ErrorBackend) => void): void {
    if (this.backend) action(this.backend);
    else this.waiting.push(action);
  }

  connect(loading: Promise<ErrorBackend>): void {
    loading
      .catch((error: unknown) => {
        console.error("Sentry can not be found on the global scope.", error);
        return CONSOLE_BACKEND;
      })
      .then((backend) => {
        this.backend = backend;
        for (const action of this.waiting.splice(0)) action(backend);
      })
      .catch(console.error);
  }

  /** Answers the event as the last handler leaves it, or `null` once one has dropped it. */
  runBeforeSendHandlers(event: ErrorEvent, hint: EventHint): ErrorEvent | null {
    return this.beforeSendHandlers.reduce<ErrorEvent | null>(
      (current, handler) => current && (handler(current, hint) ?? null),
      event,
    );
  }
}

/** Takes the place of an SDK that failed to load. */
const CONSOLE_BACKEND: ErrorBackend = {
  capture({ error, options }) {
    console.error(error);
    if (options) console.log("errorParams", options);
  },
  acceptsTag: () => false,
  setTag() {},
  setExtra() {},
  setContext() {},
  addBreadcrumb() {},
  async flush() {},
};

/** Gives a scope that serves one report everything that both processes put on it. */
export function describeReport(scope: Scope, { level, options = {}, tags }: Report): void {
  scope.setLevel(level).setTags(Object.fromEntries(tags));
  if (options.fingerprint) scope.setFingerprint([...options.fingerprint]);
  if (options.userFlow) scope.setTag("userFlow", options.userFlow);
  scope.setExtras(Object.fromEntries(options.extra ?? [])).setTags(Object.fromEntries(options.tags ?? []));
}

interface Options {
  pipeline: ErrorPipeline;
  componentStack: readonly string[];
  /** The levels at which a bare text is reported as an error, with a stack, rather than as a message. */
  errorLevels: readonly ReportLevel[];
  parent?: SentryErrorClient;
}

/** Reports to the error-reporting service, from the main process or from a page. */
export class SentryErrorClient extends BaseErrorClient implements ErrorService {
  private readonly ownTags = new Map<string, string>();

  constructor(private readonly options: Options) {
    super();
  }

  createChild(component: string): ErrorService {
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
    this.options.pipeline.filters = filters;
  }

  setSensitiveStrings(strings: ReadonlyMap<string, string>): void {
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
    const backend = await new Promise<ErrorBackend>((resolve) => this.options.pipeline.use(resolve));
    await backend.flush(FLUSH_TIMEOUT_MS).catch(console.error);
  }

  protected override reportOwn(level: ReportLevel, error: unknown, params?: ReportParams): void {
    this.report(level, this.options.errorLevels.includes(level) ? toError(error) : error, params);
  }

  protected report(level: ReportLevel, error: unknown, params?: ReportParams): void {
    const { componentStack, pipeline } = this.options;
    const handlerTags = pipeline.beforeReportHandlers.flatMap((handler) => [
      ...(handler(level, error, params) ?? []),
    ]);
    const options = typeof params === "string" ? { errorMessagePrefix: params } : params;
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
    return [...(this.options.parent?.inheritedTags() ?? []), ...this.ownTags];
  }
}

function toPlainValue(extra: ErrorExtraValue): unknown {
  if (extra.type === "ARRAY") return extra.values.map(toPlainValue);
  if (extra.type === "KVLIST")
    return Object.fromEntries(extra.values.map(({ name, value }) => [name, toPlainValue(value)]));
  return extra.value;
}
