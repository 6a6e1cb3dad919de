/**
 * Plain arithmetic on rectangles in whole pixels, where the right and bottom edges lie just
 * outside.
 */
type Rectangle = Electron.Rectangle;

/** Electron takes whole pixels only. */
export function checkWholeNumbers(...values: unknown[]): void {
  if (!values.every(Number.isInteger)) {
    throw new TypeError(`Error processing argument, conversion failure from ${values.join(", ")}`);
  }
}

export function wholeRectangle({ x, y, width, height }: Rectangle): Rectangle {
  checkWholeNumbers(x, y, width, height);
  // Negative sizes become 0 rather than an error.
  return { x, y, width: Math.max(width, 0), height: Math.max(height, 0) };
}

export function contains({ x, y, width, height }: Rectangle, point: Electron.Point): boolean {
  // With x 0 and width 100, the points 0 to 99 are inside and 100 is not.
  return point.x >= x && point.x < x + width && point.y >= y && point.y < y + height;
}

/**
 * Zero inside. For x 0 and width 100, a point at 150 is 51 away from the last pixel, 99.
 */
export function distanceTo({ x, y, width, height }: Rectangle, point: Electron.Point): number {
  return Math.hypot(
    Math.max(x - point.x, 0, point.x - (x + width - 1)),
    Math.max(y - point.y, 0, point.y - (y + height - 1)),
  );
}

/** The area that two rectangles share. */
export function overlapOf(a: Rectangle, b: Rectangle): number {
  const width = Math.min(a.x + a.width, b.x + b.width) - Math.max(a.x, b.x);
  const height = Math.min(a.y + a.height, b.y + b.height) - Math.max(a.y, b.y);
  // Rectangles apart give negative sides, which must become 0 first, or two of them would multiply
  // to a positive area.
  return Math.max(width, 0) * Math.max(height, 0);
}

export function covers(upper: Rectangle, lower: Rectangle): boolean {
  // An empty lower rectangle counts as covered, since 0 equals 0.
  return overlapOf(upper, lower) === lower.width * lower.height;
}

export function centeredIn(area: Rectangle, { width, height }: Electron.Size): Rectangle {
  return {
    x: area.x + Math.round((area.width - width) / 2),
    y: area.y + Math.max(Math.round((area.height - height) / 2), 0),
    width,
    height,
  };
}
