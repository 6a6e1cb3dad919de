/*
 * Errors are raised on purpose in the main process, in its pages and during start-up, and the
 * tests read what the service then received as error reports. Crashes are imitated by dump files
 * put in place before the launch. Errors raised in the main process also collect in
 * `app.uncaughtErrors`, which two tests empty at their end so that the expected ones do not stay
 * behind.
 */
import { globSync, readFileSync } from "node:fs";
import { readdir } from "node:fs/promises";
import { userInfo } from "node:os";
import { basename, join } from "node:path";
import { nameSources } from "#dev/driver/source_positions.ts";
import { describeErrors, ERROR_REPORTS } from "#dev/service/routes/error_reports.ts";
import { chooseFromAppMenu, homePage } from "#e2e/desktop.ts";
import { errorReports } from "#e2e/error_reports.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { eventsNamed } from "#e2e/sent_events.ts";
import { NEW_RECORDING } from "#e2e/studio.ts";
import { DIST, ROOT } from "../../scripts/build/common.ts";

/**
 * Matches a report with exactly one exception that has this message, whatever else the report
 * contains.
 */
const withMessage = (value: unknown) =>
  expect.objectContaining({ exception: { values: [expect.objectContaining({ value })] } });

test("what nobody catches arrives, from the main process and from its pages", async ({ launch, service }) => {
  const app = await launch({ version: "1.2.0" });
  await homePage(app);

  await test.step("an error of the main process arrives once, without the user's name", async () => {
    // The function runs in the main process and cannot see the test's variables, so the name is
    // handed over as an argument.
    await app.evaluate((_electron, username) => {
      // Nobody handles these rejections, so they surface as uncaught. "a.png" comes twice to show
      // that a repeated error is reported once.
      for (const file of ["a.png", "a.png", "b.png"])
        void Promise.reject(new Error(`Cannot read /Users/${username}/${file}`));
    }, userInfo().username);

    for (const file of ["a.png", "b.png"])
      await expect
        .poll(() => errorReports(service))
        .toContainEqual(withMessage(`Cannot read /Users/<REDACTED>/${file}`));
    const report = {
      release: "1.2.0+desktop_app",
      environment: "prod",
      tags: { distributionChannel: "web" },
    };
    // An array given to `toMatchObject` must also agree in length. Three errors were raised, so a
    // third report would fail here.
    expect(errorReports(service)).toMatchObject([report, report]);
  });

  // The offline page leaves as soon as this is answered.
  service.hold("/_online");
  // The outage makes the reload end on the offline page. It is lifted again before the errors
  // below, whose reports have to reach this same service.
  service.setOutage(true);
  await app.press("CommandOrControl+R");
  await (await app.page("desktop_offline_fallback")).getByRole("button").first().waitFor();
  service.setOutage(false);

  for (const [folder, processName] of [
    ["desktop_chrome_v2", "desktopChrome"],
    ["desktop_offline_fallback", "desktopOfflineFallback"],
  ] as const) {
    await test.step(`an error in ${folder} arrives, without the page's address`, async () => {
      await (await app.page(folder)).evaluate(() => {
        const stack = `Error: uncaught\n    at start (${location.href}:1:1)`;
        reportError(Object.assign(new Error("uncaught"), { stack }));
      });

      const frames = [{ filename: `app:///dist/renderer/${folder}/index.dynamic_locale.html` }];
      await expect
        .poll(() => errorReports(service, processName))
        .toMatchObject([
          {
            exception: {
              values: [{ value: "uncaught", mechanism: { handled: false }, stacktrace: { frames } }],
            },
            sdk: { settings: { infer_ip: "never" } },
            tags: { isAnonymousUser: true },
          },
        ]);
    });
  }

  await test.step("the application quits while the reporting service hangs", async () => {
    // The held request is still logged, so the test can see the report leave and then quit while
    // its answer is outstanding.
    service.hold(ERROR_REPORTS);
    await app.evaluate(() => void Promise.reject(new Error("unheard")));
    await expect.poll(() => errorReports(service)).toContainEqual(withMessage("unheard"));
    expect(await app.quit()).toBe(0);
  });
  app.uncaughtErrors.splice(0);
});

