import { mkdir, readdir, writeFile } from "node:fs/promises";
import { userInfo } from "node:os";
import { join } from "node:path";
import { ERROR_REPORTS, eventsIn } from "#dev/service/routes/error_reports.ts";
import type { Service } from "#dev/service/service.ts";
import { sentEvents } from "#e2e/analytics/sent_events.ts";
import { homePage } from "#e2e/app_shell/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { button, openStudio, readMissionControlAddress } from "#e2e/recording/studio.ts";

const reports = (service: Service) => service.requests(ERROR_REPORTS).flatMap(eventsIn);
const withMessage = (value: unknown) =>
  expect.objectContaining({ exception: { values: [expect.objectContaining({ value })] } });

test("an error of the main process arrives once, without the user's name", async ({ launch, service }) => {
  const app = await launch({ version: "1.2.0" });
  await app.waitForLog("App initialized.");
  await app.evaluate((_electron, username) => {
    for (const file of ["a.png", "a.png", "b.png"])
      void Promise.reject(new Error(`Cannot read /Users/${username}/${file}`));
  }, userInfo().username);

  await expect
    .poll(() => reports(service))
    .toContainEqual(withMessage("Cannot read /Users/<REDACTED>/b.png"));
  await expect.poll(() => reports(service)).toHaveLength(2);
  expect(reports(service)).toContainEqual(withMessage("Cannot read /Users/<REDACTED>/a.png"));
  expect(reports(service)[0]).toMatchObject({
    release: "1.2.0+desktop_app",
    environment: "prod",
    tags: { processName: "main", distributionChannel: "web" },
  });
  app.uncaughtErrors.splice(0);
});

test("a start that fails is reported before the process exits", async ({ launch, service }) => {
  const app = await launch({ files: { "app-state.json/a": "", "app-state.json.unreadable/b": "" } });

  expect((await app.process.ended).code).toBe(1);
  expect(reports(service)).toContainEqual(expect.objectContaining({ level: "fatal" }));
});

test("a recording page's error arrives with its user, and without its query", async ({ app, service }) => {
  const { bar } = await openStudio(app);
  const { recordingSessionId, token } = readMissionControlAddress(bar);
  await expect(button(bar, "Record")).toBeVisible();
  // The damage below would also keep the error SDK's script from being added, so that comes first.
  await bar.waitForFunction(() => "__SENTRY__" in window);
  // The next render then fails inside the page's own script.
  await bar.evaluate(() => void Reflect.set(document, "createElement", document.createElement.bind(window)));
  await bar.getByRole("combobox", { name: "Available microphones" }).click();

  await expect.poll(() => reports(service)).not.toEqual([]);
  expect(reports(service)[0]).toMatchObject({
    tags: {
      component: expect.stringMatching(/^desktop_recording/),
      processName: "desktopRecording",
      isAnonymousUser: false,
      recordingSessionId,
    },
  });
  const sent = JSON.stringify(reports(service));
  expect(sent).toContain("app:///dist/renderer/");
  for (const secret of [token, "pageBootstrap", "file://"]) expect(sent).not.toContain(secret);
});

for (const [folder, processName, role] of [
  ["desktop_chrome_v2", "desktopChrome", "tab"],
  ["desktop_offline_fallback", "desktopOfflineFallback", "button"],
] as const) {
  test(`an error that nothing in ${folder} catches arrives`, async ({ app, service }) => {
    await homePage(app);
    service.setOutage(true);
    await app.press("CommandOrControl+R");
    await app.page("desktop_offline_fallback");
    const page = await app.page(folder);
    await page.getByRole(role).first().waitFor();
    service.setOutage(false);

    await page.evaluate(() => {
      const stack = `Error: uncaught\n    at start (${location.href}:1:1)`;
      reportError(Object.assign(new Error("uncaught"), { stack }));
    });

    const frames = [{ filename: `app:///dist/renderer/${folder}/index.dynamic_locale.html` }];
    await expect
      .poll(() => reports(service))
      .toMatchObject([
        {
          exception: {
            values: [{ value: "uncaught", mechanism: { handled: false }, stacktrace: { frames } }],
          },
          tags: { processName, isAnonymousUser: true },
        },
      ]);
  });
}

test("a dump that the last run left counts as one crash", async ({ launch, service }) => {
  const named = (name: string) => sentEvents(service).filter((event) => event.name === name);
  const app = await launch({ version: "1.2.0" });
  await app.waitForLog("App initialized.");
  await app.kill();
  const folder = join(app.folders.crashDumps, "1.2.0", "completed");
  await mkdir(folder, { recursive: true });
  await writeFile(join(folder, "crash.dmp"), "MDMP");
  await writeFile(join(folder, "survived.dmp"), "MDMP");

  await app.start({ files: { "crash-info.json": { A: { C: "editor" }, B: ["survived.dmp"] } } });
  await expect.poll(() => reports(service)).toHaveLength(2);
  await expect
    .poll(() => named("native_app_crashed"))
    .toMatchObject([{ properties: { location: "editor" } }]);
  expect(await readdir(folder)).toEqual([]);

  service.clearRequests();
  await app.restart();
  await homePage(app);
  await expect.poll(() => named("app_opened")).not.toEqual([]);
  expect(named("native_app_crashed")).toEqual([]);
});

test("the application works while the reporting service hangs", async ({ launch, service }) => {
  const release = service.hold(ERROR_REPORTS);
  const app = await launch();
  await app.waitForLog("App initialized.");
  await app.evaluate(() => void Promise.reject(new Error("unheard")));
  await expect.poll(() => reports(service)).toHaveLength(1);

  app.uncaughtErrors.splice(0);
  expect(await app.quit()).toBe(0);
  release();
});
