import { findChromium } from "../../scripts/chromium.mjs";
import type { DialogAnswer, LaunchSettings, SystemSettings } from "../shell/control/launch_settings.ts";

/** A cookie as the service's helpers give it. */
export interface SeededCookie {
  readonly name: string;
  readonly value: string;
  /** With a leading dot it counts for subdomains too. */
  readonly domain: string;
  /** Seconds since the epoch. Without it the cookie ends with the process. */
  readonly expires?: number;
}

export interface LaunchOptions {
  /** The folder for everything that outlives the process. */
  readonly home: string;
  /** The built main script, by its folder's name in out/shell. */
  readonly program?: string;
  /** A build to install in place of dist/. */
  readonly dist?: string;
  readonly platform?: "darwin" | "win32";
  readonly osRelease?: string;
  readonly arch?: string;
  readonly totalMemoryBytes?: number;
  readonly packaged?: boolean;
  /** These go into the package file, and only the version counts when the application is not packaged. */
  readonly version?: string;
  readonly channel?: string;
  readonly server?: string;
  readonly packageFields?: object;
  /** The system's language. */
  readonly locale?: string;
  readonly args?: readonly string[];
  readonly env?: Readonly<Record<string, string>>;
  readonly service?: LaunchSettings["service"];
  readonly system?: Partial<SystemSettings>;
  readonly cookies?: readonly SeededCookie[];
  /** Files for the user-data folder by name, such as "settings.json". A text is written as it is. */
  readonly files?: Readonly<Record<string, object | string>>;
  /** For dialogs that come before anyone could script an answer. */
  readonly dialogAnswers?: readonly DialogAnswer[];
  /** What the system's programs print, by the name or path under which the application starts them. */
  readonly programs?: LaunchSettings["programs"];
  /** The names of the files in the build's folder of native modules. */
  readonly nativeModules?: readonly string[];
  readonly movableClock?: boolean;
}

const DEFAULT_SYSTEM: SystemSettings = {
  displays: [{ bounds: { x: 0, y: 0, width: 1440, height: 900 } }],
  cursor: { x: 720, y: 450 },
  darkMode: false,
  contrastTheme: "none",
  online: true,
  safeStorage: "available",
  memoryPressure: "normal",
  mediaAccess: { camera: "granted", microphone: "granted", screen: "granted" },
  grantsMediaAccess: true,
  inApplicationsFolder: true,
  acceptsProtocolClient: true,
  gpuInfo: { gpuDevice: [{ active: true, deviceString: "Software renderer" }], auxAttributes: {} },
  offscreen: "gpu",
  notificationError: undefined,
  windowCloseMs: 0,
};

export function toCookieDetails({ name, value, domain, expires }: SeededCookie): Electron.CookiesSetDetails {
  return {
    url: `https://${domain.replace(/^\./, "")}/`,
    name,
    value,
    domain: domain.startsWith(".") ? domain : undefined,
    secure: true,
    sameSite: "no_restriction",
    expirationDate: expires,
  };
}

export function toSettings(options: LaunchOptions, appPath: string): Omit<LaunchSettings, "scratch"> {
  const chromium = findChromium();
  if (!chromium)
    throw new Error("Chromium was not found: run `npm run setup`, or set PELKO_CHROMIUM to its path.");
  const { home, platform = "darwin", service } = options;
  return {
    appPath,
    chromium,
    home,
    platform,
    osRelease: options.osRelease ?? (platform === "darwin" ? "24.1.0" : "10.0.22631"),
    arch: options.arch ?? (platform === "darwin" ? "arm64" : "x64"),
    totalMemoryBytes: options.totalMemoryBytes ?? 16 * 1024 ** 3,
    packaged: options.packaged ?? true,
    locale: options.locale ?? "en-US",
    args: options.args ?? [],
    service: service && { port: service.port, spkiHash: service.spkiHash },
    cookies: options.cookies?.map(toCookieDetails) ?? [],
    dialogAnswers: options.dialogAnswers ?? [],
    programs: options.programs ?? {},
    nativeModules: options.nativeModules ?? ["memory_pressure_arm64.node", "memory_pressure_x64.node"],
    movableClock: options.movableClock ?? false,
    system: { ...DEFAULT_SYSTEM, ...options.system },
  };
}
