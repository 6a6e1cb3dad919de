// The names under which the systems know the application. The installers and the running program must agree.
import type { DistributionChannel } from "./build_target.ts";

export const APP_ID = "com.pelko.PelkoDesktop";
export const CUSTOM_PROTOCOL_NAME = "pelko";

export function macBundleIdentifierOf(channel: DistributionChannel): string {
  return channel === "web" ? APP_ID : "com.pelko.pelkoeditor";
}
