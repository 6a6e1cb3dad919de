import { linkSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { isObject } from "#base/guards.ts";

/** Takes a lock that lasts as long as this process. False while another living process holds it. */
export function takeLock(path: string): boolean {
  // A link appears with its content in place, so a rival never reads a half-written lock.
  const draft = `${path}.${process.pid}`;
  writeFileSync(draft, String(process.pid));
  try {
    linkSync(draft, path);
    // Else it would seem to be held once another process gets this one's id.
    process.once("exit", () => rmSync(path, { force: true }));
    return true;
  } catch (error) {
    if (!isObject(error) || error.code !== "EEXIST") throw error;
    const holder = Number(readFileSync(path, "utf8"));
    if (isAlive(holder)) return holder === process.pid;
    rmSync(path, { force: true });
    return takeLock(path);
  } finally {
    rmSync(draft, { force: true });
  }
}

function isAlive(pid: number): boolean {
  try {
    return process.kill(pid, 0);
  } catch {
    // The probe throws when there is no such process.
    return false;
  }
}
