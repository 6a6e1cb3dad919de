/*
 * Lets one process hold a lock and receive the launches of the others as JSON files in an inbox
 * folder.
 */
import { mkdirSync, readdirSync, readFileSync, renameSync, rmSync, watch, writeFileSync } from "node:fs";
import { join } from "node:path";
import { takeLock } from "../process/pid_lock.ts";
import { settings } from "../settings.ts";

export interface Launch {
  readonly argv: string[];
  readonly workingDirectory: string;
  readonly additionalData: unknown;
}

const inbox = join(settings.home, "launches");

/** Becomes the one instance that hears of later launches, or hands this launch to the one that is. */
export function requestInstanceLock(additionalData: unknown, onLaunch: (launch: Launch) => void): boolean {
  mkdirSync(inbox, { recursive: true });
  if (!takeLock(join(settings.home, "instance.lock"))) {
    const launch: Launch = { argv: process.argv, workingDirectory: process.cwd(), additionalData };
    const draft = join(settings.home, `launch_${process.pid}.json`);
    writeFileSync(draft, JSON.stringify(launch));
    // Written outside the inbox and then renamed into it, so the reader never meets a half-written
    // file.
    renameSync(draft, join(inbox, `${process.pid}.json`));
    return false;
  }
  const readInbox = () => {
    for (const path of readdirSync(inbox).map((name) => join(inbox, name))) {
      const launch: Launch = JSON.parse(readFileSync(path, "utf8"));
      // Removed before it is announced, so the next scan does not deliver it again.
      rmSync(path);
      onLaunch(launch);
    }
  };
  watch(inbox, readInbox);
  // Picks up launches that came before the watcher, but only after the caller has its answer.
  setImmediate(readInbox);
  return true;
}
