import { json } from "../http/reply.ts";
import type { Routes } from "../http/router.ts";

/** For the `endpoint` of the configuration's "telemetry" section, which is absent by default. */
export const TRACES_ENDPOINT = "https://telemetry.pelko.example/v1/traces";

/** Spans are kept nowhere but in the request log. */
export const traceRoutes = (): Routes => ({
  [`POST ${TRACES_ENDPOINT}`]: () => json({ partialSuccess: {} }),
});
