/*
 * Turns the few facts known at start-up, such as server, channel, platform and packaging, into one
 * record of settings for the run. createAppBootstrap derives some booleans first and then fills
 * the record, handing the whole inputs on to helpers for updates, crash reports, traces and
 * recording. The updater and recording helpers answer undefined where the build lacks that part,
 * so a reader tests for the part itself. The record's type is inferred from what the function
 * returns, so a field added there is at once part of AppBootstrap. getCustomSchemes and
 * toBootstrapDebugInfo work on the finished record.
 */
import type { CustomScheme, WebPreferences } from "electron";
import { gte, valid } from "semver";
import { buildSettings } from "#base/build_settings.ts";
import { notNull } from "#base/guards.ts";
import { ErrorServiceBootstrap } from "#schemas/bootstrap/error_service_bootstrap.ts";
import type { FileAssociation, NativeModule } from "#schemas/bootstrap/package_info.ts";
import { FileManagerName } from "#schemas/host_services/files/download.ts";
import { APP_ID, CUSTOM_PROTOCOL_NAME, macBundleIdentifierOf, updateFeedUrlOf } from "./app_identity.ts";
import { type DistributionChannel, isProductionServer, type Server } from "./build_target.ts";

export interface AppBootstrapInputs {
  /**
   * Becomes endUserAppName. The user agent and the release name of crash reports use fixed names
   * instead.
   */
  appName: string;
  appVersion: string;
  /** The installation id that the previous run saved. */
  deviceId?: string;
  distributionChannel: DistributionChannel;
  fileAssociations: readonly FileAssociation[];
  isPackaged: boolean;
  /**
   * Copied into the record as it stands, so its range must be checked before it gets here.
   */
  kivoServicesPagePort?: number;
  nativeModules: readonly NativeModule[];
  /**
   * On macOS this is the kernel's version, so macOS 12.3 gives 21.4.0. It goes unchanged into the
   * user agent, and on macOS it decides whether recording is offered.
   */
  osRelease: string;
  platform: NodeJS.Platform;
  server: Server;
}

/** The fixed configuration of one run: every switch that follows from server, channel and platform. */
export type AppBootstrap = Readonly<ReturnType<typeof createAppBootstrap>>;

/**
 * A run without an updater has no variant here: createAppUpdaterBootstrap returns undefined for
 * it.
 */
export type AppUpdaterBootstrap =
  | { readonly type: "AUTOMATIC" }
  | {
      readonly type: "MANUAL";
      /**
       * Narrowed to the two channels that are updated by hand, so code that has checked the type
       * can choose between them exhaustively.
       */
      readonly distributionChannel: "mac-app-store" | "windows-enterprise";
      readonly updatePromptRepeatIntervalMs: number;
    };

/** Where traces go. The collector's address comes from the dynamic configuration. */
export type TelemetryBootstrap =
  | { readonly impl: "NOOP" }
  | { readonly impl: "CONSOLE"; readonly app: string }
  | {
      readonly impl: "HTTP";
      readonly app: string;
      readonly platform: string;
      readonly release: string;
      readonly source: string;
    };

/**
 * Present only where the screen can be recorded. Elsewhere the record's recording field is
 * undefined.
 */
export interface RecordingBootstrap {
  readonly customProtocol: CustomScheme;
  /** The pages of the system's settings on which the user grants each permission. */
  readonly privacySettingUrls: Readonly<Record<"base" | "camera" | "microphone" | "screen", string>>;
}

/**
 * Part of the release name of crash reports, as in 1.42.0+desktop_app, and the app name of traces.
 * Changing it renames both.
 */
const CLIENT_APP_NAME = "desktop_app";
/** The kernel of macOS 12.3, the first that can capture the screen for us. */
const MIN_MAC_RECORDING_RELEASE = "21.4.0";
/**
 * Enough for pelko-string, which is fetched across origins but is not registered as a standard or
 * secure scheme.
 */
const FETCHABLE = { supportFetchAPI: true, corsEnabled: true };
/**
 * A standard scheme resolves relative URLs and has proper origins, and a secure one counts as a
 * secure context. The file and recording schemes need both on top of fetching.
 */
const FETCHABLE_SECURE_ORIGIN = { ...FETCHABLE, standard: true, secure: true };

