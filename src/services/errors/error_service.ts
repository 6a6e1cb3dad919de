import type { Breadcrumb, ErrorEvent, EventHint } from "@sentry/core";
import type {
  ErrorExtraEntry,
  ErrorExtraValue,
  ErrorServiceTag,
} from "#schemas/bootstrap/error_service_bootstrap.ts";
import type { OfflineStatusSource } from "../offline_status/offline_status_store.ts";

export type ReportLevel = "fatal" | "error" | "warning" | "info" | "debug";

export interface ErrorReportOptions {
  /** Stands before the error's own message, with a blank between. */
  errorMessagePrefix?: string;
  /** Replaces the reporting service's own grouping. */
  fingerprint?: readonly string[];
  userFlow?: string;
  extra?: ReadonlyMap<string, unknown>;
  tags?: ReadonlyMap<string, string>;
  /** The share of such reports that is sent, from 0 to 1. */
  sampleRate?: number;
  /** Also fails the interaction that is being measured. */
  failTelemetry?: boolean;
}

/** A bare text is the message prefix. */
export type ReportParams = string | ErrorReportOptions;

export interface ErrorContext {
  user?: { id: string };
  locale?: string;
  extraContext?: ReadonlyMap<string, unknown>;
}

/** Answers the event to send, or nothing to drop it. */
export type BeforeSendHandler = (event: ErrorEvent, hint: EventHint) => ErrorEvent | null | undefined;

/** Hears of every report before it is made, and may answer tags for it. */
export type BeforeReportHandler = (
  level: ReportLevel,
  error: unknown,
  params?: ReportParams,
) => ReadonlyMap<string, string> | undefined;

/** Answers true to drop the event. */
export type ErrorFilter = (candidate: {
  message?: string;
  filename?: string;
  location?: { href: string };
  tags?: ErrorEvent["tags"];
  event?: ErrorEvent;
}) => boolean;

/** "SELF" tags go only on the reports of one client and its children. */
export type TagScope = "GLOBAL" | "SELF";

/**
 * Where components report what they catch. The `...Exception` methods take whatever was thrown as it is;
 * `critical` and `error` turn a text into an error first.
 */
export interface ErrorService {
  critical(error: unknown, params?: ReportParams): void;
  criticalException(error: unknown, params?: ReportParams): void;
  error(error: unknown, params?: ReportParams): void;
  errorException(error: unknown, params?: ReportParams): void;
  warning(error: unknown, params?: ReportParams): void;
  warningException(error: unknown, params?: ReportParams): void;
  info(error: unknown, params?: ReportParams): void;
  debug(error: unknown, params?: ReportParams): void;

  createChild(component: string): ErrorService;
  setContext(context: ErrorContext): void;
  setTag(name: string, value: string, scope?: TagScope): void;
  setTags(tags: readonly ErrorServiceTag[]): void;
  setExtra(name: string, value: ErrorExtraValue): void;
  setExtras(extras: readonly ErrorExtraEntry[]): void;
  setFilters(filters: readonly ErrorFilter[]): void;
  /** From placeholder to the text that it replaces in every event. */
  setSensitiveStrings(strings: ReadonlyMap<string, string>): void;
  addBreadCrumb(breadcrumb: Breadcrumb): void;
  addBeforeSendHandler(handler: BeforeSendHandler): void;
  addBeforeReportHandler(handler: BeforeReportHandler): void;
  /** Tags every report of this client's family with the state that the network is in at that moment. */
  withOfflineStatus(store: OfflineStatusSource): void;
  /** For a process that is about to exit: gives the reports made so far a moment to leave. It never rejects. */
  flush(): Promise<void>;
}
