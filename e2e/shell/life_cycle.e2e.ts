/*
 * Starts, quits, kills and relaunches copies of an application, and checks what outlives each
 * ending. A test acts inside a copy through `evaluate` and learns the outcome from outside: from
 * the `heard` list while the process lives, from `app.output` and the exit code once it has ended,
 * and from the system's list of processes where nothing may be left. The last tests look at the
 * build itself and at the start of the real application.
 */
import { spawnSync } from "node:child_process";
import { globSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { expect } from "#e2e/fixtures.ts";
import { KILLED, livingProcesses } from "#e2e/processes.ts";
import { DIST } from "../../scripts/build/common.ts";
import { heard, openPage, SITE, test } from "./fixture_app/driver.ts";

/**
 * A process belongs to a copy if its command line names the copy's home folder, so each copy needs
 * a home of its own.
 */
const processesOn = (home: string) =>
  livingProcesses().filter(({ commandLine }) => commandLine.includes(home));

test("copies run side by side, each as its own platform, and hear of links as it would", async ({
  launch,
}) => {
  const [mac, windows] = await Promise.all([launch(), launch({ platform: "win32", version: "2.0.0" })]);
  await (await openPage(mac)).evaluate(() => cookieStore.set("mac", "only"));
  // The cookie set in the first copy must not show here, or the two would share a profile.
  expect(await (await openPage(windows)).evaluate(() => [document.cookie, navigator.platform])).toEqual([
    "",
    "Win32",
  ]);
  expect(await windows.evaluate(({ app }) => [fixtureApp.platform.name, app.getVersion()])).toEqual([
    "win32",
    "2.0.0",
  ]);

  await Promise.all([mac.openLink("pelko://a"), windows.openLink("pelko://b")]);
  await expect.poll(heard(mac, "open-url")).toEqual(["open-url pelko://a"]);
  // The link comes as an argument of a second copy, which hands its command line to the first;
  // `listen` flattens that list into the line.
  await expect.poll(heard(windows, "second-instance")).toEqual([expect.stringContaining(" -- pelko://b")]);
  expect(await heard(mac, "second-instance")()).toEqual([]);
});

test("a window can refuse a quit, and data outlives a quit and a relaunch", async ({ app }) => {
  const page = await openPage(app);
  await page.evaluate(async () => {
    localStorage.setItem("kept", "yes");
    // With an expiry about 2.8 hours ahead this cookie is written to disk; `fleeting` has none and
    // ends with the session.
    await cookieStore.set({ name: "lasting", value: "1", expires: Date.now() + 1e7 });
    await cookieStore.set("fleeting", "1");
  });
  const secret = await app.evaluate(({ app, safeStorage }) => {
    // `once` refuses only the first quit. The relaunch further down needs the second to pass.
    fixtureApp.window.once("close", (event) => event.preventDefault());
    app.quit();
    return safeStorage.encryptString("secret");
  });
  expect((await app.state()).windows).toHaveLength(1);

  // `relaunch` only arranges the new start, so the quit has to follow it.
  await app.relaunchBy(() => app.evaluate(({ app }) => [app.relaunch({ args: ["--again"] }), app.quit()]));
  // The first `before-quit` is that of the refused quit, which got no further. The other three
  // lines belong to the quit that relaunched.
  expect(app.output).toBe("before-quit\nbefore-quit\nwill-quit\nquit\n");
  expect(await (await openPage(app)).evaluate(() => [localStorage.getItem("kept"), document.cookie])).toEqual(
    ["yes", "lasting=1"],
  );
  const decrypt = () =>
    app.evaluate(({ safeStorage }, secret) => [process.argv[1], safeStorage.decryptString(secret)], secret);
  // The given `args` replace the former ones, and the new process can read what the old one
  // encrypted.
  expect(await decrypt()).toEqual(["--again", "secret"]);
  await app.setSystem({ safeStorage: "refusing" });
  await expect(decrypt()).rejects.toThrow("not available");
  expect(await app.quit()).toBe(0);
});

test("a quit that begins before another is answered is forgotten, unless the application began both", async ({
  launch,
}) => {
  for (const isByUser of [true, false]) {
    const app = await launch();
    await app.evaluate(({ app, BaseWindow }) => {
      new BaseWindow();
      // `once` leaves the second quit unopposed, so what differs between the two rounds is only
      // who began the first.
      app.once("before-quit", async (event) => {
        event.preventDefault();
        // Moves the second quit into a microtask: after the listener has returned, but ahead of
        // any new task.
        await undefined;
        app.quit();
      });
    });
    if (isByUser) {
      await app.call("quit");
      // Electron does not announce this during a quit, so hearing it shows that the windows closed
      // while the quit was forgotten. The process still lives and needs the next `quit`.
      await expect.poll(heard(app, "window-all-closed")).toEqual(["window-all-closed"]);
      expect(await app.quit()).toBe(0);
    } else {
      await app.evaluate(({ app }) => app.quit());
      expect((await app.process.ended).code).toBe(0);
    }
  }
});

test("an exit asks nobody, but announces the end of the windows and the quit", async ({ app }) => {
  await app.evaluate(({ app, BaseWindow, session }) => {
    // The refusal has no effect on `exit`, and the output below holds neither `before-quit` nor
    // `will-quit`.
    new BaseWindow().on("close", (event) => event.preventDefault()).on("closed", () => console.log("closed"));
    // Nothing goes wrong with what is still asked for while the process ends.
    let count = 0;
    app.on("quit", () => void setInterval(() => session.fromPartition(`late ${count++}`), 2));
    // Delayed so that this evaluation can return before the process ends.
    setImmediate(() => app.exit(3));
  });
  expect((await app.process.ended).code).toBe(3);
  await expect.poll(() => app.output).toBe("closed\nquit\n");
});

test("a killed application leaves no process, and starts again", async ({ app }) => {
  await openPage(app);
  // Without this check, the empty list after the kill could also mean that the search finds
  // nothing at all.
  expect(processesOn(app.folders.home)).not.toEqual([]);
  await app.kill();
  await expect.poll(() => processesOn(app.folders.home)).toEqual([]);
  await app.start();
  expect((await openPage(app)).url()).toBe(`${SITE}/`);
});

test("the browser ends with the application, also when no launcher is left to end it", async ({ launch }) => {
  const {
    folders: { home },
  } = await launch();
  // Plays the launcher in a Node process of its own. It kills first the application and then
  // itself with SIGKILL, so neither gets to clean up, and the browser has to notice by itself.
  const script = `
import { Installation } from "#dev/driver/installation.ts";
const app = new Installation({ home: process.env.RUN_HOME, program: "fixture" });
await app.start();
await app.call("evaluate", "() => fixtureApp.open().contents.loadURL('about:blank')", undefined);
process.kill(app.process.pid, "SIGKILL");
process.kill(process.pid, "SIGKILL");`;
  const orphanHome = join(home, "orphan");
  const env = { ...process.env, RUN_HOME: orphanHome, TMPDIR: home, TEMP: home };
  const { signal, status } = spawnSync(process.execPath, ["--input-type=module", "--eval", script], { env });
  // A script that failed earlier would end in another way, so this shows that it came to its last
  // line.
  expect({ code: status, signal }).toEqual(KILLED);
  await expect.poll(() => processesOn(orphanHome)).toEqual([]);
});

test("the clock and the memory pressure can be moved, and uncaught errors are collected", async ({ app }) => {
  const before = await app.evaluate(({ app }) => {
    const HOUR = 3_600_000;
    setTimeout(() => fixtureApp.note("timer", "second"), 2 * HOUR);
    setTimeout(() => fixtureApp.note("timer", "late"), 4 * HOUR);
    clearTimeout(setTimeout(() => fixtureApp.note("timer", "cleared"), HOUR));
    // Set last but due first. The clock moves by 3 hours: this is noted once, not three times,
    // then the timer of 2 hours; the one of 4 hours is not yet due.
    setInterval(() => fixtureApp.note("timer", "first"), HOUR);
    const modules = app.getPath("exe").replace(/MacOS.*/, "Resources/app.asar.unpacked/dist/native_modules");
    // The listener throws what it is told, so the change travels to the test as the message of an
    // uncaught error.
    fixtureApp.loadNativeModule(`${modules}/memory_pressure_arm64.node`).setListener((change: object) => {
      throw new Error(JSON.stringify(change));
    });
    return Date.now();
  });
  await app.advanceClock(3 * 3_600_000);
  expect(await heard(app, "timer")()).toEqual(["timer first", "timer second"]);
  expect((await app.evaluate(() => new Date())).getTime()).toBeGreaterThanOrEqual(before + 3 * 3_600_000);

  await app.setSystem({ memoryPressure: "critical" });
  await expect
    .poll(() => app.uncaughtErrors.splice(0))
    .toEqual([expect.stringContaining('{"current":"critical","previous":"normal"}')]);
});

test("a missing Chromium gives one line that says what to do", async ({ launch }) => {
  const { PELKO_CHROMIUM = "" } = process.env;
  process.env.PELKO_CHROMIUM = "/missing/chromium";
  // `catch` turns the failure into text, so the next line gets to put the variable back for later
  // tests.
  const failure = await launch().catch(String);
  process.env.PELKO_CHROMIUM = PELKO_CHROMIUM;
  expect(failure).toBe(
    "Error: Chromium was not found: run `npm run setup`, or set PELKO_CHROMIUM to its path.",
  );
});

test("the shipped build holds nothing of dev/", () => {
  const sources = globSync("**/*.map", { cwd: DIST }).flatMap(
    (map): string[] => JSON.parse(readFileSync(join(DIST, map), "utf8")).sources,
  );
  // Shows that the maps were found and name their sources as expected; with an empty list the next
  // check would pass for nothing.
  expect(sources).toContainEqual(expect.stringContaining("src/main/foundation/platform.ts"));
  expect(
    sources.filter((source) => /\/(dev|e2e)\//.test(source) && !source.includes("node_modules")),
  ).toEqual([]);
});

test("the application itself starts on both platforms", async ({ launch }) => {
  for (const platform of ["darwin", "win32"] as const) {
    await (await launch({ program: "main", platform, signedIn: true })).waitForLog("App initialized.");
  }
});
