/*
 * Builds the data that local pages receive when they open: a base bootstrap common to all of them,
 * and one for the page itself. The base part joins error reporting, HTTP, offline status and
 * analytics, while the page parts mostly add application state to the caller's arguments. The
 * results are plain messages that LocalRoutes serializes into the query. The factory stores
 * nothing of its own and asks its sources again on every call, so a page that is already open does
 * not follow later changes.
 */
import { UnhandledCaseError } from "#base/preconditions.ts";
import { AnalyticsServiceBootstrap } from "#schemas/bootstrap/analytics_service_bootstrap.ts";
import { RealBaseBootstrap, RenderMode, Runtime } from "#schemas/bootstrap/base_bootstrap.ts";
import { DesktopChromeV2Bootstrap, TitleBarVariant } from "#schemas/bootstrap/desktop_chrome_v2_bootstrap.ts";
import type { DesktopOfflineFallbackBootstrap } from "#schemas/bootstrap/desktop_offline_fallback_bootstrap.ts";
import type {
  DesktopRecordingBootstrap,
  DisplayMediaPickerBootstrap,
  MissionControlBootstrap,
  OverlayBootstrap,
  PermissionsPromptBootstrap,
  RecordingBootstrapSession,
} from "#schemas/bootstrap/desktop_recording_bootstrap.ts";
import { HttpClientConfig } from "#schemas/bootstrap/http_client_config.ts";
import { STRICTEST_TRACKING_CONSENT } from "#services/analytics/consent/tracking_consent.ts";
import type { OfflineStatusSource } from "#services/offline_status/offline_status_store.ts";
import type { AppBootstrap } from "../bootstrap/app_bootstrap.ts";
import type { DynamicConfig } from "../dynamic_config/dynamic_config.ts";
import type { Flags } from "../flags/flags.ts";
import type { RemoteRoutes } from "../routes/remote_routes.ts";
import type { SessionController } from "../session/session_controller.ts";
import { LOCAL_PAGES, type RendererName } from "./local_pages.ts";

export interface ChromePageArgs {
  initialIsActive: boolean;
  initialIsHighColorContrast?: boolean;
  initialShowWindowControls?: boolean;
  /**
   * Besides entering the bootstrap, this decides in LocalRoutes whether the right-to-left file is
   * opened.
   */
  locale: string;
  tabHostId: string;
  titleBarHeight: number;
  windowControlsWidth?: number;
}

/**
 * The address is left out because the factory supplies it, so callers cannot pass a different one.
 */
export type OfflinePageArgs = Omit<DesktopOfflineFallbackBootstrap, "onlineCheckUrl">;

/**
 * The `mode` tells the variants apart and lets the switch below narrow the arguments. A talking
 * head needs no data of its own.
 */
export type RecordingPage =
  | ({ mode: "display-media-picker" } & DisplayMediaPickerBootstrap)
  | ({ mode: "mission-control" } & MissionControlBootstrap)
  | ({ mode: "overlay" } & OverlayBootstrap)
  | ({ mode: "permissions-prompt" } & PermissionsPromptBootstrap)
  | { mode: "talking-head" };

export type RecordingPageArgs = RecordingPage & { recordingSessionId: string };

/**
 * The two tab booleans are plain values, fixed when the factory is made. The session, flags and
 * theme are asked through methods and so give their current state for each page.
 */
export interface RendererBootstrapSources {
  appBootstrap: AppBootstrap;
  dynamicConfig: Pick<DynamicConfig, "getThemeSettings">;
  enableTabDiscardingIcon: boolean;
  enableTabMultiSelect: boolean;
  flags: Pick<Flags, "getExperimentsInfo">;
  offlineStatusStore: OfflineStatusSource;
  remoteRoutes: Pick<RemoteRoutes, "baseUrl" | "onlineCheckUrl" | "shortlinkUrlMatchers">;
  sessionController: Pick<SessionController, "getCurrentUserProfile" | "getDeviceId" | "getTrackingConsent">;
}

const EXPERIENCE = "DESKTOP_APP";
/**
 * Partial on purpose: a platform without an entry, such as linux, yields undefined, and the tab
 * bar's bootstrap refuses it.
 */
const TITLE_BAR_VARIANTS: Partial<Record<NodeJS.Platform, TitleBarVariant>> = {
  darwin: TitleBarVariant.MAC_OS,
  win32: TitleBarVariant.WINDOWS,
};

/** Fills in what the local pages start from, with the state of the moment at which each is opened. */
export class RendererBootstrapFactory {
  constructor(private readonly deps: RendererBootstrapSources & { platformName: NodeJS.Platform }) {}

