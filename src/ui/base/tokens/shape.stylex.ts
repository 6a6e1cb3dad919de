import * as stylex from "@stylexjs/stylex";

/** Corners: `element` for controls and thumbnails, `container` for the panels that hold them. */
export const radius = stylex.defineVars({
  elementSharpest: "6px",
  elementSharp: "10px",
  elementStandard: "12px",
  elementSoft: "16px",
  elementSoftest: "24px",
  elementRound: "9999px",
  containerStandard: "16px",
  containerSoft: "20px",
  containerSofter: "24px",
  containerSoftest: "28px",
});

/** Elevation. The hairline in front keeps an edge visible where a shadow is not, as in the dark theme. */
export const shadow = stylex.defineVars({
  surfaceResting: "0 1px 2px light-dark(#1A21381F, #00000066)",
  surfaceRaised:
    "0 0 0 1px light-dark(#3946600F, #FFFFFF12), 0 1px 2px light-dark(#1A213814, #00000052), 0 4px 10px -2px light-dark(#1A21381A, #00000052)",
  surfaceFloating:
    "0 0 0 1px light-dark(#39466014, #FFFFFF1A), 0 2px 6px light-dark(#1A213814, #00000052), 0 12px 32px -4px light-dark(#1A21382E, #0000008F)",
});

/** The spacing scale, for style sheets: `u1_5` is the token "1.5u". */
export const space = stylex.defineConsts({
  u0_25: "2px",
  u0_5: "4px",
  u0_75: "6px",
  u1: "8px",
  u1_25: "10px",
  u1_5: "12px",
  u2: "16px",
  u3: "24px",
  u4: "32px",
  u6: "48px",
  u8: "64px",
  u12: "96px",
});

/** For sizes that follow the root font size, as in `calc(${unit.u} * 32)`. */
export const unit = stylex.defineConsts({
  px: "var(--pxInRem, 0.1rem)",
  u: "calc(8 * var(--pxInRem, 0.1rem))",
  minTouchableArea: "44px",
});
