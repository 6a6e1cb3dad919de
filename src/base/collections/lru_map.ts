/** A map of bounded size that forgets the entry used longest ago. */
export class LruMap<K, V> extends Map<K, V> {
  constructor(private readonly limit: number) {
    super();
  }

  override get(key: K): V | undefined {
    const value = super.get(key);
    if (value !== undefined) this.set(key, value);
    return value;
  }

  override set(key: K, value: V): this {
    if (!this.delete(key) && this.size >= this.limit) {
      const oldest = this.first();
      if (oldest !== undefined) this.delete(oldest);
    }
    return super.set(key, value);
  }

  first(): K | undefined {
    return this.keys().next().value;
  }
}
