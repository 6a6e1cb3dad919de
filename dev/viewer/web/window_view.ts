/*
 * Shows one window of the application on the page and sends back what is done to it. `update` lays
 * out the frame and the views' pictures, and the handlers read the state that it stored last.
 * Dragging changes no element directly: it sends new bounds, and the window moves when a state
 * with them comes back to `update`. The page may show the window scaled, so distances and points
 * are converted by `scale`.
 */
import { h } from "../../service/web/dom.ts";
import type { MouseInput, WindowAction } from "../../shell/control/messages.ts";
import type { ViewState, WindowState } from "../../shell/control/state.ts";
import type { Act } from "../protocol.ts";
import { place } from "./geometry.ts";
import { keyInput, mouseInput } from "./input.ts";
import { KeyedList } from "./keyed_list.ts";

/**
 * Takes the bounds at the press and the whole distance since then, not the step from the previous
 * event.
 */
type Reshape = (start: Electron.Rectangle, dx: number, dy: number) => Electron.Rectangle;

/** A hand that only clicks moves less than this. */
const DRAG_THRESHOLD_PX = 4;

const move: Reshape = (start, dx, dy) => ({ ...start, x: start.x + dx, y: start.y + dy });
/**
 * The top left corner stays put. A width of 300 dragged by -250 stops at 100, not 50.
 */
const resize: Reshape = (start, dx, dy) => ({
  ...start,
  width: Math.max(start.width + dx, 100),
  height: Math.max(start.height + dy, 100),
});

/** One window: its views' pictures in stacking order, and the frame that the operating system would draw. */
export class WindowView {
  readonly element = h("section.window");
  private readonly content = h("div.content", { tabIndex: 0, role: "application" });
  private readonly title = h("span.title");
  private readonly buttons = h("div.window-buttons");
  private readonly grip = h("div.grip", { title: "Drag to resize" });
  private readonly views: KeyedList<ViewState, { element: HTMLCanvasElement }>;
  private readonly act: Act;
  private state: WindowState;
  private isMac = false;

  constructor(state: WindowState, act: Act, pictureOf: (contentsId: number) => HTMLCanvasElement) {
    this.state = state;
    this.act = act;
    this.element.id = `window-${state.id}`;
    // A view that is hidden loses its entry, so `pictureOf` is asked again when the view returns.
    this.views = new KeyedList(({ id }) => ({ element: pictureOf(id) }));

    // The action is a function so that it is worked out at the click: Maximise depends on the
    // state at that moment.
    const button = (label: string, action: () => WindowAction) =>
      h("button", {
        className: label.toLowerCase(),
        ariaLabel: label,
        onclick: () => act("actOnWindow", state.id, action()),
      });
    this.buttons.append(
      button("Close", () => "close"),
      button("Minimise", () => "minimize"),
      button("Maximise", () => (this.state.maximized ? "unmaximize" : "maximize")),
    );
    const titleBar = h("div.title-bar", { title: "Drag to move" }, this.title);
    this.element.append(titleBar, this.content, this.buttons, this.grip);
    this.reshapeByDragging(titleBar, move);
    this.reshapeByDragging(this.grip, resize);
    this.content.oncontextmenu = (event) => event.preventDefault();
    this.content.onkeydown = this.content.onkeyup = (event) => {
      // Otherwise the browser would act on the key too, and Tab, for one, would take the focus out
      // of the window.
      event.preventDefault();
      act("key", state.id, keyInput(event, this.isMac));
    };
  }

