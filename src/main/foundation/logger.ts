import { join } from "node:path";
import type { App } from "electron";
import log from "electron-log/node";
import type { Logger } from "#base/logger.ts";

export interface FileLogger extends Logger {
  /** Reaches the console only. */
  debug(...values: unknown[]): void;
  getLogFilePath(): string;
}

/** The log of the process: the console, and a rotating file for everything from level info up. */
export function createLogger(app: Pick<App, "getName" | "getPath">): FileLogger {
  const { file } = log.transports;
  const path = join(app.getPath("logs"), "main.log");
  file.level = "info";
  file.setAppName(app.getName());
  file.resolvePathFn = () => path;
  return { ...log.functions, getLogFilePath: () => file.getFile().path };
}
