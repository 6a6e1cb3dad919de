/*
 * Launches the desktop application under differing conditions and reads from its log how far each
 * launch came. A launch that succeeds writes all the milestones in order, while one that ends
 * early stops at a known point, written in the tests as a slice of the same list. Exit codes,
 * dialogs and the requests that the service has recorded then show why a launch ended or what it
 * remembered.
 */
import type { Application } from "#dev/driver/application.ts";
import { expect, test } from "#e2e/fixtures.ts";

const MILESTONES = [
  "Bootstrapping app...",
  "App bootstrapped. Waiting for app to be ready...",
  "App ready, initializing...",
  "App initialized.",
];

/**
 * Keeps the order and the repeats of the log, so two launches that write to one log give two runs
 * of milestones, one after the other.
 */
function milestonesOf(app: Application): string[] {
  return app
    .log()
    .split("\n")
    .flatMap((line) => MILESTONES.filter((milestone) => line.includes(milestone)));
}

test("start-up passes its milestones in order, and a second launch gives way to the first", async ({
  app,
}) => {
  await app.waitForLog("App initialized.");
  expect(milestonesOf(app)).toEqual(MILESTONES);

  expect((await app.startSecondInstance(["--disable-hardware-acceleration"]).ended).code).toBe(0);
  expect(app.log()).toContain("Quit app due to the lack of single instance lock");
  // The log holds both launches by now: four milestones from the first and three from the second,
  // which gave way before "App initialized."
  expect(milestonesOf(app)).toEqual([...MILESTONES, ...MILESTONES.slice(0, -1)]);
  expect(app.isRunning).toBe(true);

  // What the second launch has saved outlasts the first one's next write.
  await expect(async () => {
    // Each try presses the keys again, until `interfaceScale` shows that the first instance has
    // written the file. Only after such a write does the check below tell whether the second
    // launch's setting has survived it.
    await app.press("Command+Shift+numadd");
    expect(app.readFile("settings.json")).toHaveProperty("interfaceScale");
  }).toPass();
  expect(app.readFile("settings.json")).toMatchObject({ app: { disableHardwareAcceleration: true } });

  // The agent's own launches need no lock.
  await app.startSecondInstance(["--start-availability-check-agent", "--kill-availability-check-agent"])
    .ended;
  expect(app.log()).toContain("Quit app after killing availability check agent.");
});

test("a bad server on the command line ends the launch with its reason", async ({ launch }) => {
  const app = await launch({ channel: "debug", args: ["--SERVER=moon"] });

  expect((await app.process.ended).code).toBe(1);
  expect(app.log()).toContain("Invalid server [moon]");
  // Just the first milestone: the server's name is rejected before the wait for the app to be
  // ready.
  expect(milestonesOf(app)).toEqual(MILESTONES.slice(0, 1));
});

test("a step that fails once the shell is ready ends the launch with its reason", async ({ launch }) => {
  // An installation that has lost its files, and with them the list of its texts.
  const app = await launch({ dist: import.meta.dirname });

  expect((await app.process.ended).code).toBe(1);
  expect(app.log()).toMatch(
    /App initialization erred, exiting app with non zero status code\..*manifest\.json/s,
  );
  // Three milestones, since the failure falls between "App ready, initializing..." and "App
  // initialized."
  expect(milestonesOf(app)).toEqual(MILESTONES.slice(0, -1));
});

test("outside the Applications folder, declining the move quits", async ({ launch }) => {
  const app = await launch({
    system: { inApplicationsFolder: false },
    dialogAnswers: [{ button: "Cancel" }],
  });

  // Declining is the user's choice and no error, so the code is 0, where the failed launches above
  // end with 1.
  expect((await app.process.ended).code).toBe(0);
  expect(milestonesOf(app)).toEqual(MILESTONES.slice(0, -1));
});

test("with both regions out of reach, the user is asked for the location once", async ({
  launch,
  service,
}) => {
  service.failWith("/_ajax/clientconfig/ios", 503);
  const app = await launch({ channel: "mac-app-store" });

  expect(await app.answerDialog({ button: "China" })).toMatchObject({
    message: "Set your location",
    buttons: ["China", "Somewhere else"],
  });
  await app.waitForLog("App initialized.");
  await app.restart();
  await app.waitForLog("App initialized.", 2);

  // The restart had to reach its second "App initialized." before this means anything; an empty
  // list then shows that the location was not asked for again.
  expect((await app.state()).dialogs).toEqual([]);
  expect(service.requests("/_ajax/clientconfig/ios")).toHaveLength(2);
  // The set folds repeated requests into one entry for each host, so a single request to another
  // region's host would make this fail.
  await expect
    .poll(() => [...new Set(service.requests("/_ajax/env/*").map(({ url }) => url.host))])
    .toEqual(["www.pelko-cn.example"]);
});
