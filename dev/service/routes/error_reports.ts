import { gunzipSync } from "node:zlib";
import { json } from "../http/reply.ts";
import type { ServiceRequest } from "../http/request.ts";
import type { Routes } from "../http/router.ts";

export const ERROR_REPORTS = "POST /api/:project/envelope/";

/** The error-reporting service. It takes everything; tests read it from the request log. */
export const errorReportRoutes = (): Routes => ({ [ERROR_REPORTS]: () => json({}) });

/** The events in an envelope, which is lines of JSON: its own header, then a header and a payload per item. */
export function eventsIn({ body, headers }: ServiceRequest): unknown[] {
  const lines = (headers["content-encoding"] === "gzip" ? gunzipSync(body) : body).toString().split("\n");
  return lines
    .filter((_line, index) => lines[index - 1]?.startsWith('{"type":"event"'))
    .map((line) => JSON.parse(line));
}
