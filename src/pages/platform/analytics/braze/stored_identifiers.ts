// The library keeps its device id in cookies and mirrors it in local storage. These read and compare the two.

import { isObject } from "#base/guards.ts";
import { tryDecodeUriComponent } from "#base/url/percent_encoding.ts";
import type { ErrorReportOptions } from "#services/errors/error_service.ts";

/**
 * Takes what follows "g:" at the start of the text or after a pipe, up to the next pipe, so
 * "e:1|g:abc|c:2" gives "abc". An empty value after "g:" does not match.
 */
const IDENTIFIER = /(?:^|\|)g:([^|]+)/;
/**
 * The empty string passes too. A space, quote or brace does not, so raw JSON is never quoted in a
 * report.
 */
const HARMLESS_TEXT = /^[\w:|.%-]*$/;
const REPORT_SAMPLE_RATE = 0.05;

interface ParseFailure {
  readonly source: "cookie" | "localStorage";
  readonly stage: "decode" | "guid-regex" | "not-string" | "json-parse";
  /**
   * Zero for a mirror entry whose value is not a string, whatever the affix shows.
   */
  readonly length: number;
  /** Enough of the value to tell its shape. */
  readonly affix: string;
}

export interface StoredIdentifiers {
  readonly cookieIds: readonly string[];
  /**
   * Undefined both when there is no mirror and when it could not be read; a failure tells the two
   * apart.
   */
  readonly mirrorId: string | undefined;
  readonly failures: readonly ParseFailure[];
}

/**
 * Each value ends as either an id string or a failure object, and the type of the outcome sorts it
 * into its list. Nothing throws on malformed input.
 */
export function parseIdentifiers(cookies: readonly string[], mirror: string | undefined): StoredIdentifiers {
  const fromCookies = cookies.map(parseCookie);
  const fromMirror = mirror === undefined ? undefined : parseMirror(mirror);
  return {
    cookieIds: fromCookies.filter((outcome) => typeof outcome === "string"),
    mirrorId: typeof fromMirror === "string" ? fromMirror : undefined,
    failures: [...fromCookies, fromMirror].filter((outcome) => typeof outcome === "object"),
  };
}

/** What is worth reporting about the identifiers, if anything. */
export function describeInconsistency(
  identifiers: StoredIdentifiers,
  isStorageUsable: boolean,
): { message: string; options: ErrorReportOptions } | undefined {
  const problem = nameProblem(identifiers);
  if (!problem) return undefined;

  // Cookie failures come before that of the mirror, so with several failures the tags and extras
  // describe the first bad cookie.
  const [failure] = identifiers.failures;
  const tags = {
    brazeCookieCount: String(identifiers.cookieIds.length),
    localStorageProbe: String(isStorageUsable),
    ...(failure && { parseFailureSource: failure.source, parseFailureStage: failure.stage }),
  };
  const extra =
    failure &&
    new Map(Object.entries({ parseFailureLength: failure.length, parseFailureAffix: failure.affix }));
  return {
    message: `braze_storage: ${problem}`,
    options: { extra, sampleRate: REPORT_SAMPLE_RATE, tags: new Map(Object.entries(tags)) },
  };
}

/**
 * The order of the checks matters: one unreadable value outranks a match among the others. Without
 * cookie ids there is nothing to compare, so a mirror alone is no problem.
 */
function nameProblem({ cookieIds, failures, mirrorId }: StoredIdentifiers): string | undefined {
  if (failures.length > 0) return "identifier parse failure";
  if (cookieIds.length === 0) return undefined;
  if (mirrorId === undefined) return "localStorage mirror missing";
  // With several cookies, one that agrees with the mirror is enough.
  return cookieIds.includes(mirrorId) ? undefined : "cookie/localStorage device ID mismatch";
}

function parseCookie(value: string): string | ParseFailure {
  const text = tryDecodeUriComponent(value);
  return text === undefined ? toFailure("cookie", "decode", value) : findIdentifier("cookie", text);
}

function parseMirror(text: string): string | ParseFailure {
  let entry: unknown;
  try {
    entry = JSON.parse(text);
  } catch {
    return toFailure("localStorage", "json-parse", text);
  }
  // An entry that is not an object leads to the same "not-string" failure as one without "v", with
  // "undefined" as its text.
  const value = isObject(entry) ? entry.v : undefined;
  if (typeof value === "string") return findIdentifier("localStorage", value);
  const shown = isObject(value) ? JSON.stringify(value) : String(value);
  // The shown text is a rendering of the value and not what was stored, so its length would
  // mislead.
  return { ...toFailure("localStorage", "not-string", shown), length: 0 };
}

function findIdentifier(source: ParseFailure["source"], text: string): string | ParseFailure {
  return IDENTIFIER.exec(text)?.[1] ?? toFailure(source, "guid-regex", text);
}

function toFailure(source: ParseFailure["source"], stage: ParseFailure["stage"], text: string): ParseFailure {
  // A text of 20 characters becomes its first six and last six around an ellipsis. The pattern is
  // tested on the full text, because the ellipsis would fail it and because an odd character in
  // the dropped middle must still hide the value.
  const shortened = text.length <= 14 ? text : `${text.slice(0, 6)}…${text.slice(-6)}`;
  return {
    source,
    stage,
    length: text.length,
    affix: HARMLESS_TEXT.test(text) ? shortened : "<non-conforming>",
  };
}