export function createAppBootstrap(inputs: AppBootstrapInputs) {
  const { distributionChannel: channel, isPackaged, platform, server } = inputs;
  const isMac = platform === "darwin";
  const isWindows = platform === "win32";
  const isDemo = channel === "apple-retail-demo";
  const isIntegrationTest = channel === "integration-test";
  const isMacAppStore = channel === "mac-app-store";
  // Either sign is enough: a packaged build of the debug channel counts, and so does an unpackaged
  // run of any channel. It permits the developer tools, keeps crash reports on the console and
  // skips the check of the application's location.
  const isDevelopmentMode = channel === "debug" || !isPackaged;
  // Binds the inputs, so that the four processes below differ by name alone. Demo builds stay on
  // the console like development runs.
  const errorServiceOf = (processName: string) =>
    createErrorServiceBootstrap(inputs, processName, { consoleOnly: isDevelopmentMode || isDemo });
  // An integration test gets one fixed association, whatever its package lists.
  const fileAssociations: readonly FileAssociation[] = isIntegrationTest
    ? [{ ext: "png", mimeType: "image/png" }]
    : inputs.fileAssociations;

  // Some switches combine rules whose order matters. An unpackaged integration test still gets
  // deep links, because the test channel is accepted before packaging is asked, yet it gets no
  // region-based remote routes, because its exclusion outweighs development mode.
  return {
    agent: {
      allowedOriginServer: server,
      appBundleIdentifier: isMac ? macBundleIdentifierOf(channel) : undefined,
      enableAvailabilityCheckAgent: false,
      enableAvailabilityCheckAgentBeyondAppLifecycle: channel !== "windows-enterprise",
    },
    appStoreReview:
      isMacAppStore || channel === "microsoft-store" ? { distributionChannel: channel } : undefined,
    appUpdater: createAppUpdaterBootstrap(inputs),
    appUserModelId: isWindows && isPackaged ? APP_ID : undefined,
    appVersion: inputs.appVersion,
    companyName: "Pelko",
    clientAppName: CLIENT_APP_NAME,
    customProtocolName: CUSTOM_PROTOCOL_NAME,
    defaultLocale: server === "prod-cn" || server === "staging-cn" ? "zh-CN" : "en",
    distributionChannel: channel,
    enableAppQuitWhenNoOpenWindow: !isMac,
    enableAppRelaunch: !isMacAppStore,
    enableAppScopedMenuBar: isMac,
    enableBasicAuthLogin: !isProductionServer(server),
    enableDeepLinking: isIntegrationTest || (isPackaged && !isDemo),
    enableDemoMode: isDemo,
    enableMacCheckAppLocation: isMac && !isMacAppStore && !isDevelopmentMode,
    enableNavigationToWebsiteDomainSearch: !isMacAppStore,
    enableOpenFileViaProcessArgv: isWindows,
    enableRegionBasedRemoteRoutes: (isMacAppStore || isDevelopmentMode) && !isIntegrationTest,
    enableSpellCheckLanguageSelector: isWindows,
    enableThemeService: isDevelopmentMode,
    enableSingleInstanceLock: !isMacAppStore,
    enableWindowsAppUpdateVerification: isWindows,
    enableWindowsUETSDK: channel === "microsoft-store",
    endUserAppName: inputs.appName,
    errorServices: {
      desktopChrome: errorServiceOf("desktopChrome"),
      desktopOfflineFallback: errorServiceOf("desktopOfflineFallback"),
      desktopRecording: errorServiceOf("desktopRecording"),
      main: errorServiceOf("main"),
    },
    fileAssociations,
    nativeModules: inputs.nativeModules,
    fileManagerName: isMac ? FileManagerName.FINDER : FileManagerName.EXPLORER,
    fileTransfer: { scheme: "pelko-file", privileges: FETCHABLE_SECURE_ORIGIN },
    localExport: { imageXmpMetadata: { creatorToolName: "Pelko (Desktop App)" } },
    stringTransfer: { scheme: "pelko-string", privileges: FETCHABLE },
    telemetry: createTelemetryBootstrap(inputs),
    isDevelopmentMode,
    productName: "pelko-desktop-core",
    recording: createRecordingBootstrap(inputs),
    rendererWebPreferences: {
      nodeIntegration: false,
      nodeIntegrationInWorker: false,
      nodeIntegrationInSubFrames: false,
      contextIsolation: true,
      sandbox: true,
      // An alert blocks its whole window, and an outside page that a tab is sent to can raise one after another.
      safeDialogs: true,
      devTools: isDevelopmentMode,
    } satisfies WebPreferences,
    updateFeedUrl: updateFeedUrlOf(server, channel),
    userAgent: {
      appName: `pelkodesktopapp-${server}`,
      distributionChannel: `(distribution-channel/${channel})`,
      platform: `(${platform}/${inputs.osRelease})`,
    },
    kivoServicesPagePort: inputs.kivoServicesPagePort,
  };
}

