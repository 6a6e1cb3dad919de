// The whole of home.ltr.html and home.rtl.html but their direction.

followColorScheme();
drawOutline();
signalReady();

function followColorScheme() {
  const prefersDark = matchMedia("(prefers-color-scheme: dark)");
  function apply() {
    document.body.classList.toggle("dark", prefersDark.matches);
    document.body.classList.toggle("light", !prefersDark.matches);
  }
  apply();
  prefersDark.addEventListener("change", apply);
}

function drawOutline() {
  const shapes = (count) => "<i></i>".repeat(count);
  const cards = `<section>${shapes(8)}</section>`;
  document.body.insertAdjacentHTML(
    "beforeend",
    `<header><i class="logo"></i><i class="search"></i><i class="avatar"></i></header>
    <nav><i class="button"></i>${shapes(4)}</nav>
    <main><i class="banner"></i>${cards}${cards}</main>`,
  );
}

/** Tells a native host that embeds this page, if there is one, that it can take down its own loading screen. */
function signalReady() {
  window.Android?.onWebPreloadReady?.();
  window.Harmony?.onWebPreloadReady?.();
  document.addEventListener("DOMContentLoaded", () => {
    window.webkit?.messageHandlers?.preloader?.postMessage({ action: "hideLoadingIndicator" });
  });
}
