import type { KeyInput, Modifier, MouseInput } from "../../shell/control/messages.ts";

const BUTTONS = ["left", "middle", "right"] as const;
const HAS_COMMAND_KEY = navigator.userAgent.includes("Mac");

/** Where there is no Command key, Control stands for it while the application believes that it is on macOS. */
function modifiersOf(event: MouseEvent | KeyboardEvent, isMac: boolean): Modifier[] {
  const swaps = isMac && !HAS_COMMAND_KEY;
  const held: [Modifier, boolean][] = [
    ["shift", event.shiftKey],
    ["alt", event.altKey],
    ["control", swaps ? event.metaKey : event.ctrlKey],
    ["meta", swaps ? event.ctrlKey : event.metaKey],
  ];
  return held.filter(([, isHeld]) => isHeld).map(([name]) => name);
}

export function keyInput(event: KeyboardEvent, isMac: boolean): KeyInput {
  return {
    type: event.type === "keydown" ? "down" : "up",
    key: event.key,
    code: event.code,
    modifiers: modifiersOf(event, isMac),
  };
}

/** The event at a point of an element, however the element is scaled. */
export function mouseInput(
  type: MouseInput["type"],
  event: MouseEvent,
  area: HTMLElement,
  isMac: boolean,
): MouseInput {
  const { left, top, width } = area.getBoundingClientRect();
  const scale = width / area.offsetWidth;
  return {
    type,
    x: Math.round((event.clientX - left) / scale),
    y: Math.round((event.clientY - top) / scale),
    modifiers: modifiersOf(event, isMac),
    ...((type === "down" || type === "up") && { button: BUTTONS[event.button], clickCount: event.detail }),
    ...(event instanceof WheelEvent && { deltaX: event.deltaX, deltaY: event.deltaY }),
  };
}
