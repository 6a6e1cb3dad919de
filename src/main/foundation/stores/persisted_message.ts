import type { MessageType } from "#base/proto/proto.ts";
import type { Store } from "./store.ts";

/** A store whose whole content is one message, none of whose fields has to be there. */
export class PersistedMessage<T> {
  constructor(
    private readonly store: Store,
    private readonly type: Pick<MessageType<T>, "createUnchecked" | "serialize" | "deserialize">,
  ) {}

  get(): T {
    try {
      return this.type.deserialize(this.store.store);
    } catch {
      // What another version wrote: the next write replaces it.
      return this.type.createUnchecked();
    }
  }

  set(partial: Partial<T>): void {
    this.store.store = this.type.serialize({ ...this.get(), ...partial });
  }
}
