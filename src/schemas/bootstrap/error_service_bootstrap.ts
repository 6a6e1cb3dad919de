/*
 * Describes where a process reports its errors: to the console, which needs no settings, or to
 * Sentry, with sampling rates, tags, offline limits and extra data. ErrorServiceBootstrap chooses
 * between them by `impl`. The extra data form a tree in which ErrorExtraEntry names a value and
 * ErrorExtraValue holds a scalar, a list or further entries.
 */
import * as Proto from "#base/proto/proto.ts";

export const ErrorServiceTag = Proto.createMessage(() => ({
  name: Proto.requiredString(1),
  value: Proto.requiredString(2),
}));
export type ErrorServiceTag = Proto.Infer<typeof ErrorServiceTag>;

export const ErrorServiceFlags = Proto.createMessage(() => ({
  enableFilterIntegration: Proto.optionalBoolean(1),
}));
export type ErrorServiceFlags = Proto.Infer<typeof ErrorServiceFlags>;

export const ErrorServiceOfflineConfig = Proto.createMessage(() => ({
  enableOfflineIntegration: Proto.optionalBoolean(1),
  offlineDbRecordLimit: Proto.optionalInt32(2),
  offlineDbRecordThreshold: Proto.optionalInt32(3),
  offlineExportBatchLimit: Proto.optionalInt32(4),
}));
export type ErrorServiceOfflineConfig = Proto.Infer<typeof ErrorServiceOfflineConfig>;

export interface ErrorExtraEntry {
  readonly name: string;
  readonly value: ErrorExtraValue;
}
/**
 * The annotation is needed because this schema and ErrorExtraValue refer to each other, and
 * TypeScript cannot infer a type from an initializer that leads back to itself. The callback
 * matters too: ErrorExtraValue is a `const` declared further down, and reading it before that line
 * has run would throw.
 */
export const ErrorExtraEntry: Proto.MessageType<ErrorExtraEntry> = Proto.createMessage(() => ({
  name: Proto.requiredString(1),
  value: Proto.requiredObject(2, ErrorExtraValue),
}));

/**
 * Scalars use `value` and containers use `values`. An entry list with one count in it is { type:
 * "KVLIST", values: [{ name: "retries", value: { type: "INT", value: 3 } }] }. INT and DOUBLE are
 * both `number` to TypeScript, so the compiler does not object to 1.5 under INT, although the
 * schema declares a 32-bit integer.
 */
export type ErrorExtraValue =
  | { readonly type: "STRING"; readonly value: string }
  | { readonly type: "BOOL"; readonly value: boolean }
  | { readonly type: "INT"; readonly value: number }
  | { readonly type: "DOUBLE"; readonly value: number }
  | { readonly type: "ARRAY"; readonly values: readonly ErrorExtraValue[] }
  | { readonly type: "KVLIST"; readonly values: readonly ErrorExtraEntry[] };
/**
 * Written by hand beside the type above, so a new kind of value has to be added to both.
 */
export const ErrorExtraValue: Proto.OneofType<ErrorExtraValue> = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "STRING"), value: Proto.requiredString(1) },
  { type: Proto.constantString(2, "BOOL"), value: Proto.requiredBoolean(1) },
  { type: Proto.constantString(3, "INT"), value: Proto.requiredInt32(1) },
  { type: Proto.constantString(4, "DOUBLE"), value: Proto.requiredDouble(1) },
  { type: Proto.constantString(5, "ARRAY"), values: Proto.repeatedObject(1, ErrorExtraValue) },
  { type: Proto.constantString(6, "KVLIST"), values: Proto.repeatedObject(1, ErrorExtraEntry) },
]);

/** Decides the "kivo" tag of a page's reports: none, "false" or "true". */
export enum PageRuntime {
  UNKNOWN = 1,
  BROWSER,
  HOSTED,
}
export const PageRuntimeUtil = Proto.createEnumUtil(PageRuntime);

export const ConsoleErrorReporterConfig = Proto.createMessage(() => ({
  impl: Proto.constantString(2, "CONSOLE"),
}));
export type ConsoleErrorReporterConfig = Proto.Infer<typeof ConsoleErrorReporterConfig>;

/**
 * Apart from `impl` no setting is required, not even the dsn. Sentry takes sampleRate and
 * tracesSampleRate as fractions from 0 to 1, so 0.25 keeps about a quarter.
 */
export const SentryErrorReporterConfig = Proto.createMessage(() => ({
  impl: Proto.constantString(3, "SENTRY"),
  dsn: Proto.optionalString(28),
  sampleRate: Proto.optionalDouble(29),
  environment: Proto.optionalString(30),
  tracesSampleRate: Proto.optionalDouble(31),
  enableLazyLoad: Proto.optionalBoolean(32),
  pageRuntime: Proto.optionalStringEnum(33, PageRuntimeUtil),
  release: Proto.optionalString(34),
  tags: Proto.repeatedObject(35, ErrorServiceTag),
  flags: Proto.optionalObject(36, ErrorServiceFlags),
  offlineConfig: Proto.optionalObject(37, ErrorServiceOfflineConfig),
  extra: Proto.repeatedObject(38, ErrorExtraEntry),
  nonErrorSampleRate: Proto.optionalDouble(39),
}));
export type SentryErrorReporterConfig = Proto.Infer<typeof SentryErrorReporterConfig>;

/** Where a process reports its errors. */
export const ErrorServiceBootstrap = Proto.createOneof("impl", () => [
  ConsoleErrorReporterConfig,
  SentryErrorReporterConfig,
]);
export type ErrorServiceBootstrap = Proto.Infer<typeof ErrorServiceBootstrap>;
