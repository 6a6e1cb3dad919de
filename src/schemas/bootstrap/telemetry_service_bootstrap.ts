/*
 * Describes where a process sends its traces: over HTTP, to the console or nowhere, chosen by
 * `impl`. The three variants share optional fields for batching, sampling and identity; HTTP also
 * requires an app and an endpoint, and the console an app. TraceContext stands apart from this
 * choice and is a plain record of one trace position.
 */
import * as Proto from "#base/proto/proto.ts";

/**
 * All of these are optional and have numbers up to 18, while the variants number their own fields
 * from 27.
 */
const commonFields = () => ({
  brandId: Proto.optionalString(4),
  enablePlugins: Proto.optionalBoolean(5),
  maxBatchingTimeMs: Proto.optionalInt32(6),
  maxBatchSize: Proto.optionalInt32(7),
  exportConcurrencyLimit: Proto.optionalInt32(8),
  enablePerformanceMonitoringPlugins: Proto.optionalBoolean(9),
  traceSamplingRate: Proto.optionalDouble(11),
  source: Proto.optionalString(13),
  userId: Proto.optionalString(14),
  anonymousUserId: Proto.optionalString(15),
  exposeToWindow: Proto.optionalBoolean(16),
  organizationId: Proto.optionalString(17),
  deviceId: Proto.optionalString(18),
});

export const HttpTracingConfig = Proto.createMessage(() => ({
  impl: Proto.constantString(1, "HTTP"),
  ...commonFields(),
  app: Proto.requiredString(27),
  endpoint: Proto.requiredString(28),
  release: Proto.optionalString(29),
  deploymentGroup: Proto.optionalString(30),
  flavor: Proto.optionalString(31),
  platform: Proto.optionalString(35),
  variant: Proto.optionalString(36),
}));
export type HttpTracingConfig = Proto.Infer<typeof HttpTracingConfig>;

export const ConsoleTracingConfig = Proto.createMessage(() => ({
  impl: Proto.constantString(2, "CONSOLE"),
  ...commonFields(),
  app: Proto.requiredString(27),
}));
export type ConsoleTracingConfig = Proto.Infer<typeof ConsoleTracingConfig>;

/**
 * Keeps the common fields although it sends nothing, so code can read userId or deviceId without
 * checking `impl`.
 */
export const NoopTracingConfig = Proto.createMessage(() => ({
  impl: Proto.constantString(3, "NOOP"),
  ...commonFields(),
}));
export type NoopTracingConfig = Proto.Infer<typeof NoopTracingConfig>;

/** Where a process sends its traces. */
export const TelemetryServiceBootstrap = Proto.createOneof("impl", () => [
  HttpTracingConfig,
  ConsoleTracingConfig,
  NoopTracingConfig,
]);
export type TelemetryServiceBootstrap = Proto.Infer<typeof TelemetryServiceBootstrap>;

/** Carries a position in a trace from one process to another. */
export const TraceContext = Proto.createMessage(() => ({
  traceId: Proto.requiredString(1),
  spanId: Proto.requiredString(2),
  traceFlags: Proto.requiredInt32(3),
}));
/**
 * As all three parts are required, a trace position is passed on whole or, where the holder makes
 * it optional, not at all.
 */
export type TraceContext = Proto.Infer<typeof TraceContext>;
