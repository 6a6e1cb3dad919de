/*
 * Checks how `LayerRegistry` spreads inertness over a stack of layers and when it notifies
 * subscribers. Stacks are written as short strings, registered from left to right, and then read
 * back as one inert flag per layer.
 */
import { expect, it, vi } from "vitest";
import { LayerRegistry } from "./layer_registry.ts";

class FakeElement {
  inert = false;
  toggleAttribute(_name: string, force = false): boolean {
    this.inert = force;
    return force;
  }
}

/** Registers layers written as their levels, with "!" behind those that make others inert. */
function openLayers(stack: string) {
  const registry = new LayerRegistry();
  const elements = stack.split(" ").map((layer) => {
    const element = new FakeElement();
    registry.register(element, { level: Number.parseInt(layer, 10), inertBelow: layer.endsWith("!") });
    return element;
  });
  return { registry, elements, inertness: () => elements.map(({ inert }) => inert) };
}

// In "0 3 1!" the last layer makes others inert up to level 1, so 0 becomes inert and 3 stays
// usable.
it.each([
  ["0 1! 1", [true, false, false]],
  ["0 1 1!", [true, true, false]],
  ["0 3 1!", [true, false, false]],
  ["2 1! 3!", [false, true, false]],
])("decides what is inert in the stack %s", (stack, expected) => {
  expect(openLayers(stack).inertness()).toEqual(expected);
});

it("lifts inertness as layers close, and publishes only real changes", () => {
  const { registry, elements, inertness } = openLayers("0");
  const listener = vi.fn();
  registry.publisher.subscribe(listener);
  const modal = new FakeElement();
  registry.register(modal, { level: 3, inertBelow: true });
  // The repeat leaves the stack structurally equal, so nothing is published and the listener count
  // stays at one.
  registry.register(modal, { level: 3, inertBelow: true });
  expect(inertness()).toEqual([true]);
  expect(listener).toHaveBeenCalledOnce();

  registry.unregister(modal);
  expect(inertness()).toEqual([false]);
  expect(registry.publisher.getSnapshot()).toHaveLength(elements.length);
});
