/*
 * Drives an AppEventSource with bare emitters in place of the shell and the updater, and checks
 * which events come out and in what order. `setUp` collects them as strings in one shared list, so
 * an expectation covers order as well as content. Fake timers hold back the replay of documents
 * and the quit that follows the studio's answer until a test lets time pass.
 */
import { EventEmitter } from "node:events";
import { join } from "node:path";
import { beforeEach, describe, expect, it, vi } from "vitest";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { AppEventSource } from "./app_event_source.ts";
import { DeeplinkProtocol } from "./deeplink_protocol.ts";
import { QuitGate } from "./quit_gate.ts";

function setUp({ args = [] as string[], isAccepted = true } = {}) {
  const app = Object.assign(new EventEmitter(), {
    // As in the real shell, quitting only asks: it emits the event that the source may hold up,
    // and a quit let through later comes back by the same way.
    quit: () => app.emit("before-quit", { preventDefault() {} }),
  });
  const autoUpdater = new EventEmitter();
  const errorService = new RecordingErrorService();
  const quitGate = new QuitGate({ errorService });
  const source = new AppEventSource({
    app,
    autoUpdater,
    deeplinkProtocol: new DeeplinkProtocol({
      app: { isDefaultProtocolClient: () => false, setAsDefaultProtocolClient: () => isAccepted },
      customProtocolName: "pelko",
      errorService,
    }),
    enableDeeplinkSanitizing: true,
    enableOpenFileViaProcessArgv: true,
    errorService,
    fileAssociations: [
      { ext: "png", mimeType: "image/png" },
      { ext: "qx", mimeType: "application/ostrelin" },
    ],
    quitGate,
    startupCommandLineArgs: ["Pelko.png", ...args],
  });
  const events: string[] = [];
  // Registered before `init`, which announces a link among the launch arguments at once. Only
  // "sso" links are marked handled, so the others are followed by "activate".
  source.on("deep-link-request", (markHandled, url) => {
    events.push(url.href);
    if (url.host === "sso") markHandled();
  });
  source.init();
  // Registered after `init`, so the activation by the launch itself stays out of the list.
  source.on("activate", () => events.push("activate"));
  source.on("before-quit", () => events.push("before-quit"));
  const listenForFiles = () => source.on("open-file", (path) => events.push(`file ${path}`));
  return { app, autoUpdater, errorService, events, listenForFiles, quitGate };
}

beforeEach(() => {
  vi.useFakeTimers();
  return () => vi.useRealTimers();
});

describe("links", () => {
  // Escapes are undone repeatedly: %25252541 becomes %252541, %2541, %41 and then A, in four
  // rounds. The next row would need a fifth and is refused. A refused or foreign link still
  // activates the application, but its event is left unprevented.
  it.each([
    ["pelko://url/design/A/edit?x=%25", ["pelko://url/design/A/edit?x=%25", "activate"]],
    ["pelko://sso?token=t", ["pelko://sso?token=t"]],
    ["pelko://url/design/%252e%252e/settings", ["pelko://url/settings", "activate"]],
    ["pelko://url/%25252541", ["pelko://url/A", "activate"]],
    ["pelko://url/%2525252541", ["activate"]],
    ["pelko://url/100%", ["activate"]],
    ["https://www.pelko.example/", ["activate"]],
    ["no address", ["activate"]],
  ])("%s gives %j", (link, expected) => {
    const { app, events } = setUp();
    const preventDefault = vi.fn();
    app.emit("open-url", { preventDefault }, link);
    expect(events).toEqual(expected);
    expect(preventDefault).toHaveBeenCalledTimes(expected[0] === "activate" ? 0 : 1);
  });

  it("drops links when the system has refused the scheme", () => {
    const { app, errorService, events } = setUp({ isAccepted: false });
    app.emit("second-instance", {}, ["Pelko.exe", "--", "pelko://url/"]);
    // Not even "activate" comes, because a link of our own scheme counts as recognised although it
    // is not passed on.
    expect(events).toEqual([]);
    expect(errorService.messages).toEqual(["Failed to register a default protocol client."]);
  });
});

