/** The first item of each distinct key, in order. */
export function uniq<T>(items: Iterable<T>, getKey: (item: T) => unknown = (item) => item): T[] {
  const firstByKey = new Map<unknown, T>();
  for (const item of items) {
    const key = getKey(item);
    // Tests for the key and not for a stored value, so an `undefined` item also keeps its place as
    // the first.
    if (!firstByKey.has(key)) firstByKey.set(key, item);
  }
  return [...firstByKey.values()];
}

/**
 * Keys keep their order, and the source map is left unchanged.
 */
export function mapValues<K, V, W>(map: ReadonlyMap<K, V>, transform: (value: V, key: K) => W): Map<K, W> {
  return new Map([...map].map(([key, value]) => [key, transform(value, key)]));
}
