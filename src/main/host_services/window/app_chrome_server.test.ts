/*
 * Checks which window methods a title bar double click calls, given a platform, a stored setting
 * and whether the window is maximised. The helper builds a server around a fake window whose
 * methods write their own names into a list, and returns that list. An empty list therefore means
 * that the window was left alone.
 */
import { expect, it, vi } from "vitest";
import { createAppChromeServer } from "./app_chrome_server.ts";

function doubleClick(name: NodeJS.Platform, setting: string, isMaximized = false): string[] {
  const calls: string[] = [];
  const record = (call: string) => () => void calls.push(call);
  const window = {
    hide: record("hide"),
    isMaximized: () => isMaximized,
    maximize: record("maximize"),
    minimize: record("minimize"),
    setWindowChromeDisplayMode: record("mode"),
    show: record("show"),
    unmaximize: record("unmaximize"),
  };
  const systemPreferences = { getUserDefault: vi.fn().mockReturnValue(setting) };
  void createAppChromeServer({
    platform: { name },
    systemPreferences,
    tabHost: { window },
  }).notifyTitleBarDoubleClicked?.({});
  return calls;
}

it.each([
  ["darwin", "", false, ["maximize"]],
  ["darwin", "Maximize", true, ["unmaximize"]],
  ["darwin", "Fill", false, ["maximize"]],
  ["darwin", "Minimize", false, ["minimize"]],
  ["darwin", "None", false, []],
  ["win32", "Maximize", false, []],
] as const)(
  "on %s set to %j (maximised: %s), a double click calls %j",
  (platform, setting, isMaximized, calls) => {
    expect(doubleClick(platform, setting, isMaximized)).toEqual(calls);
  },
);

// The setting is read at the click and not when the server is made, so the error comes out of the
// notification itself.
it("refuses a setting that it does not know", () => {
  expect(() => doubleClick("darwin", "Roll")).toThrow("Unrecognised `AppleActionOnDoubleClick`: Roll");
});
