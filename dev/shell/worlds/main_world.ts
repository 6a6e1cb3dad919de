// Runs in every document, in the page's own world, and makes the browser behave as a desktop shell does.
import { receiveExposedApis } from "./context_bridge.ts";
import { redirectCustomSchemes } from "./custom_schemes.ts";
import { tell, world } from "./link.ts";
import type { WindowOpenRequest } from "./messages.ts";
import { guardPermissions } from "./permissions.ts";

function askBeforeOpeningWindows(): void {
  const { open, prompt } = window;
  window.open = (url, frameName = "", features = "") => {
    if (["_self", "_parent", "_top"].includes(frameName)) return open(url, frameName, features);
    const request: WindowOpenRequest = {
      url: url ? new URL(url, document.baseURI).href : "about:blank",
      frameName: frameName === "_blank" ? "" : frameName,
      features,
    };
    // A prompt is the one way to wait for the shell without leaving this call.
    return prompt(world.secret, JSON.stringify(request)) === null ? null : open(url, frameName, features);
  };
}

receiveExposedApis();
// Libraries take `fetch` from a blank frame and then remove the frame, which only the browser's own survives.
if (window === top || location.href !== "about:blank") redirectCustomSchemes();
guardPermissions();
askBeforeOpeningWindows();
if (window === top) window.close = () => tell({ kind: "close" });
// The protocol can override this too, but that is lost in pages that open while a test is attached.
Object.defineProperty(navigator, "platform", { value: world.platform === "darwin" ? "MacIntel" : "Win32" });
Object.defineProperty(navigator, "windowControlsOverlay", {
  value: Object.assign(new EventTarget(), {
    visible: true,
    getTitlebarAreaRect: () => new DOMRect(0, 0, innerWidth - world.windowControlsWidth, 40),
  }),
});
