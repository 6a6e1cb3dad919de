import type { Application } from "#dev/driver/application.ts";
import { BASE_URL } from "#dev/service/service.ts";
import type { MenuItemState } from "#dev/shell/control/state.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { CHROME_PAGE } from "#e2e/tab_bar.ts";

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

/** On Windows, in the tab bar of the window with the focus. */
export async function appMenuButton(app: Application) {
  const { id } = await app.waitFor(({ windows }) =>
    windows.find(({ focused }) => focused)?.views.find(({ url }) => url.includes(CHROME_PAGE)),
  );
  return (await app.page(id)).getByRole("button", { name: "App menu" });
}

/** The application's menu: the menu bar on macOS, and on Windows what the tab bar has the host pop up. */
const appMenuOf = ({ platform }: Application) => (platform === "darwin" ? "application" : "popup");

async function popUpAppMenu(app: Application): Promise<void> {
  await app.call("closePopupMenu");
  // Menus are read in polls, where waiting for the button to come to rest each time would add up.
  await (await appMenuButton(app)).dispatchEvent("click");
}

export async function chooseFromAppMenu(app: Application, ...path: [string, ...string[]]): Promise<void> {
  // A menu that has popped up does not change, so it is opened anew until the item is enabled.
  await expect.poll(() => readAppMenu(app, ...path.slice(0, -1))).toContain(path.at(-1));
  await app.chooseMenuItem(appMenuOf(app), ...path);
}

/** The labels of a submenu. Disabled ones are in parentheses. */
export async function readAppMenu(app: Application, ...path: string[]): Promise<string[]> {
  if (app.platform === "win32") await popUpAppMenu(app);
  const items: readonly MenuItemState[] = await app.menu(appMenuOf(app), ...path);
  return items
    .filter(({ type }) => type !== "separator")
    .map(({ enabled, label }) => (enabled ? label : `(${label})`));
}
