/*
 * Drives the application through updates from a local service that offers 1.3.0 to an installed
 * 1.2.0. A test shapes the service's answers, the flags or the signature that Windows reports,
 * then launches, moves the application's clock to bring on a check, and waits for a log line that
 * tells how far the updater has come. What counts in the end is the file that an installation
 * leaves in the home folder: its text names the installer that ran, and its absence means that
 * none did. The tab bar keeps a separate clock, which has to be moved as well.
 */
import { hash } from "node:crypto";
import { existsSync } from "node:fs";
import { readFile } from "node:fs/promises";
import { join } from "node:path";
import { isDeepStrictEqual } from "node:util";
import type { Application } from "#dev/driver/application.ts";
import { content } from "#dev/service/http/reply.ts";
import { callHost, hostOffers } from "#dev/service/page_host.ts";
import { installerOf } from "#dev/service/routes/updates.ts";
import { BASE_URL, type Service } from "#dev/service/service.ts";
import { INSTALLED_UPDATE } from "#dev/shell/control/folders.ts";
import { homePage } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { button, openStudio } from "#e2e/studio.ts";
import { TabBar } from "#e2e/tab_bar.ts";
import { windowsWithPrograms } from "#e2e/windows_programs.ts";

const READY = "Update ready to be installed.";
const MINUTE = 60_000;

test.use({ appOptions: { version: "1.2.0" }, serviceOptions: { latestVersion: "1.3.0" } });

function setMinimumVersions(service: Service, hardMinimumVersion: string, softMinimumVersion: string) {
  service.state.config.appUpdate = {
    hardMinimumVersion,
    softMinimumVersion,
    macAppStoreFrontUrl: "https://store.example/pelko",
  };
}

async function installed({ folders }: Application): Promise<string | undefined> {
  // A missing file is a result and not an error, so tests can expect undefined where nothing may
  // be installed.
  const path = join(folders.home, INSTALLED_UPDATE);
  return existsSync(path) ? readFile(path, "utf8") : undefined;
}

/** The flags that choose a generation by the number of its flag; 1 has none. */
function generation(flagNumber: number) {
  // For 6 this gives ENABLE_APP_UPDATER_6 as true and the other four as false. For 1 all five are
  // false, spelled out so that no default can choose another generation.
  return Object.fromEntries(
    [2, 3, 4, 5, 6].map((number) => [`ENABLE_APP_UPDATER_${number}`, number === flagNumber]),
  );
}

/** A Windows whose shell says that every file is signed by `subject`. */
function windowsThatSays(subject: string) {
  return windowsWithPrograms({ "WindowsPowerShell\\v1.0\\powershell.exe": subject });
}

/** The tab bar asks for updates once a minute, by a clock of its own. */
async function tabBarOnceItOffers(app: Application, button: string): Promise<TabBar> {
  const bar = await TabBar.of(app);
  // The reload makes the page start its timers under the installed clock. Timers from before would
  // go on by real time.
  await bar.page.clock.install();
  await bar.reload();
  await app.waitForLog(READY);
  await expect
    .poll(async () => {
      // Moves on at every poll, since the first request may come too early to find the update, and
      // the next is a minute away.
      await bar.page.clock.fastForward(MINUTE);
      return bar.page.getByRole("button", { name: button }).isVisible();
    })
    .toBe(true);
  return bar;
}

test("below the hard minimum a dialog blocks the window, and installing relaunches", async ({
  launch,
  service,
}) => {
  // The running 1.2.0 is below both minimums, and the hard one decides.
  setMinimumVersions(service, "1.3.0", "1.3.0");
  const app = await launch();
  const bar = await tabBarOnceItOffers(app, "Update Pelko");
  const buttons = bar.page.getByRole("dialog").getByRole("button");
  // The exact list matters: a second button would be a way past the required update.
  await expect(buttons).toHaveText(["Update Pelko"]);
  await expect.poll(bar.isRaised).toBe(true);

  // The click may fail because the window goes away with the application. Promise.allSettled keeps
  // that from failing the test.
  await app.relaunchBy(() => Promise.allSettled([bar.click(buttons)]));
  expect(await installed(app)).toBe(installerOf("1.3.0"));
});

