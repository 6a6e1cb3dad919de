const DISABLED_FEATURES = [
  // The browser's own interface, which nobody sees, would cost more than the application's pages.
  "WebUIOmniboxPopup",
  "WebUIOmniboxAimPopup",
  "WebUIOmniboxFullPopup",
  "InitialWebUI",
  "PreloadTopChromeWebUI",
  "OptimizationHints",
  "AutofillServerCommunication",
  "MediaRouter",
  "Translate",
  // Behaviour of the browser that a desktop shell does not have.
  "BackForwardCache",
  "HttpsUpgrades",
  "LocalNetworkAccessChecks",
  "PaintHolding",
  "ProcessPerSiteUpToMainFrameThreshold",
];

/** A browser that starts quickly: no interface of its own, no graphics card, and processes for pages only. */
export const LEAN_SWITCHES = [
  `--disable-features=${DISABLED_FEATURES.join(",")}`,
  "--disable-gpu",
  "--disable-software-rasterizer",
  "--enable-features=NetworkServiceInProcess2",
  "--font-render-hinting=none",
  "--in-process-gpu",
  "--no-unsandboxed-zygote",
  "--num-raster-threads=1",
];
