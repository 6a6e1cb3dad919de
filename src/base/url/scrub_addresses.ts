import { isObject } from "../guards.ts";

/** From a scheme or a slash to the next blank. It always matches to the end, so that a long text is read only once. */
const ADDRESS = /((?:\/|[a-z]:)[^\s?#]*)(\S*)/gi;
const USER_AND_PASSWORD = /\/\/[^/]*@/g;
const DESIGN_SHARING_SECRET = /(\/design\/[\w-]+\/)[\w-]{22}/g;
/** What follows an address without being part of it: a stack frame's position, closing marks. */
const TRAILER = /(?::\d{1,9}){0,2}['")\]>.,;?]{0,4}$/;

/**
 * Leaves of every address in a text, whole or relative, only scheme, host and path. Queries and fragments carry
 * tokens, signatures and what the user has typed; a design's path can carry the secret that shares it.
 */
export function scrubAddresses(text: string): string {
  return text.replace(
    ADDRESS,
    (_address, start: string, rest: string) =>
      start.replace(USER_AND_PASSWORD, "//").replace(DESIGN_SHARING_SECRET, "$1<REDACTED>") +
      (TRAILER.exec(rest)?.[0] ?? ""),
  );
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
