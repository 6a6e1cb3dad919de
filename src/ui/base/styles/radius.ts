/*
 * Maps the radius names that components accept to CSS values, some from the shape tokens and some
 * fixed in pixels.
 */
import { radius } from "../tokens/shape.stylex.ts";

/** The CSS value of each radius that components accept by name. */
export const radiusValues = {
  none: "0px",
  elementSharp: radius.elementSharp,
  elementStandard: radius.elementStandard,
  elementRound: radius.elementRound,
  elementSoft: radius.elementSoft,
  elementSoftest: radius.elementSoftest,
  containerStandard: radius.containerStandard,
  containerSoft: radius.containerSoft,
  containerSofter: radius.containerSofter,
  containerSoftest: radius.containerSoftest,
  legacyStandard: "4px",
  legacyLarge: "8px",
  baseUnit: "8px",
};

/**
 * Derived from the table, so an entry added there becomes a valid name as well.
 */
export type RadiusToken = keyof typeof radiusValues;
