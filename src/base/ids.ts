import { v4, v7 } from "uuid";

/** Counts up from 0 behind a prefix: "sso:0", "sso:1" and so on. */
export class IdGenerator {
  private idCount = 0;

  constructor(private readonly prefix = "__id") {}

  next(): string {
    return `${this.prefix}${this.idCount++}`;
  }
}

/** A random UUID; a repeatable one when a seeded `random` in [0, 1) is given. */
export function uuidV4(random?: () => number): string {
  return random ? v4({ random: Uint8Array.from({ length: 16 }, () => random() * 256) }) : v4();
}

/** A UUID that sorts by the time at which it was made. */
export function uuidV7(): string {
  return v7();
}
