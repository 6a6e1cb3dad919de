/*
 * Assembles the page at startup: services first, then the skeleton, then the features that fill
 * its slots, and last the handlers through which the host calls in. The skeleton store is the
 * meeting point, since features and handlers change the title bar by updating it. Features that
 * need an optional client or page setting are skipped when it is absent.
 */
import type { PageSetup } from "#pages/platform/boot/render_page_root.tsx";
import {
  GuestAppChromeServiceHandler,
  GuestAppStoreServiceHandler,
} from "#pages/platform/host/guest_handlers.ts";
import type { DesktopChromeV2Bootstrap } from "#schemas/bootstrap/desktop_chrome_v2_bootstrap.ts";
import { GuestAppChromeService } from "#schemas/host_services/app/app_chrome.ts";
import { GuestAppStoreService } from "#schemas/host_services/app/app_store.ts";
import { GuestMenuBarService } from "#schemas/host_services/desktop/menu_bar.ts";
import { GuestDownloadService } from "#schemas/host_services/files/download.ts";
import { GuestTabManagementService } from "#schemas/host_services/tabs/tab_management.ts";
import { registerGuestService } from "#services/host_rpc/service_definition.ts";
import { lazyCreateTabMenu } from "./create_menu/lazy_create_tab_menu.tsx";
import { setupDownloads } from "./downloads/setup_downloads.tsx";
import { setupMenuBar } from "./menu_bar/setup_menu_bar.tsx";
import { createRateAppPrompt } from "./rate_app/rate_app_prompt.tsx";
import { createChromeServices } from "./services/create_chrome_services.ts";
import { reportOfflineStatus } from "./services/offline_status_report.ts";
import { createAppSkeleton } from "./skeleton/create_app_skeleton.tsx";
import { titleBarGradientCss } from "./skeleton/title_bar_gradient.ts";
import { createWindowControlsSpacer } from "./skeleton/window_controls_spacer.tsx";
import { createTabStrip } from "./tab_strip/create_tab_strip.tsx";
import { setupUpdatePrompt } from "./update/setup_update_prompt.tsx";

/** Builds the title bar from its features, and then lets the host drive it. */
export const setUpWindowChrome: PageSetup<DesktopChromeV2Bootstrap> = async (
  content,
  { base, page },
  { errorService, tracerProvider },
) => {
  const serverHostname = new URL(page.serverBaseUrl).hostname;
  // The only await in this function. Once the services exist, the rest runs in one go, so no host
  // call can land between the steps below.
  const services = await createChromeServices({ baseBootstrap: base, errorService });
  const { appUpdateClient, menuBarClient, offlineStatusClient, rpcServiceRegistry } = services;

  const { skeleton, overlay, showModal } = createAppSkeleton({ ...services, ...page, content });
  // Undefined in two cases: the host offers no menu service, or the page shows no menu button.
  // Either way nothing is registered for it further down.
  const menuBarHandler =
    menuBarClient && setupMenuBar({ enableAppMenu: page.enableAppMenu, menuBarClient, skeleton });
  if (offlineStatusClient) reportOfflineStatus(services.offlineStatusStore, offlineStatusClient);
  // Without a title bar variant there is no spacer, and the visibility callback given to the
  // handler below is undefined.
  const spacer =
    page.titleBarVariant &&
    createWindowControlsSpacer({
      initialShowWindowControls: page.initialShowWindowControls,
      skeleton,
      titleBarVariant: page.titleBarVariant,
      windowControlsWidth: page.windowControlsWidth,
    });

  const tabStrip = createTabStrip({
    ...services,
    createTabMenu: lazyCreateTabMenu({ ...services, ...page, serverHostname, tracerProvider }),
    enableTabDiscardingIcon: page.enableTabDiscardingIcon,
    enableTabMultiSelect: page.enableTabMultiSelect,
    // A function and not a value, because isActive changes whenever the host reports it and the
    // tab strip must read the current one.
    isWindowActive: () => skeleton.isActive,
    overlay,
    tabHostId: page.tabHostId,
  });
  // Only the view goes into the skeleton; the strip's handler is kept for registration.
  skeleton.update({ tabStrip: tabStrip.view });

  const appStoreHandler = new GuestAppStoreServiceHandler(createRateAppPrompt({ ...services, showModal }));
  if (appUpdateClient) setupUpdatePrompt({ appUpdateClient, showModal, skeleton });
  const downloadHandler = setupDownloads({ showModal });
  // Each callback writes to the skeleton store, whose fields are observable, so the title bar
  // renders again without further wiring. The spacer's setVisible is handed over as a bare
  // function and cannot count on being called on the spacer.
  const appChromeHandler = new GuestAppChromeServiceHandler({
    setIsActive: (isActive) => skeleton.update({ isActive }),
    setHighColorContrast: (isHighColorContrast) => skeleton.update({ isHighColorContrast }),
    // Converted to CSS here, since the store keeps the gradient as a finished string.
    setTitleBarGradient: (stops) => skeleton.update({ titleBarGradient: titleBarGradientCss(stops) }),
    setWindowControlsSpacingVisibility: spacer?.setVisible,
  });

  // Registration waits until every handler has been built, so a call from the host finds the
  // skeleton and its features in place. Keep new features above this point.
  registerGuestService(rpcServiceRegistry, GuestAppChromeService, appChromeHandler);
  registerGuestService(rpcServiceRegistry, GuestAppStoreService, appStoreHandler);
  if (menuBarHandler) registerGuestService(rpcServiceRegistry, GuestMenuBarService, menuBarHandler);
  registerGuestService(rpcServiceRegistry, GuestTabManagementService, tabStrip.handler);
  registerGuestService(rpcServiceRegistry, GuestDownloadService, downloadHandler);

  // The first render follows this function at once. The host holds its calls back until it hears of it.
  setTimeout(() => void services.appHost.broadcastRenderComplete(), 0);
};
