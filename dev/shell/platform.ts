/*
 * Takes the facts about the host from settings, not directly from Node.
 */
import type { Platform } from "#main/foundation/platform.ts";
import { settings } from "./settings.ts";

export const platform: Platform = {
  name: settings.platform,
  release: settings.osRelease,
  arch: settings.arch,
  totalMemoryBytes: settings.totalMemoryBytes,
};
