/** The headers of the service's API. */
export enum RequestHeader {
  ACCEPT_PREFIX = "x-pelko-accept-prefix",
  ACTIVE_USER = "x-pelko-active-user",
  ANALYTICS = "x-pelko-analytics",
  API = "x-pelko-api",
  APP = "x-pelko-app",
  AUTH = "x-pelko-auth",
  AUTHZ = "x-pelko-authz",
  BRAND = "x-pelko-brand",
  CSRF_TOKEN = "x-csrf-token",
  LOCALE = "x-pelko-locale",
  REQUEST = "x-pelko-request",
  REQUEST_CASE = "x-pelko-request-case",
  REQUEST_CRITICALITY = "x-pelko-request-criticality",
  REQUEST_ID = "x-request-id",
  SCOPED_AUTH_TOKEN = "x-pelko-scoped-auth-token",
  SERVICE_METHOD = "x-pelko-service-method",
  TRACEPARENT = "x-pelko-traceparent",
  TRACESTATE = "x-pelko-tracestate",
  USER = "x-pelko-user",
}

export enum StandardHeader {
  CONTENT_LENGTH = "content-length",
  CONTENT_TYPE = "content-type",
  DATE = "date",
  LOCATION = "location",
}

/** Set by the content delivery network in front of the service. */
export enum CdnHeader {
  RAY = "cf-ray",
  MITIGATED = "cf-mitigated",
}

/** Set by the service's own edge. */
export enum EdgeHeader {
  REQUEST_ID = "pelko-request-id",
  CHALLENGE = "pelko-challenge",
}
