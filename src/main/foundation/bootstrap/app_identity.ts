// The names under which the systems know the application. The installers and the running program must agree.
import { buildSettings } from "#base/build_settings.ts";
import type { DistributionChannel, Server } from "./build_target.ts";

export const APP_ID = "com.pelko.PelkoDesktop";
export const CUSTOM_PROTOCOL_NAME = "pelko";

export function macBundleIdentifierOf(channel: DistributionChannel): string {
  return channel === "web" ? APP_ID : "com.pelko.pelkoeditor";
}

/** Names what a build is for. Its installers are written to a folder of this name, and published in one. */
export function editionOf(server: Server, channel: DistributionChannel): string {
  return `${server}-${channel}`;
}

/** An installer carries its server and channel, so a feed shared by editions would turn one into another. */
export function updateFeedUrlOf(server: Server, channel: DistributionChannel): string | undefined {
  const { updateFeedUrl } = buildSettings;
  return updateFeedUrl ? `${updateFeedUrl}/${editionOf(server, channel)}` : undefined;
}
