import { mkdir, readdir, writeFile } from "node:fs/promises";
import { userInfo } from "node:os";
import { join } from "node:path";
import { ERROR_REPORTS, eventsIn } from "#dev/service/routes/error_reports.ts";
import type { Service } from "#dev/service/service.ts";
import { sentEvents } from "#e2e/analytics/sent_events.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { openStudio, readMissionControlAddress } from "#e2e/recording/studio.ts";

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

test("a recording page's error arrives without its query", async ({ app, service }) => {
  const { bar } = await openStudio(app);
  const { recordingSessionId, token } = readMissionControlAddress(bar);
  // A message that mission control only ever sends, so the error comes from the page's own code.
  await bar.evaluate(() => new BroadcastChannel("mission-control-overlay").postMessage({ "A?": "A" }));

  await expect.poll(() => reports(service)).toEqual([withMessage("Unexpected COUNTDOWN_START message")]);
  expect(reports(service)[0]).toMatchObject({
    tags: { processName: "desktopRecording", recordingSessionId },
  });
  const sent = JSON.stringify(reports(service));
  expect(sent).toContain("app:///dist/renderer/desktop_recording/");
  expect(sent).not.toMatch(new RegExp(`${token}|pageBootstrap`));
});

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
