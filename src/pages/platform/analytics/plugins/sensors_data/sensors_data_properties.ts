/*
 * Translates an event into the flat record that the outside service takes, and separately collects
 * the facts of a page visit. Names are resolved first, then the merged record is cleaned, and
 * values are flattened last, so nulls inside an object are gone before it becomes a text.
 */
import { isObject } from "#base/guards.ts";
import { cleanEventProperties, type EventProperties } from "#services/analytics/events/definition.ts";
import type { ClientTrackEvent } from "#services/analytics/plugins/analytics_plugin.ts";
import { contextPropertiesOf, networkStatusOf } from "../event_facts.ts";

/** The service keeps one type for each name, so a value of another type has to travel under another name. */
const analyticsPropertyTypes: ReadonlyMap<string, string> = new Map([["page", "number"]]);
const RESERVED_NAME = "name";
const CAMPAIGN_PARAMETERS = ["utm_source", "utm_medium", "utm_term", "utm_content", "utm_campaign"];

/** The event's context and properties, within the service's rules: plain names, scalars and lists of texts. */
export function toSensorsDataProperties(event: ClientTrackEvent): EventProperties {
  const status = networkStatusOf(event.deviceContext);
  // The event's own properties come last and so win over context of the same name.
  const record = cleanEventProperties({
    ...contextPropertiesOf(event),
    network: status && { status },
    ...resolveNames(event.properties),
  });
  return Object.fromEntries(Object.entries(record).map(([name, value]) => [name, flatten(value)]));
}

export function toPageProperties(
  { deviceContext, eventContext: { page } }: ClientTrackEvent,
  search: string,
): EventProperties {
  const query = new URLSearchParams(search);
  // An empty parameter such as `utm_term=` is left out like an absent one.
  const campaign = CAMPAIGN_PARAMETERS.map((name) => [name, query.get(name)]).filter(([, value]) => value);
  return {
    ...Object.fromEntries(campaign),
    referrer: page?.referrer,
    url: page?.url,
    path: page?.path,
    search: page?.search,
    title: "",
    userAgent: deviceContext.userAgent,
  };
}

function resolveNames(properties: EventProperties): EventProperties {
  // Nulls must go before names are resolved, or a later `a-b: null` would replace the value of
  // `a_b`.
  const kept = Object.entries(properties).filter(([name, value]) => name !== RESERVED_NAME && value != null);
  return Object.fromEntries(
    kept.map(([name, value]) => [resolveName(name.replace(/[-.]/g, "_"), typeof value), value]),
  );
}

function resolveName(name: string, type: string): string {
  // A name without a listed type passes unchanged. For "page", the number 3 fits, while the text
  // "2" gives "page_string".
  return (analyticsPropertyTypes.get(name) ?? type) === type ? name : `${name}_${type}`;
}

/**
 * The first element decides for a whole list: ["x"] passes as it is, [1, { c: 2 }] becomes ["1",
 * '{"c":2}'], and an empty list stays empty.
 */
function flatten(value: unknown): unknown {
  if (Array.isArray(value))
    return typeof value[0] === "string" ? value : value.map((element) => JSON.stringify(element));
  return isObject(value) ? JSON.stringify(value) : value;
}
