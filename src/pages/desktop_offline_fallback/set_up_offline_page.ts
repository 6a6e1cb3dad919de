import { UnhandledCaseError } from "#base/preconditions.ts";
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
  const skeleton = createOfflineSkeleton(content);

  switch (services.type) {
    case "offline_fallback":
      skeleton.content = createNetworkErrorPage({ ...services, base, page });
      break;
    case "basic_auth":
      skeleton.content = createBasicAuthPage(services.basicAuthService);
      break;
    default:
      throw new UnhandledCaseError(services);
  }

  // The first render follows this function at once.
  setTimeout(() => void services.appHost.broadcastRenderComplete(), 0);
};
