import { isObject } from "../guards.ts";
import { checkArgument } from "../preconditions.ts";
import { tryDecodeUriComponent } from "../url/percent_encoding.ts";

/** The overrides that a query such as `bootstrap.page.Bj.A=1500` holds for a section, as path and text. */
export function collectOverrides(query: URLSearchParams, section: string): Map<string, string> {
  const prefix = `bootstrap.${section}.`;
  const overrides = new Map<string, string>();
  for (const [name, text] of query) {
    if (name.startsWith(prefix)) overrides.set(decodeAgain(name.slice(prefix.length)), decodeAgain(text));
  }
  return overrides;
}

/** A text that cannot be decoded again was encoded only once. */
function decodeAgain(text: string): string {
  return tryDecodeUriComponent(text.replaceAll("+", " ")) ?? text;
}

/** Sets the member at a dotted path, creating the objects and lists on the way. */
export function applyOverride(section: Record<string, unknown>, path: string, text: string): void {
  const segments = path.split(".");
  let node = section;
  for (const [index, segment] of segments.entries()) {
    // The address is outside input: it must never reach a prototype.
    if (segment in node && !Object.hasOwn(node, segment)) return;

    const next = segments[index + 1];
    if (next === undefined) {
      node[segment] = parseOverride(text, node[segment]);
      return;
    }
    node[segment] ??= /^(0|[1-9]\d*)$/.test(next) ? [] : {};
    const child = node[segment];
    if (!isObject(child)) throw new TypeError(`cannot override "${path}": "${segment}" is not an object`);
    node = child;
  }
}

const KEYWORDS = new Map<string, unknown>([
  ["", true],
  ["true", true],
  ["false", false],
  ["null", null],
  ["undefined", undefined],
]);

/** Reads the text as a value of the same kind as the one it replaces, or guesses where there is none. */
function parseOverride(text: string, hint: unknown): unknown {
  switch (typeof hint) {
    case "undefined":
      if (KEYWORDS.has(text)) return KEYWORDS.get(text);
      return isFiniteNumeral(text) ? Number(text) : unquote(text);
    case "boolean":
      checkArgument(typeof KEYWORDS.get(text) === "boolean", "boolean value expected: {}", text);
      return KEYWORDS.get(text);
    case "number":
      checkArgument(isFiniteNumeral(text), "finite numeral expected: {}", text);
      return Number(text);
    case "object":
      checkArgument(["", "null", "undefined"].includes(text), "object value expected: {}", text);
      return text === "null" ? null : undefined;
    case "string":
      return unquote(text);
    default:
      throw new Error(`unexpected hint type: ${typeof hint}`);
  }
}

function isFiniteNumeral(text: string): boolean {
  return text.trim() !== "" && Number.isFinite(Number(text));
}

/** `str(12)` keeps a text from being read as anything else. */
function unquote(text: string): string {
  return /^str\((.*)\)$/s.exec(text)?.[1] ?? text;
}
