/*
 * Starts the page: `renderPageRoot` gets a function that loads and deserializes the bootstrap, and
 * the setup function that builds the page from it.
 */
import { loadPageBootstraps } from "#pages/platform/boot/load_page_bootstraps.ts";
import { renderPageRoot } from "#pages/platform/boot/render_page_root.tsx";
import { DesktopOfflineFallbackBootstrap } from "#schemas/bootstrap/desktop_offline_fallback_bootstrap.ts";
import { setUpOfflinePage } from "./set_up_offline_page.ts";

void renderPageRoot(() => loadPageBootstraps(DesktopOfflineFallbackBootstrap.deserialize), setUpOfflinePage, {
  appName: "desktop_offline_fallback",
});
