// The stand-in has an error SDK of its own, so the one that ships runs only here, with its default integrations.
import { mkdirSync, mkdtempSync, rmSync, utimesSync, writeFileSync } from "node:fs";
import { tmpdir, userInfo } from "node:os";
import { join } from "node:path";
import type { ErrorEvent } from "@sentry/core";
import { app } from "electron";
import { afterAll, beforeAll, expect, it, onTestFinished, vi } from "vitest";
import { createFoundationFixture } from "#main/foundation/testing/foundation_fixture.ts";
import { SentryErrorReporterConfig } from "#schemas/bootstrap/error_service_bootstrap.ts";
import { RecordingAnalyticsClient } from "#services/analytics/testing/recording_analytics_client.ts";
import { SampledError } from "#services/errors/sampled_error.ts";
import { installCrashReporting } from "./crashes/install_crash_reporting.ts";
import { installErrorService } from "./errors/install_error_service.ts";
import * as electron from "./testing/fake_electron.ts";

// Vitest lifts this call above the imports, so the code under test gets the same module instance
// as the import of the fake above. That is why the tests can read in shell what the SDK did.
vi.mock("electron", () => import("./testing/fake_electron.ts"));

const { shell } = electron;
/**
 * A fresh folder for the run, which holds both the user data and the crash dumps and is removed at
 * the end.
 */
const home = mkdtempSync(join(tmpdir(), "pelko-errors-"));
const isOnWindows = process.platform === "win32";
/**
 * The version in the path is the appVersion that start passes on, and the last folder differs
 * between Windows and the other systems.
 */
const dumpFolder = join(home, "Crashpad/1.42.0", isOnWindows ? "reports" : "completed");

function writeDump(name: string): void {
  mkdirSync(dumpFolder, { recursive: true });
  // The content begins with the signature of a minidump and is filled up to 10,000 characters with
  // zero bytes. It has the look of a dump but holds no crash data.
  writeFileSync(join(dumpFolder, name), "MDMP".padEnd(10_000, "\0"));
  // The SDK waits for a dump that is still being written.
  const aMinuteAgo = new Date(Date.now() - 60_000);
  utimesSync(join(dumpFolder, name), aMinuteAgo, aMinuteAgo);
}

async function start() {
  // The tests run in Node, where process.versions has no electron entry, so one is added before
  // anything is installed.
  Object.assign(process.versions, { electron: "45.0.0" });
  shell.paths.set("userData", home).set("crashDumps", join(home, "Crashpad"));
  // The dump has to lie there before the error service and the crash reporting are installed, or
  // it would not pass for one from an earlier run.
  writeDump("last_run.dmp");

  const foundation = await createFoundationFixture();
  const platform = { name: isOnWindows ? "win32" : "darwin" } as const;
  const main = SentryErrorReporterConfig.create({ dsn: "https://key@errors.example/1", release: "1.42.0" });
  // The app's version 1.42.0 lies between 1.0.0 and 2.0.0, so the filter applies and messages that
  // begin with "Known" are dropped. The rate of 1 keeps chance out of the tests.
  const errorService = installErrorService({
    ...foundation,
    appBootstrap: { appVersion: "1.42.0", errorServices: { ...foundation.appBootstrap.errorServices, main } },
    errorSettings: {
      sampleRate: 1,
      errorMessageFilters: [{ pattern: "^Known", fromVersion: "1.0.0", toVersion: "2.0.0" }],
    },
  });
  const crashReporting = installCrashReporting({ ...foundation, app, errorService, platform });
  await vi.dynamicImportSettled();
  // This copies the number before the shell becomes ready. Reading it later could also count
  // starts that came too late.
  const crashReporterStartsBeforeReady = shell.crashReporterStarts;
  shell.ready.resolve();
  return { ...crashReporting, crashReporterStartsBeforeReady, errorService };
}

/**
 * All tests share this one installation, so envelopes pile up in shell from test to test.
 */
let running: Awaited<ReturnType<typeof start>>;
beforeAll(async () => {
  running = await start();
});
afterAll(() => {
  // The quit event comes before the folder is removed, so its listeners still find their files.
  // The removal is tried again a few times, since files may still be held open for a moment.
  electron.app.emit("quit");
  rmSync(home, { recursive: true, force: true, maxRetries: 5 });
});

/**
 * An envelope is made of lines: its own header, the header of the first item, then the payload of
 * that item. Index 2 is therefore the event, and attachments come after it.
 */
const sentEvents = (): ErrorEvent[] => shell.envelopes.map((lines) => JSON.parse(lines[2] ?? ""));

