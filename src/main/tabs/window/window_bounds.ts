import type { Display, Point, Rectangle } from "electron";
import type { WindowState } from "./window_state.ts";

type DisplayArea = Pick<Display, "bounds" | "id">;

const DEFAULT_POPUP_WIDTH = 700;
const DEFAULT_POPUP_HEIGHT = 500;

/**
 * Moves saved bounds onto the nearest display, since the one they were saved on may be gone. Saved without a place,
 * they leave the window where it is.
 */
export function fitOntoDisplay(
  saved: WindowState["bounds"],
  { x, y }: Point,
  screen: { getDisplayNearestPoint(point: Point): DisplayArea },
): Rectangle {
  const width = Math.round(saved.width);
  const height = Math.round(saved.height);
  if (saved.x === undefined || saved.y === undefined) return { x, y, width, height };

  const corner = { x: Math.round(saved.x), y: Math.round(saved.y) };
  const { bounds: display } = screen.getDisplayNearestPoint(corner);
  return {
    x: Math.max(display.x, Math.min(corner.x, display.x + display.width - width)),
    y: Math.max(display.y, Math.min(corner.y, display.y + display.height - height)),
    width,
    height,
  };
}

export interface PopupPlacement {
  width?: number;
  height?: number;
  left?: number;
  top?: number;
  preferOtherDisplay?: boolean;
}

/** Where a window that a page opens goes: by default, to the middle of the application window's display. */
export function getCenteredWindowBounds(
  {
    width = DEFAULT_POPUP_WIDTH,
    height = DEFAULT_POPUP_HEIGHT,
    left,
    top,
    preferOtherDisplay,
  }: PopupPlacement,
  appWindow: { getDisplayMatchingCurrentBounds(): DisplayArea } | undefined,
  screen: { getAllDisplays(): DisplayArea[]; getPrimaryDisplay(): DisplayArea },
): Rectangle {
  const centerOn = ({ bounds }: DisplayArea) => ({
    x: Math.round(bounds.x + (bounds.width - width) / 2),
    y: Math.round(bounds.y + (bounds.height - height) / 2),
    width: Math.round(width),
    height: Math.round(height),
  });

  const reference = appWindow?.getDisplayMatchingCurrentBounds() ?? screen.getPrimaryDisplay();
  const other = preferOtherDisplay && screen.getAllDisplays().find(({ id }) => id !== reference.id);
  if (other) return centerOn(other);

  const centered = centerOn(reference);
  return { ...centered, x: Math.round(left ?? centered.x), y: Math.round(top ?? centered.y) };
}
