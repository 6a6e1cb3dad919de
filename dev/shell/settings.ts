/*
 * Parses the launch settings from an environment variable once, on import, and derives the
 * platform flag from them.
 */
import { checkExists } from "#base/preconditions.ts";
import { type LaunchSettings, SETTINGS_VARIABLE } from "./control/launch_settings.ts";

export const settings: LaunchSettings = JSON.parse(
  checkExists(process.env[SETTINGS_VARIABLE], "This build is started by dev/driver; try `npm start`."),
);

export const isMac = settings.platform === "darwin";