  update(state: WindowState, isMac: boolean, workArea: Electron.Rectangle): void {
    this.state = state;
    this.isMac = isMac;
    // Buttons can be there without a title bar. With the style "hidden", macOS has them
    // regardless, and other platforms only with an overlay. A frameless window of the default
    // style has none on macOS.
    const hasTitleBar = state.frame && state.titleBarStyle === "default";
    const hasButtons =
      hasTitleBar || (isMac ? state.titleBarStyle !== "default" : state.titleBarOverlay !== undefined);
    const classes = {
      mac: isMac,
      titled: hasTitleBar,
      focused: state.focused,
      transparent: state.transparent,
      "click-through": state.ignoreMouseEvents,
    };
    for (const [name, isOn] of Object.entries(classes)) this.element.classList.toggle(name, isOn);

    place(this.element, state.bounds);
    this.element.ariaLabel = state.title || "Window";
    this.title.textContent = state.title;
    this.buttons.hidden = !hasButtons || state.fullScreen;
    this.buttons.style.color = state.titleBarOverlay?.symbolColor ?? "";
    this.grip.hidden = !state.resizable;
    // It stays within reach on a window that hangs over the display's edge.
    const { x, y, width, height } = state.bounds;
    // With a work area that ends at 1200, a window at 900 that is 400 wide hangs over by 100, and
    // the grip moves in by as much.
    const right = Math.max(x + width - (workArea.x + workArea.width), 0);
    const bottom = Math.max(y + height - (workArea.y + workArea.height), 0);
    this.grip.style.margin = `0 ${right}px ${bottom}px 0`;
    this.content.style.background = state.transparent ? "" : state.backgroundColor;

    for (const [index, [view, { element }]] of this.views
      .update(state.views.filter(({ visible }) => visible))
      .entries()) {
      place(element, view.bounds);
      element.style.background = view.backgroundColor;
      // Elements of views that are gone have been removed by now, so index and position agree. If
      // A, B should become B, A, then B is inserted before A, and A is already in its place.
      if (this.content.children[index] !== element)
        this.content.insertBefore(element, this.content.children[index] ?? null);
    }
  }

  /**
   * False for the title bar, the buttons and the grip, which handle the pointer themselves.
   */
  isUnder({ target }: MouseEvent): boolean {
    return target instanceof Node && this.content.contains(target);
  }

  sendMouse(type: MouseInput["type"], event: MouseEvent): void {
    this.act("mouse", this.state.id, mouseInput(type, event, this.content, this.isMac));
  }

  /** Gives what makes the window follow the pointer. */
  beginMove(down: MouseEvent): (event: MouseEvent) => void {
    return this.beginReshape(down, move);
  }

  focus(): void {
    this.content.focus({ preventScroll: true });
  }

  /** Where a point of the window lies on the viewer's page. */
  toPagePoint({ x, y }: Electron.Point): Electron.Point {
    const { left, top } = this.content.getBoundingClientRect();
    return { x: left + x * this.scale, y: top + y * this.scale };
  }

  private get scale(): number {
    // The width on the page over the width in the layout: 200 shown for 400 laid out gives 0.5.
    // The window's point 100, 50 then lies 50, 25 from the content's corner on the page.
    return this.content.getBoundingClientRect().width / this.content.offsetWidth;
  }

  private beginReshape(down: MouseEvent, reshape: Reshape): (event: MouseEvent) => void {
    // Bounds and scale are those of the press. Updates replace `this.state` during the drag, and
    // adding the whole distance to newer bounds would count part of it twice.
    const { id, bounds } = this.state;
    const { scale } = this;
    let hasBegun = false;
    return ({ clientX, clientY }) => {
      const dx = Math.round((clientX - down.clientX) / scale);
      const dy = Math.round((clientY - down.clientY) / scale);
      // Stays true once reached, so a drag can return to where it began. The distance is in the
      // window's units: 2 and 3 make about 3.6 and do nothing, 3 and 3 make about 4.2 and begin.
      hasBegun ||= Math.hypot(dx, dy) >= DRAG_THRESHOLD_PX;
      if (hasBegun) this.act("setWindowBounds", id, reshape(bounds, dx, dy));
    };
  }

  private reshapeByDragging(handle: HTMLElement, reshape: Reshape): void {
    handle.onpointerdown = (down) => {
      this.act("actOnWindow", this.state.id, "focus");
      // With the capture, moves still reach the handle when the pointer has left it. Release and
      // cancellation both end the capture, so its loss is the one place where the drag stops.
      handle.setPointerCapture(down.pointerId);
      handle.onpointermove = this.beginReshape(down, reshape);
    };
    handle.onlostpointercapture = () => {
      handle.onpointermove = null;
    };
  }
}
