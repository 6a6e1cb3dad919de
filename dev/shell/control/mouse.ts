import { once } from "node:events";
import { setTimeout as delay } from "node:timers/promises";
import { ignoreIfGone, type Protocol } from "../chromium/connection.ts";
import type { Page } from "../contents/page.ts";
import type { Worlds } from "../contents/worlds.ts";
import { describeDialogs } from "../desktop/dialog.ts";
import { menus } from "../menus/menu.ts";
import { isMac, settings } from "../settings.ts";
import type { BaseWindow } from "../windows/base_window.ts";
import { contains } from "../windows/geometry.ts";
import { layersOf } from "../windows/view.ts";
import { modifierMask } from "./keyboard.ts";
import type { MouseInput } from "./messages.ts";
import { cursorAt, isDragRegion } from "./pointer.ts";
import type { PointerState } from "./state.ts";

const EVENT_TYPES = {
  move: "mouseMoved",
  down: "mousePressed",
  up: "mouseReleased",
  wheel: "mouseWheel",
} as const;
/** A page can begin a drag that the browser then refuses. */
const DRAG_PATIENCE_MS = 2000;
const OUTSIDE = { x: -1, y: -1 };

/** A view, with its place on the screen. */
interface Surface {
  readonly page: Page;
  readonly worlds: Worlds;
  readonly origin: Electron.Point;
}

/** The topmost view at a point of a window. */
function surfaceAt(window: BaseWindow, point: Electron.Point): Surface | undefined {
  const layer = layersOf(window.contentView).findLast(
    ({ visible, bounds }) => visible && contains(bounds, point),
  );
  if (!layer) return undefined;
  const { bounds, contents } = layer;
  const { x, y } = window.getBounds();
  return { page: contents.page, worlds: contents.worlds, origin: { x: x + bounds.x, y: y + bounds.y } };
}

/** Where the cursor is, in the pixels of the surface's page. */
function cursorIn({ page, origin }: Surface): Electron.Point {
  const { cursor } = settings.system;
  const { zoomFactor } = page.appearance.look;
  return { x: (cursor.x - origin.x) / zoomFactor, y: (cursor.y - origin.y) / zoomFactor };
}

/** A drag region is title bar, of which the page hears no button: only macOS passes on a right click. */
async function isTitleBar(
  window: BaseWindow,
  surface: Surface,
  { button }: Pick<MouseInput, "button">,
): Promise<boolean> {
  const { frame, titleBarStyle } = window.traits;
  const hasSystemFrame = frame && titleBarStyle === "default";
  if (hasSystemFrame || window.isFullScreen() || (isMac && button === "right")) return false;
  return isDragRegion(surface.page, cursorIn(surface));
}

/** The one pointer. It reaches the topmost view under it, or the view in which a held button went down. */
class Mouse {
  private hovered?: Surface;
  private pressed?: { surface: Surface; button: MouseInput["button"] };
  /** A drag that the pressed page has begun. It may end in any page of any window. */
  private drag?: { data: Protocol.Input.DragData; over?: Page };
  /** The held button went down on a title bar, and the window follows the pointer. */
  private movesWindow = false;

  async send(window: BaseWindow, input: MouseInput): Promise<void> {
    const { x, y } = window.getBounds();
    settings.system.cursor = { x: Math.round(x + input.x), y: Math.round(y + input.y) };
    let below = surfaceAt(window, input);

    const { drag } = this;
    if (drag) await this.continueDrag(drag, below, input);
    else if (this.pressed) {
      const { surface } = this.pressed;
      await this.dispatch(surface, input);
      if (input.type === "move") await this.catchUpWithDrag(surface);
    } else if (menus.popup) {
      if (input.type === "down") menus.closePopup();
    } else if (
      below &&
      !this.movesWindow &&
      !describeDialogs().some(({ open, windowId }) => open && windowId === window.id)
    ) {
      if (input.type === "down") {
        window.focus();
        if (await isTitleBar(window, below, input)) return this.pressTitleBar(window, input);
        // The page has been asked, and may have gone beneath another meanwhile.
        below = surfaceAt(window, input) ?? below;
        await this.press(below, input);
      }
      await this.dispatch(below, input);
    }
    if (input.type !== "up") return;
    await this.release();
    // The page has seen no pointer since the drag began, and would go on hovering over that place.
    if (drag && below) await this.dispatch(below, { ...input, type: "move" });
  }

