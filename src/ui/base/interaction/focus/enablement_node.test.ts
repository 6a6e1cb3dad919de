/*
 * Checks which locks in a tree of `EnablementNode`s are active while others are added, disabled
 * and removed, first within one shared scope and then across two.
 */
import { describe, expect, it } from "vitest";
import { EnablementNode } from "./enablement_node.ts";

/**
 * The scope shared by default; the last test passes another empty object, which counts as a
 * different window.
 */
const WINDOW = {};

function addLock(parent: EnablementNode, { enabled = true, scope = WINDOW } = {}) {
  const node = new EnablementNode(parent);
  node.setEnabled(enabled);
  return { node, remove: node.register(scope) };
}

/**
 * Gives one boolean per lock in the order of the arguments, `true` for a lock that is not
 * suppressed.
 */
const activeOf = (...locks: { node: EnablementNode }[]) => locks.map(({ node }) => !node.isSuppressed);

describe("EnablementNode", () => {
  it("hands over to an inner lock, also through a disabled one, and takes back when that goes", () => {
    const outer = addLock(new EnablementNode());
    const between = addLock(outer.node, { enabled: false });
    expect(activeOf(outer, between)).toEqual([true, false]);

    const inner = addLock(between.node);
    expect(activeOf(outer, between, inner)).toEqual([false, false, true]);

    inner.remove();
    expect(activeOf(outer, between, inner)).toEqual([true, false, false]);
  });

  it("lets the last enabled sibling win over the whole branch of an earlier one", () => {
    const root = new EnablementNode();
    const first = addLock(root);
    const second = addLock(root);
    const withinFirst = addLock(first.node);
    // `withinFirst` was added last, but it belongs to the branch of `first`, which comes before
    // `second`, so `second` stays the active one.
    expect(activeOf(first, withinFirst, second)).toEqual([false, false, true]);

    // With `second` out of the running the earlier branch takes over, and within it the inner lock
    // wins over `first`.
    second.node.setEnabled(false);
    expect(activeOf(first, withinFirst, second)).toEqual([false, true, false]);
  });

  it("keeps the locks of different windows apart", () => {
    const root = new EnablementNode();
    expect(activeOf(addLock(root), addLock(root, { scope: {} }))).toEqual([true, true]);
  });
});
