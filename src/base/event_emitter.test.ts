/*
 * Checks that a listener may subscribe another and remove itself during an emit without disturbing
 * that round: `late` misses "a" and hears "b", while `first`, added with `once`, hears only "a".
 */
import { expect, it } from "vitest";
import { EventEmitterBase } from "./event_emitter.ts";

it("calls the listeners that were there when the event was emitted, in order", () => {
  const source = new EventEmitterBase<{ saved: [name: string] }>();
  const heard: string[] = [];
  source.once("saved", (name) => {
    heard.push(`first ${name}`);
    source.on("saved", (next) => heard.push(`late ${next}`));
  });
  const unsubscribe = source.on("saved", (name) => heard.push(`second ${name}`));

  source.emit("saved", "a");
  unsubscribe();
  source.emit("saved", "b");
  expect(heard).toEqual(["first a", "second a", "late b"]);
});
