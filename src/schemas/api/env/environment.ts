/*
 * Combines client configuration, flags and analytics settings in one response, so that a client
 * can get them with a single request.
 */
import * as Proto from "#base/proto/proto.ts";
import { AnalyticsConfig } from "./analytics_config.ts";
import { ClientConfig } from "./client_config.ts";
import { ClientFlagValue } from "./client_flags.ts";

export const GetEnvRequest = Proto.createMessage(() => ({
  clientUserAgent: Proto.optionalString(1),
}));
export type GetEnvRequest = Proto.Infer<typeof GetEnvRequest>;

/**
 * The configuration objects are required, but the sections inside ClientConfig remain optional.
 */
export const GetEnvResponse = Proto.createMessage(() => ({
  clientConfig: Proto.requiredObject(1, ClientConfig),
  clientFlags: Proto.stringObjectMap(2, ClientFlagValue),
  analyticsConfig: Proto.requiredObject(3, AnalyticsConfig),
}));
export type GetEnvResponse = Proto.Infer<typeof GetEnvResponse>;
