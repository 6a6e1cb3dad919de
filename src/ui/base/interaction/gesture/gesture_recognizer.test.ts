import { afterEach, beforeEach, expect, it, vi } from "vitest";
import type { DragEvent } from "./drag_event.ts";
import { DragGesture, type DragGestureOptions } from "./drag_gesture.ts";
import { intersectTouchActions, type TouchAction } from "./gesture.ts";
import { GestureRecognizer } from "./gesture_recognizer.ts";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

function setUp(options: DragGestureOptions = {}) {
  const events: string[] = [];
  const log =
    (name: string) =>
    ({ deltaX, deltaY }: DragEvent) =>
      events.push(`${name} ${deltaX},${deltaY}`);
  const gesture = new DragGesture({
    ...options,
    onDragStart: log("start"),
    onDragMove: log("move"),
    onDragEnd: log("end"),
    onRelease: log("release"),
  });

  const style = new Map<string, string | null>();
  // Only what the recognizer needs of an element: events, a document and a style that records what
  // is set.
  const element = Object.assign(new EventTarget(), {
    ownerDocument: new EventTarget(),
    style: { setProperty: style.set.bind(style) },
  });
  const nextFrame = new Set<() => void>();
  const detach = new GestureRecognizer([gesture], {
    schedule: (callback) => nextFrame.add(callback),
    cancel: () => nextFrame.clear(),
  }).ref(element);

  return {
    events,
    style,
    detach,
    frame() {
      // Works on a copy, because a callback that schedules another would otherwise extend the loop
      // it runs in.
      for (const callback of [...nextFrame]) callback();
    },
    mouse(phase: "down" | "move" | "up", clientX: number, clientY: number, button = 0) {
      // Moves and releases go to the document, since a mouse may leave the element during a drag.
      const target = phase === "down" ? element : element.ownerDocument;
      target.dispatchEvent(Object.assign(new Event(`mouse${phase}`), { clientX, clientY, button }));
    },
    touch(phase: "start" | "move" | "end" | "cancel", identifier: number, clientY: number) {
      // Touch events keep the target they started on, so here all phases go to the element.
      const changedTouches = [{ identifier, target: element, clientX: 0, clientY }];
      element.dispatchEvent(Object.assign(new Event(`touch${phase}`), { changedTouches }));
    },
  };
}

it("starts only in its own direction, and reports moves once in a frame and before the end", () => {
  const { events, style, mouse, frame } = setUp({ threshold: 0, direction: "vertical" });
  expect(style.get("touch-action")).toBe("pinch-zoom pan-x");
  mouse("down", 0, 0);
  // 5,5 has no direction and 3,-3 counts as right, so neither starts a vertical drag. 1,-4 is up
  // and does.
  for (const [x, y] of [
    [5, 5],
    [3, -3],
    [1, -4],
  ] as const) {
    mouse("move", x, y);
    frame();
  }
  // No frame runs between these two, so only the later is reported, and the release brings it out
  // ahead of the end.
  mouse("move", 0, -10);
  mouse("move", 0, -20);
  mouse("up", 0, -21);
  mouse("move", 0, -30);
  frame();
  expect(events).toEqual(["start 1,-4", "move 0,-20", "end 0,-21"]);
});

it("takes a press within the threshold for a tap, and ignores other buttons", () => {
  const { events, mouse } = setUp();
  for (const button of [0, 2]) {
    // Button 2 is not among the default pointer kinds, so only the main button leaves a release.
    // Its 9 px stay below the default threshold of 10.
    mouse("down", 0, 0, button);
    mouse("move", 9, 0, button);
    mouse("up", 9, 0, button);
  }
  expect(events).toEqual(["release 9,0"]);
});

it("drags after a press whose release never came", () => {
  const { events, mouse } = setUp();
  mouse("down", 0, 0, 2);
  // The distance counts from this press: 70 - 50 gives 20, where the stale one would give 70.
  mouse("down", 50, 0);
  mouse("move", 70, 0);
  mouse("up", 70, 0);
  expect(events).toEqual(["start 20,0", "end 20,0"]);
});

it("ends at a second finger, and begins anew from the finger that remains", () => {
  const { events, touch } = setUp();
  touch("start", 1, 0);
  touch("move", 1, 20);
  // The waiting move is handled first, so the drag starts at 20 and then ends because two fingers
  // are down.
  touch("start", 2, 100);
  touch("end", 1, 20);
  touch("move", 2, 130);
  touch("cancel", 2, 130);
  expect(events).toEqual(["start 0,20", "end 0,20", "start 0,30", "end 0,30"]);
});

it.each([
  [25, 2000, false],
  [26, 2000, true],
  [0, 2600, true],
])("takes a click %i px from a touch and %i ms after it for real: %s", (x, delay, isReal) => {
  const { events, touch, mouse } = setUp();
  touch("start", 1, 0);
  touch("end", 1, 0);
  vi.advanceTimersByTime(delay);
  mouse("down", x, 0);
  mouse("up", x, 0);
  // The touch itself logs one release. A mouse press that is both near and soon is taken for the
  // browser's imitation of that touch and adds none; a real one adds a second.
  expect(events).toHaveLength(isReal ? 2 : 1);
});

it("ends a drag, and lets go of the element, when it is detached", () => {
  const { events, style, touch, frame, detach } = setUp();
  touch("start", 1, 0);
  touch("move", 1, 20);
  // The move still waits for its frame here, yet both start and end are reported. What follows
  // adds nothing.
  detach?.();
  touch("move", 1, 40);
  frame();
  expect(events).toEqual(["start 0,20", "end 0,20"]);
  expect(style.get("touch-action")).toBeNull();
});

it.each<[TouchAction[][], TouchAction[]]>([
  [[], ["auto"]],
  [
    [["auto"], ["pinch-zoom", "pan-x"]],
    ["pinch-zoom", "pan-x"],
  ],
  [
    [
      ["pinch-zoom", "pan-x"],
      ["pinch-zoom", "pan-y"],
    ],
    ["pinch-zoom"],
  ],
  [[["pan-x"], ["pan-y"]], ["none"]],
  [[["auto"], ["none"]], ["none"]],
])("merges the touch actions %j into %j", (lists, merged) =>
  expect(intersectTouchActions(lists)).toEqual(merged),
);
