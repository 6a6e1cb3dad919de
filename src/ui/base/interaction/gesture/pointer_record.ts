/** One sample of one pointer, be it the mouse or a finger. */
export interface PointerRecord {
  readonly timestamp: number;
  readonly id: string;
  readonly pointerType: "mouse" | "touch";
  /** A touch has none. */
  readonly button?: number;
  readonly target: EventTarget | null;
  readonly currentTarget: EventTarget | null;
  readonly x: number;
  readonly y: number;
  readonly nativeEvent: MouseEvent | TouchEvent;
}

/** A pointer that is down. `previous` is where it was when gestures last heard of it. */
export interface TrackedPointer {
  readonly start: PointerRecord;
  previous: PointerRecord;
  current: PointerRecord;
}

export type ActivePointers = ReadonlyMap<string, TrackedPointer>;

export function createMousePointer(event: MouseEvent, currentTarget: EventTarget): PointerRecord {
  const { button, target, clientX: x, clientY: y } = event;
  return {
    timestamp: Date.now(),
    id: "mouse",
    pointerType: "mouse",
    button,
    target,
    currentTarget,
    x,
    y,
    nativeEvent: event,
  };
}

export function createTouchPointer(event: TouchEvent, touch: Touch): PointerRecord {
  const { identifier, target, clientX: x, clientY: y } = touch;
  return {
    timestamp: Date.now(),
    id: `touch_${identifier}`,
    pointerType: "touch",
    target,
    currentTarget: event.currentTarget,
    x,
    y,
    nativeEvent: event,
  };
}

export function findChangedTouch(event: TouchEvent, identifier: number): Touch | undefined {
  return Array.from(event.changedTouches).find((touch) => touch.identifier === identifier);
}
