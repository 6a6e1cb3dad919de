/*
 * Puts together the base section of a page from the schemas of the separate services. `mode`
 * chooses between a REAL record, which holds the HTTP, websocket and analytics settings, and a
 * FAKE one, which holds a delay, a host name and a message size limit instead. Both spread the
 * same common fields, so error reporting, render mode and runtime can be read in either mode. The
 * service settings can be read only after `mode` has been found to be REAL.
 */
import * as Proto from "#base/proto/proto.ts";
import { AnalyticsServiceBootstrap } from "./analytics_service_bootstrap.ts";
import { ErrorServiceBootstrap } from "./error_service_bootstrap.ts";
import { HttpClientConfig, WebsocketServiceConfig } from "./http_client_config.ts";
import { OfflineStatusUtil } from "./offline_status.ts";
import { TelemetryServiceBootstrap, TraceContext } from "./telemetry_service_bootstrap.ts";
import {
  AnalyticsBootstrap,
  AnalyticsEndpoint,
  SessionRecordingImpl,
  TrackingConsentBootstrap,
} from "./tracking_bootstrap.ts";

/**
 * The numbers run on from 1, which makes SERVER_FULL 3 and SERVER_FULL_AS_STREAM 4. A member
 * inserted in the middle would shift the later ones.
 */
export enum RenderMode {
  CLIENT_FULL = 1,
  CLIENT_HYDRATE,
  SERVER_FULL,
  SERVER_FULL_AS_STREAM,
}
export const RenderModeUtil = Proto.createEnumUtil(RenderMode, { jsonNames: true });

export enum Runtime {
  BROWSER = 1,
  ELECTRON,
  WEBVIEW,
}
/**
 * The list has one entry for each member of Runtime, but in an order of its own: the enum counts
 * BROWSER 1, ELECTRON 2, WEBVIEW 3, while the list reads 1, 3, 2. Adding or moving a member means
 * adjusting this list as well.
 */
export const RuntimeUtil = Proto.createEnumUtil(Runtime, { numbers: [1, 3, 2], offset: 1 });

/**
 * The number of the constant sets the variants apart and does not count among a variant's fields:
 * "REGISTER" has 1, and so does its scriptPath. Only that variant carries data.
 */
export const ServiceWorkerAction = Proto.createOneof("action", () => [
  {
    action: Proto.constantString(1, "REGISTER"),
    scriptPath: Proto.requiredString(1),
    scope: Proto.requiredString(2),
  },
  { action: Proto.constantString(2, "UNREGISTER") },
  { action: Proto.constantString(3, "UPDATE") },
  { action: Proto.constantString(4, "RETAIN") },
]);
export type ServiceWorkerAction = Proto.Infer<typeof ServiceWorkerAction>;

export const PrefetchAsset = Proto.createMessage(() => ({
  href: Proto.requiredString(1),
  sriHash: Proto.optionalString(3),
}));
export type PrefetchAsset = Proto.Infer<typeof PrefetchAsset>;

export const WorkerBootstrap = Proto.createMessage(() => ({
  workerUrl: Proto.requiredString(1),
  workerCount: Proto.optionalInt32(2),
}));
export type WorkerBootstrap = Proto.Infer<typeof WorkerBootstrap>;

/**
 * A new field here needs a number that is free in both modes. The modes take theirs from the gap
 * between 24 and 34: REAL uses 27 to 32 and FAKE 27 to 29.
 */
const commonFields = () => ({
  retainPageBootstrap: Proto.requiredBoolean(12),
  enableOverrides: Proto.requiredBoolean(14),
  commit: Proto.requiredString(5),
  buildNumber: Proto.optionalString(36),
  timestamp: Proto.optionalInt64(11),
  errorService: Proto.requiredObject(6, ErrorServiceBootstrap),
  renderMode: Proto.requiredStringEnum(7, RenderModeUtil),
  runtime: Proto.requiredStringEnum(9, RuntimeUtil),
  serviceWorker2: Proto.optionalObject(15, ServiceWorkerAction),
  worker: Proto.optionalObject(4, WorkerBootstrap),
  onlineCheckUrl: Proto.optionalString(13),
  initialOfflineStatus: Proto.optionalStringEnum(17, OfflineStatusUtil),
  trackingConsent: Proto.optionalObject(18, TrackingConsentBootstrap),
  telemetryService: Proto.optionalObject(20, TelemetryServiceBootstrap),
  pageLoadTraceContext: Proto.optionalObject(24, TraceContext),
  prefetchAssets: Proto.repeatedObject(21, PrefetchAsset),
  usedSsrChunks: Proto.repeatedString(22),
  buildVariant: Proto.optionalString(34),
});

/** What the main process hands to a page that it opens. */
export const RealBaseBootstrap = Proto.createMessage(() => ({
  mode: Proto.constantString(2, "REAL"),
  ...commonFields(),
  httpService: Proto.requiredObject(27, HttpClientConfig),
  websocketService: Proto.requiredObject(30, WebsocketServiceConfig),
  analyticsService: Proto.requiredObject(28, AnalyticsServiceBootstrap),
  interactionRecorderService: Proto.optionalObject(29, SessionRecordingImpl),
  brazeService: Proto.optionalObject(32, AnalyticsBootstrap),
  sensorsdataService: Proto.optionalObject(31, AnalyticsEndpoint),
}));
export type RealBaseBootstrap = Proto.Infer<typeof RealBaseBootstrap>;

/** What a page file falls back on when it is opened by itself, during development. */
export const FakeBaseBootstrap = Proto.createMessage(() => ({
  mode: Proto.constantString(3, "FAKE"),
  ...commonFields(),
  syntheticDelayMs: Proto.requiredInt32(27),
  hostname: Proto.optionalString(28),
  websocketMessageSizeLimitBytes: Proto.optionalInt32(29),
}));
/**
 * The numbers 27 to 29 mean something else here than in the REAL record: 27 is a delay in
 * milliseconds here and the HTTP settings there. A field number says nothing until the mode is
 * known.
 */
export type FakeBaseBootstrap = Proto.Infer<typeof FakeBaseBootstrap>;

/** The "base" section, which all local pages share. */
export const BaseBootstrap = Proto.createOneof("mode", () => [RealBaseBootstrap, FakeBaseBootstrap]);
export type BaseBootstrap = Proto.Infer<typeof BaseBootstrap>;
