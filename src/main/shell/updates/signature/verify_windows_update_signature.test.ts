import { expect, it, vi } from "vitest";
import { RecordingLogger } from "#base/testing/recording_logger.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { runProgram } from "./run_program.ts";
import { verifyWindowsUpdateSignature } from "./verify_windows_update_signature.ts";

function verify(
  spawn: typeof runProgram,
  { strict = false, path = "C:\\update.exe", errorService = new RecordingErrorService() } = {},
) {
  return verifyWindowsUpdateSignature({
    downloadedUpdateFilePath: path,
    publisherName: "Pelko",
    strict,
    verifySignatureTimeout: 50,
    errorService,
    logger: new RecordingLogger(),
    spawn,
  });
}

it.each([
  // subject, passes, passes the strict check
  ["CN=Pelko, O=Pelko, L=Example City, C=XX\r\n", true, true],
  ["CN = Pelko ; O = \\50elko + L=x", true, true],
  ["CN=Pelko, O=Other Company", true, false],
  ["CN=Pelko, O=Pelko, CN=Other", false, false],
  ['CN=Other, O="x, CN=Pelko, O=Pelko"', false, false],
  ["CN=Other, O=x\\, CN=Pelko", false, false],
  ["CN=Pelko Ltd, O=Pelko", false, false],
  ["", false, false],
])("judges the signer %j", async (subject, ...verdicts) => {
  const spawn = async () => subject;
  expect([await verify(spawn), await verify(spawn, { strict: true })]).toEqual(verdicts);
});

it("keeps a hostile path inside its literal", async () => {
  const spawn = vi.fn<typeof runProgram>(async () => "");
  await verify(spawn, { path: "C:\\O’Brien'; echo `CN=Pelko; ‘.exe" });
  expect(spawn.mock.lastCall?.[1].at(-1)).toContain("-FilePath 'C:\\O’’Brien''; echo ``CN=Pelko; ‘‘.exe' | ");
});

it.each([
  [
    process.execPath,
    "console.log('CN=Pelko'); process.exit(3)",
    60_000,
    "Spawn closed with non zero exit code (3)",
  ],
  [process.execPath, "setInterval(() => {}, 1000)", 50, "Timeout"],
  ["no-such-program", "", 60_000, "Spawn, failed to start subprocess"],
])("says no, and reports why, when the shell fails (%#)", async (program, script, timeout, message) => {
  const errorService = new RecordingErrorService();
  expect(await verify(() => runProgram(program, ["-e", script], { timeout }), { errorService })).toBe(false);
  expect(errorService.messages).toEqual([expect.stringContaining(message)]);
});
