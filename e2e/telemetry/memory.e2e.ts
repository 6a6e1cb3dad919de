/*
 * Three designs are opened and left idle, then memory pressure is switched on and off while the
 * application's clock is moved in steps of five seconds. After each phase `livePages` tells which
 * tabs still have a page.
 */
import type { Application } from "#dev/driver/application.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { expect, test } from "#e2e/fixtures.ts";

const DESIGNS = ["DSpringDeck", "DNightSky01", "DLastOpened"];

/**
 * Names pages by their design: "/design/DNightSky01/edit" has the id at index 2 of its parts,
 * while "/" has nothing there and becomes "home". Paths that begin with "/_" are left out.
 */
async function livePages(app: Application): Promise<string[]> {
  const paths = (await app.state()).contents
    .filter(({ url }) => url.startsWith(BASE_URL))
    .map(({ url }) => new URL(url).pathname);
  return paths.filter((path) => !path.startsWith("/_")).map((path) => path.split("/")[2] ?? "home");
}

test("critical memory pressure discards one long-idle tab every five seconds, until it ends", async ({
  launch,
}) => {
  const dynamicConfig = {
    tabMemoryReporterSettings: { periodicCheckTimeout: 60_000, thresholdMemoryChangePercent: 10 },
  };
  const app = await launch({ files: { "settings.json": { dynamicConfig } } });
  for (const id of DESIGNS) {
    await app.openLink(`pelko://url/design/${id}/edit`);
    await (await app.page(id)).getByLabel("Headline").waitFor();
  }
  await app.advanceClock(10 * 60_000);

  await app.setSystem({ memoryPressure: "critical" });
  await app.advanceClock(5000);
  // The clock also runs by itself, so the pressure ends before anything is waited for.
  await app.setSystem({ memoryPressure: "normal" });
  await expect.poll(() => livePages(app)).toEqual(["home", ...DESIGNS.slice(1)]);

  await app.waitForLog("urgent tab discarding has stopped");
  // Another full step without pressure must not discard anything.
  await app.advanceClock(5000);
  expect(await livePages(app)).toEqual(["home", ...DESIGNS.slice(1)]);

  await app.setSystem({ memoryPressure: "critical" });
  // Three steps for two remaining designs: the one opened last has to outlive them.
  for (let tick = 0; tick < DESIGNS.length; tick++) await app.advanceClock(5000);
  await expect.poll(() => livePages(app)).toEqual(["home", "DLastOpened"]);
});