test("below the soft minimum the tab bar offers the update", async ({ launch, service }) => {
  // 1.2.0 satisfies the hard minimum of 1.0.0 but not the soft one of 1.3.0, so the update is
  // offered without blocking the window.
  setMinimumVersions(service, "1.0.0", "1.3.0");
  const bar = await tabBarOnceItOffers(await launch(), "Update App");
  expect(await bar.isRaised()).toBe(false);
});

test("an update that is not pressing comes from the edition's own feed, and is installed at quit", async ({
  launch,
  service,
}) => {
  const app = await launch(windowsThatSays("CN=Pelko, O=Pelko"));
  await app.waitForLog(READY);
  expect(await callHost(await homePage(app), "AppUpdateService.getUpdateInfo")).toEqual({ "A?": "D" });
  // Comparing the whole list also shows that the installer was fetched just once.
  expect(service.requests("GET /desktop/*.exe").map(({ url }) => url.pathname)).toEqual([
    "/desktop/prod-web/Pelko-1.3.0.exe",
  ]);

  await app.quit();
  // Read after the quit, because that is what sets off the installation here.
  expect(await installed(app)).toBe(installerOf("1.3.0"));
});

test("a relaunch installs the update that is pending, and leaves it to the installer to start the application", async ({
  launch,
}) => {
  const app = await launch(windowsThatSays("CN=Pelko, O=Pelko"));
  await app.waitForLog(READY);
  const home = await homePage(app);
  // This is the plain relaunch call, not the update service's, and still the pending installer has
  // to run.
  await app.relaunchBy(() => Promise.allSettled([callHost(home, "AppHostService.relaunch")]));
  expect(await installed(app)).toBe(installerOf("1.3.0"));
});

test("a page installs the update, and the relaunch returns to where it was", async ({ launch }) => {
  const app = await launch({ flags: generation(6) });
  await app.waitForLog(READY);
  const home = await homePage(app);

  // The application may be gone before it has answered.
  await app.relaunchBy(() =>
    Promise.allSettled([
      callHost(home, "AppUpdateService.installAndRelaunch", { A: `${BASE_URL}/design/DSpringDeck/edit` }),
    ]),
  );
  expect(await installed(app)).toBe(installerOf("1.3.0"));
  await expect(await app.page("DSpringDeck")).toHaveTitle("Spring launch");
});

test("the first generation asks in a dialog of its own, and Escape skips", async ({ launch }) => {
  const app = await launch({ flags: generation(1) });
  const home = await homePage(app);
  await app.advanceClock(MINUTE);
  // cancelId is an index into the buttons, so Escape counts as pressing "Skip for now".
  expect(await app.dialog()).toMatchObject({ buttons: ["Update Pelko", "Skip for now"], cancelId: 1 });
  // Pages are not offered the update service in this generation, so the dialog is the way to the
  // update here.
  expect(await hostOffers(home, "AppUpdateService.getUpdateInfo")).toBe(false);

  await app.relaunchBy(() => app.answerDialog({ button: "Update Pelko" }));
  expect(await installed(app)).toBe(installerOf("1.3.0"));
});

for (const flagNumber of [1, 6]) {
  test(`under flag ${flagNumber}, a required update presses for its restart only once the studio has closed`, async ({
    launch,
    service,
  }) => {
    setMinimumVersions(service, "1.3.0", "1.3.0");
    // Holds the installer back until the studio is open. Otherwise the update could be ready
    // first, and the test would not show that an open studio delays it.
    const release = service.hold("GET /desktop/*.exe");
    const app = await launch({ flags: generation(flagNumber) });
    const { bar } = await openStudio(app);
    const home = await homePage(app);
    // The first generation presses with a native dialog. For the other, the state that a page
    // reads must be exactly this one, which differs from the answer for an update that is not
    // pressing.
    const isPressing = async () =>
      flagNumber === 1
        ? (await app.state()).dialogs.length > 0
        : isDeepStrictEqual(await callHost(home, "AppUpdateService.getUpdateInfo"), { "A?": "B" });
    release();
    await app.advanceClock(MINUTE);
    await app.waitForLog(READY);
    // Means something only after the log line above: the update is ready by now, and the open
    // studio is what keeps it quiet.
    expect(await isPressing()).toBe(false);

    await button(bar, "Close").click();
    await expect.poll(isPressing).toBe(true);
  });
}

