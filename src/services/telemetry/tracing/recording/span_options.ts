import type { Attributes } from "../span.ts";

export function isAttributes(value: unknown): value is Attributes {
  return value instanceof Map;
}

/** Reads an argument that is either a map of attributes, or options that may hold one. */
export function toSpanOptions<Options>(
  value: Attributes | Partial<Options> | undefined,
): Partial<Options> & { attrs?: Attributes } {
  const options: Partial<Options> = isAttributes(value) ? {} : (value ?? {});
  return isAttributes(value) ? { ...options, attrs: value } : options;
}
