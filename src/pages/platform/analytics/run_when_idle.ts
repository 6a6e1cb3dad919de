import { whenIdle } from "../boot/idle.ts";

const LONGEST_WAIT_MS = 100;

/** Lets the page's own work go first, though not for long. */
export function runWhenIdle(callback: () => void): void {
  whenIdle(callback, { timeout: LONGEST_WAIT_MS });
}
