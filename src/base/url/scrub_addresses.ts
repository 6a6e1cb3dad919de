import { isObject } from "../guards.ts";

/** Pages choose parts of some texts. One of megabytes would hold up the process for seconds. */
export const MAX_TEXT_LENGTH = 20_000;

// Each matches to the end of its address, so that a text is read only once. No address holds a double quote, which is
// where JSON goes on. A single letter before the colon is a drive. Without a scheme, "#" is part of a file's name, unless
// a named value follows, as in "/login#access_token=…".
const WHOLE_ADDRESS = /([a-z][a-z\d]:[^\s"?#]*)([^\s"]*)/gi;
const PATH = /(\/[^\s"?#]*(?:#(?![^\s"?#/=]*=)[^\s"?#]*)*)([^\s"]*)/g;

const USER_AND_PASSWORD = /\/\/[^/\s"]*@/g;
const DESIGN_SHARING_SECRET = /(\/design\/[\w-]+\/)[\w-]{22}/g;
/** What follows an address without being part of it: a stack frame's position, closing marks. */
const TRAILER = /(?::\d{1,9}){0,2}[')\]>.,;?\\]{0,4}$/;

/**
 * Leaves of every address in a text, whole or relative, only scheme, host and path. Queries and fragments carry
 * tokens, signatures and what the user has typed; a design's path can carry the secret that shares it.
 */
export function scrubAddresses(text: string): string {
  return text
    .slice(0, MAX_TEXT_LENGTH)
    .replace(WHOLE_ADDRESS, keepStart)
    .replace(PATH, keepStart)
    .replace(USER_AND_PASSWORD, "//")
    .replace(DESIGN_SHARING_SECRET, "$1<REDACTED>");
}

function keepStart(_address: string, start: string, rest: string): string {
  return start + (TRAILER.exec(rest)?.[0] ?? "");
}

/** A copy of JSON data with every text in it scrubbed, and without the members that are named. */
export function scrubAddressesIn(data: unknown, omitted: readonly string[] = []): unknown {
  if (typeof data === "string") return scrubAddresses(data);
  if (Array.isArray(data)) return data.map((item) => scrubAddressesIn(item, omitted));
  if (!isObject(data)) return data;
  return Object.fromEntries(
    Object.entries(data)
      .filter(([name]) => !omitted.includes(name))
      .map(([name, value]) => [name, scrubAddressesIn(value, omitted)]),
  );
}
