/*
 * Declares the message that holds the hardware acceleration choice and the installation id, and
 * gives a typed view of it under one key of the shared settings store.
 */
import * as Proto from "#base/proto/proto.ts";
import { PersistedSettingsProp } from "./persisted_settings_prop.ts";
import type { PersistedSettingsStore } from "./persisted_settings_store.ts";

/** Who last decided whether hardware acceleration is disabled. */
export enum HardwareAccelerationTrigger {
  CLI = 1,
  DEVICE_SUPPORT_CHECK,
  TROUBLESHOOTING_MENU_ITEM,
}
const HardwareAccelerationTriggerUtil = Proto.createEnumUtil(HardwareAccelerationTrigger);

const AppSettings = Proto.createMessage(() => ({
  disableHardwareAcceleration: Proto.requiredBoolean("disableHardwareAcceleration", 1),
  installationId: Proto.optionalString("installationId", 2),
  disableHardwareAccelerationTrigger: Proto.optionalStringEnum(
    "disableHardwareAccelerationTrigger",
    3,
    HardwareAccelerationTriggerUtil,
  ),
}));
export type AppSettings = Proto.Infer<typeof AppSettings>;
export type AppSettingsStore = PersistedSettingsProp<AppSettings>;

export function createAppSettingsStore(deps: {
  persistedSettingsStore: PersistedSettingsStore;
}): AppSettingsStore {
  // The spread message type supplies serialize and deserialize. The default has to leave the flag
  // false, since the view's constructor throws on a default of true.
  return new PersistedSettingsProp({
    ...AppSettings,
    ...deps,
    propKey: "app",
    defaultValue: AppSettings.create(),
  });
}
