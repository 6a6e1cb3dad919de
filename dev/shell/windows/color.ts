/*
 * Reads colour strings into numeric channels and writes them back as CSS.
 */
import { checkArgument } from "#base/preconditions.ts";

export interface Color {
  readonly r: number;
  readonly g: number;
  readonly b: number;
  /** From 0 to 1. */
  readonly a: number;
}

const NAMED: Record<string, string> = { white: "#fff", black: "#000", transparent: "#0000" };

/** Reads a colour as Electron does: unlike in CSS, a hexadecimal one has its alpha first. */
export function parseColor(text: string): Color {
  const digits = /^#([\da-f]{3,4}|[\da-f]{6}|[\da-f]{8})$/i.exec(NAMED[text] ?? text)?.[1];
  if (digits) {
    // Short forms are doubled and a missing alpha is filled with "ff": "#f00" becomes "ff0000",
    // then "ffff0000", an opaque red. "#80ff0000" has alpha 128 / 255, about 0.5.
    const [a = 0, r = 0, g = 0, b = 0] = Buffer.from(
      (digits.length > 4 ? digits : digits.replace(/./g, "$&$&")).padStart(8, "f"),
      "hex",
    );
    return { r, g, b, a: a / 255 };
  }
  checkArgument(/^rgba?\(/.test(text), "The stand-in cannot read the colour {}.", text);
  // Numbers are taken in order, and a missing alpha means 1.
  const [r = 0, g = 0, b = 0, a = 1] = (text.match(/[\d.]+/g) ?? []).map(Number);
  return { r, g, b, a };
}

export const toCssColor = ({ r, g, b, a }: Color) => `rgba(${r}, ${g}, ${b}, ${a})`;
