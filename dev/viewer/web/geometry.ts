/**
 * Handles rectangles for the page: one function pins an element to one, in pixels, and the other
 * encloses several.
 */
export function place({ style }: HTMLElement, { x, y, width, height }: Electron.Rectangle): void {
  Object.assign(style, { left: `${x}px`, top: `${y}px`, width: `${width}px`, height: `${height}px` });
}

/**
 * Areas from 0 to 1920 and from 1920 to 3200 give a width of 3200. An empty list gives infinite
 * values.
 */
export function union(areas: readonly Electron.Rectangle[]): Electron.Rectangle {
  const x = Math.min(...areas.map((area) => area.x));
  const y = Math.min(...areas.map((area) => area.y));
  const right = Math.max(...areas.map((area) => area.x + area.width));
  const bottom = Math.max(...areas.map((area) => area.y + area.height));
  return { x, y, width: right - x, height: bottom - y };
}
