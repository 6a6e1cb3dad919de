import type { PageSetup } from "#pages/platform/boot/render_page_root.tsx";
import type { DesktopOfflineFallbackBootstrap } from "#schemas/bootstrap/desktop_offline_fallback_bootstrap.ts";
import { createBasicAuthPage } from "./basic_auth/create_basic_auth_page.tsx";
import { createNetworkErrorPage } from "./network_error_panel/create_network_error_page.tsx";
import { createOfflinePageServices } from "./services/create_offline_page_services.ts";
import { createOfflineSkeleton } from "./skeleton/offline_skeleton.tsx";

/** The page has one view for its whole life: why a tab failed to load, or the login form of a protected server. */
export const setUpOfflinePage: PageSetup<DesktopOfflineFallbackBootstrap> = async (
  content,
  { base, page },
  { errorService },
) => {
  const services = await createOfflinePageServices({ baseBootstrap: base, errorService });
  createOfflineSkeleton(content, {
    content:
      services.type === "basic_auth"
        ? createBasicAuthPage(services.basicAuthService)
        : createNetworkErrorPage({ ...services, base, page }),
  });

  // The first render follows this function at once.
  setTimeout(() => void services.appHost.broadcastRenderComplete(), 0);
};
