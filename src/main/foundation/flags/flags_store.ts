import * as Proto from "#base/proto/proto.ts";
import { DesktopClientFlags } from "#schemas/api/env/client_flags.ts";
import type { Store } from "../stores/store.ts";

const KeptFlags = Proto.createMessage(() => ({
  clientFlags: Proto.requiredObject(1, DesktopClientFlags),
  /** The variant of each experiment to which the user is assigned. */
  experiments: Proto.stringStringMap(2),
}));
export type KeptFlags = Proto.Infer<typeof KeptFlags>;

const noFlags = () => KeptFlags.create({ clientFlags: DesktopClientFlags.create() });

/** The flags and experiments as the server last sent them. */
export class FlagsStore {
  constructor(private readonly store: Store) {}

  get(): KeptFlags {
    try {
      return KeptFlags.deserialize(this.store.store);
    } catch {
      // Nothing was fetched yet, or it is damaged: the next refresh replaces it.
      return noFlags();
    }
  }

  set(partial: Partial<KeptFlags>): void {
    // The JSON form leaves an empty map out, but the file always has both of its keys.
    const { A, B = {} } = KeptFlags.serialize({ ...this.get(), ...partial });
    this.store.store = { A, B };
  }

  reset(): void {
    this.set(noFlags());
  }
}
