import { EventEmitterBase } from "#base/event_emitter.ts";
import { isObject } from "#base/guards.ts";
import type { Store, StoreContent } from "./store.ts";

const SETTINGS_KEYS = [
  "app",
  "appWindow",
  "dynamicConfig",
  "encryptionKeySettings",
  "i18n",
  "interfaceScale",
  "routes",
  "tabHost",
  "theme",
] as const;

export type SettingsKey = (typeof SETTINGS_KEYS)[number];
/** Each sub-object in its JSON form. */
export type Settings = Partial<Record<SettingsKey, StoreContent>>;

/** The "settings" store. Each sub-object has one owner, which uses it through a `PersistedSettingsProp`. */
export class PersistedSettingsStore extends EventEmitterBase<{
  "sub-settings-updated": [key: SettingsKey, value: StoreContent];
}> {
  constructor(private readonly store: Store) {
    super();
  }

  /** While the file cannot be read, every setting has its default. */
  get isAvailable(): boolean {
    return this.store.isAvailable;
  }

  /** Never fails. A damaged sub-object counts as absent and leaves the others alone. */
  get(): Settings {
    const content = this.store.store;
    const settings: Settings = {};
    for (const key of SETTINGS_KEYS) {
      const value = content[key];
      if (isObject(value) && !Array.isArray(value)) settings[key] = value;
    }
    return settings;
  }

  set(partial: Settings): void {
    this.store.store = { ...this.get(), ...partial };
  }
}
