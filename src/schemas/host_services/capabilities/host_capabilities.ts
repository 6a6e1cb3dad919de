// This module reaches every format of the bridge. Pages don't import it: see `createCapabilitiesMessage`.
import type * as Proto from "#base/proto/proto.ts";
import { AppChromeService } from "../app/app_chrome.ts";
import { AppHostService } from "../app/app_host.ts";
import { AppSettingsService } from "../app/app_settings.ts";
import { AppStoreService } from "../app/app_store.ts";
import { AppUpdateService } from "../app/app_update.ts";
import { DemoService } from "../app/demo.ts";
import { HostFlagsService } from "../app/host_flags.ts";
import { OfflineStatusService } from "../app/offline_status.ts";
import { AuthSuccessService } from "../auth/auth_success.ts";
import { BasicAuthService } from "../auth/basic_auth.ts";
import { ExternalAppConfigService } from "../auth/external_app_config.ts";
import { ExternalBrowserAuthService } from "../auth/external_browser_auth.ts";
import { HostOauthService } from "../auth/host_oauth.ts";
import { SessionService } from "../auth/session.ts";
import { SsoService } from "../auth/sso.ts";
import type { Server } from "../declaration.ts";
import { MenuBarService } from "../desktop/menu_bar.ts";
import { NotificationService } from "../desktop/notification.ts";
import { ThemeService } from "../desktop/theme.ts";
import { WindowManagementService } from "../desktop/window_management.ts";
import { AnalyticsService } from "../diagnostics/analytics.ts";
import { EchoService } from "../diagnostics/echo.ts";
import { PerformanceService } from "../diagnostics/performance.ts";
import { LocalExportService } from "../export/local_export.ts";
import { LocalRendererService } from "../export/local_renderer.ts";
import { DownloadService } from "../files/download.ts";
import { FileDropService } from "../files/file_drop.ts";
import { BaseNavigationService } from "../navigation/base_navigation.ts";
import { ExternalNavigationService } from "../navigation/external_navigation.ts";
import { otherHostsCapabilityFields } from "../other_hosts/capability_fields.ts";
import { ExternalPaymentService } from "../payment/external_payment.ts";
import { RecordingService } from "../recording/recording.ts";
import { RecordingControlsService } from "../recording/recording_controls.ts";
import { ContentNotificationService } from "../tabs/content_notification.ts";
import { TabManagementService } from "../tabs/tab_management.ts";
import { createCapabilitiesMessage, declareHostCapabilitiesService } from "./capabilities_service.ts";

/** Every service that this host can offer a page. */
export const HOST_SERVICES = [
  AnalyticsService,
  AppChromeService,
  AppHostService,
  AppSettingsService,
  AppStoreService,
  AppUpdateService,
  AuthSuccessService,
  BaseNavigationService,
  BasicAuthService,
  ContentNotificationService,
  DemoService,
  DownloadService,
  EchoService,
  ExternalAppConfigService,
  ExternalBrowserAuthService,
  ExternalNavigationService,
  ExternalPaymentService,
  FileDropService,
  HostFlagsService,
  HostOauthService,
  LocalExportService,
  LocalRendererService,
  MenuBarService,
  NotificationService,
  OfflineStatusService,
  PerformanceService,
  RecordingControlsService,
  RecordingService,
  SessionService,
  SsoService,
  TabManagementService,
  ThemeService,
  WindowManagementService,
] as const;

/** The servers that one page is offered, under the keys of their services. */
export type HostServiceServers = {
  /**
   * Files each server under its service's key, so that `SsoService` gives `sso?: Server<typeof
   * SsoService>`. The `?` falls on `appHost` too, but the intersection with the second type makes
   * that one required again. This needs literal key types: a key typed as plain `string` would
   * turn the members into an index signature.
   */
  readonly [S in (typeof HOST_SERVICES)[number] as S["key"]]?: Server<S>;
} & { readonly appHost: Server<typeof AppHostService> };

/**
 * Each entry of `HOST_SERVICES` becomes a field named by its `key` and numbered by its `tag`:
 * `SsoService` is the optional field `sso`, number 32. The fields of other hosts are spread in
 * after these, so a key that both use would silently replace the service's field, and the required
 * `appHost` comes last and wins over both. The static type is worked out from `HOST_SERVICES`
 * alone and does not show the other hosts' fields.
 */
export const HostCapabilities = createCapabilitiesMessage(HOST_SERVICES, otherHostsCapabilityFields);
export type HostCapabilities = Proto.Infer<typeof HostCapabilities>;

/**
 * Has no `key` or `tag`, and so no field in the record that it returns: a page must know this
 * service beforehand to learn of the others. The record travels in the `services` field of the
 * answer. A page may read it with a narrower format, so the numbers must stay the same on both
 * sides: an optional service under a changed number would be skipped as unknown and look as if it
 * were not offered.
 */
export const HostCapabilitiesService = declareHostCapabilitiesService(HostCapabilities);
