/*
 * Puts a fake in place of PowerShell to test three things: the verdict on a printed subject, the
 * exact command for an awkward path, and the refusal when the shell fails. No real signature is
 * checked.
 */
import { expect, it, vi } from "vitest";
import { RecordingLogger } from "#base/testing/recording_logger.ts";
import type { RunProgram } from "#main/shell/programs/run_program.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { verifyWindowsUpdateSignature } from "./verify_windows_update_signature.ts";

function shellThatSays(stdout: string, code = 0) {
  return vi.fn<RunProgram>(async () => ({ code, stdout, stderr: "" }));
}

function verify(
  spawn: RunProgram,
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

// In the second row `\50` is the hexadecimal escape for "P", so the organisation reads Pelko. In
// the fourth the later CN replaces the first. In the next two the quotes and the escaped comma
// keep `CN=Pelko` inside the value of O, so CN stays Other.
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
  const spawn = shellThatSays(subject);
  expect([await verify(spawn), await verify(spawn, { strict: true })]).toEqual(verdicts);
});

it("asks the system's own shell for a valid signature of the very file, however hostile its name", async () => {
  // The verdict does not matter here, only the arguments that the fake receives.
  const spawn = shellThatSays("");
  await verify(spawn, { path: "C:\\O’Brien'; echo `CN=Pelko; ‘[9].exe" });

  const [program, args, limits] = spawn.mock.lastCall ?? [];
  expect(program).toMatch(/^\w:\\.*\\System32\\WindowsPowerShell\\v1\.0\\powershell\.exe$/);
  // Each quote in the path, straight or typographic, has to come out doubled, or it would end the
  // literal and let the rest run as commands. The backtick, semicolon and brackets stay as they
  // are.
  expect(args?.at(-1)?.split(" | ").slice(0, 2)).toEqual([
    "Get-AuthenticodeSignature -LiteralPath 'C:\\O’’Brien''; echo `CN=Pelko; ‘‘[9].exe'",
    "Where-Object { $_.Status -eq 'Valid' }",
  ]);
  expect(limits).toEqual({ timeout: 50 });
});

// In the first case the output names the right publisher, so only the exit code can cause the
// refusal.
it.each<[string, RunProgram]>([
  ["Spawn closed with non zero exit code (3)", shellThatSays("CN=Pelko", 3)],
  ["Timeout", () => Promise.reject(new Error("Timeout"))],
])("says no, and reports why, when the shell fails: %s", async (message, spawn) => {
  const errorService = new RecordingErrorService();
  expect(await verify(spawn, { errorService })).toBe(false);
  expect(errorService.messages).toEqual([expect.stringContaining(message)]);
});
