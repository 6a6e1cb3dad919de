import { execFileSync } from "node:child_process";
import { realpathSync } from "node:fs";
import { join } from "node:path";
import { settings } from "../settings.ts";

/** Electron encodes synchronously and the image library cannot, so it runs in a process that is waited for. */
export function encodeJpeg(png: Buffer, quality: number): Buffer {
  const program = `process.stdin.pipe(require("sharp")().jpeg({ quality: ${Math.max(quality, 1)} })).pipe(process.stdout)`;
  // The build folder lies in the checkout, and so finds its packages.
  const cwd = realpathSync(join(settings.appPath, "dist"));
  return execFileSync(process.execPath, ["--eval", program], { cwd, input: png, maxBuffer: Infinity });
}
