import { isObject } from "#base/guards.ts";

const KEYS = ["stack", "variant", "version", "releaseName", "deploymentGroup"] as const;

/** Which build of the web application a page runs. */
export type PageBuildIdentity = { readonly [Key in (typeof KEYS)[number]]?: string };

/** Reads what a page sent, which may be anything. */
export function parsePageBuildIdentity(value: unknown): PageBuildIdentity | undefined {
  const json = typeof value === "string" ? parseJson(value) : undefined;
  if (!isObject(json)) return undefined;
  const entries = KEYS.flatMap((key) => (typeof json[key] === "string" ? [[key, json[key]] as const] : []));
  return entries.length > 0 ? Object.fromEntries(entries) : undefined;
}

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    // The identity only labels reports, which do as well without.
    return undefined;
  }
}
