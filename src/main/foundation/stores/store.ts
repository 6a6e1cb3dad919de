export type StoreContent = Readonly<Record<string, unknown>>;

/** One JSON object, read and replaced whole and synchronously. */
export interface Store {
  store: StoreContent;
  clear(): void;
}

/** For content that must not reach the disk. */
export class InMemoryStore implements Store {
  store: StoreContent = {};

  clear(): void {
    this.store = {};
  }
}
