import { freemem, totalmem } from "node:os";
import type { Logger } from "#base/logger.ts";
import { checkArgument } from "#base/preconditions.ts";
import { type RunProgram, runProgram } from "#main/shell/programs/run_program.ts";
import { windowsProgramPath } from "#main/shell/programs/windows_programs.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { parseDistinguishedName } from "./distinguished_name.ts";

const DEFAULT_TIMEOUT_MS = 300_000;

interface Verification {
  downloadedUpdateFilePath: string;
  publisherName: string;
  /** Also requires the certificate's organisation to be the publisher, and not only its common name. */
  strict: boolean;
  verifySignatureTimeout?: number;
  errorService: ErrorService;
  logger: Logger;
  spawn?: RunProgram;
}

/** Asks Windows whether the file has a valid signature of the publisher. Any failure is a no. */
export async function verifyWindowsUpdateSignature({
  downloadedUpdateFilePath,
  publisherName,
  strict,
  verifySignatureTimeout = DEFAULT_TIMEOUT_MS,
  errorService,
  logger,
  spawn = runProgram,
}: Verification): Promise<boolean> {
  logger.info("Verifying windows with exec and verification command: 'SPAWN' 'WHERE_OBJECT'");
  try {
    // The feed names the file. Windows runs one of another type as a script, and for none looks for another file.
    checkArgument(/\.exe$/i.test(downloadedUpdateFilePath), "Expected the update to be a program.");
    const args = [
      "-NoProfile",
      "-NonInteractive",
      "-InputFormat",
      "None",
      "-Command",
      signerScript(downloadedUpdateFilePath),
    ];
    const { code, stdout } = await spawn(windowsProgramPath("powershell"), args, {
      timeout: verifySignatureTimeout,
    });
    if (code !== 0) throw new Error(`Spawn closed with non zero exit code (${code})`);
    const signer = parseDistinguishedName(stdout);
    return signer.get("CN") === publisherName && (!strict || signer.get("O") === publisherName);
  } catch (error) {
    errorService.errorException(error, {
      tags: new Map([
        ["childProcessExecMethod", "SPAWN"],
        ["verificationMethod", "WHERE_OBJECT"],
      ]),
      extra: new Map([["memory", { left: freemem(), total: totalmem() }]]),
    });
    return false;
  }
}

/** Prints the signer's subject if the signature is valid, and nothing otherwise. */
function signerScript(path: string): string {
  // PowerShell also ends a literal at the typographic single quotes.
  const literal = `'${path.replace(/['‘’‚‛]/g, "$&$&")}'`;
  return [
    // The feed names the file. `-FilePath` would read "[9]" in that name as a pattern, and check another file.
    `Get-AuthenticodeSignature -LiteralPath ${literal}`,
    "Where-Object { $_.Status -eq 'Valid' }",
    "Select -ExpandProperty SignerCertificate",
    "Select -ExpandProperty Subject",
  ].join(" | ");
}
