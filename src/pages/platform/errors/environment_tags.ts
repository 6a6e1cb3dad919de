import { isObject } from "#base/guards.ts";

/** The later pattern wins. */
const MOBILE_APP_VERSIONS = [/pelkoeditor\/(\d+\.\d+\.\d+)/, /com.pelko.editor\s\(version\/(\d+\.\d+\.\d+)/];
const WEB_VIEW_BRIDGES = ["Android", "Harmony"];

/** Where the page runs, for the cases in which that is not a window of the desktop application. */
export function environmentTags(page: Window): Record<string, string | undefined> {
  return {
    mobile_app_version: MOBILE_APP_VERSIONS.map(
      (pattern) => pattern.exec(page.navigator.userAgent)?.[1],
    ).findLast(Boolean),
    iframe: String(page !== page.top),
    webview: WEB_VIEW_BRIDGES.map((name) => pageLocationIn(Reflect.get(page, name))).find(Boolean),
  };
}

function pageLocationIn(bridge: unknown): string | undefined {
  const location: unknown =
    isObject(bridge) && typeof bridge.getPageLocation === "function" && bridge.getPageLocation();
  return typeof location === "string" ? location : undefined;
}
