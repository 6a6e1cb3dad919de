// Tells a native host that embeds this page, if there is one, that it can take down its own loading screen.
window.Android?.onWebPreloadReady?.();
window.Harmony?.onWebPreloadReady?.();
document.addEventListener("DOMContentLoaded", () => {
  window.webkit?.messageHandlers?.preloader?.postMessage({ action: "hideLoadingIndicator" });
});
