/*
 * Describes the "env" endpoints in one table, from which defineWebService makes a function that
 * turns an HTTP service into a typed client. An entry ties a method and path to the schemas of its
 * request and response, and `query` names the request fields that go into the URL. Two projections
 * become `/_ajax/env/v2/config?projection=DEEP_LINKS&projection=BRAZE`.
 */
import { AnalyticsConfig, GetAnalyticsConfigRequest } from "#schemas/api/env/analytics_config.ts";
import { ClientConfig, GetClientConfigRequest } from "#schemas/api/env/client_config.ts";
import {
  GetClientFlagsRequest,
  GetClientFlagsResponse,
  GetClientFlagsV3Request,
  GetClientFlagsV3Response,
} from "#schemas/api/env/client_flags.ts";
import { GetEnvRequest, GetEnvResponse } from "#schemas/api/env/environment.ts";
import { defineWebService } from "#services/http/web_service.ts";

/** Serves the flags, experiments and configuration of all of the service's clients. */
export const createEnvService = defineWebService(
  { base: "env", serviceName: "env" },
  {
    getEnv: { method: "GET", path: ["v2"], request: GetEnvRequest, response: GetEnvResponse },
    getClientConfig: {
      method: "GET",
      path: ["v2", "config"],
      query: ["projection"],
      request: GetClientConfigRequest,
      response: ClientConfig,
    },
    getClientFlags: {
      method: "GET",
      path: ["v2", "flags"],
      request: GetClientFlagsRequest,
      response: GetClientFlagsResponse,
    },
    getClientFlagsV3: {
      method: "GET",
      path: ["v3", "flags"],
      query: ["projection"],
      request: GetClientFlagsV3Request,
      response: GetClientFlagsV3Response,
    },
    getAnalyticsConfig: {
      method: "GET",
      path: ["analytics"],
      request: GetAnalyticsConfigRequest,
      response: AnalyticsConfig,
    },
  },
);
/**
 * Derived from the table, so an endpoint added there is part of the type without a second edit.
 */
export type EnvService = ReturnType<typeof createEnvService>;
