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

export const DISABLE_FEATURES_SWITCH = `--disable-features=${DISABLED_FEATURES.join(",")}`;
