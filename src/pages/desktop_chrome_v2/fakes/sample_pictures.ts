/*
 * Builds picture addresses that need no file or request of their own. The kind picks a glyph and a
 * tile colour from one table, and both go into an SVG string that becomes a data address.
 */
import clapperboard from "lucide-static/icons/clapperboard.svg";
import fileText from "lucide-static/icons/file-text.svg";
import globe from "lucide-static/icons/globe.svg";
import heart from "lucide-static/icons/heart.svg";
import hexagon from "lucide-static/icons/hexagon.svg";
import presentation from "lucide-static/icons/presentation.svg";
import printer from "lucide-static/icons/printer.svg";
import shapes from "lucide-static/icons/shapes.svg";

const KINDS = {
  board: { glyph: shapes, color: "#3f9b3a" },
  brand: { glyph: hexagon, color: "#d97706" },
  doc: { glyph: fileText, color: "#0d9488" },
  print: { glyph: printer, color: "#7c5cf0" },
  slides: { glyph: presentation, color: "#e4502e" },
  social: { glyph: heart, color: "#db2777" },
  video: { glyph: clapperboard, color: "#2f7cf0" },
  website: { glyph: globe, color: "#3d5bd9" },
};

export type SampleKind = keyof typeof KINDS;

/** The address of a picture of that size: a white glyph on a coloured tile. */
export function samplePicture(kind: SampleKind, width: number, height: number): string {
  const { glyph, color } = KINDS[kind];
  // The inner box runs from -7 to 31 on both axes, which leaves a 24-unit glyph 7 units of margin
  // on each side.
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" color="#fff">
    <rect width="100%" height="100%" rx="6" fill="${color}"/><svg viewBox="-7 -7 38 38">${glyph}</svg></svg>`;
  // Unencoded, the "#" of a colour would start a fragment and cut the picture off.
  return `data:image/svg+xml,${encodeURIComponent(svg)}`;
}
