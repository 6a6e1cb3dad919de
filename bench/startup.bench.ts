import { once } from "node:events";
import type { Application } from "#dev/driver/application.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { withApplication } from "./application.ts";
import { type Figure, median, time } from "./figure.ts";

const ROUNDS = 15;
const HOME_LOADED = "Application home tab loaded.";

/**
 * From the launch to a drawn tab bar and home tab. The floor is the bare shell opening as many views, one of them with
 * the same home page, and nothing else of ours. In the second line that view is empty too.
 */
export function measure(): Promise<Figure[]> {
  return withApplication({}, (app) =>
    withApplication({ program: "fixture" }, async (bare) => {
      const ours: number[] = [];
      const withHome: number[] = [];
      const empty: number[] = [];
      for (let round = 0; round < ROUNDS; round++) {
        ours.push(await time(() => launch(app)));
        const viewCount = await countViewsSoFar(app);
        await app.quit();
        withHome.push(await time(() => openViews(bare, viewCount, `${BASE_URL}/`)));
        await bare.quit();
        empty.push(await time(() => openViews(bare, viewCount)));
        await bare.quit();
      }
      const figure = { unit: "ms", ours: median(ours) };
      return [
        { ...figure, name: "startup", floor: median(withHome), budget: 1.2 },
        { ...figure, name: "startup by empty views", floor: median(empty), budget: 1.4 },
      ];
    }),
  );
}

async function launch(app: Application): Promise<void> {
  app.output = "";
  await app.start();
  await Promise.all([whenHomeRendered(app), whenTabBarRendered(app)]);
}

/** Listens instead of polling the log, whose pauses would count as start-up. */
async function whenHomeRendered(app: Application): Promise<void> {
  while (!app.output.includes(HOME_LOADED)) await once(app, "output");
}

function whenTabBarRendered(app: Application): Promise<void> {
  return app.evaluate(async ({ webContents }) => {
    const findBar = () =>
      webContents.getAllWebContents().find((contents) => contents.getURL().includes("desktop_chrome_v2"));
    while (!(await findBar()?.executeJavaScript("!!document.querySelector('[role=tab]')")))
      await new Promise((resolve) => setTimeout(resolve, 10));
  });
}

/** Ids count up, so the highest also counts the placeholder and others that have closed again. */
async function countViewsSoFar(app: Application): Promise<number> {
  return Math.max(...(await app.state()).contents.map(({ id }) => id));
}

/** Until the page in the first one has drawn its heading, if it has an address. */
async function openViews(bare: Application, count: number, url?: string): Promise<void> {
  await bare.start();
  await bare.evaluate(
    async ({ BaseWindow }, { count, url }) => {
      const window = new BaseWindow({ width: 800, height: 1000 });
      const views = Array.from({ length: count }, () =>
        fixtureApp.addView(window, window.getContentBounds()),
      );
      await Promise.all(
        views.map(({ webContents }, index) => webContents.loadURL((index === 0 && url) || "about:blank")),
      );
      while (url && !(await views[0]?.webContents.executeJavaScript("!!document.querySelector('h1')")))
        await new Promise((resolve) => setTimeout(resolve, 10));
    },
    { count, url },
  );
}
