import type { ComponentType } from "react";
import { installOfflineStatusStore } from "#pages/platform/http/install_offline_status_store.ts";
import type { DesktopOfflineFallbackBootstrap } from "#schemas/bootstrap/desktop_offline_fallback_bootstrap.ts";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import type { PageBootstrap } from "#services/bootstrap/read_page_bootstrap.ts";
import type { FallbackServices } from "../services/offline_page_services.ts";
import { LoadErrorPanel, OfflinePanel } from "./network_error_panel.tsx";
import { watchOnlineAndReload } from "./watch_online_and_reload.ts";

const CONTACT_SUPPORT_PATH = "/help/get-in-touch/contact-support/";

/** A failure of the network passes, so the page waits for that. For any other it points to support. */
export function createNetworkErrorPage({
  appHost,
  externalNavigation,
  base,
  page,
}: FallbackServices & PageBootstrap<DesktopOfflineFallbackBootstrap>): ComponentType {
  const panel = { errorDescription: page.errorDescription, onReload: () => void appHost.reload() };

  if (page.isTransientNetworkError) {
    const initialStatus = base.initialOfflineStatus ?? OfflineStatus.OFFLINE;
    const store = installOfflineStatusStore(page.onlineCheckUrl, initialStatus);
    watchOnlineAndReload(appHost, store);
    // The application may not have noticed the outage yet. Once that has passed, a store that had not either would
    // see no change.
    if (initialStatus === OfflineStatus.ONLINE) void store.checkStatus();
    return () => <OfflinePanel {...panel} />;
  }

  const serverRoot = (base.mode === "REAL" && base.httpService.serverRoot) || location.href;
  const supportLink = externalNavigation.navigateToExternalUriAction({
    url: new URL(CONTACT_SUPPORT_PATH, serverRoot),
  });
  return () => <LoadErrorPanel {...panel} supportLink={supportLink} />;
}
