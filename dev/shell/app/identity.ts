/*
 * Derives the application's name, version, executable path and user agent from its package.json.
 * The file is read once, on import, so a missing or malformed one stops the start.
 */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { ELECTRON_VERSION } from "../process/process_object.ts";
import { isMac, settings } from "../settings.ts";

const packageFile: { name: string; productName?: string; version: string } = JSON.parse(
  readFileSync(join(settings.appPath, "package.json"), "utf8"),
);

export const appName = packageFile.productName ?? packageFile.name;
export const appVersion = packageFile.version;
/**
 * For "Acme" this ends in `Acme.app/Contents/MacOS/Acme` on a Mac and in `Acme/Acme.exe`
 * elsewhere.
 */
export const executablePath = join(
  settings.home,
  isMac ? `${appName}.app/Contents/MacOS/${appName}` : `${appName}/${appName}.exe`,
);

export const defaultUserAgent = [
  `Mozilla/5.0 (${isMac ? "Macintosh; Intel Mac OS X 10_15_7" : "Windows NT 10.0; Win64; x64"})`,
  "AppleWebKit/537.36 (KHTML, like Gecko)",
  `${appName}/${appVersion} Chrome/156.0.0.0 Electron/${ELECTRON_VERSION} Safari/537.36`,
].join(" ");