test("reports are read with the places in our own sources", async ({ app, service }) => {
  // Gives all reports as one text, with positions in the built scripts translated to places in the
  // sources.
  const read = () => service.requests(ERROR_REPORTS).flatMap(describeErrors).map(nameSources).join("\n");
  // Finds the first `"tab-strip"` in a file and gives its line and column, both counted from 1. In
  // a file with the text `ab`, a line break and `x"tab-strip"`, the part before it has two lines
  // and the last is one character long, which gives 2:2. A file without the literal gives
  // undefined, so the function also serves to search for the right script.
  const findIn = (file: string) => {
    const [before = "", after] = readFileSync(file, "utf8").split('"tab-strip"');
    const lines = before.split("\n");
    return after && `${lines.length}:${(lines.at(-1)?.length ?? 0) + 1}`;
  };
  const script = globSync(join(DIST, "renderer/desktop_chrome_v2/*.js")).find(findIn) ?? "";
  const source = join(ROOT, "src/pages/desktop_chrome_v2/tab_strip/views/tab_list_view.tsx");

  await homePage(app);
  await (await app.page("desktop_chrome_v2")).evaluate(
    (place) => {
      // The relative place is resolved against the page's own address, which gives the script's
      // full address as a real stack would have it.
      const stack = `Error: blank\n    at view (${new URL(place, location.href)})`;
      reportError(Object.assign(new Error("blank"), { stack }));
    },
    // A name that begins with a letter would be taken for the scheme of an address.
    `./${basename(script)}:${findIn(script)}`,
  );
  // The same literal is looked up in the source file, so the expected position follows when that
  // file is edited.
  await expect.poll(read).toContain(`Error: blank\n    at view (${source}:${findIn(source)})`);

  await app.evaluate(({ desktopCapturer }) => {
    void Promise.reject(new Error("uncaught"));
    // With the function gone, starting a recording throws a TypeError in the application's own
    // code, whose real stack can be checked for source names.
    Reflect.set(desktopCapturer, "getSources", undefined);
  });
  await chooseFromAppMenu(app, "File", NEW_RECORDING);
  await expect
    .poll(read)
    .toMatch(
      /^main has reported \(error\):\nTypeError: .*getSources.*\n +at .*capture_sources\.ts:\d+:\d+\)$/m,
    );
  // It is printed where it was thrown.
  expect(read()).not.toContain("uncaught");
  // `splice` returns what it removes: one entry, so the TypeError was reported without being
  // uncaught.
  expect(app.uncaughtErrors.splice(0)).toEqual([expect.stringContaining("uncaught")]);
});

test("a start that fails is reported before the process exits", async ({ launch, service }) => {
  // An installation that has lost its files.
  const app = await launch({ dist: import.meta.dirname });

  // Waits for the end of the process itself, since this start gives no page to wait for.
  expect((await app.process.ended).code).toBe(1);
  expect(errorReports(service)).toContainEqual(expect.objectContaining({ level: "fatal" }));
});

test("a dump that the last run left counts as one crash", async ({ launch, service }) => {
  const dumps = "Crashpad/1.2.0/completed";
  // Both dumps are there before the first start, and the info file lists one of them as
  // "survived.dmp". Both are reported as errors, but only one crash event may follow.
  const app = await launch({
    version: "1.2.0",
    files: {
      [`${dumps}/crash.dmp`]: "MDMP",
      [`${dumps}/survived.dmp`]: "MDMP",
      "crash-info.json": { A: { C: "editor" }, B: ["survived.dmp"] },
    },
  });
  await expect.poll(() => errorReports(service)).toHaveLength(2);
  await homePage(app);
  await expect
    .poll(() => eventsNamed(service, "native_app_crashed"))
    .toMatchObject([{ properties: { location: "editor" } }]);
  // The dumps must be removed once they are reported, or the next start would find them again.
  expect(await readdir(join(app.folders.userData, dumps))).toEqual([]);

  await app.quit();
  // The first run's crash event is still in the log and would spoil the check for none below.
  service.clearRequests();
  await app.start();
  await homePage(app);
  // That an event is missing means little until others have arrived, so this run's "app_opened" is
  // awaited first.
  await expect.poll(() => eventsNamed(service, "app_opened")).not.toEqual([]);
  expect(eventsNamed(service, "native_app_crashed")).toEqual([]);
});
