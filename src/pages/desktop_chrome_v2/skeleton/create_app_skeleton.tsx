/*
 * Puts together the frame of the page: the store for the title bar's state, the overlay that
 * raises the page, and the view that gets both. The view, the dialogs and the caller all work with
 * the same two objects, so what one of them holds or changes counts for the others.
 */
import type { PageContent } from "#pages/platform/boot/render_page_root.tsx";
import {
  type DesktopChromeV2Bootstrap,
  TitleBarVariant,
} from "#schemas/bootstrap/desktop_chrome_v2_bootstrap.ts";
import type { ChromeServices } from "../services/chrome_services.ts";
import { AppSkeletonStore } from "./app_skeleton_store.ts";
import { AppSkeletonView } from "./app_skeleton_view.tsx";
import { ChromeOverlay } from "./chrome_overlay.ts";
import { createShowModal } from "./show_modal.tsx";
import { titleBarGradientCss } from "./title_bar_gradient.ts";

interface AppSkeletonDeps
  extends Pick<ChromeServices, "appChromeClient">,
    Pick<
      DesktopChromeV2Bootstrap,
      | "initialIsActive"
      | "initialIsHighColorContrast"
      | "tabStripGradientStops"
      | "titleBarHeight"
      | "titleBarVariant"
    > {
  content: PageContent;
}

/** Makes the empty title bar the page's content. */
export function createAppSkeleton({ appChromeClient, content, ...page }: AppSkeletonDeps) {
  const skeleton = new AppSkeletonStore(
    page.initialIsActive,
    page.initialIsHighColorContrast ?? false,
    titleBarGradientCss(page.tabStripGradientStops),
  );
  // Holders are counted per instance, so a second overlay on this page could lower it while this
  // one still holds it up.
  const overlay = new ChromeOverlay(appChromeClient);

  content.set(() => (
    <AppSkeletonView
      skeleton={skeleton}
      overlay={overlay}
      tabStripSize={page.titleBarVariant === TitleBarVariant.MAC_OS ? "smaller" : "bigger"}
      titleBarHeight={page.titleBarHeight}
      onTitleBarDoubleClick={() => void appChromeClient.notifyTitleBarDoubleClicked?.()}
    />
  ));
  return { skeleton, overlay, showModal: createShowModal(skeleton, overlay) };
}
