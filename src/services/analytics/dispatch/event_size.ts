import { isObject } from "#base/guards.ts";

const BYTES = { boolean: 4, number: 8, character: 2 };

/** Roughly how many bytes a tree of plain values takes. The contents of a `Map` are not counted. */
export function estimateEventSize(value: unknown): number {
  let size = 0;
  const pending = [value];
  while (pending.length > 0) {
    const item = pending.pop();
    if (item == null) continue;
    if (typeof item === "string") size += item.length * BYTES.character;
    else if (typeof item === "number") size += BYTES.number;
    else if (typeof item === "boolean") size += BYTES.boolean;
    else if (Array.isArray(item)) for (const element of item) pending.push(element);
    else if (isObject(item)) for (const entry of Object.entries(item)) pending.push(...entry);
    else throw new Error(`Unexpected property type :${String(item)}`);
  }
  return size;
}
