import { isObject } from "#base/guards.ts";

export type EventProperties = Readonly<Record<string, unknown>>;

export interface AnalyticsEventDefinition<Props> {
  readonly eventType: string;
  /** Turns the tracker's camelCase properties into the snake_case record that travels. */
  serializeEventProperties(props: Props): EventProperties;
}

/** Declares an event by its name and the type of its properties. `prepare` takes out what must not leave. */
/*#__NO_SIDE_EFFECTS__*/
export function defineEvent<Props extends object = Record<string, never>>(
  eventType: string,
  prepare = (props: Props): Props => props,
): AnalyticsEventDefinition<Props> {
  return { eventType, serializeEventProperties: (props) => cleanRecord(prepare(props), toSnakeCase) };
}

/** Drops, at any depth, the properties that JSON cannot carry. */
export function cleanEventProperties(properties: EventProperties): EventProperties {
  return cleanRecord(properties, (name) => name);
}

type Rename = (name: string) => string;

function cleanRecord(record: object, rename: Rename): EventProperties {
  // A map's keys are data, such as ids, and keep their spelling.
  const entries: [string, unknown][] =
    record instanceof Map
      ? [...record]
      : Object.entries(record).map(([name, value]) => [rename(name), value]);
  return Object.fromEntries(
    entries.filter(([, value]) => canTravel(value)).map(([name, value]) => [name, cleanValue(value, rename)]),
  );
}

function cleanValue(value: unknown, rename: Rename): unknown {
  if (Array.isArray(value)) return value.map((element) => cleanValue(element, rename));
  return isObject(value) ? cleanRecord(value, rename) : value;
}

function canTravel(value: unknown): boolean {
  if (typeof value === "number") return Number.isFinite(value);
  return value != null && typeof value !== "function" && typeof value !== "symbol";
}

function toSnakeCase(name: string): string {
  return name.replace(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`);
}
