/*
 * Tests context variables on both storages, in an order that matters: the last test replaces the
 * module's storage and doesn't restore it.
 */
import { AsyncLocalStorage } from "node:async_hooks";
import { expect, it } from "vitest";
import { AsyncContextVariable, Snapshot, setContextStorage } from "./context.ts";
import { delay } from "./timers.ts";

const operation = new AsyncContextVariable({ defaultValue: "none" });
const read = () => operation.get();

it("in a page, binds a value only while its function runs", async () => {
  // A bound `undefined` counts as a value, so it hides the default "none".
  expect(operation.run("outer", () => [operation.run(undefined, read), read()])).toEqual([
    undefined,
    "outer",
  ]);
  expect(() => operation.run("failing", () => JSON.parse("{"))).toThrow();
  expect(read()).toBe("none");
  // `run` returns at the first wait and restores the outer mapping, so the later read finds the
  // default.
  expect(await operation.run("lost", () => delay(0).then(read))).toBe("none");
});

it("runs a wrapped callback in the context of its first wrapping", () => {
  const wrapped = operation.run("first", () => Snapshot.wrap(read));
  // The second `wrap` gives back the same function.
  expect(operation.run("second", () => Snapshot.wrap(wrapped)())).toBe("first");
});

it("in the main process, carries values across waits and timers without mixing runs", async () => {
  setContextStorage(new AsyncLocalStorage());
  async function trace(ms: number) {
    await delay(ms);
    return [read(), await new Promise((resolve) => setTimeout(() => resolve(read())))];
  }

  // The runs overlap: "quick" finishes its wait while "slow" is still in its own.
  const runs = [operation.run("slow", trace, 5), operation.run("quick", trace, 0)];
  expect(read()).toBe("none");
  expect(await Promise.all(runs)).toEqual([
    ["slow", "slow"],
    ["quick", "quick"],
  ]);
});