test("a macOS that newer versions do not run on gets no updater", async ({ launch, service }) => {
  const app = await launch({ osRelease: "21.6.0" });
  await app.waitForLog("Unsupported macOS version detected");
  expect(await hostOffers(await homePage(app), "AppUpdateService.getUpdateInfo")).toBe(false);
  // Not even the feed was asked for, as the pattern covers every path below /desktop/.
  expect(service.requests("/desktop/*")).toEqual([]);
});

test("a download that stalls is given up, and the next check fetches it again", async ({
  launch,
  service,
}) => {
  const answerAgain = service.route("GET /desktop/*.exe", () =>
    content("application/octet-stream", stalled()),
  );
  const app = await launch();
  // The stalled answer must have been taken up before the route is withdrawn, or the first
  // download would simply succeed.
  await expect.poll(() => service.requests("GET /desktop/*.exe")).toHaveLength(1);
  answerAgain();

  // Half an hour is enough for the stalled download to be given up, and the hour after that brings
  // the next check, which gets the usual installer.
  await app.advanceClock(30 * MINUTE);
  await app.waitForLog("An error occurred while checking for and downloading");
  await app.advanceClock(60 * MINUTE);
  await app.waitForLog(READY);
});

/**
 * The promise never settles, so the response stays open after its first bytes, with neither an end
 * nor an error.
 */
async function* stalled() {
  yield "The installer";
  await new Promise(() => {});
}

/**
 * Fails after the first bytes, so the download ends early instead of hanging.
 */
async function* brokenOff() {
  yield "The installer";
  throw new Error("The line went dead.");
}

/** The first generation refuses a file in silence. It has finished with the file when it asks the feed again. */
async function waitForNextCheck(app: Application, service: Service): Promise<void> {
  await expect
    .poll(async () => {
      // Moves the application's clock within the poll, because the next check is timed by it. A
      // second request for the feed ends the wait.
      await app.advanceClock(MINUTE);
      return service.requests("GET /desktop/*.yml").length;
    })
    .toBeGreaterThan(1);
}

/**
 * Each row becomes a test of its own, nine in all. A row without a body keeps the service's usual
 * installer, so that its signature is the only fault. The line in logged shows that the updater
 * got as far as the fault, without which a missing installation would prove nothing.
 */
const FAULTS = [
  ...[1, 2, 3, 4, 5, 6].map((flagNumber) => ({
    fault: "signed by someone else",
    flagNumber,
    subject: "CN=Other",
    body: undefined,
    logged: flagNumber === 1 ? "Verifying windows" : "Update verification failed",
  })),
  {
    fault: "signed by a namesake in another organisation",
    flagNumber: 6,
    subject: "CN=Pelko, O=Other",
    body: undefined,
    logged: "Update verification failed",
  },
  {
    fault: "with a wrong checksum",
    flagNumber: 5,
    subject: "CN=Pelko",
    // The feed still describes 1.3.0, so these bytes do not fit its checksum.
    body: () => installerOf("6.6.6"),
    logged: "checksum mismatch",
  },
  {
    fault: "that breaks off",
    flagNumber: 6,
    subject: "CN=Pelko",
    body: brokenOff,
    logged: "An error occurred while checking for and downloading",
  },
];

