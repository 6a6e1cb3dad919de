/*
 * Checks the start-up decisions from the package file to the finished record, and the move to the
 * Applications folder. Package files and arguments are passed in as plain values, so no real file
 * or command line is read. The override tests feed the result of readPackage into
 * resolveBootstrapOverrides, as a chain of the two real functions. The record is built through a
 * fixture that takes only the inputs a case changes, and dialogs are answered from a script.
 */
import type { MoveToApplicationsFolderOptions } from "electron";
import { describe, expect, it, vi } from "vitest";
import { RecordingLogger } from "#base/testing/recording_logger.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { createTestBootstrap } from "../testing/foundation_fixture.ts";
import { ESCAPE, scriptedDialog } from "../testing/scripted_dialog.ts";
import { type AppBootstrapInputs, toBootstrapDebugInfo } from "./app_bootstrap.ts";
import { maybeMoveToApplicationsFolder } from "./applications_folder.ts";
import { readBootstrapOverridesFromArgv, resolveBootstrapOverrides } from "./bootstrap_overrides.ts";
import { readPackageInfo } from "./package_info.ts";

/**
 * Runs the real reader on a valid package file in which the given keys replace the defaults. A
 * test that cares about warnings passes its own logger.
 */
function readPackage(keys: object, logger = new RecordingLogger()) {
  const packageFile = {
    packageServer: "prod",
    packageDistributionChannel: "web",
    packageFileAssociations: { A: [{ A: "pdf", B: "application/pdf" }] },
    packageNativeModules: { modules: [{ name: "memory_pressure", path: "./pressure.node" }] },
    ...keys,
  };
  // isPackaged must be true, or readPackageInfo would return its fixed values and not look at the
  // file.
  const app = { isPackaged: true, getAppPath: () => "/app" };
  return readPackageInfo(app, logger, { arch: "arm64" }, () => JSON.stringify(packageFile));
}

describe("the package file", () => {
  it("is read, but cannot put a production build into development mode", () => {
    // The file says both prod and development mode. The reader corrects the flag and logs a
    // warning instead of refusing the file.
    const logger = new RecordingLogger();
    expect(readPackage({ packageIsDevelopmentMode: true }, logger)).toEqual({
      server: "prod",
      distributionChannel: "web",
      fileAssociations: [{ ext: "pdf", mimeType: "application/pdf" }],
      isDevelopmentMode: false,
      nativeModules: [{ name: "memory_pressure", path: "./pressure.node" }],
    });
    expect(logger.lines).toContain("WARNING: Misconfiguration of isDevelopmentMode on production build.");
  });

  // JSON.stringify drops keys whose value is undefined, so the last two cases stand for a file in
  // which the key is missing.
  it.each([
    [{ packageServer: "moon" }, "Unrecognized value 'moon' for type 'packageServer'"],
    [{ packageDistributionChannel: undefined }, "packageDistributionChannel"],
    [{ packageNativeModules: undefined }, "packageNativeModules"],
  ])("is refused with %o", (keys, message) => {
    expect(() => readPackage(keys)).toThrow(message);
  });
});

describe("command-line overrides", () => {
  // The first argument is the channel written in the package, which alone decides whether argv is
  // read.
  const resolve = (packageDistributionChannel: string, ...argv: string[]) =>
    resolveBootstrapOverrides({
      packageInfo: readPackage({ packageDistributionChannel }),
      getAppProcessEnvOverrides: () => readBootstrapOverridesFromArgv(argv),
    });

  it("count in a debug build only", () => {
    // The later --SERVER wins, and the text after its second equals sign is dropped, which leaves
    // staging. The port is parsed up to the first character that is not a digit, so 8080a gives
    // 8080.
    const argv = [
      "--SERVER=dev",
      "--SERVER=staging=x",
      "--DISTRIBUTION_CHANNEL=web",
      "--KIVO_SERVICES_PAGE_PORT=8080a",
    ];
    expect(resolve("debug", ...argv)).toMatchObject({
      SERVER: "staging",
      DISTRIBUTION_CHANNEL: "web",
      KIVO_SERVICES_PAGE_PORT: 8080,
    });
    // The invalid channel would throw if it were parsed. That prod comes back shows that a web
    // build does not read its arguments at all.
    expect(resolve("web", "--SERVER=staging", "--DISTRIBUTION_CHANNEL=nonsense").SERVER).toBe("prod");
  });

  // A bare --SERVER has an empty value, hence the empty brackets. 0 and 65536 lie just outside the
  // accepted range of 1 to 65535, and http is not a number.
  it.each([
    ["--SERVER", "Invalid server []"],
    ["--DISTRIBUTION_CHANNEL=beta", "Invalid build distribution channel [beta]"],
    ["--KIVO_SERVICES_PAGE_PORT=0", "Invalid Kivo services page port [0]"],
    ["--KIVO_SERVICES_PAGE_PORT=65536", "Invalid Kivo services page port [65536]"],
    ["--KIVO_SERVICES_PAGE_PORT=http", "Invalid Kivo services page port [http]"],
  ])("reject %s", (argument, message) => {
    // An error object demands the whole message, where a string would be satisfied by a part of
    // it.
    expect(() => resolve("debug", argument)).toThrow(new TypeError(message));
  });
});

