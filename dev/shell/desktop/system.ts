/*
 * Records what the application asks of the operating system, such as opened links and clipboard
 * text, without carrying it out. The shell and clipboard methods pass their changes through
 * record, which updates one shared object and reports the change. System preferences are answered
 * from the settings instead, with a set of methods that depends on the platform.
 */
import { checkArgument } from "#base/preconditions.ts";
import { reportChange } from "../control/channel.ts";
import type { SystemRecord } from "../control/state.ts";
import { isMac, settings } from "../settings.ts";

export const systemRecord: SystemRecord = {
  badgeCount: 0,
  openedExternally: [],
  shownInFolder: [],
  clipboardText: "",
  protocolClients: [],
  appUserModelId: undefined,
  hardwareAcceleration: true,
  switches: {},
};

export function record(change: Partial<SystemRecord>): void {
  // The object is changed in place, so whoever imported it sees the new values, while the callers
  // below pass fresh arrays in place of extending the old ones.
  Object.assign(systemRecord, change);
  reportChange();
}

export const shell = {
  async openExternal(url) {
    // As the method is async, a bad address rejects the promise and nothing is recorded.
    checkArgument(URL.canParse(url), "Invalid URL");
    record({ openedExternally: [...systemRecord.openedExternally, url] });
  },
  showItemInFolder: (path) => record({ shownInFolder: [...systemRecord.shownInFolder, path] }),
} satisfies Partial<Electron.Shell>;

export const clipboard = {
  readText: async () => systemRecord.clipboardText,
  writeText: async (clipboardText) => record({ clipboardText }),
  clear: () => record({ clipboardText: "" }),
} satisfies Partial<Electron.Clipboard>;

const macPreferences = {
  async askForMediaAccess(device) {
    const { mediaAccess, grantsMediaAccess } = settings.system;
    // Only an undecided device is asked about. The outcome is stored in the settings, so later
    // requests and getMediaAccessStatus agree with it.
    if (mediaAccess[device] === "not-determined")
      mediaAccess[device] = grantsMediaAccess ? "granted" : "denied";
    return mediaAccess[device] === "granted";
  },
} satisfies Partial<Electron.SystemPreferences>;

/** The user has changed no setting, and one that was never changed reads as an empty text. */
const getUserDefault = () => "";

const commonPreferences = {
  getColor(name) {
    // On macOS each name is refused, elsewhere each but "window-text".
    checkArgument(!isMac && name === "window-text", "Unknown color: {}", name);
    return settings.system.contrastTheme === "dark" ? "#FFFFFFFF" : "#000000FF";
  },
  getMediaAccessStatus: (device) =>
    device === "screen" && !isMac ? "granted" : settings.system.mediaAccess[device],
} satisfies Partial<Electron.SystemPreferences>;

/**
 * Away from macOS the spread of false adds nothing, so askForMediaAccess and getUserDefault do not
 * exist there.
 */
export const systemPreferences = {
  ...commonPreferences,
  ...(isMac && { ...macPreferences, getUserDefault }),
};
