/*
 * Turns a payload of spans into a delivery from the page and chooses between two transports at
 * each call. A beacon that cannot be queued is reported to the error service and then retried as a
 * request, whereas a failed request rejects towards the caller. Both transports wrap their
 * failures in export errors that carry the destination's tags.
 */
import { toError } from "#base/guards.ts";
import type { ErrorReportOptions, ErrorService } from "#services/errors/error_service.ts";
import {
  SampledTracingExportError,
  TelemetryExportError,
} from "#services/telemetry/tracing/export/export_errors.ts";
import type { SendSpans } from "#services/telemetry/tracing/export/otlp_exporter.ts";
import type { OtlpPayload } from "#services/telemetry/tracing/export/otlp_format.ts";
import { postSpans } from "#services/telemetry/tracing/export/post_spans.ts";
import type { VisibilitySource } from "#services/telemetry/visibility_source.ts";

const REQUEST_TIMEOUT_MS = 30_000;
const ERROR_SAMPLE_RATE = 0.001;
/** About what browsers accept in their queue of beacons. */
const BEACON_LIMIT = 64_000;
const MAX_REPORTED_LENGTH = 15_500;

interface Destination {
  readonly url: string;
  readonly exportErrorTags: ReadonlyMap<string, string>;
}

/** Sends by request while the page is visible, and after that by beacon, which outlives the page. */
export function createPageExportSend({
  errorService,
  page,
  ...destination
}: Destination & { errorService: ErrorService; page: Pick<VisibilitySource, "visibility"> }): SendSpans {
  const sendWithBeacon = createSendWithBeacon(destination);
  const sendWithFetch = createSendWithFetch(destination);
  return async (payload) => {
    if (page.visibility !== "visible") {
      try {
        // Queues synchronously, before the first await, so a page about to close does not have to
        // live through compression. A return means the beacon was accepted; a throw falls through
        // to the request below.
        return sendWithBeacon(payload);
      } catch (error) {
        if (error instanceof TelemetryExportError) {
          // The rate comes after the spread, so it overrides a sampleRate in opts.
          errorService.warningException(new Error(error.message), {
            ...error.opts,
            sampleRate: ERROR_SAMPLE_RATE,
          });
        } else {
          errorService.errorException(error, { tags: destination.exportErrorTags });
        }
      }
    }
    return sendWithFetch(payload);
  };
}

function createSendWithFetch({ url, exportErrorTags }: Destination): SendSpans {
  // Typed as never, so the catch below adds nothing to the result type and ok and status can be
  // destructured.
  function fail(reason: string): never {
    throw new SampledTracingExportError(`SendWithFetch: ${reason}`, ERROR_SAMPLE_RATE, {
      tags: new Map(exportErrorTags),
    });
  }
  return async (payload) => {
    const content = await compress(JSON.stringify(payload));
    const { ok, status } = await postSpans({ fetch, url, timeoutMillis: REQUEST_TIMEOUT_MS }, content).catch(
      (error) =>
        fail(
          toError(error).name === "TimeoutError"
            ? `Fetch request timeout: ${REQUEST_TIMEOUT_MS}ms`
            : "Failed to export",
        ),
    );
    // A response with an error status does not reject, so it needs its own check.
    if (!ok) fail(`Failed to export (status: ${status})`);
  };
}

async function compress(text: string) {
  // A browser without CompressionStream throws at its constructor, inside this try, and so takes
  // the plain path too.
  try {
    const stream = new Blob([text]).stream().pipeThrough(new CompressionStream("gzip"));
    return { body: await new Response(stream).arrayBuffer(), contentEncoding: "gzip" };
  } catch {
    // Compression only saves bytes: the collector takes plain text as well.
    return { body: text };
  }
}

function createSendWithBeacon(destination: Destination) {
  return (payload: OtlpPayload): void => {
    const body = new Blob([JSON.stringify(payload)], { type: "application/json" });
    try {
      // sendBeacon can refuse by returning false or by throwing; the local throw sends both down
      // one path.
      if (!navigator.sendBeacon(destination.url, body))
        throw new Error("createSendWithBeacon: Failed to enqueue spans in Beacon");
    } catch (error) {
      throw new TelemetryExportError(toError(error).message, beaconReportOptions(destination, payload));
    }
  };
}

function beaconReportOptions(
  { url, exportErrorTags }: Destination,
  payload: OtlpPayload,
): ErrorReportOptions {
  // Indented for reading in the report. The slice below cuts at 15,500 characters, so a long
  // payload ends in the middle of its JSON.
  const json = JSON.stringify(payload, undefined, 2);
  return {
    extra: new Map([
      ["spans", json.slice(0, MAX_REPORTED_LENGTH)],
      ["url", url],
    ]),
    tags: new Map([
      ["telemetry.export.beacon.over_64_kB", String(json.length > BEACON_LIMIT)],
      ...exportErrorTags,
    ]),
  };
}
