/*
 * Turns the trace requests that the service has logged into flat span records for the tests to
 * compare. The log is read anew on each call, so polling sees late arrivals, and clearing the
 * service's requests also clears the spans.
 */
import type { ServiceRequest } from "#dev/service/http/request.ts";
import { TRACES_ENDPOINT } from "#dev/service/routes/traces.ts";
import type { Service } from "#dev/service/service.ts";

export const TRACE_POSTS = `POST ${TRACES_ENDPOINT}`;

type Attributes = { key: string; value: object }[];

interface WireSpan {
  name: string;
  traceId: string;
  spanId: string;
  parentSpanId?: string;
  /**
   * Divided by 1e6 this gives milliseconds, as `durationMs` does: 200,000,000 ns become 200.
   */
  startTimeUnixNano: number;
  endTimeUnixNano: number;
  status: { code: number };
  attributes: Attributes;
  links: { spanId: string }[];
}

/** The spans of one request, each with its own and its resource's attributes as plain records. */
export function spansIn({ body }: ServiceRequest) {
  const {
    resourceSpans,
  }: { resourceSpans: { resource: { attributes: Attributes }; scopeSpans: { spans: WireSpan[] }[] }[] } =
    JSON.parse(body.toString());
  return resourceSpans.flatMap(({ resource, scopeSpans }) =>
    scopeSpans
      .flatMap(({ spans }) => spans)
      .map((span) => ({
        ...span,
        durationMs: (span.endTimeUnixNano - span.startTimeUnixNano) / 1e6,
        attributes: toRecord(span.attributes),
        resource: toRecord(resource.attributes),
      })),
  );
}

export function collectedSpans(service: Service, name?: string) {
  const spans = service.requests(TRACE_POSTS).flatMap(spansIn);
  return spans.filter((span) => name === undefined || span.name === name);
}

/**
 * Each value is an object with one key that names its type, so `{ stringValue: "web" }` becomes
 * "web". Should a key occur twice, the last one wins.
 */
function toRecord(attributes: Attributes): Record<string, unknown> {
  return Object.fromEntries(attributes.map(({ key, value }) => [key, Object.values(value)[0]]));
}
