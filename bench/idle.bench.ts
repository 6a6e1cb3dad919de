import { setTimeout as delay } from "node:timers/promises";
import { withApplication } from "./application.ts";
import type { Figure } from "./figure.ts";

const TAB_COUNT = 10;
const SETTLING_MS = 10_000;
const WATCHED_MS = 15_000;

/** The processor time that the main process takes while ten tabs are left alone, as a share of one core. */
export function measure(): Promise<Figure[]> {
  return withApplication({}, async (app) => {
    await app.start();
    for (let index = 0; index < TAB_COUNT; index++) {
      const id = `DIdleTab00${index}`;
      await app.openLink(`pelko://url/design/${id}/edit`);
      await app.waitFor(({ contents }) => contents.some(({ url }) => url.includes(id)));
    }
    await delay(SETTLING_MS);

    const readCpuMs = () => app.evaluate(() => (process.cpuUsage().user + process.cpuUsage().system) / 1000);
    const before = await readCpuMs();
    await delay(WATCHED_MS);
    const ours = (((await readCpuMs()) - before) / WATCHED_MS) * 100;
    return [{ name: "idle", unit: "%", ours, floor: 1, budget: 1 }];
  });
}