describe("documents", () => {
  it("keeps those of the launch for the first listener, and never takes a link for one", () => {
    // "PELKO:b.png" looks like a document but starts with a scheme, while the single letter of
    // "C:" is a drive. The program's own name, "Pelko.png", is skipped as the first argument.
    const { app, events, listenForFiles } = setUp({
      args: ["--", "pelko://url/../a.png", "PELKO:b.png", "C:\\c.png", "d.QXDESIGN", "e.txt"],
    });
    app.emit("open-file", { preventDefault() {} }, "/f.png");
    listenForFiles();
    // There is a listener by now, but earlier documents still wait, so this one must queue behind
    // them.
    app.emit("open-file", { preventDefault() {} }, "/g.png");
    expect(events.splice(0)).toEqual(["pelko://url/a.png"]);

    vi.runAllTimers();
    expect(events.splice(0)).toEqual(["file C:\\c.png", "file d.QXDESIGN", "file /f.png", "file /g.png"]);

    // Relative paths belong to the directory of the second launch, not to that of the running
    // application.
    app.emit("second-instance", {}, ["Pelko.exe", "h.png", "/i.png"], "/elsewhere");
    expect(events).toEqual(["activate", `file ${join("/elsewhere", "h.png")}`, "file /i.png"]);
  });
});

it("announces an updater's quit before it closes the windows, and any quit after one that came to nothing", () => {
  const { app, autoUpdater, events } = setUp();
  // The updater's notice bypasses the quit gate, so each one is announced at once, and the
  // ordinary quit after them is still announced.
  for (const attempt of [1, 2]) {
    autoUpdater.emit("before-quit-for-update");
    expect(events).toHaveLength(attempt);
  }
  app.quit();
  expect(events).toEqual(["before-quit", "before-quit", "before-quit"]);
});

describe("with the recording studio open", () => {
  function openStudio() {
    const { app, events, quitGate } = setUp();
    const answers: ((isClosed: boolean) => void)[] = [];
    const studio = {
      isStudioOpen: true,
      closeForQuit: () => new Promise<boolean>((resolve) => answers.push(resolve)),
    };
    quitGate.studio = studio;
    const answer = async (isClosed: boolean) => {
      // The state has to change before the promise resolves, since the gate may look at it as soon
      // as it has the answer.
      studio.isStudioOpen = !isClosed;
      answers.pop()?.(isClosed);
      // Advancing by nothing still runs the pending microtasks and the `setImmediate` that asks
      // for the quit again.
      await vi.advanceTimersByTimeAsync(0);
    };
    return { answer, app, events, quitGate };
  }

  it("announces a quit when the studio has closed for it, and drops it when that stays", async () => {
    const { answer, app, events } = openStudio();
    for (const [isClosed, announced] of [
      [false, []],
      [true, ["before-quit"]],
    ] as const) {
      app.quit();
      expect(events).toEqual([]);
      await answer(isClosed);
      expect(events).toEqual(announced);
    }
  });

  it("announces a second quit at once, and one at the end of the session unless that was called off", async () => {
    const { answer, app, events, quitGate } = openStudio();
    // As by a key that is held down.
    for (const waitMs of [500, 100, 1000]) {
      app.quit();
      expect(events).toEqual([]);
      await vi.advanceTimersByTimeAsync(waitMs);
    }
    app.quit();
    expect(events.splice(0)).toEqual(["before-quit"]);
    await answer(false);

    quitGate.letSessionEnd();
    app.quit();
    expect(events.splice(0)).toEqual(["before-quit"]);
    // After five minutes the session's end no longer counts, so the open studio holds up a quit
    // again.
    await vi.advanceTimersByTimeAsync(300_000);
    app.quit();
    expect(events).toEqual([]);
  });
});
