/*
 * Follows flags from the kept record to the answer, and then the refreshing that fills the record.
 * The first tests write to the store directly and read through `Flags`, the raw file or the
 * timeout function. The refreshing group runs the controller on fake timers with a mocked
 * environment service, driven by sign-ins, sign-outs and the passing of hours. Its `launch`
 * already completes one refresh, which matters wherever requests are counted.
 */
import { EventEmitter } from "node:events";
import { afterEach, beforeEach, describe, expect, it, vi } from "vitest";
import { NetworkRequestError } from "#services/http/engine.ts";
import { HttpTimeoutError, HttpUnauthorizedError } from "#services/http/http_errors.ts";
import type { EnvService } from "../network/env_service.ts";
import { InMemoryStore } from "../stores/store.ts";
import { createFoundationFixture } from "../testing/foundation_fixture.ts";
import { createFlagsController } from "./flags_controller.ts";
import { FlagsStore } from "./flags_store.ts";
import { getInactiveTabDiscardingTimeout } from "./tab_discarding_timeout.ts";

describe("a flag that is on by default", () => {
  // `1.42` is read as 1.42.0, and a beta sorts below its own release. An empty minimum means the
  // default without a warning. `9` is still no full version once `.0` is added, so it gives the
  // default and one warning.
  it.each([
    { minimum: "1.42", appVersion: "1.42.0", isOn: true, warnings: 0 },
    { minimum: "1.42", appVersion: "1.41.9", isOn: false, warnings: 0 },
    { minimum: "1.42.0", appVersion: "1.42.0-beta.1", isOn: false, warnings: 0 },
    { minimum: "", appVersion: "1.0.0", isOn: true, warnings: 0 },
    { minimum: "9", appVersion: "1.0.0", isOn: true, warnings: 1 },
  ])("from $minimum is $isOn in $appVersion", async ({ minimum, appVersion, isOn, warnings }) => {
    const { errorService, flags } = await createFoundationFixture({ bootstrap: { appVersion } });
    flags.store.set({ clientFlags: { enableTabDiscardingIconMinimumVersion: minimum } });

    expect(flags.get("ENABLE_TAB_DISCARDING_ICON")).toBe(isOn);
    expect(errorService.reports).toHaveLength(warnings);
  });
});

it("stores flags and experiments under their two keys, and reads anything else as none", () => {
  const file = new InMemoryStore();
  const store = new FlagsStore(file);
  store.set({ clientFlags: { enableRecordingMinimumVersion: "1.0" } });
  expect(file.store).toEqual({ A: { j: "1.0" }, B: {} });

  // The experiment's value is a number where text is expected. That makes the whole record read as
  // empty, including the well-formed flag beside it.
  file.store = { A: { j: "1.0" }, B: { onboarding: 2 } };
  expect(store.get()).toEqual({ clientFlags: {}, experiments: new Map() });
});

// The limits are inclusive: 4009 MiB takes the 10 minutes set for 4009 or less, while 4096 moves
// up to the 30 minutes for 6144 or less. For 8192 nothing is set, and 65,536 gets the -1, which
// also means no timeout.
it.each([
  { mebibytes: 4009, timeout: 600_000 },
  { mebibytes: 4096, timeout: 1_800_000 },
  { mebibytes: 8192, timeout: undefined },
  { mebibytes: 65_536, timeout: undefined },
])("discards inactive tabs after $timeout ms with $mebibytes MiB", async ({ mebibytes, timeout }) => {
  const { flags, logger } = await createFoundationFixture();
  flags.store.set({
    clientFlags: {
      tabMaxInactiveMinutesOn4009MbOrLess: 10,
      tabMaxInactiveMinutesOn6144MbOrLess: 30,
      tabMaxInactiveMinutesOnMoreThan32768Mb: -1,
    },
  });
  // The function takes bytes, hence the factor of 2 to the 20th.
  expect(getInactiveTabDiscardingTimeout(flags, logger, mebibytes * 2 ** 20)).toBe(timeout);
});

