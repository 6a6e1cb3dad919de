/*
 * Takes an object, a plain callback and a callback that returns a clean-up through one attach and
 * one undo of their merged reference.
 */
import { createRef } from "react";
import { expect, it, vi } from "vitest";
import { assignRef, mergeRefs } from "./merge_refs.ts";

it("feeds every kind of reference and undoes each in its own way", () => {
  const object = createRef<string>();
  const plain = vi.fn();
  const cleanUp = vi.fn();
  const withCleanUp = vi.fn(() => cleanUp);
  const merged = mergeRefs<string>(object, undefined, plain, withCleanUp);
  // Empty references are skipped, so moving them about still finds the same cached merge.
  expect(mergeRefs<string>(object, plain, null, withCleanUp)).toBe(merged);

  const undo = assignRef(merged, "element");
  expect(object.current).toBe("element");
  undo();
  expect(object.current).toBeNull();
  expect(plain.mock.calls).toEqual([["element"], [null]]);
  expect(withCleanUp.mock.calls).toEqual([["element"]]);
  expect(cleanUp).toHaveBeenCalledOnce();
});
