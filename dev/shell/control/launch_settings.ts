/** The environment variable in which a launcher hands the settings to the application's process. */
export const SETTINGS_VARIABLE = "PELKO_SHELL_SETTINGS";

export interface DisplaySettings {
  readonly bounds: Electron.Rectangle;
  readonly workArea?: Electron.Rectangle;
  readonly scaleFactor?: number;
}

export type MediaAccess = "not-determined" | "granted" | "denied" | "restricted";

/** What the operating system answers when asked. All of it can change while the application runs. */
export interface SystemSettings {
  /** The first one is the primary display. */
  displays: readonly DisplaySettings[];
  cursor: Electron.Point;
  darkMode: boolean;
  /** Windows only: it replaces the colours of every page, whatever the application's own theme. */
  contrastTheme: "light" | "dark" | "none";
  online: boolean;
  /** "unavailable" says so beforehand; "refusing" claims to be available and then throws. */
  safeStorage: "available" | "unavailable" | "refusing";
  memoryPressure: string;
  mediaAccess: Record<"camera" | "microphone" | "screen", MediaAccess>;
  /** What the user answers when the system asks for access to the camera or the microphone. */
  grantsMediaAccess: boolean;
  inApplicationsFolder: boolean;
  acceptsProtocolClient: boolean;
  gpuInfo: object;
  /** How offscreen pages are drawn. Without hardware acceleration it is always in software. */
  offscreen: "gpu" | "software";
  /** Makes every notification fail with this text, as those of an unsigned application do on macOS. */
  notificationError: string | undefined;
  /** How long after `close()` a window hears "close". Lowering it lets those that are waiting go at once. */
  windowCloseMs: number;
}

/** An answer kept ready for the next dialog that it fits. A `path` of null cancels a file dialog. */
export type DialogAnswer =
  { readonly button: string; readonly isChecked?: boolean } | { readonly path: string | null };

export interface LaunchSettings {
  readonly chromium: string;
  readonly appPath: string;
  /** Holds everything that outlives the process: user data, downloads, the browser's profile. */
  readonly home: string;
  /** A folder with a short path, which the launcher removes when the process has ended. */
  readonly scratch: string;
  readonly platform: "darwin" | "win32";
  readonly osRelease: string;
  readonly arch: string;
  readonly totalMemoryBytes: number;
  readonly packaged: boolean;
  readonly locale: string;
  readonly args: readonly string[];
  /** The server that answers for every `.example` name, and the one key that is trusted. */
  readonly service?: { readonly port: number; readonly spkiHash: string };
  readonly cookies: readonly Electron.CookiesSetDetails[];
  readonly dialogAnswers: readonly DialogAnswer[];
  readonly programs: Readonly<Record<string, string>>;
  /** The names of the files in the build's folder of native modules. */
  readonly nativeModules: readonly string[];
  readonly movableClock: boolean;
  readonly system: SystemSettings;
}
