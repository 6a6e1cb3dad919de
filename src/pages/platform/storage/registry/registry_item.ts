/*
 * Checks unknown JSON against the message definitions below and turns it into typed registry
 * items. The path starts at `deserializeRegistryItem`, which hands the value to the message and
 * looks closer only when that throws. Its helper then inspects the raw wire keys to choose which
 * error leaves the function.
 */
import { isObject } from "#base/guards.ts";
import * as Proto from "#base/proto/proto.ts";

export enum PersistedDataKind {
  CACHE_STORAGE = 1,
  INDEXED_DB,
}
const PersistedDataKindUtil = Proto.createEnumUtil(PersistedDataKind);

export enum PersistedDataScopeKey {
  USER = 1,
  OTHER,
}
const PersistedDataScopeKeyUtil = Proto.createEnumUtil(PersistedDataScopeKey);

const PersistedDataScope = Proto.createMessage(() => ({
  key: Proto.requiredStringEnum(1, PersistedDataScopeKeyUtil),
  value: Proto.requiredString(2),
}));

/** A cache or database that a page made, and whom its data belongs to. */
export const PersistedDataRegistryItem = Proto.createMessage(() => ({
  name: Proto.requiredString(1),
  kind: Proto.requiredStringEnum(2, PersistedDataKindUtil),
  scopes: Proto.repeatedObject(3, PersistedDataScope),
}));
export type PersistedDataRegistryItem = Proto.Infer<typeof PersistedDataRegistryItem>;

export class MalformedRegistryItemError extends Error {}

/** Tells garbage, which can go, from an item that only a later version understands. */
export function deserializeRegistryItem(json: unknown): PersistedDataRegistryItem {
  try {
    return PersistedDataRegistryItem.deserialize(json);
  } catch (error) {
    // This tests only the outline: two values that are text or absent, and a list, if there is
    // one, whose entries look alike. So `{"A":"x","B":"y"}` keeps the original error when it
    // fails, while `{"A":1}` becomes malformed.
    const hasItemShape =
      holdsTwoTexts(json) && (json.C == null || (Array.isArray(json.C) && json.C.every(holdsTwoTexts)));
    throw hasItemShape ? error : new MalformedRegistryItemError();
  }
}

function holdsTwoTexts(json: unknown): json is Record<string, unknown> {
  return (
    isObject(json) &&
    !Array.isArray(json) &&
    [json.A, json.B].every((value) => value == null || typeof value === "string")
  );
}
