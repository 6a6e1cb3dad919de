/*
 * Defines the tab host's settings message and ties it to the `tabHost` key of the persisted
 * settings, with a freshly created message as the default.
 */
import * as Proto from "#base/proto/proto.ts";
import { PersistedSettingsProp } from "./persisted_settings_prop.ts";
import type { PersistedSettingsStore } from "./persisted_settings_store.ts";

/**
 * Field number 1 is stored under the key "A", so renumbering it would orphan values already saved.
 */
const TabHostSettings = Proto.createMessage(() => ({
  disableProactiveTabDiscarding: Proto.requiredBoolean(1),
}));
export type TabHostSettings = Proto.Infer<typeof TabHostSettings>;

export function createTabHostSettingsProp(
  persistedSettingsStore: PersistedSettingsStore,
): PersistedSettingsProp<TabHostSettings> {
  return new PersistedSettingsProp({
    ...TabHostSettings,
    persistedSettingsStore,
    propKey: "tabHost",
    defaultValue: TabHostSettings.create(),
  });
}
