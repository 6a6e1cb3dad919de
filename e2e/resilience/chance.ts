import { checkExists } from "#base/preconditions.ts";

/** Random choices. The same seed always makes the same ones. */
export class Chance {
  constructor(private state: number) {}

  /** From 0 to just below 1. */
  fraction(): number {
    this.state = (Math.imul(this.state, 1664525) + 1013904223) >>> 0;
    return this.state / 2 ** 32;
  }

  pick<T>(choices: readonly T[]): T {
    return checkExists(choices[Math.floor(this.fraction() * choices.length)]);
  }

  /** The weights are whole numbers. */
  pickWeighted<T>(choices: readonly T[], weightOf: (choice: T) => number): T {
    return this.pick(choices.flatMap((choice) => Array<T>(weightOf(choice)).fill(choice)));
  }
}
