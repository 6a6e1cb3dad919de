import { type Marker, markerName, type RecordedMarker } from "../markers.ts";
import type { TelemetryContextStore } from "../scope/telemetry_context_store.ts";
import type { TelemetryConfig } from "../telemetry_config.ts";

const MAX_RECORDINGS_PER_MARKER = 20;

/** Answers with those that were added: a marker that the scope has seen or waits for already is left out. */
export function addPendingMarkers(
  config: TelemetryConfig,
  scope: TelemetryContextStore,
  markers: readonly Marker[],
): Marker[] {
  if (scope.hasEnded) {
    config.reportMisuse(
      "warning",
      "addPendingMarkers: called after the Execution Scope resolved; markers ignored",
    );
    return [];
  }
  const added = [...new Set(markers)].filter(
    (marker) => !scope.markerRecordingCounts.has(marker) && !scope.pendingMarkers.has(marker),
  );
  for (const marker of added) scope.pendingMarkers.add(marker);
  return added;
}

/** Answers false for a marker that has come so often that it is only counted. */
export function recordMarker(
  config: TelemetryConfig,
  scope: TelemetryContextStore,
  record: RecordedMarker,
): boolean {
  const { marker, isRequired, time } = record;
  const count = scope.markerRecordingCounts.get(marker) ?? 0;
  if (!isRequired && count >= MAX_RECORDINGS_PER_MARKER) {
    scope.addToMetric(`telemetry_sdk.markers_dropped.${markerName(marker)}`, 1);
    return false;
  }
  scope.markerRecordingCounts.set(marker, count + 1);
  scope.recordedMarkers.push(record);
  config.logger?.onMarkerRecorded(scope, record);
  config.userTimingExporter?.onMarkerRecorded(markerName(marker), time);
  return true;
}
