export interface ScopeIdentity {
  readonly traceId: string;
  readonly interactionName: string | undefined;
}

export type LogAttributes = Iterable<readonly [name: string, value: unknown]>;

const NAME_WIDTH = 24;

/** The arguments of one console call. All lines of a trace share a colour, and their texts align. */
export function formatLogLine(
  { traceId, interactionName }: ScopeIdentity,
  action: string,
  subject: string,
  attributes: LogAttributes = [],
): string[] {
  const trace = `[TelemetrySdk] %ctraceId:${traceId.slice(0, 6)}%c`;
  const name = `name:${nameColumn(interactionName ?? "null")}`;
  const text = `${action} ${subject}${formatAttributes(attributes)}`;
  return interactionName === undefined
    ? [`${trace} %c${name}%c ${text}`, traceStyle(traceId), "", "color: #888", ""]
    : [`${trace} ${name} ${text}`, traceStyle(traceId), ""];
}

/** With a leading blank, or empty when no attribute has a value. */
export function formatAttributes(attributes: LogAttributes): string {
  const pairs = [...attributes]
    .filter(([, value]) => value != null)
    .map(([name, value]) => (typeof value === "string" ? `${name}:'${value}'` : `${name}:${value}`));
  return pairs.length > 0 ? ` [ ${pairs.join(", ")} ]` : "";
}

function nameColumn(name: string): string {
  return name.length > NAME_WIDTH ? `${name.slice(0, NAME_WIDTH - 1)}…` : name.padEnd(NAME_WIDTH);
}

function traceStyle(traceId: string): string {
  let hash = 0;
  for (const character of traceId) hash = (hash * 31 + character.charCodeAt(0)) | 0;
  return `color: hsl(${Math.abs(hash) % 360}, 70%, 60%); font-weight: bold`;
}
