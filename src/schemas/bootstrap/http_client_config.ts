/*
 * Describes what a page's HTTP client and its websocket connection start from: addresses, tokens,
 * restrictions and the identity of the build. The two have separate root messages, and the
 * websocket one keeps its tokens in a nested context. No single HTTP setting is required, while a
 * websocket needs at least its url.
 */
import * as Proto from "#base/proto/proto.ts";

/**
 * The expiry needs 64 bits, as a 32-bit count of milliseconds runs out after about 25 days.
 */
export const CsrfToken = Proto.createMessage(() => ({
  token: Proto.requiredString(1),
  /** Milliseconds since the Unix epoch. */
  expiry: Proto.requiredInt64(2),
}));
export type CsrfToken = Proto.Infer<typeof CsrfToken>;

export const HttpClientConfig = Proto.createMessage(() => ({
  analyticsContext: Proto.optionalString(1),
  apiContext: Proto.optionalString(9),
  authToken: Proto.optionalString(2),
  authzToken: Proto.optionalString(3),
  activeUserToken: Proto.optionalString(14),
  userRestriction: Proto.optionalString(12),
  brandRestriction: Proto.optionalString(4),
  localeRestriction: Proto.optionalString(10),
  app: Proto.optionalString(11),
  buildName: Proto.optionalString(5),
  buildSha: Proto.optionalString(6),
  /** The origin in front of every path. Without one, requests are relative and carry no cookies. */
  serverRoot: Proto.optionalString(7),
  /** Tokens known in advance, by the first segment of the paths that they are good for. */
  csrfTokens: Proto.stringObjectMap(8, CsrfToken),
  csrfTokensOptional: Proto.optionalBoolean(15),
  enableTelemetrySdkTracing: Proto.optionalBoolean(16),
  enableAuthzHeaderOmission: Proto.optionalBoolean(17),
}));
export type HttpClientConfig = Proto.Infer<typeof HttpClientConfig>;

/**
 * Its ten fields also occur in HttpClientConfig, partly under other numbers: buildName is 7 here
 * and 5 there. Copy between the two by name, not by number.
 */
export const WebsocketContext = Proto.createMessage(() => ({
  analyticsContext: Proto.optionalString(1),
  authToken: Proto.optionalString(2),
  authzToken: Proto.optionalString(3),
  activeUserToken: Proto.optionalString(10),
  userRestriction: Proto.optionalString(9),
  brandRestriction: Proto.optionalString(4),
  localeRestriction: Proto.optionalString(5),
  app: Proto.optionalString(6),
  buildName: Proto.optionalString(7),
  buildSha: Proto.optionalString(8),
}));
export type WebsocketContext = Proto.Infer<typeof WebsocketContext>;

export const WebsocketServiceConfig = Proto.createMessage(() => ({
  url: Proto.requiredString(1),
  context: Proto.optionalObject(2, WebsocketContext),
  messageSizeLimitBytes: Proto.optionalInt32(3),
}));
export type WebsocketServiceConfig = Proto.Infer<typeof WebsocketServiceConfig>;
