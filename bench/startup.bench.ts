import { once } from "node:events";
import type { Application } from "#dev/driver/application.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { withApplication } from "./application.ts";
import { type Figure, median, time } from "./figure.ts";

const ROUNDS = 15;
const HOME_LOADED = "Application home tab loaded.";

/**
 * From the launch to a drawn tab bar and home tab. The floor is the bare shell with the same home page and nothing
 * else of ours. The second one is the bare shell opening as many empty views as the application does.
 */
export function measure(): Promise<Figure[]> {
  return withApplication({}, (app) =>
    withApplication({ program: "fixture" }, async (bare) => {
      const ours: number[] = [];
      const bareHome: number[] = [];
      const emptyViews: number[] = [];
      for (let round = 0; round < ROUNDS; round++) {
        ours.push(await time(() => launch(app)));
        const viewCount = await countViewsSoFar(app);
        await app.quit();
        bareHome.push(await time(() => openHome(bare)));
        await bare.quit();
        emptyViews.push(await time(() => openEmptyViews(bare, viewCount)));
        await bare.quit();
      }
      const figure = { unit: "ms", ours: median(ours) };
      return [
        { ...figure, name: "startup", floor: median(bareHome), budget: 1.2 },
        { ...figure, name: "startup, by empty views", floor: median(emptyViews), budget: 1.4 },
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

async function openHome(bare: Application): Promise<void> {
  await bare.start();
  await bare.evaluate(async (_, url) => {
    const { contents } = fixtureApp.open();
    await contents.loadURL(url);
    while (!(await contents.executeJavaScript("!!document.querySelector('h1')")))
      await new Promise((resolve) => setTimeout(resolve, 10));
  }, `${BASE_URL}/`);
}

async function openEmptyViews(bare: Application, count: number): Promise<void> {
  await bare.start();
  await bare.evaluate(async ({ BaseWindow }, count) => {
    const window = new BaseWindow({ width: 800, height: 1000 });
    const views = Array.from({ length: count }, () => fixtureApp.addView(window, window.getContentBounds()));
    await Promise.all(views.map(({ webContents }) => webContents.loadURL("about:blank")));
  }, count);
}
