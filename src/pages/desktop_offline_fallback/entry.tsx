import { loadPageBootstraps } from "#pages/platform/boot/load_page_bootstraps.ts";
import { renderPageRoot } from "#pages/platform/boot/render_page_root.tsx";
import { DesktopOfflineFallbackBootstrap } from "#schemas/bootstrap/desktop_offline_fallback_bootstrap.ts";
import { ThemeRoot } from "#ui/base/root_container/theme_root.tsx";

void renderPageRoot(
  () => loadPageBootstraps(DesktopOfflineFallbackBootstrap.deserialize),
  (content) => content.set(() => <ThemeRoot appearance="classicAdaptive" />),
  { appName: "desktop_offline_fallback" },
);
