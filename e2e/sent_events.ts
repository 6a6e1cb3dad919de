import { member } from "#dev/service/http/request.ts";
import type { Service } from "#dev/service/service.ts";

// The library names tell whose an event is.
export const MAIN_LIBRARY = "analytics-desktop";
export const TAB_BAR_LIBRARY = "analytics-kivo";
/** Of the studio's windows, which are not offered the host's analytics. */
export const HOSTLESS_LIBRARY = "analytics-web";

export type SentEvent = ReturnType<typeof readEvent>;

/** The events that have reached the service, alone or in batches, read by their keys on the wire. */
export function sentEvents(service: Service): SentEvent[] {
  return service
    .requests("POST /_ajax/ae/v2/*")
    .flatMap(({ json }) => [member(json, "A")].flat().map(readEvent));
}

export function eventsNamed(service: Service, name: string): SentEvent[] {
  return sentEvents(service).filter((event) => event.name === name);
}

export function eventsFrom(service: Service, library: string): SentEvent[] {
  return sentEvents(service).filter((event) => event.library === library);
}

function readEvent(json: unknown) {
  const at = (...keys: string[]) => keys.reduce<unknown>(member, json);
  const properties: Record<string, unknown> = JSON.parse(String(at("E")));
  return {
    json,
    name: at("D"),
    properties,
    consent: at("F") ?? [],
    eventId: at("A", "A"),
    userId: at("A", "B"),
    brandId: at("A", "D"),
    sessionId: at("A", "Q"),
    clockSkewMs: at("A", "T"),
    library: at("B", "C", "A"),
  };
}
