import * as stylex from "@stylexjs/stylex";

/**
 * Every colour of the product, with its value in the light theme; `pelko_dark_theme.ts` holds the other half.
 * A colour ending in `Fg` is for text and icons on the fill of the same name. Text reaches WCAG AA on every
 * surface, and control borders reach 3:1.
 */
export const color = stylex.defineVars({
  // Surfaces, from back to front. `surfaceFrame` is the window's own strip, behind the tabs.
  surfaceFrame: "#E8EAF0",
  surfaceSunken: "#F3F4F7",
  surface: "#FFFFFF",
  surfaceRaised: "#FFFFFF",
  surfaceFloating: "#FFFFFF",
  backdrop: "#12141A80",

  // Translucent greys, which suit any surface: chips, tracks, key caps, thumbnails.
  neutralSubtle: "#3946600F",
  neutral: "#3946601F",
  neutralStrong: "#39466047",

  content: "#12141A",
  contentSubtle: "#424857",
  contentSubtlest: "#565D6D",
  contentPlaceholder: "#636A7A",
  contentDisabled: "#12141A61",
  contentCritical: "#BE2235",
  contentInfo: "#1759BD",
  contentPositive: "#136B3C",
  contentWarn: "#8A4D00",

  link: "#3450C5",
  linkHover: "#253A96",

  borderUi: "#39466024",
  borderUiStrong: "#39466042",
  borderControl: "#858C9C",
  borderControlHover: "#424857",
  borderControlFocus: "#3D5BD9",
  borderControlCritical: "#CF2A3E",
  borderControlDisabled: "#39466029",
  focusRing: "#3D5BD9",

  // The inside of inputs and checkboxes.
  control: "#FFFFFF",
  controlDisabled: "#3946600F",

  actionPrimary: "#3D5BD9",
  actionPrimaryHover: "#3450C5",
  actionPrimaryPressed: "#2B43A8",
  actionPrimaryFg: "#FFFFFF",
  actionSecondary: "#FFFFFF",
  actionSecondaryHover: "#F3F4F7",
  actionSecondaryPressed: "#E8EAF0",
  actionSecondaryFg: "#12141A",
  // Without a fill at rest: icon buttons, menu rows, tabs.
  actionTertiaryHover: "#39466014",
  actionTertiaryPressed: "#39466026",
  actionSelected: "#3D5BD91A",
  actionSelectedHover: "#3D5BD926",
  actionSelectedPressed: "#3D5BD933",
  actionSelectedFg: "#2B43A8",
  actionCritical: "#CF2A3E",
  actionCriticalHover: "#B82335",
  actionCriticalPressed: "#9C1C2C",
  actionCriticalFg: "#FFFFFF",
  // The opposite of the surface.
  actionNeutral: "#1D1F26",
  actionNeutralHover: "#30333D",
  actionNeutralPressed: "#3E424C",
  actionNeutralFg: "#FFFFFF",
  // On pictures and video, so alike in both themes.
  actionContrast: "#12141AB8",
  actionContrastHover: "#12141AD6",
  actionContrastPressed: "#12141A",
  actionContrastFg: "#FFFFFF",
  actionContrastEdge: "transparent",
  actionDisabled: "#39466017",
  actionDisabledFg: "#12141A61",

  feedbackOverlay: "#12141AC7",
  feedbackOverlayFg: "#FFFFFF",
  feedbackHint: "#3D5BD9",
  feedbackHintFg: "#FFFFFF",
  feedbackHintSubtle: "#EBEEFD",
  feedbackHintSubtleFg: "#2B43A8",
  feedbackPositive: "#177F48",
  feedbackPositiveFg: "#FFFFFF",
  feedbackPositiveSubtle: "#E2F6EA",
  feedbackPositiveSubtleFg: "#0F5630",
  feedbackInfo: "#1C68D9",
  feedbackInfoFg: "#FFFFFF",
  feedbackInfoSubtle: "#E5F0FF",
  feedbackInfoSubtleFg: "#134896",
  feedbackWarn: "#FFBE3D",
  feedbackWarnFg: "#382200",
  feedbackWarnSubtle: "#FFF2D6",
  feedbackWarnSubtleFg: "#6B3C00",
  feedbackCritical: "#CF2A3E",
  feedbackCriticalFg: "#FFFFFF",
  feedbackCriticalSubtle: "#FDEAEC",
  feedbackCriticalSubtleFg: "#961A2A",

  // How much of `content` a skeleton shows: at rest, and at the low point of its pulse.
  skeletonOpacity: "0.07",
  skeletonOpacityLow: "0.025",

  gradientBrand: "linear-gradient(135deg, #14967A 0%, #3D5BD9 100%)",
});
