import type { MarkerKind, MarkerStatus } from "./interaction_payload.ts";

/** A named moment of an interaction. Two markers of one name are still two markers. */
export type Marker = symbol;

export interface RecordedMarker {
  readonly marker: Marker;
  readonly isRequired: boolean;
  readonly status: MarkerStatus;
  readonly time: number;
  readonly kind: MarkerKind;
}

export function createMarker(name: string): Marker {
  return Symbol(name);
}

export function markerName(marker: Marker): string {
  return marker.description ?? "";
}
