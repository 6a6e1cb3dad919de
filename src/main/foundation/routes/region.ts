/*
 * Keeps the user's region under the "routes" key of the persisted settings, and turns a region
 * into a concrete server. The stored region is optional, so readers must handle undefined until
 * one has been saved.
 */
import * as Proto from "#base/proto/proto.ts";
import type { Server } from "../bootstrap/build_target.ts";
import { PersistedSettingsProp } from "../stores/persisted_settings_prop.ts";
import type { PersistedSettingsStore } from "../stores/persisted_settings_store.ts";

/** Where an account is kept. */
export enum Region {
  /**
   * Counting from 1 makes GLOBAL 2 and keeps both values truthy.
   */
  CHINA = 1,
  GLOBAL,
}
const RegionUtil = Proto.createEnumUtil(Region, { jsonNames: true });

const RoutesSettings = Proto.createMessage(() => ({
  region: Proto.optionalStringEnum("region", 1, RegionUtil),
}));
export type RoutesSettingsProp = PersistedSettingsProp<Proto.Infer<typeof RoutesSettings>>;

export function createRoutesSettingsProp(persistedSettingsStore: PersistedSettingsStore): RoutesSettingsProp {
  return new PersistedSettingsProp({
    ...RoutesSettings,
    persistedSettingsStore,
    propKey: "routes",
    defaultValue: RoutesSettings.create(),
  });
}

/** The region's server at the stage of the build's own. Development and local servers have no regions. */
export function serverForRegion(region: Region, staticServer: Server): Server {
  switch (staticServer) {
    case "prod":
    // Which half of the pair the build names makes no difference: "prod-cn" with GLOBAL gives
    // "prod", and "prod" with CHINA gives "prod-cn".
    case "prod-cn":
      return region === Region.CHINA ? "prod-cn" : "prod";
    case "staging":
    case "staging-cn":
      return region === Region.CHINA ? "staging-cn" : "staging";
    default:
      return staticServer;
  }
}