for (const { fault, flagNumber, subject, body, logged } of FAULTS) {
  test(`under flag ${flagNumber}, a file ${fault} is installed neither on request nor at quit`, async ({
    launch,
    service,
  }) => {
    if (body) service.route("GET /desktop/*.exe", () => content("application/octet-stream", body()));
    const app = await launch({
      ...windowsThatSays(subject),
      flags: { ...generation(flagNumber), ENABLE_WINDOWS_VERIFICATION_FIX: true },
    });
    const home = await homePage(app);
    // The early generations skip the check that comes before there is a window.
    if (flagNumber <= 3) await app.advanceClock(MINUTE);
    await app.waitForLog(logged);
    // Its log line marks the start of the verification, not the outcome, so the test has to wait
    // until the file has been dealt with.
    if (flagNumber === 1) await waitForNextCheck(app, service);

    // Tries both ways to an installation in turn: first the request, which must be refused, and
    // then the quit, which would install a pending update.
    await expect(callHost(home, "AppUpdateService.installAndRelaunch")).rejects.toThrow();
    await app.quit();
    expect(await installed(app)).toBeUndefined();
    expect(app.log()).not.toContain(READY);
  });
}

test("a feed that puts a genuine installer beside a program of its own installs nothing", async ({
  launch,
  service,
}) => {
  // Both files come with their correct checksums, and the shell reports the right signer for
  // whatever it is asked about. Neither check can therefore be what stops this update.
  const [hostile, genuine] = ["A program of the feed's own", installerOf("1.0.0")];
  // The package would be saved as "package-9.9.9.exe", which the program's name matches if it is read as a pattern.
  const feed = {
    version: "9.9.9",
    files: [{ url: "package-9.9.[9].exe", sha512: hash("sha512", hostile, "base64") }],
    packages: { [process.arch]: { path: "old.exe", sha512: hash("sha512", genuine, "base64") } },
  };
  service.route("GET /desktop/*.yml", () => content("text/yaml", JSON.stringify(feed)));
  service.route("GET /desktop/*.exe", ({ url }) =>
    content("application/octet-stream", url.pathname.endsWith("/old.exe") ? genuine : hostile),
  );

  const app = await launch(windowsThatSays("CN=Pelko, O=Pelko"));
  await app.waitForLog("Web Installers are disabled");
  await app.quit();
  expect(await installed(app)).toBeUndefined();
  // The refusal comes before any download, so neither of the two programs was fetched.
  expect(service.requests("GET /desktop/*.exe")).toEqual([]);
});

test("a genuine installer is not started under a name that would have Windows run something else", async ({
  launch,
  service,
}) => {
  const genuine = installerOf("1.0.0");
  const feed = { version: "9.9.9", files: [{ url: "setup.hta", sha512: hash("sha512", genuine, "base64") }] };
  service.route("GET /desktop/*.yml", () => content("text/yaml", JSON.stringify(feed)));
  service.route("GET /desktop/*.hta", () => content("application/octet-stream", genuine));

  const app = await launch(windowsThatSays("CN=Pelko, O=Pelko"));
  // Either outcome of the verification will do. What matters is that the file is not started at
  // quit.
  await expect.poll(() => app.log()).toMatch(/Update verification (failed|successful)/);
  await app.quit();
  expect(await installed(app)).toBeUndefined();
});

test("an enterprise installation below the minimum is told so, and again each day", async ({
  launch,
  service,
}) => {
  // 1.2.1 is just above the running 1.2.0, and a soft minimum of 0.0.0 is met by any version.
  setMinimumVersions(service, "1.2.1", "0.0.0");
  const app = await launch({ platform: "win32", channel: "windows-enterprise" });
  const prompts = async () =>
    (await app.state()).dialogs.filter(({ message }) => message === "Update required");
  await homePage(app);

  await app.advanceClock(MINUTE);
  await expect
    .poll(prompts)
    .toMatchObject([{ detail: expect.stringContaining("contact your IT administrator") }]);
  // After 23 hours there is still one prompt, and the 24th hour brings the second. Moving a whole
  // day at once would not show that the prompt keeps its distance.
  await app.advanceClock(23 * 60 * MINUTE);
  expect(await prompts()).toHaveLength(1);
  await app.advanceClock(60 * MINUTE);
  await expect.poll(prompts).toHaveLength(2);
  expect(service.requests("/desktop/*")).toEqual([]);
});
