/*
 * Covers both modes of memoize with producers that fail, counting how often they really run.
 */
import { expect, it, vi } from "vitest";
import { memoize } from "./memoize.ts";

it("repeats a thrown error without trying again", () => {
  const producer = vi.fn(() => JSON.parse("{"));
  const get = memoize(producer);
  expect(get).toThrow(SyntaxError);
  expect(get).toThrow(SyntaxError);
  expect(producer).toHaveBeenCalledOnce();
});

it("with invalidateOnError, tries again after a throw or a rejection and then keeps the value", async () => {
  // Throws on the first run, rejects on the second and succeeds from the third on.
  const producer = vi
    .fn(async () => "value")
    .mockImplementationOnce(() => JSON.parse("{"))
    .mockRejectedValueOnce(new Error("later"));
  const get = memoize(producer, { invalidateOnError: true });
  expect(get).toThrow(SyntaxError);
  await expect(get()).rejects.toThrow("later");
  // Both calls give the same promise, so they add just one run to the two failed ones.
  expect(get()).toBe(get());
  expect(producer).toHaveBeenCalledTimes(3);
});
