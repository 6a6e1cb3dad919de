import { randomUUID } from "node:crypto";
import type { Application } from "#dev/driver/application.ts";
import { BASE_URL } from "#dev/service/service.ts";
import type { Wire } from "#dev/service/web/bridge/connection.ts";
import type { MenuItemState } from "#dev/shell/control/state.ts";
import { expect, test } from "#e2e/fixtures.ts";

type Method = `${string}.${string}`;

export const DESIGNS = ["DSpringDeck", "DNightSky01", "DFlowerFair"] as const;

export function describeOnEachPlatform(body: (platform: "darwin" | "win32") => void): void {
  for (const platform of ["darwin", "win32"] as const) {
    test.describe(platform, () => {
      test.use({ appOptions: { platform } });
      body(platform);
    });
  }
}

export async function homePage(app: Application) {
  await app.waitForLog("Application home tab loaded.");
  return app.page(({ url }) => url === `${BASE_URL}/`);
}

export async function openDesign(app: Application, id: string) {
  await app.openLink(`pelko://url/design/${id}/edit`);
  return app.page(`/design/${id}/edit`);
}

/** The path of the tab that is on top in the window with the focus. */
export async function expectFrontTab(app: Application, path: string): Promise<void> {
  const frontUrl = async () =>
    (await app.state()).windows
      .find(({ focused }) => focused)
      ?.views.findLast(({ url, visible }) => visible && url.startsWith(BASE_URL))?.url;
  await expect.poll(async () => URL.parse((await frontUrl()) ?? "")?.pathname).toBe(path);
}

/** Makes a call arrive at the host as if a local page had made it, in its wire form. */
async function callAsPage(app: Application, contentsId: number, method: Method, data: Wire): Promise<void> {
  const [service, name] = method.split(".");
  const envelope = { "A?": "K", a: randomUUID(), b: service, c: name, d: "data", data };
  await app.evaluate(
    ({ webContents }, call) =>
      void webContents.fromId(call.contentsId)?.emit("ipc-message", {}, "ElectronMessageBus", call.envelope),
    { contentsId, envelope },
  );
}

export async function callAsTabBar(app: Application, method: Method, data: Wire): Promise<void> {
  const { id } = await app.waitFor(({ windows }) =>
    windows.find(({ focused }) => focused)?.views.find(({ url }) => url.includes("desktop_chrome_v2")),
  );
  await callAsPage(app, id, method, data);
}

/** The application's menu: the menu bar on macOS, and on Windows what the tab bar has the host pop up. */
async function openAppMenu(app: Application): Promise<"application" | "popup"> {
  if (app.platform === "darwin") return "application";
  await app.call("closePopupMenu");
  await callAsTabBar(app, "MenuBarService.notifyMenuBarButtonClicked", { A: { A: 100, B: 40 } });
  return "popup";
}

export async function chooseFromAppMenu(app: Application, ...path: [string, ...string[]]): Promise<void> {
  await app.chooseMenuItem(await openAppMenu(app), ...path);
}

/** The labels of a submenu. Disabled ones are in parentheses. */
export async function readAppMenu(app: Application, ...path: string[]): Promise<string[]> {
  const items: readonly MenuItemState[] = await app.menu(await openAppMenu(app), ...path);
  return items
    .filter(({ type }) => type !== "separator")
    .map(({ enabled, label }) => (enabled ? label : `(${label})`));
}
