export type StoreContent = Readonly<Record<string, unknown>>;

/** One JSON object, read and replaced whole and synchronously. */
export interface Store {
  /** False while its file cannot be read. Until then it seems empty, and refuses to be written. */
  readonly isAvailable: boolean;
  /** Writing what it already holds costs nothing, and succeeds on a full disk too. */
  store: StoreContent;
  clear(): void;
}

/** For content that must not reach the disk. */
export class InMemoryStore implements Store {
  readonly isAvailable = true;
  store: StoreContent = {};

  clear(): void {
    this.store = {};
  }
}