/** The events that arrive of what is reported. */
async function eventsOf(report: () => void): Promise<ErrorEvent[]> {
  // Envelopes from earlier tests are skipped by position, since they stay in the list.
  const before = shell.envelopes.length;
  report();
  // This marker makes the wait finite even when the report sends nothing, as with a filtered
  // message. The flush after it gives events that are still under way time to arrive.
  running.errorService.info("The last one");
  const isLast = ({ message }: ErrorEvent) => message === "The last one";
  await vi.waitUntil(() => sentEvents().slice(before).some(isLast), { timeout: 20_000 });
  await running.errorService.flush();
  return sentEvents()
    .slice(before)
    .filter((event) => !isLast(event) && event.platform !== "native");
}

/**
 * A reported message has its text at the top of the event, an exception in its first value.
 */
const textOf = ({ message, exception }: ErrorEvent) => message ?? exception?.values?.[0]?.value;

it("starts the crash reporter in time, and leaves the switches and quitting alone", () => {
  expect(running.crashReporterStartsBeforeReady).toBe(1);
  expect(shell.switches).toEqual([]);
  expect(electron.app.listenerCount("will-quit")).toBe(0);
});

it("uploads the dump of the last run, and counts it as one crash", async () => {
  // The upload runs in the background after the start, so the test waits for its native event.
  await vi.waitUntil(() => sentEvents().some(({ platform }) => platform === "native"), { timeout: 20_000 });
  const analyticsService = new RecordingAnalyticsClient();
  running.crashReporter.start({ analyticsService, errorService: running.errorService });
  expect(analyticsService.events.map(({ name }) => name)).toEqual(["native_app_crashed"]);
  expect(running.didCrashOnCurrentVersion()).toBe(true);
});

it("writes down a dump that the process outlives", async () => {
  // Just these two timer functions are faked, so file access and the other clocks go on as usual.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  onTestFinished(() => void vi.useRealTimers());
  const outlived = () => running.crashInfoStore.get().potentialDumpWithoutCrashingMinidumps;
  writeDump("survived.dmp");
  // A waiting timer shows that the new dump has been noticed. The list must still be empty then,
  // because the process has not yet outlived the dump for long enough.
  await vi.waitUntil(() => vi.getTimerCount() > 0, { timeout: 20_000 });
  expect(outlived()).toEqual([]);
  // advanceTimersByTime returns vi, which is truthy, so the condition goes on to the list. The
  // clock moves 5 seconds per attempt until the dump is written down.
  await vi.waitUntil(() => vi.advanceTimersByTime(5000) && outlived().length > 0, { timeout: 20_000 });
  expect(outlived()).toEqual(["survived.dmp"]);
});

it("sends every equal message, but one of equal exceptions, and nothing that is filtered", async () => {
  const events = await eventsOf(() => {
    // Six reports go in and three events come out: both warnings, one of the two equal errors, and
    // neither of the filtered ones. Sorting makes the comparison independent of the order of
    // arrival.
    for (let time = 0; time < 2; time++) {
      running.errorService.warning("Slow disk");
      running.errorService.error("Broken");
      running.errorService.error("Known fault");
    }
  });
  expect(events.map((event) => `${event.level} ${textOf(event)}`).sort()).toEqual([
    "error Broken",
    "warning Slow disk",
    "warning Slow disk",
  ]);
});

// An error without a text gets a placeholder in brackets, and the prefix goes in front of it. The
// user's name is cut out of paths. The number arrives as its own text, without the prefix.
it.each([
  [null, "While saving:", "While saving: [null error thrown]"],
  [undefined, undefined, "[null error thrown]"],
  [new Error(), "While saving:", "While saving: [error has no message]"],
  [new Error(`No /Users/${userInfo().username}/a`), undefined, "No /Users/<REDACTED>/a"],
  [42, "Ignored:", "42"],
])("%s with the prefix %s arrives as %s", async (error, prefix, text) => {
  expect((await eventsOf(() => running.errorService.errorException(error, prefix))).map(textOf)).toEqual([
    text,
  ]);
});

it("samples by the report's rate unless the error has its own, and names the component only with options", async () => {
  const child = running.errorService.createChild("recording");
  const events = await eventsOf(() => {
    child.error("Never", { sampleRate: 0 });
    child.warning("Never either", { sampleRate: 0 });
    // The error's own rate of 1 wins over the 0 in the options, so this one arrives.
    child.error(new SampledError({ message: "Always", sampleRate: 1 }), { sampleRate: 0 });
    child.error("Bare");
  });
  // The strict comparison matters for "Bare": a loose one would treat a missing key like an
  // undefined value and pass even if the event had not arrived.
  expect(Object.fromEntries(events.map((event) => [textOf(event), event.tags?.component]))).toStrictEqual({
    Always: "recording",
    Bare: undefined,
  });
});

it("refuses sensitive strings, which it would not scrub", () => {
  expect(() => running.errorService.setSensitiveStrings(new Map())).toThrow("Not implemented");
});
