import { expect, it } from "vitest";
import { BurstLimit } from "./burst_limit.ts";

it("drops attempts beyond the limit until they pause, however long each action takes", () => {
  let now = 0;
  const limit = new BurstLimit({ now: () => now }, { attempts: 2, pauseMs: 1000 });
  const attemptAfter = (ms: number) => {
    now += ms;
    return limit.attempt(() => {
      now += 5000;
      return "done";
    });
  };
  expect([0, 999, 999, 999, 1000].map(attemptAfter)).toEqual(["done", "done", undefined, undefined, "done"]);
});