  async describe(): Promise<PointerState> {
    const { drag, hovered, movesWindow } = this;
    if (drag) return { cursor: "grabbing", movesWindow };
    return { cursor: hovered ? await cursorAt(hovered.page, cursorIn(hovered)) : "default", movesWindow };
  }

  private readonly onDragStart = ({ data }: Protocol.Input.dragInterceptedPayload) => {
    this.drag = { data };
  };

  /** The browser can answer a move before it tells of the drag that the move began, and a quick release would be lost. */
  private async catchUpWithDrag({ page, worlds }: Surface): Promise<void> {
    if (page.isCrashed || !(await worlds.didLastPressStartDrag()) || this.drag) return;
    await Promise.race([once(await page.opened, "Input.dragIntercepted"), delay(DRAG_PATIENCE_MS)]);
  }

  private pressTitleBar(window: BaseWindow, { clickCount }: MouseInput): void {
    this.movesWindow = true;
    if (clickCount !== 2) return;
    window.byHand(() => (window.isMaximized() ? window.unmaximize() : window.maximize()));
  }

  private async press(surface: Surface, { button = "left" }: MouseInput): Promise<void> {
    this.pressed = { surface, button };
    surface.page.focus();
    surface.page.post("Input.setInterceptDrags", { enabled: true });
    (await surface.page.opened).on("Input.dragIntercepted", this.onDragStart);
  }

  private async release(): Promise<void> {
    const page = this.pressed?.surface.page;
    this.pressed = this.drag = undefined;
    this.movesWindow = false;
    page?.post("Input.setInterceptDrags", { enabled: false });
    (await page?.opened)?.off("Input.dragIntercepted", this.onDragStart);
  }

  private async dispatch(
    surface: Surface,
    { type, button = "left", clickCount = 1, deltaX = 0, deltaY = 0, modifiers }: MouseInput,
  ): Promise<void> {
    if (this.hovered?.page !== surface.page)
      this.hovered?.page.post("Input.dispatchMouseEvent", { type: "mouseMoved", ...OUTSIDE });
    this.hovered = surface;
    if (surface.page.isCrashed) return;
    const isButtonEvent = type === "down" || type === "up";
    await surface.page
      .send("Input.dispatchMouseEvent", {
        type: EVENT_TYPES[type],
        ...cursorIn(surface),
        modifiers: modifierMask(modifiers),
        button: isButtonEvent ? button : (this.pressed?.button ?? "none"),
        ...(isButtonEvent && { clickCount }),
        ...(type === "wheel" && { deltaX, deltaY }),
      })
      .catch(ignoreIfGone);
  }

  private async continueDrag(
    drag: NonNullable<Mouse["drag"]>,
    below: Surface | undefined,
    input: MouseInput,
  ): Promise<void> {
    const send = (
      page: Page | undefined,
      type: Protocol.Input.dispatchDragEventParameters["type"],
      point: Electron.Point,
    ) =>
      page
        ?.send("Input.dispatchDragEvent", {
          type,
          ...point,
          data: drag.data,
          modifiers: modifierMask(input.modifiers),
        })
        .catch(ignoreIfGone);
    const point = below ? cursorIn(below) : OUTSIDE;
    if (drag.over !== below?.page) {
      await send(drag.over, "dragOver", OUTSIDE);
      await send(below?.page, "dragEnter", point);
      drag.over = below?.page;
    }
    await send(below?.page, "dragOver", point);
    if (input.type !== "up") return;
    await send(below?.page, "drop", point);
    // The page that began the drag must hear that it has ended elsewhere.
    const source = this.pressed?.surface;
    if (source && source.page !== below?.page) await send(source.page, "dragCancel", cursorIn(source));
  }
}

export const mouse = new Mouse();
