/*
 * Tells whether a feature is on by comparing the application's version with the minimum that the
 * server named. The flag tables lead from a name to a field of the record in `FlagsStore`, and the
 * table's default steps in when that field holds no usable version. The class declares
 * `experiments-changed` but does not emit it itself.
 */
import { gte, valid } from "semver";
import { EventEmitterBase } from "#base/event_emitter.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { FLAG_DEFINITIONS, type FlagName, RAW_FLAG_FIELDS, type RawFlagName } from "./flag_definitions.ts";
import type { FlagsStore } from "./flags_store.ts";

export type Experiments = ReadonlyMap<string, string>;

/** Which features the server has switched on for this version. Every answer is read from the store anew. */
export class Flags extends EventEmitterBase<{ "experiments-changed": [experiments: Experiments] }> {
  readonly store: FlagsStore;

  constructor(
    private readonly deps: {
      appVersion: string;
      errorService: Pick<ErrorService, "warning">;
      store: FlagsStore;
    },
  ) {
    super();
    this.store = deps.store;
  }

  get(flag: FlagName): boolean {
    const { field, defaultValue } = FLAG_DEFINITIONS[flag];
    const text = this.store.get().clientFlags[field];
    // Absent and empty both mean that the server has no say, so there is no warning.
    if (!text) return defaultValue;

    // `valid` wants all three parts: `1.42` passes only as `1.42.0`, and `9` fails even as `9.0`.
    const minimumVersion = valid(text) ?? valid(`${text}.0`);
    if (minimumVersion) return gte(this.deps.appVersion, minimumVersion);
    this.deps.errorService.warning(`Invalid semver version value '${text}' for flag name '${flag}'.`);
    return defaultValue;
  }

  getRawValue(flag: RawFlagName): number | undefined {
    // Nothing stands in for a number that was not sent, and special values such as -1 are left to
    // the caller.
    return this.store.get().clientFlags[RAW_FLAG_FIELDS[flag]];
  }

  getExperimentsInfo(): Experiments {
    return this.store.get().experiments;
  }

  /** The whole kept record, in a form that survives `JSON.stringify`. */
  getDebugInfo() {
    const { clientFlags, experiments } = this.store.get();
    // `JSON.stringify` writes a `Map` as `{}`, which would lose the experiments.
    return { clientFlags, experiments: Object.fromEntries(experiments) };
  }
}