  /**
   * The renderer's name only selects the error service, by way of LOCAL_PAGES: "desktop_chrome"
   * leads to the entry `desktopChrome`. The locale goes only into the analytics.
   */
  createBaseBootstrap(locale: string, rendererName: RendererName): RealBaseBootstrap {
    const { appBootstrap, offlineStatusStore, remoteRoutes } = this.deps;
    return RealBaseBootstrap.create({
      analyticsService: this.createAnalyticsBootstrap(locale),
      commit: "",
      errorService: appBootstrap.errorServices[LOCAL_PAGES[rendererName].errorService],
      httpService: HttpClientConfig.create({
        app: appBootstrap.clientAppName,
        serverRoot: remoteRoutes.baseUrl,
      }),
      initialOfflineStatus: offlineStatusStore.status,
      onlineCheckUrl: remoteRoutes.onlineCheckUrl,
      renderMode: RenderMode.CLIENT_FULL,
      runtime: Runtime.ELECTRON,
      serviceWorker2: { action: "RETAIN" },
      websocketService: { url: "" },
    });
  }

  createDesktopChromeV2Bootstrap(args: ChromePageArgs): DesktopChromeV2Bootstrap {
    const {
      appBootstrap,
      dynamicConfig,
      enableTabDiscardingIcon,
      enableTabMultiSelect,
      platformName,
      remoteRoutes,
    } = this.deps;
    const titleBarVariant = TITLE_BAR_VARIANTS[platformName];
    // Fails before anything is built, since the tab bar has no fitting title bar for such a
    // platform. The other pages do not depend on this table.
    if (!titleBarVariant) throw new Error(`Unsupported platform: ${platformName}`);

    // The arguments are spread first, so the application's own values below win over a property of
    // the same name. Without theme settings the gradient is undefined. The application menu is
    // enabled on Windows alone.
    return DesktopChromeV2Bootstrap.create({
      ...args,
      enableAppMenu: platformName === "win32",
      enableDemoMode: appBootstrap.enableDemoMode,
      enableTabDiscardingIcon,
      enableTabMultiSelect,
      serverBaseUrl: remoteRoutes.baseUrl,
      shortlinkUrlMatchers: remoteRoutes.shortlinkUrlMatchers,
      tabStripGradientStops: dynamicConfig.getThemeSettings()?.titleBarGradient,
      titleBarVariant,
    });
  }

  createDesktopOfflineFallbackBootstrap(args: OfflinePageArgs): DesktopOfflineFallbackBootstrap {
    // The address comes last so that it replaces one that slipped in with the arguments at run
    // time.
    return { ...args, onlineCheckUrl: this.deps.remoteRoutes.onlineCheckUrl };
  }

  createDesktopRecordingBootstrap(
    args: RecordingPageArgs,
    session: RecordingBootstrapSession | undefined,
  ): DesktopRecordingBootstrap {
    // The session is undefined while nobody is signed in, and the page is then opened without a
    // user.
    const common = { recordingSessionId: args.recordingSessionId, session };
    // The arguments are handed on whole, with `mode` and `recordingSessionId` still among them.
    // Serialization keeps just the fields that the bootstrap's message knows: for an overlay with
    // a limit of 60 seconds, only the 60 is left there.
    switch (args.mode) {
      case "display-media-picker":
        return { ...common, mode: "DISPLAY_MEDIA_PICKER", bootstrap: args };
      case "mission-control":
        return { ...common, mode: "MISSION_CONTROL", bootstrap: args };
      case "overlay":
        return { ...common, mode: "OVERLAY", bootstrap: args };
      case "permissions-prompt":
        return { ...common, mode: "PERMISSIONS_PROMPT", bootstrap: args };
      case "talking-head":
        // The other modes pass their arguments on, but this one has none beyond the common part,
        // so its bootstrap is empty.
        return { ...common, mode: "TALKING_HEAD", bootstrap: {} };
      default:
        // A new member of RecordingPage needs a case above; a mode without one throws here instead
        // of opening a page with no bootstrap.
        throw new UnhandledCaseError(args);
    }
  }

  private createAnalyticsBootstrap(locale: string): AnalyticsServiceBootstrap {
    const { appBootstrap, flags, sessionController } = this.deps;
    // A signed-out user has no profile, and spreading undefined adds nothing, so the events then
    // carry only the device, the experience and the locale. These three follow the profile and win
    // over its properties, which makes the page's locale the one reported. Until a consent is
    // known, the strictest one applies.
    return AnalyticsServiceBootstrap.create({
      impl: appBootstrap.enableDemoMode ? "NOOP" : "PRODUCT_ANALYTICS",
      appName: appBootstrap.clientAppName,
      disableIndexedDbUsageInElectron: true,
      eventProperties: {
        ...sessionController.getCurrentUserProfile(),
        deviceId: sessionController.getDeviceId(),
        experience: EXPERIENCE,
        locale,
      },
      experiments: flags.getExperimentsInfo(),
      initialConsent: sessionController.getTrackingConsent() ?? STRICTEST_TRACKING_CONSENT,
      userProperties: { experience: EXPERIENCE },
    });
  }
}
