/*
 * Turns mouse and touch events into one stream of down, move, up and cancel records for a single
 * listener. A press on the element starts a follower: the mouse is followed on the document, a
 * finger on the target it first touched. Reported touches are remembered for a while, and mouse
 * events that look like their echo are dropped before they reach the listener. Abort signals end
 * the listening, per press or for the whole recognizer.
 */
import {
  createMousePointer,
  createTouchPointer,
  findChangedTouch,
  type PointerRecord,
} from "./pointer_record.ts";

/** For how long after a touch, and how near to it, a mouse event is taken for the browser's echo of that touch. */
const ECHO_MS = 2500;
const ECHO_DISTANCE_PX = 25;

export type PointerPhase = "down" | "move" | "up" | "cancel";
type PointerListener = (phase: PointerPhase, record: PointerRecord) => void;

export type PointerSource = EventTarget & { readonly ownerDocument: EventTarget };

/**
 * The overload ties the event type to its name, which a plain EventTarget cannot do.
 */
function listen<Type extends keyof HTMLElementEventMap>(
  target: EventTarget,
  type: Type,
  listener: (event: HTMLElementEventMap[Type]) => void,
  options: AddEventListenerOptions,
): void;
function listen(
  target: EventTarget,
  type: string,
  listener: EventListener,
  options: AddEventListenerOptions,
): void {
  target.addEventListener(type, listener, options);
}

/** Reports the mouse and the fingers that go down on an element, wherever they move from there. */
export class PointerInputRecognizer {
  private readonly connection = new AbortController();
  /**
   * Ends the listeners of the current mouse press. It is separate from `connection`, so disconnect
   * has to abort both.
   */
  private mouseDrag?: AbortController;
  private recentTouches: PointerRecord[] = [];

  constructor(
    private readonly element: PointerSource,
    private readonly listener: PointerListener,
  ) {
    const { signal } = this.connection;
    listen(element, "mousedown", (event) => this.followMouse(event), { signal });
    listen(
      element,
      "touchstart",
      (event) => {
        for (const touch of Array.from(event.changedTouches)) this.followTouch(event, touch);
      },
      { signal },
    );
  }

  disconnect(): void {
    this.connection.abort();
    this.mouseDrag?.abort();
  }

  private followMouse(down: MouseEvent): void {
    // Ends a press whose "mouseup" never arrived, or its listeners would report moves twice.
    this.mouseDrag?.abort();
    this.mouseDrag = new AbortController();
    const { ownerDocument } = this.element;
    // Capturing on the document hears the mouse outside the element too, and before handlers
    // further down can stop the event.
    const options = { capture: true, signal: this.mouseDrag.signal };
    listen(ownerDocument, "mousemove", (event) => this.reportMouse("move", event), options);
    listen(
      ownerDocument,
      "mouseup",
      (event) => {
        this.mouseDrag?.abort();
        this.reportMouse("up", event);
      },
      options,
    );
    this.reportMouse("down", down);
  }

  /** Listens on the touch's own target, which goes on getting its events even after it has left the document. */
  private followTouch(start: TouchEvent, touch: Touch): void {
    const tracking = new AbortController();
    const signal = AbortSignal.any([tracking.signal, this.connection.signal]);
    for (const [type, phase] of [
      ["touchmove", "move"],
      ["touchend", "up"],
      ["touchcancel", "cancel"],
    ] as const) {
      listen(
        touch.target,
        type,
        (event) => {
          // Fingers that share a target share its events, so one about another finger is skipped
          // here.
          const changed = findChangedTouch(event, touch.identifier);
          if (!changed) return;
          if (phase !== "move") tracking.abort();
          this.reportTouch(phase, createTouchPointer(event, changed));
        },
        { signal },
      );
    }
    this.reportTouch("down", createTouchPointer(start, touch));
  }

  private reportTouch(phase: PointerPhase, record: PointerRecord): void {
    // Forgets touches that are too old as it adds the new one, which keeps the list short.
    this.recentTouches = [...this.touchesBefore(record), record];
    this.listener(phase, record);
  }

  private reportMouse(
    phase: PointerPhase,
    event: MouseEvent & { sourceCapabilities?: { firesTouchEvents: boolean } | null },
  ): void {
    const record = createMousePointer(event, this.element);
    // The larger of the two axis distances counts: a touch at (100, 100) is near a mouse at (125,
    // 80), but not near one at (126, 100).
    const isNear = ({ x, y }: PointerRecord) =>
      Math.max(Math.abs(x - record.x), Math.abs(y - record.y)) <= ECHO_DISTANCE_PX;
    // Where the browser does not say that a touch device fired the event, closeness in time and
    // place decides.
    const isEcho = event.sourceCapabilities?.firesTouchEvents || this.touchesBefore(record).some(isNear);
    if (!isEcho) this.listener(phase, record);
  }

  private touchesBefore({ timestamp }: PointerRecord): PointerRecord[] {
    return this.recentTouches.filter((touch) => timestamp - touch.timestamp < ECHO_MS);
  }
}
