/*
 * Checks the keyboard inset for several browsers, given as user agent strings.
 */
import { expect, it } from "vitest";
import { getSheetKeyboardInset } from "./keyboard_inset.ts";

// With 500 of 800 pixels in sight the keyboard covers 300. Version 26.0 adds 36 and 26.1 adds 20,
// but nothing is added while no keyboard shows.
it.each([
  [{ userAgent: "iPhone OS 18_6 Version/26.0" }, 800, 0],
  [{ userAgent: "iPhone OS 18_6 Version/26.0" }, 500, 336],
  [{ userAgent: "iPhone OS 18_6 Version/26.1" }, 500, 320],
  [{ userAgent: "iPhone OS 18_6 Version/18.6" }, 500, 300],
  [{ userAgent: "iPhone OS 18_6 pelkoeditor" }, 500, 300],
  [{ userAgent: "iPhone OS 18_6", standalone: true }, 500, 300],
])("gives %j, with %i of 800 pixels in sight, an inset of %i", (navigator, viewportHeight, inset) => {
  expect(getSheetKeyboardInset(800, viewportHeight, navigator).inset).toBe(inset);
});
