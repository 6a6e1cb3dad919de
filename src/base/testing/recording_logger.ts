import { format } from "node:util";
import type { Logger } from "../logger.ts";

export class RecordingLogger implements Logger {
  readonly lines: string[] = [];
  readonly log = (...values: unknown[]) => void this.lines.push(format(...values));
  readonly info = this.log;
  readonly warn = this.log;
  readonly error = this.log;
}
