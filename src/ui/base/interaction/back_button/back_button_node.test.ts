/*
 * Records the order in which a small tree of handlers is asked: `root` adopts `older` and then
 * `newer`, which holds `inner`.
 */
import { expect, it } from "vitest";
import { BackButtonNode } from "./back_button_node.ts";

it("asks the newest and innermost handler first, until one stops the event", () => {
  const asked: string[] = [];
  const nodeNamed = (name: string, stops = false) =>
    new BackButtonNode((event) => {
      asked.push(name);
      if (stops) event.stopPropagation();
    });
  const root = nodeNamed("root");
  const newer = nodeNamed("newer");
  const removeOlder = root.adopt(nodeNamed("older", true));
  root.adopt(newer);
  newer.adopt(nodeNamed("inner"));

  expect(root.dispatch()).toBe(true);
  expect(asked.splice(0)).toEqual(["inner", "newer", "older"]);

  // Without `older` nobody stops the event, so `root` gets its turn for the first time and
  // `dispatch` answers `false`.
  removeOlder();
  expect(root.dispatch()).toBe(false);
  expect(asked).toEqual(["inner", "newer", "root"]);
});
