/*
 * Guards the glyph width tables against slipping out of step with their characters, using letters
 * whose relative widths are known.
 */
import { expect, it } from "vitest";
import { GlyphWidthTable, localGlyphWidths, webGlyphWidths } from "./fallback_font_sizing.ts";

it.each([webGlyphWidths, localGlyphWidths])(
  "lines the $name widths up with printable ASCII",
  ({ entries }) => {
    const widestFirst = [...entries]
      .toSorted(([, a], [, b]) => b.regular - a.regular)
      .map(([character]) => character);
    // Printable ASCII runs from space to tilde, 95 characters: the two ends and 93 between.
    expect([...entries.keys()].join("")).toMatch(/^ .{93}~$/);
    expect(widestFirst.slice(0, 3)).toContain("W");
    expect(widestFirst.slice(-5)).toContain("i");
  },
);

it("refuses a table without the digit zero", () => {
  expect(() => new GlyphWidthTable("web", { regular: [0.25], bold: [0.25] })).toThrow("invalid argument");
});
