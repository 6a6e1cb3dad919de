import { isRtl } from "#services/i18n/locales.ts";
import type { CreateWebContentsView } from "../window/create_windows.ts";
import type { TabView } from "./tab_view.ts";
import { TabViewOverlay } from "./tab_view_overlay.ts";

const FOLDER = "build_assets/page_preload";

/** A static page that stands in for the home page while that loads. */
export interface HomePreload {
  /** Relative to the application's folder. */
  filePath: string;
  backgroundColor?: string;
}

/** None for a user who is signed out: what follows then is the sign-in page, which looks nothing like it. */
export function getHomePreload(args: {
  enableDemoMode: boolean;
  hasAuthCredentials: boolean;
  locale: string;
}): HomePreload | undefined {
  if (args.enableDemoMode) return { filePath: `${FOLDER}/demo_home.html`, backgroundColor: "#FFFFFF" };
  if (!args.hasAuthCredentials) return undefined;
  return { filePath: `${FOLDER}/home.${isRtl(args.locale) ? "rtl" : "ltr"}.html` };
}

/** Lays the page over the home tab until that has rendered. */
export async function showHomePreload({
  backgroundColor,
  createWebContentsView,
  homePreload,
  homeTabView,
}: {
  backgroundColor: string;
  createWebContentsView: CreateWebContentsView;
  homePreload: HomePreload;
  homeTabView: Pick<TabView, "removeOverlay" | "setOverlay" | "whenInitialContentRenderCompleted">;
}): Promise<void> {
  const overlay = new TabViewOverlay(
    createWebContentsView({
      backgroundColor: homePreload.backgroundColor ?? backgroundColor,
      devTools: false,
    }),
  );
  homeTabView.setOverlay(overlay);
  try {
    const rendered = homeTabView.whenInitialContentRenderCompleted();
    await Promise.race([rendered, overlay.contents.loadFile(homePreload.filePath).then(() => rendered)]);
  } catch (error) {
    if (!overlay.contents.isDestroyed()) throw error;
  } finally {
    homeTabView.removeOverlay(overlay);
  }
}
