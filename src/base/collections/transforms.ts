/** The first item of each distinct key, in order. */
export function uniq<T>(items: Iterable<T>, getKey: (item: T) => unknown = (item) => item): T[] {
  const seen = new Set<unknown>();
  return [...items].filter((item) => seen.size < seen.add(getKey(item)).size);
}

export function mapValues<K, V, W>(map: ReadonlyMap<K, V>, transform: (value: V, key: K) => W): Map<K, W> {
  return new Map([...map].map(([key, value]) => [key, transform(value, key)]));
}
