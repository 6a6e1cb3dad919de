import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import type { Application } from "#dev/driver/application.ts";
import { homePage, openDesign } from "#e2e/app_shell/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { expectTabs } from "#e2e/tabs/workspace.ts";

const SERIES = 5;
const KILLS_PER_SERIES = 10;

/** The content of every store by its file's name, with those that were set aside as unreadable. */
function readStores({ folders: { userData } }: Application): Record<string, string> {
  const names = readdirSync(userData).filter((name) => /\.json(\.unreadable)?$/.test(name));
  return Object.fromEntries(names.map((name) => [name, readFileSync(join(userData, name), "latin1")]));
}

/** Zooms in and out without end. Each step rewrites the settings, and the process does little else. */
async function keepWriting(app: Application): Promise<void> {
  await app.waitFor(({ windows }) => windows.some(({ focused }) => focused));
  await app.menu("application", "View", "Interface Scale");
  await app.evaluate(({ BaseWindow, Menu }) => {
    const find = (menu: Electron.Menu | null | undefined, label: string) =>
      menu?.items.find((item) => item.label === label);
    const scale = find(find(Menu.getApplicationMenu(), "View")?.submenu, "Interface Scale")?.submenu;
    const steps = [find(scale, "Make Larger"), find(scale, "Reset to Default")];
    let count = 0;
    setInterval(() => steps[count++ % 2]?.click(undefined, BaseWindow.getFocusedWindow()));
  });
}

for (let series = 1; series <= SERIES; series++) {
  test(`killed while it writes, it starts again with its stores whole (series ${series})`, async ({
    launch,
  }) => {
    test.slow();
    const app = await launch();
    const readSettings = () => JSON.stringify(app.readFile("settings.json"));

    for (let starts = 1; starts <= KILLS_PER_SERIES; starts++) {
      await app.waitForLog("App initialized.", starts);
      const { app: installation, encryptionKeySettings } = JSON.parse(readSettings());
      await keepWriting(app);
      // The kill falls wherever the writing has got to by the time that we have seen it at work.
      const seen = new Set<string>();
      await expect.poll(() => seen.add(readSettings()).size, { intervals: [1] }).toBeGreaterThan(1);
      await app.kill();

      expect(app.readFile("settings.json")).toMatchObject({
        app: installation,
        encryptionKeySettings,
        interfaceScale: { zoomFactor: expect.any(Number) },
      });
      await app.start();
    }
    await app.waitForLog("App initialized.", KILLS_PER_SERIES + 1);
    expect(Object.keys(readStores(app)).filter((name) => name.endsWith(".unreadable"))).toEqual([]);
  });
}

test("on a full disk the launch ends with its reason, and the stores stay as they were", async ({ app }) => {
  await homePage(app);
  await openDesign(app, "DSpringDeck");
  await expectTabs(app, "Home, [Spring launch]");
  await app.quit();
  const stores = readStores(app);

  await app.start({
    env: { NODE_OPTIONS: `--require ${JSON.stringify(join(import.meta.dirname, "full_disk.cjs"))}` },
  });

  await expect.poll(() => app.isRunning).toBe(false);
  expect((await app.process.ended).code).toBe(1);
  expect(app.log()).toMatch(/exiting app with non zero status code\..*no space left on device/s);
  expect(readStores(app)).toEqual(stores);

  await app.start({ env: {} });
  await expectTabs(app, "Home, [Spring launch]");
});
