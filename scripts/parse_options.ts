import { type ParseArgsConfig, parseArgs } from "node:util";
import { messageOf } from "#base/guards.ts";

/** Ends a script whose options are mistyped with one line, which also says where they are listed. */
export function parseOptions<T extends ParseArgsConfig>(config: T, list: string) {
  try {
    return parseArgs(config);
  } catch (error) {
    const [fault] = String(messageOf(error)).split(/\. |\n/);
    console.error(`${fault}. ${list} lists the options.`);
    process.exit(1);
  }
}
