/*
 * Gives floods of alike errors a common fingerprint, so that the service groups them, and marks
 * them for a low sample rate. The integration takes one text from the event and offers it to the
 * rules in turn; the first that answers with a grouping ends the search. The page's backend lists
 * this integration ahead of the sampling one, so the rate tag is in place by then.
 */
import type { Event, EventHint } from "@sentry/core";
import { isObject } from "#base/guards.ts";

interface Grouping {
  fingerprint: string[];
  tags: Record<string, string>;
}

type Rule = (text: string, error: unknown) => Grouping | undefined;

const refusedRequest: Rule = (text) => {
  // Without a match the empty array leaves `url` undefined, and the rule passes. "HTTP forbidden
  // on: /_ajax/a/12" gives the fingerprint "http-403", "/_ajax/a/<NUM>".
  const [, refusal, url] = /HTTP (forbidden|not found) on: (.*)/.exec(text) ?? [];
  if (url === undefined) return undefined;
  const endpoint = normalizeEndpointPath(url);
  return {
    fingerprint: [refusal === "forbidden" ? "http-403" : "http-404", endpoint],
    tags: { "fingerprinting.http_error": "true", "fingerprinting.http_error.endpoint": endpoint },
  };
};

const edgeChallenge: Rule = (text, error) => {
  if (!/HTTP request challenged (at Edge|by Cloudflare)/.test(text)) return undefined;
  // This message is not searched for an address, so the endpoint comes from the error. When it is
  // empty, the spread below adds no tag.
  const endpoint =
    isObject(error) && typeof error.requestUrl === "string" ? normalizeEndpointPath(error.requestUrl) : "";
  return {
    fingerprint: endpoint ? ["edge-challenge", endpoint] : ["edge-challenge"],
    tags: {
      "fingerprinting.edge_challenge": "true",
      ...(endpoint && { "fingerprinting.edge_challenge.endpoint": endpoint }),
    },
  };
};

const exporterOverload: Rule = (text) => {
  if (!/OTLPExporter:\s+Concurrency\s+Limit/i.test(text)) return undefined;
  return {
    fingerprint: ["otlp-concurrency-limit"],
    tags: {
      "fingerprinting.otlp_exporter_error": "true",
      "fingerprinting.otlp_exporter_error.type": "concurrency-limit",
    },
  };
};

/** Groups the errors that are known to come in floods, and has only one in a hundred sent. */
export function CustomFingerprintingIntegration() {
  return {
    name: "CustomFingerprintingIntegration",
    processEvent(event: Event, { originalException }: EventHint): Event {
      const text = event.message ?? event.exception?.values?.[0]?.value;
      // A fingerprint that is already set wins over the rules.
      if (event.fingerprint?.length || !text) return event;
      for (const rule of [refusedRequest, edgeChallenge, exporterOverload]) {
        const grouping = rule(text, originalException);
        if (!grouping) continue;
        event.fingerprint = grouping.fingerprint;
        event.tags = { ...event.tags, ...grouping.tags, fingerprinting: "true", customSampleRate: "0.01" };
      }
      return event;
    },
  };
}

/** An address with its ids and numbers replaced, so that the requests to one endpoint look alike. */
function normalizeEndpointPath(text: string): string {
  // The order matters. The longest ids go first, since the last pattern would take only 19
  // characters of them and leave the rest. Numbers go before the shorter ids, so that
  // "/12345678901" becomes "/<NUM>". Plain words of ten or more characters are replaced too:
  // "/collections" becomes "/<ID>".
  return text
    .replace(/[?#].*/s, "")
    .replace(/\/[\w~-]{20,}/g, "/<ID>")
    .replace(/\/\d+/g, "/<NUM>")
    .replace(/\/[\w~-]{10,19}/g, "/<ID>");
}
