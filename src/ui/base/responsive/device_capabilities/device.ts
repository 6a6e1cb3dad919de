const userAgentOf = (navigator?: Pick<Navigator, "userAgent">) => navigator?.userAgent ?? "";

export function isAndroid(navigator: Pick<Navigator, "userAgent"> = globalThis.navigator): boolean {
  return /android/i.test(userAgentOf(navigator));
}

export function isIOS(navigator: Pick<Navigator, "userAgent"> = globalThis.navigator): boolean {
  return /iphone|ipad/i.test(userAgentOf(navigator));
}

export function isMobileUserAgent(): boolean {
  return isIOS() || isAndroid();
}

/** Whether the device's main pointer is a finger. */
export function isTouchDevice(view: Window | undefined = globalThis.window): boolean {
  if (!view?.matchMedia) return false;
  return isAndroid(view.navigator) || view.matchMedia("(pointer:coarse), (-moz-touch-enabled:1)").matches;
}

/** Whether the page runs in the web view of the mobile editor. */
export function isPelkoEditorUserAgent(
  navigator: Pick<Navigator, "userAgent"> = globalThis.navigator,
): boolean {
  return userAgentOf(navigator).includes("pelkoeditor");
}
