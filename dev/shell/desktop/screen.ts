/*
 * Presents the displays in the settings as Electron's screen module and tells the application when
 * they change. Descriptions are built anew on each call, so they follow the current settings. The
 * lookups share one ranking function and differ only in how they score a display. A display is
 * known by its place in the list, which is also how old and new lists are compared.
 */
import { EventEmitter } from "node:events";
import { isDeepStrictEqual } from "node:util";
import { checkExists } from "#base/preconditions.ts";
import { checkReady } from "../app/life_cycle.ts";
import type { DisplaySettings } from "../control/launch_settings.ts";
import { fire } from "../emitter.ts";
import { isMac, settings } from "../settings.ts";
import { checkWholeNumbers, distanceTo, overlapOf } from "../windows/geometry.ts";

const MENU_BAR_HEIGHT = 25;
const TASK_BAR_HEIGHT = 48;

/**
 * For a display of 1920 by 1080 at the origin, macOS gets a work area that starts at y 25 and is
 * 1055 high; elsewhere it starts at 0 and is 1032 high.
 */
function workAreaOf(bounds: Electron.Rectangle): Electron.Rectangle {
  return isMac
    ? { ...bounds, y: bounds.y + MENU_BAR_HEIGHT, height: bounds.height - MENU_BAR_HEIGHT }
    : { ...bounds, height: bounds.height - TASK_BAR_HEIGHT };
}

export function describeDisplays(displays = settings.system.displays): Electron.Display[] {
  // Ids count from 1 by position, and the first display is the internal one. A work area given in
  // the settings wins over the computed one.
  return displays.map(({ bounds, workArea = workAreaOf(bounds), scaleFactor = 1 }, index) => ({
    id: index + 1,
    label: `Display ${index + 1}`,
    bounds: { ...bounds },
    size: { width: bounds.width, height: bounds.height },
    workArea: { ...workArea },
    workAreaSize: { width: workArea.width, height: workArea.height },
    nativeOrigin: { x: bounds.x, y: bounds.y },
    scaleFactor,
    internal: index === 0,
    detected: true,
    rotation: 0,
    colorDepth: 24,
    colorSpace: "sRGB",
    depthPerComponent: 8,
    displayFrequency: 60,
    monochrome: false,
    maximumCursorSize: { width: 64, height: 64 },
    accelerometerSupport: "unknown",
    touchSupport: "unknown",
  }));
}

/** The display with the highest score; of equals, the first. */
function bestDisplay(score: (display: Electron.Display) => number): Electron.Display {
  // Sorting is stable, which is what keeps equals in order; an empty list of displays fails the
  // check.
  return checkExists(screen.getAllDisplays().toSorted((a, b) => score(b) - score(a))[0]);
}

export const screen = Object.assign(new EventEmitter(), {
  getAllDisplays(): Electron.Display[] {
    checkReady("The 'screen' module");
    return describeDisplays();
  },
  // With equal scores for all, the first display wins.
  getPrimaryDisplay: (): Electron.Display => bestDisplay(() => 0),
  getCursorScreenPoint: () => ({ ...settings.system.cursor }),
  getDisplayNearestPoint(point): Electron.Display {
    checkWholeNumbers(point.x, point.y);
    return bestDisplay(({ bounds }) => -distanceTo(bounds, point));
  },
  getDisplayMatching(rect): Electron.Display {
    checkWholeNumbers(rect.x, rect.y, rect.width, rect.height);
    // An overlap scores above zero and a distance at most zero, so distance decides only among
    // displays that the rectangle does not touch.
    return bestDisplay(({ bounds }) => overlapOf(bounds, rect) || -distanceTo(bounds, rect));
  },
} satisfies Partial<Electron.Screen>);

/**
 * The settings must already hold the new displays when this is called, as only the previous ones
 * are passed in.
 */
export function announceDisplays(previous: readonly DisplaySettings[]): void {
  const before = describeDisplays(previous);
  const after = describeDisplays();
  // Going from three displays to one reports the second and third as removed, with their old
  // descriptions.
  for (const display of before.slice(after.length)) fire(screen, "display-removed", display);
  for (const [index, display] of after.entries()) {
    if (index >= before.length) fire(screen, "display-added", display);
    else if (!isDeepStrictEqual(display, before[index])) {
      fire(screen, "display-metrics-changed", display, ["bounds", "workArea"]);
    }
  }
}
