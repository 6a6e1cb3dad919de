// Runs in every document, in the page's own world, and makes the browser behave as a desktop shell does.
import { holdFramesWhileCovered } from "./animation_frames.ts";
import { receiveExposedApis } from "./context_bridge.ts";
import { redirectCustomSchemes } from "./custom_schemes.ts";
import { tell, world } from "./link.ts";
import type { WindowOpenRequest } from "./messages.ts";
import { guardPermissions } from "./permissions.ts";

/** By the policy of a page that declares none: plain addresses and other programs hear of no secure page. */
function referrerFor({ origin, protocol }: URL, features: string): string {
  if (location.protocol !== "https:" || protocol !== "https:" || features.includes("noreferrer")) return "";
  return origin === location.origin ? location.href : `${location.origin}/`;
}

function askBeforeOpeningWindows(): void {
  const { open, prompt } = window;
  window.open = (url, frameName = "", features = "") => {
    if (["_self", "_parent", "_top"].includes(frameName)) return open(url, frameName, features);
    const target = new URL(url || "about:blank", document.baseURI);
    const request: WindowOpenRequest = {
      url: target.href,
      frameName: frameName === "_blank" ? "" : frameName,
      features,
      referrer: referrerFor(target, features),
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
if (window === top && world.platform === "win32") holdFramesWhileCovered();
// The protocol can override this too, but that is lost in pages that open while a test is attached.
Object.defineProperty(navigator, "platform", { value: world.platform === "darwin" ? "MacIntel" : "Win32" });
Object.defineProperty(navigator, "windowControlsOverlay", {
  value: Object.assign(new EventTarget(), {
    visible: true,
    getTitlebarAreaRect: () => new DOMRect(0, 0, innerWidth - world.windowControlsWidth, 40),
  }),
});