describe("the bootstrap record", () => {
  const reportsTo = (impl: string) => ({ errorServices: { main: { impl } } });

  // The empty first case pins the fixture's defaults, a packaged macOS build for production, and
  // each later case changes one or two inputs from there. The kernel releases 21.3.0 and 21.4.0
  // sit on both sides of the minimum for recording, and "unknown" must not make the version
  // comparison throw.
  it.each<[Partial<AppBootstrapInputs>, object]>([
    [
      {},
      {
        appUpdater: { type: "AUTOMATIC" },
        enableMacCheckAppLocation: true,
        enableBasicAuthLogin: false,
        telemetry: { impl: "HTTP" },
        rendererWebPreferences: { devTools: false },
      },
    ],
    [
      { isPackaged: false },
      {
        ...reportsTo("CONSOLE"),
        appUpdater: undefined,
        enableRegionBasedRemoteRoutes: true,
        telemetry: { impl: "NOOP" },
      },
    ],
    [{ server: "staging-cn" }, { appUpdater: undefined, defaultLocale: "zh-CN", enableBasicAuthLogin: true }],
    [
      { distributionChannel: "mac-app-store" },
      {
        appUpdater: { type: "MANUAL", updatePromptRepeatIntervalMs: 600_000 },
        enableRegionBasedRemoteRoutes: true,
        enableSingleInstanceLock: false,
        enableMacCheckAppLocation: false,
      },
    ],
    [
      { distributionChannel: "apple-retail-demo" },
      {
        ...reportsTo("CONSOLE"),
        appUpdater: undefined,
        enableDeepLinking: false,
        telemetry: { impl: "NOOP" },
      },
    ],
    [
      { distributionChannel: "integration-test", isPackaged: false },
      { enableDeepLinking: true, enableRegionBasedRemoteRoutes: false, fileAssociations: [{ ext: "png" }] },
    ],
    [{ osRelease: "21.3.0" }, { recording: undefined }],
    [{ osRelease: "unknown" }, { recording: undefined }],
    [{ osRelease: "21.4.0" }, { recording: { customProtocol: { scheme: "pelko-recording" } } }],
    [
      { osRelease: "10.0.19045", platform: "win32" },
      { recording: { privacySettingUrls: { camera: "ms-settings:privacy-webcam" } } },
    ],
  ])("follows from %o", (inputs, expected) => {
    // Compares only the fields that a case names, so a new field in the record does not break the
    // table.
    expect(createTestBootstrap(inputs)).toMatchObject(expected);
  });

  it("tags error reports, and keeps their endpoint out of the debug information", () => {
    const bootstrap = createTestBootstrap({ deviceId: "device" });
    // The tags are matched by position: installation id, channel, process name.
    expect(bootstrap.errorServices.desktopChrome).toMatchObject({
      release: "1.42.0+desktop_app",
      tags: [{ value: "device" }, { value: "web" }, { value: "desktopChrome" }],
    });
    // Searches the serialized record for the key's name, so a dsn nested anywhere in it would fail
    // the test.
    expect(JSON.stringify(toBootstrapDebugInfo(bootstrap))).not.toContain("dsn");
  });
});

describe("outside the Applications folder", () => {
  // The answers are the buttons pressed, in the order in which the dialogs appear. "exists" and
  // "existsAndRunning" are Electron's own conflict types, while "failure" only tells the fake
  // below to throw.
  it.each([
    { conflict: undefined, answers: ["Move"], moves: true },
    { conflict: undefined, answers: [ESCAPE], moves: false },
    { conflict: "exists", answers: ["Move", "Replace"], moves: true },
    { conflict: "exists", answers: ["Move", ESCAPE], moves: false },
    { conflict: "existsAndRunning", answers: ["Move", "OK"], moves: false },
    { conflict: "failure", answers: ["Move", "OK"], moves: false },
  ] as const)("the application moves or else quits: $conflict, $answers", ({ conflict, answers, moves }) => {
    const { dialog, shown } = scriptedDialog(...answers);
    const app = {
      isInApplicationsFolder: () => false,
      // Imitates Electron: without a conflict the move succeeds, and with one the handler's answer
      // decides. A missing handler counts as a refusal.
      moveToApplicationsFolder(options?: MoveToApplicationsFolderOptions) {
        // The thrown error must end in the dialog that explains the failure, which is why this
        // case has an "OK" to give.
        if (conflict === "failure") throw new Error("User rejected the authorization request");
        return !conflict || Boolean(options?.conflictHandler?.(conflict));
      },
      quit: vi.fn(),
    };

    // True in every case, since the process ends whether it was moved or has quit.
    expect(maybeMoveToApplicationsFolder({ app, dialog, errorService: new RecordingErrorService() })).toBe(
      true,
    );
    // One dialog for each answer, so none was skipped and none was added.
    expect(shown).toHaveLength(answers.length);
    // After a successful move the function must not call quit itself; in the other cases it must
    // do so exactly once.
    expect(app.quit).toHaveBeenCalledTimes(moves ? 0 : 1);
  });
});
