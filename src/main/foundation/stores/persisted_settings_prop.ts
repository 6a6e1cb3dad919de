import type { Disposer } from "#base/disposables.ts";
import { checkArgument } from "#base/preconditions.ts";
import type { JsonObject } from "#base/proto/types.ts";
import type { PersistedSettingsStore, SettingsKey } from "./persisted_settings_store.ts";

/** A typed view of one sub-object of the settings. It keeps no copy, so every view sees every write at once. */
export class PersistedSettingsProp<T extends object> {
  private unsubscribe: Disposer | undefined;

  constructor(
    private readonly deps: {
      persistedSettingsStore: PersistedSettingsStore;
      propKey: SettingsKey;
      defaultValue: T;
      serialize: (value: T) => JsonObject;
      deserialize: (json: unknown) => T;
    },
  ) {
    // The JSON form leaves a false flag out, so a flag that defaulted to true could never be turned off.
    for (const [field, value] of Object.entries(deps.defaultValue)) {
      checkArgument(
        value !== true,
        "Expected default value for boolean '{}' flag to be 'false' but it is '{}'.",
        field,
        value,
      );
    }
  }

  /** Never fails. */
  get(): T {
    const { persistedSettingsStore, propKey, defaultValue, deserialize } = this.deps;
    try {
      return deserialize({ ...defaultValue, ...persistedSettingsStore.get()[propKey] });
    } catch {
      // What another version wrote, or nothing at all: the next write replaces it.
      return defaultValue;
    }
  }

  set(partial: Partial<T>): void {
    const { persistedSettingsStore, propKey, serialize } = this.deps;
    const json = serialize({ ...this.get(), ...partial });
    persistedSettingsStore.set({ [propKey]: json });
    persistedSettingsStore.emit("sub-settings-updated", propKey, json);
  }

  /** Hears the writes of every view of this sub-object. It replaces the previous listener. */
  setOnChangeListener(listener: (value: T) => void): void {
    const { persistedSettingsStore, propKey, deserialize } = this.deps;
    this.removeOnChangeListener();
    this.unsubscribe = persistedSettingsStore.on("sub-settings-updated", (key, json) => {
      if (key === propKey) listener(deserialize(json));
    });
  }

  removeOnChangeListener(): void {
    this.unsubscribe?.();
    this.unsubscribe = undefined;
  }
}
