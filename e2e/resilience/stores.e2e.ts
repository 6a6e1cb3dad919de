/*
 * Puts the stores through a file system that fails on purpose and checks what is left on disk. The
 * first group of tests kills the process during one store write after another in the same profile,
 * then starts it without a fault and looks for damage. The last test takes one installation
 * through a full disk, a read-only one and busy settings, comparing each result with a snapshot
 * from a clean quit. The fault travels in the environment of each start, and readStores supplies
 * the contents to compare.
 */
import { existsSync, readdirSync, readFileSync, rmSync } from "node:fs";
import { join } from "node:path";
import type { Application } from "#dev/driver/application.ts";
import type { LaunchOptions } from "#dev/driver/launch_options.ts";
import { signedInCookies } from "#dev/service/cookies.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { homePage, openDesign } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { KILLED } from "#e2e/processes.ts";
import { expectTabs } from "#e2e/workspace.ts";
import { Chance } from "./chance.ts";
import { environmentWith, type StoreFault } from "./store_fault.ts";

const HOME_LOADED = "Application home tab loaded.";

/**
 * Five series of ten kills. The later in a run a store is written, the more a kill there costs, and the rarer it is.
 * Both "app-state" stores are encrypted.
 */
const EARLY_KILLS = [
  "crash-info",
  "settings",
  "crash-info",
  "flags",
  "crash-info",
  "settings",
  "crash-info",
  "settings",
];
/**
 * Each pair opens one series and the eight early kills follow it, which makes the ten.
 */
const LATE_KILLS = [
  ["app-state-2", "app-state"],
  ["app-state-2", "download"],
  ["app-state-2", "app-state-2"],
  ["app-state", "app-state-2"],
  ["download", "app-state-2"],
];

/** The content of every store by its file's name, with those that were set aside as unreadable. */
function readStores({ folders: { userData } }: Application): Record<string, string> {
  // `settings.json` and `settings.json.unreadable` match, but a name with some other ending after
  // `.json` does not, so what an interrupted replacement leaves behind is not compared.
  const names = readdirSync(userData).filter((name) => /\.json(\.unreadable)?$/.test(name));
  return Object.fromEntries(names.map((name) => [name, readFileSync(join(userData, name), "utf8")]));
}

/** What must never change once it has been made. */
function readIdentity(app: Application) {
  const { app: installation, encryptionKeySettings } = JSON.parse(readStores(app)["settings.json"] ?? "");
  return { installation, encryptionKeySettings };
}

/** What makes a start write a store, which it does only to change it. */
const PREPARATIONS: Record<string, (chance: Chance) => Partial<LaunchOptions>> = {
  "app-state": () => ({ files: { "app-state.json": "under another key" } }),
  "crash-info": () => ({ files: { "crash-info.json": { B: ["survived.dmp"] } } }),
  flags: () => ({ files: { "flags.json": {} } }),
  // The fraction makes the locale a new one at each start. A repeated locale would leave nothing
  // to change, and so no write to kill.
  settings: (chance) => ({ cookies: signedInCookies({ locale: `en-${chance.fraction()}` }) }),
};

/** What makes it write a store once home has loaded. */
const PROVOCATIONS: Record<string, (app: Application) => Promise<unknown>> = {
  "app-state-2": (app) => app.quit(),
  // Needed when one write is spared: the write of the start then passes, and these presses cause
  // the next.
  async settings(app) {
    for (const key of ["numadd", "numsub"]) await app.press(`Command+Shift+${key}`);
  },
  // `void` keeps the page from waiting for an answer, which a killed process would not give.
  async download(app) {
    const home = await app.waitFor(({ contents }) => contents.find(({ url }) => url === `${BASE_URL}/`));
    await app.evaluateInPage(
      home.id,
      (url) => void pelkoHost?.call("DownloadService.startBatchDownload", { A: [url] }),
      `${BASE_URL}/files/brief.txt`,
    );
  },
};

