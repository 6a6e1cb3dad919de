import type { SystemPreferences } from "electron";
import { type CaptureSourceDeps, getSources } from "./capture_sources.ts";

export interface MediaAccess {
  readonly isCameraAllowed: boolean;
  readonly isMicrophoneAllowed: boolean;
  readonly isScreenRecordingAllowed: boolean;
}

export interface MediaAccessDeps extends CaptureSourceDeps {
  logInfo(message: string): void;
  /** Only macOS can ask. */
  systemPreferences: Pick<SystemPreferences, "getMediaAccessStatus"> &
    Partial<Pick<SystemPreferences, "askForMediaAccess">>;
}

/** Has the system ask the user for what is still undecided, and tells what is allowed after that. */
export async function requestMediaAccess(deps: MediaAccessDeps): Promise<MediaAccess> {
  const { logInfo, systemPreferences } = deps;
  if (systemPreferences.askForMediaAccess) {
    logInfo("Media access request is supported, triggering it.");
    await Promise.all([
      systemPreferences.askForMediaAccess("camera"),
      systemPreferences.askForMediaAccess("microphone"),
      // The screen cannot be asked for directly. A refusal fails the listing, and shows in the status below.
      Promise.allSettled([getSources(deps)]),
    ]);
  } else {
    logInfo("Media access request is not supported, skipping it.");
  }

  const status = {
    camera: systemPreferences.getMediaAccessStatus("camera"),
    microphone: systemPreferences.getMediaAccessStatus("microphone"),
    screen: systemPreferences.getMediaAccessStatus("screen"),
  };
  logInfo(`Media access status: ${JSON.stringify(status, undefined, 4)}`);
  return {
    isCameraAllowed: status.camera === "granted",
    isMicrophoneAllowed: status.microphone === "granted",
    isScreenRecordingAllowed: status.screen === "granted",
  };
}
