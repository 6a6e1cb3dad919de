import { join } from "node:path";
import type { App } from "electron";
import log from "electron-log/node";
import type { Logger } from "#base/logger.ts";
import { MAX_TEXT_LENGTH, scrubAddressesIn } from "#base/url/scrub_addresses.ts";

export interface FileLogger extends Logger {
  /** Reaches the console only. */
  debug(...values: unknown[]): void;
  getLogFilePath(): string;
}

/** The log of the process: the console, and a rotating file for everything from level info up. */
export function createLogger(app: Pick<App, "getName" | "getPath">): FileLogger {
  const { console, file } = log.transports;
  file.level = "info";
  file.setAppName(app.getName());
  // The shell throws if it cannot make the folder. In here, that costs only the file's copy of a line.
  file.resolvePathFn = () => join(app.getPath("logs"), "main.log");
  // Users send the log to support, and addresses get into it from everywhere: errors, libraries, pages' consoles.
  for (const { transforms } of [console, file]) {
    // Formatting a long text takes time too.
    transforms.unshift(({ data }) => data.map(shorten));
    transforms.push(({ data }) => scrubAddressesIn(data));
  }
  return { ...log.functions, getLogFilePath: () => file.getFile().path };
}

function shorten(value: unknown): unknown {
  return typeof value === "string" ? value.slice(0, MAX_TEXT_LENGTH) : value;
}
