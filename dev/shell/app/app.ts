/*
 * Assembles the `app` object from the life cycle, the window stack, the settings and the system
 * record. Most members are thin: they read a setting, note a value in the record, or hand over to
 * the module that does the work. Members for one platform are kept apart and added only there.
 */
import { checkExists } from "#base/preconditions.ts";
import { foldersOf } from "../control/folders.ts";
import { canShowBadge } from "../desktop/notification.ts";
import { record, systemRecord } from "../desktop/system.ts";
import { fire } from "../emitter.ts";
import { isMac, settings } from "../settings.ts";
import { windowStack } from "../windows/window_stack.ts";
import { dock } from "./dock.ts";
import { appName, appVersion, defaultUserAgent, executablePath } from "./identity.ts";
import { appEvents, checkNotReady, exit, isReady, quit, relaunchAfterExit, whenReady } from "./life_cycle.ts";
import { getAppMetrics } from "./metrics.ts";
import { requestInstanceLock } from "./single_instance.ts";

const paths: Record<string, string> = {
  ...foldersOf(settings.home),
  exe: executablePath,
};
/**
 * These are the record's own objects, not copies: what is written here is seen by its other
 * readers, so change them in place.
 */
const { switches, protocolClients } = systemRecord;
let holdsInstanceLock = false;

const commandLine = {
  appendSwitch(name, value = "") {
    switches[name] = value;
  },
  // An argument counts by the part before "=": `--lang=de` makes `hasSwitch("lang")` true.
  hasSwitch: (name) => name in switches || settings.args.some((arg) => arg.split("=")[0] === `--${name}`),
  getSwitchValue: (name) => switches[name] ?? "",
} satisfies Partial<Electron.CommandLine>;

const common = {
  name: appName,
  isPackaged: settings.packaged,
  userAgentFallback: defaultUserAgent,
  getName: () => appName,
  getVersion: () => appVersion,
  getAppPath: () => settings.appPath,
  getPath: (name) => checkExists(paths[name], "Failed to get '{}' path", name),
  setPath(name, path) {
    paths[name] = path;
  },
  // Empty until the app is ready; after that an appended `lang` switch wins over the setting.
  getLocale: () => (isReady() ? (switches.lang ?? settings.locale) : ""),

  isReady,
  whenReady,
  // Windows may refuse this end, whereas `exit` destroys them without asking.
  quit: () => void quit(() => windowStack.closeAll()),
  exit: (code = 0) => void exit(code, () => windowStack.destroyAll()),
  // Only notes the arguments. The relaunch is requested during exit, so the caller must still
  // quit.
  relaunch({ args = process.argv.slice(1) } = {}) {
    // Unless it is packaged, the first of them tells Electron which application to run.
    relaunchAfterExit(settings.packaged ? args : args.slice(1));
  },
  focus: () => windowStack.all.findLast((window) => window.isVisible())?.focus(),
  requestSingleInstanceLock(data) {
    // Once the lock is held, later calls skip the request, which would otherwise set up a second
    // watcher. A failed attempt is made again on the next call.
    holdsInstanceLock ||= requestInstanceLock(data, ({ argv, workingDirectory, additionalData }) => {
      // Held back until ready, so that a launch which arrives during start-up is not announced
      // before the "ready" event.
      void whenReady().then(() => fire(appEvents, "second-instance", argv, workingDirectory, additionalData));
    });
    return holdsInstanceLock;
  },

  enableSandbox: () => checkNotReady("app.enableSandbox()"),
  disableHardwareAcceleration() {
    checkNotReady("app.disableHardwareAcceleration()");
    record({ hardwareAcceleration: false });
  },
  getGPUInfo: () => whenReady().then(() => settings.system.gpuInfo),
  getAppMetrics,

  isDefaultProtocolClient: (scheme) => protocolClients.includes(scheme),
  setAsDefaultProtocolClient(scheme) {
    if (settings.system.acceptsProtocolClient) protocolClients.push(scheme);
    return settings.system.acceptsProtocolClient;
  },
  setBadgeCount(badgeCount = 0) {
    // Where no badge can be shown, the record gets 0 whatever count was asked for.
    record({ badgeCount: canShowBadge() ? badgeCount : 0 });
    return true;
  },
  isEmojiPanelSupported: () => true,
  showEmojiPanel() {},
} satisfies Partial<Electron.App>;

const macOnly = {
  isInApplicationsFolder: () => settings.system.inApplicationsFolder,
  moveToApplicationsFolder() {
    settings.system.inApplicationsFolder = true;
    common.quit();
    return true;
  },
  hide: () => windowStack.hideAll(),
} satisfies Partial<Electron.App>;

const windowsOnly = {
  setAppUserModelId: (appUserModelId) => record({ appUserModelId }),
} satisfies Partial<Electron.App>;

/**
 * The members are copied onto `appEvents` itself, so `app` and that emitter are one object. This
 * lets the life cycle fire events on `app` without importing this module.
 */
export const app = Object.assign(
  appEvents,
  common,
  { commandLine },
  isMac ? { ...macOnly, dock } : windowsOnly,
);