/** The schemes under which the main process itself answers pages. */
export function getCustomSchemes({ fileTransfer, recording, stringTransfer }: AppBootstrap): CustomScheme[] {
  // Where recording is undefined the filter drops the gap, which leaves two schemes instead of
  // three.
  return [fileTransfer, recording?.customProtocol, stringTransfer].filter(notNull);
}

/** The record as users may send it to support: without the address of the crash reports. */
export function toBootstrapDebugInfo({ errorServices, ...debugInfo }: AppBootstrap) {
  // Only the errorServices key is left out, so a field added elsewhere in the record is shown to
  // support as well.
  return debugInfo;
}

/**
 * The channel decides first; packaging and server matter only to channels without a case of their
 * own. A Mac App Store or Windows enterprise build is therefore MANUAL even when it is unpackaged
 * or talks to staging.
 */
function createAppUpdaterBootstrap({
  distributionChannel,
  isPackaged,
  server,
}: AppBootstrapInputs): AppUpdaterBootstrap | undefined {
  switch (distributionChannel) {
    case "mac-app-store":
      // Ten minutes, which is 600000 ms.
      return { type: "MANUAL", distributionChannel, updatePromptRepeatIntervalMs: 10 * 60_000 };
    case "windows-enterprise":
      // One day, which is 86400000 ms.
      return { type: "MANUAL", distributionChannel, updatePromptRepeatIntervalMs: 24 * 3_600_000 };
    case "apple-retail-demo":
      return undefined;
    default:
      // A packaged web build for prod updates itself. The same build for staging-cn gets
      // undefined, and so does an unpackaged run.
      return isPackaged && !["dev", "staging", "staging-cn"].includes(server)
        ? { type: "AUTOMATIC" }
        : undefined;
  }
}

function createErrorServiceBootstrap(
  { appVersion, deviceId, distributionChannel, server }: AppBootstrapInputs,
  processName: string,
  { consoleOnly }: { consoleOnly: boolean },
): ErrorServiceBootstrap {
  const dsn = buildSettings.crashReportEndpoint;
  // A build without an endpoint also falls back to the console, so the form below is not created
  // with an empty dsn.
  if (consoleOnly || !dsn) return ErrorServiceBootstrap.create({ impl: "CONSOLE" });
  // Without a saved installation id the deviceId tag is omitted rather than sent empty, which
  // leaves two tags instead of three.
  return ErrorServiceBootstrap.create({
    impl: "SENTRY",
    dsn,
    environment: server,
    release: `${appVersion}+${CLIENT_APP_NAME}`,
    tags: [
      ...(deviceId ? [{ name: "deviceId", value: deviceId }] : []),
      { name: "distributionChannel", value: distributionChannel },
      { name: "processName", value: processName },
    ],
  });
}

function createTelemetryBootstrap({
  appVersion,
  distributionChannel,
  isPackaged,
  platform,
}: AppBootstrapInputs): TelemetryBootstrap {
  const app = CLIENT_APP_NAME;
  // This test has to come before the one for debug: an unpackaged debug run records no traces, and
  // only a packaged one prints them to the console.
  if (!isPackaged || distributionChannel === "apple-retail-demo") return { impl: "NOOP" };
  if (distributionChannel === "debug") return { impl: "CONSOLE", app };
  return { impl: "HTTP", app, platform, release: appVersion, source: "native" };
}

/**
 * Depends on platform and kernel alone, not on channel or server. Platforms other than Windows and
 * macOS get undefined.
 */
function createRecordingBootstrap({
  osRelease,
  platform,
}: AppBootstrapInputs): RecordingBootstrap | undefined {
  const customProtocol = { scheme: "pelko-recording", privileges: FETCHABLE_SECURE_ORIGIN };
  if (platform === "win32") {
    const base = "ms-settings:privacy-general";
    const camera = "ms-settings:privacy-webcam";
    const microphone = "ms-settings:privacy-microphone";
    // Windows has no minimum release here, and its screen entry reuses the general privacy page.
    return { customProtocol, privacySettingUrls: { base, camera, microphone, screen: base } };
  }
  // gte throws on text that is not a semantic version, so valid must be asked first: "unknown"
  // then gives undefined instead of an exception. 21.3.0 fails the comparison and 21.4.0 passes.
  if (platform === "darwin" && valid(osRelease) && gte(osRelease, MIN_MAC_RECORDING_RELEASE)) {
    const base = "x-apple.systempreferences:com.apple.preference.security";
    // The part after the question mark selects a section of the security pane, while base alone
    // opens the pane itself.
    const camera = `${base}?Privacy_Camera`;
    const microphone = `${base}?Privacy_Microphone`;
    const screen = `${base}?Privacy_ScreenCapture`;
    return { customProtocol, privacySettingUrls: { base, camera, microphone, screen } };
  }
  return undefined;
}