async function startAndKillWhileWriting(app: Application, store: string, chance: Chance): Promise<void> {
  const reportPath = join(app.folders.home, "interrupted_write");
  // The injector counts down once per write of the store, so 0 hits the first and 1 the second.
  // Only settings has both a preparation and a provocation, hence a second write to hit.
  const writesToSpare = store === "settings" ? chance.pick([0, 1]) : 0;
  // For a text of 100 characters, 0 writes nothing, 0.4 writes 40 and 1 writes all 100, each
  // followed by the kill. With 2 the whole text is written as well, but the kill waits until a
  // rename has gone through.
  const progress = chance.pick([0, chance.fraction(), chance.fraction(), 1, 2]);
  // Splitting gives one part more than there are messages. The same holds for the count below, so
  // the comparison is exact.
  const loadsSoFar = app.log().split(HOME_LOADED).length;
  await app.start({
    ...PREPARATIONS[store]?.(chance),
    env: environmentWith({ kind: "kill", store, writesToSpare, progress, reportPath }),
  });

  // A store written early can end the process before home loads, so either outcome lets the test
  // go on.
  await app.poll(
    "home, or the end",
    async () => !app.isRunning || app.log().split(HOME_LOADED).length > loadsSoFar,
  );
  await PROVOCATIONS[store]?.(app).catch((error) => {
    // Whatever is asked of a process that has been killed fails.
    if (!existsSync(reportPath)) throw error;
  });
  await app.poll(`a write of ${store}`, async () => !app.isRunning);
  // An ordinary quit would also satisfy the poll above. The exit code shows that the kill really
  // took place.
  expect((await app.process.ended).code, "the exit code of a killed process").toBe(KILLED.code);

  // A store that did not exist has no `before` in the report, which reads as undefined. That
  // equals the lookup of a file that is still missing, so such a store may stay absent.
  const { before, after } = JSON.parse(readFileSync(reportPath, "utf8"));
  // The next kill must not find this report, or an early error in its provocation would be
  // excused.
  rmSync(reportPath);
  expect([before, after], "its old or its new content").toContain(readStores(app)[`${store}.json`]);
}

for (const [index, lateKills] of LATE_KILLS.entries()) {
  test(`killed while it writes a store, it starts again with all of them whole (series ${index + 1})`, async ({
    launch,
  }) => {
    test.slow();
    const app = await launch({ flags: { ENABLE_BATCH_DOWNLOAD: true } });
    await app.waitForLog("App initialized.");
    await app.quit();
    const identity = readIdentity(app);

    const chance = new Chance(index + 1);
    for (const store of [...lateKills, ...EARLY_KILLS])
      await test.step(store, () => startAndKillWhileWriting(app, store, chance));

    // The empty environment leaves the fault out of this start.
    await app.start({ env: {} });
    await expectTabs(app, "[Home]");
    expect(readIdentity(app)).toEqual(identity);
    expect(Object.keys(readStores(app)).filter((name) => name.endsWith(".unreadable"))).toEqual([]);
  });
}

test("on a disk that fails it, it starts all the same, and the stores and tabs survive", async ({ app }) => {
  test.slow();
  await homePage(app);
  await openDesign(app, "DSpringDeck");
  await expectTabs(app, "Home, [Spring launch]");
  await app.quit();
  const stores = readStores(app);

  const faults: [StoreFault, symptom: string][] = [
    [{ kind: "full-disk" }, "no space left on device"],
    [{ kind: "read-only" }, "read-only file system"],
  ];
  for (const [index, [fault, symptom]] of faults.entries()) {
    await test.step(fault.kind, async () => {
      // A new version needs a folder for its crash dumps, and a new language has to be written down.
      const cookies = signedInCookies({ locale: "en-GB" });
      await app.start({ env: environmentWith(fault), cookies, version: `2.0.${index}` });
      // The log runs on across starts. The fixture's start logged the first message, so the two
      // faults wait for the second and third, and the busy start below for the fourth.
      await app.waitForLog(HOME_LOADED, index + 2);
      await expectTabs(app, "Home, [Spring launch]");
      await app.press("Command+Shift+numadd");
      expect(await app.quit()).toBe(0);
      expect(app.log()).toContain(symptom);
      // On the full disk, opening a store with "w" empties it, so equal contents also show that no
      // store was overwritten in place.
      expect(readStores(app)).toEqual(stores);
    });
  }

  await test.step("settings that stay busy are done without, and the saved tabs left alone", async () => {
    await app.start({ env: environmentWith({ kind: "busy", store: "settings", failingReads: 1000 }) });
    await app.waitForLog(HOME_LOADED, 4);
    await expectTabs(app, "[Home]");
    await app.quit();
    // Only the crash info may differ after this start, so its old content is put in before
    // comparing.
    expect({ ...readStores(app), "crash-info.json": stores["crash-info.json"] }).toEqual(stores);
  });

  await test.step("settings that are busy for a moment are waited for", async () => {
    // The first two reads fail and the third succeeds, so the saved tabs come back.
    await app.start({ env: environmentWith({ kind: "busy", store: "settings", failingReads: 2 }) });
    await expectTabs(app, "Home, [Spring launch]");
  });
});