describe("refreshing", () => {
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => void vi.useRealTimers());

  const experiments = new Map([["onboarding", "B"]]);

  async function launch() {
    const foundation = await createFoundationFixture();
    const app = new EventEmitter();
    // Answers at once unless a test queues another reply for a single call.
    const getClientFlagsV3 = vi.fn<EnvService["getClientFlagsV3"]>(async () => ({
      desktopFlags: { enableRecordingMinimumVersion: "1.0" },
    }));
    const getAnalyticsConfig = vi.fn<EnvService["getAnalyticsConfig"]>(async () => ({ experiments }));
    const envService = { getClientFlagsV3, getAnalyticsConfig };
    createFlagsController({
      ...foundation,
      app,
      envService,
      sessionEventSource: foundation.sessionController,
    });
    // Lets the refresh made at launch finish, so each test begins with `ENABLE_RECORDING` switched
    // on.
    await vi.advanceTimersByTimeAsync(0);
    return { ...foundation, app, getAnalyticsConfig, getClientFlagsV3 };
  }

  it("starts over for a new user, and stops at quit", async () => {
    const { app, browsingSession, flags, getClientFlagsV3 } = await launch();
    const changed = vi.fn();
    // Attached after the launch, so only changes from the sign-in onwards are recorded.
    flags.on("experiments-changed", changed);

    browsingSession.signIn({ userId: "U1", brandId: "B1" });
    // Signing in drops the flags of the session before at once, and until the new answer arrives
    // the default holds.
    expect(flags.get("ENABLE_RECORDING")).toBe(false);
    await vi.advanceTimersByTimeAsync(0);
    expect(flags.get("ENABLE_RECORDING")).toBe(true);
    expect(changed.mock.calls).toEqual([[experiments]]);

    app.emit("quit");
    browsingSession.signOut();
    await vi.advanceTimersByTimeAsync(24 * 3_600_000);
    // One request from the launch and one from the sign-in. After `quit`, neither the sign-out nor
    // a whole day adds another.
    expect(getClientFlagsV3).toHaveBeenCalledTimes(2);
  });

  it("drops late answers to the user before", async () => {
    const { browsingSession, flags, getAnalyticsConfig, getClientFlagsV3 } = await launch();
    // These two replies are held back until the test resolves them: the experiments are queued for
    // U1's sign-in and the flags for U2's, while U3 is answered at once.
    const early = Promise.withResolvers<{ desktopFlags: { enableLocalExportMinimumVersion: string } }>();
    const earlyExperiments = Promise.withResolvers<{ experiments: Map<string, string> }>();
    getAnalyticsConfig.mockReturnValueOnce(earlyExperiments.promise);
    browsingSession.signIn({ userId: "U1", brandId: "B1" });
    await vi.advanceTimersByTimeAsync(0);
    getClientFlagsV3.mockReturnValueOnce(early.promise);
    browsingSession.signIn({ userId: "U2", brandId: "B1" });
    browsingSession.signIn({ userId: "U3", brandId: "B1" });
    await vi.advanceTimersByTimeAsync(0);
    // By now U3's answers are in the store. If a late reply were accepted, local export would turn
    // on or the experiment would change from `B` to `A`.
    early.resolve({ desktopFlags: { enableLocalExportMinimumVersion: "1.0" } });
    earlyExperiments.resolve({ experiments: new Map([["onboarding", "A"]]) });
    await vi.advanceTimersByTimeAsync(0);
    expect([flags.get("ENABLE_RECORDING"), flags.get("ENABLE_LOCAL_EXPORT")]).toEqual([true, false]);
    expect(flags.store.get().experiments).toEqual(experiments);
  });

  it("gets a new user's flags soon after an outage", async () => {
    const { browsingSession, flags, getClientFlagsV3 } = await launch();
    // `Object.create` gives an object that passes `instanceof` without running the constructor of
    // the error.
    getClientFlagsV3.mockRejectedValueOnce(Object.create(NetworkRequestError.prototype));
    browsingSession.signIn({ userId: "U1", brandId: "B1" });
    // The first request after the sign-in fails, so the flag can only come from another one made
    // within this minute.
    await vi.advanceTimersByTimeAsync(60_000);
    expect(flags.get("ENABLE_RECORDING")).toBe(true);
  });

  // Of these, only a timeout is tried again within the four hours, and its two failures make one
  // report. Being offline or unauthorized is not reported, and a `TypeError` is reported without
  // another try.
  it.each([
    { type: NetworkRequestError, requests: 1, reports: 0 },
    { type: HttpUnauthorizedError, requests: 1, reports: 0 },
    { type: HttpTimeoutError, requests: 2, reports: 1 },
    { type: TypeError, requests: 1, reports: 1 },
  ])("keeps the flags when a periodic refresh meets $type.name", async ({ type, requests, reports }) => {
    const { errorService, flags, getClientFlagsV3 } = await launch();
    // `mockClear` forgets the request made at launch, so the count covers the periodic refresh
    // alone.
    getClientFlagsV3.mockClear().mockRejectedValue(Object.create(type.prototype));
    await vi.advanceTimersByTimeAsync(4 * 3_600_000);

    expect(getClientFlagsV3).toHaveBeenCalledTimes(requests);
    expect(errorService.reports).toHaveLength(reports);
    // Unlike a sign-in, a failed periodic refresh leaves the earlier flags in force.
    expect(flags.get("ENABLE_RECORDING")).toBe(true);
  });
});
