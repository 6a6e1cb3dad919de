/*
 * Starts the page by giving renderPageRoot a bootstrap loader and the function that sets up the
 * window; the resulting promise is deliberately not awaited.
 */
import { loadPageBootstraps } from "#pages/platform/boot/load_page_bootstraps.ts";
import { renderPageRoot } from "#pages/platform/boot/render_page_root.tsx";
import { DesktopChromeV2Bootstrap } from "#schemas/bootstrap/desktop_chrome_v2_bootstrap.ts";
import { setUpWindowChrome } from "./set_up_window_chrome.ts";

void renderPageRoot(() => loadPageBootstraps(DesktopChromeV2Bootstrap.deserialize), setUpWindowChrome, {
  appName: "desktop_chrome",
});
