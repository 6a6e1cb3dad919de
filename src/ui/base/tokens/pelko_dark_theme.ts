import * as stylex from "@stylexjs/stylex";
import { color } from "./color.stylex.ts";

/** Shadows hardly show in the dark, so a surface is the lighter the nearer it is. */
export const pelkoDarkTheme = stylex.createTheme(color, {
  surfaceFrame: "#0B0C10",
  surfaceSunken: "#101116",
  surface: "#16171D",
  surfaceRaised: "#1D1F26",
  surfaceFloating: "#24262F",
  backdrop: "#000000A3",

  neutralSubtle: "#FFFFFF12",
  neutral: "#FFFFFF21",
  neutralStrong: "#FFFFFF47",

  content: "#F4F5F8",
  contentSubtle: "#CBCFD9",
  contentSubtlest: "#AEB3C0",
  contentPlaceholder: "#9BA1B0",
  contentDisabled: "#FFFFFF5C",
  contentCritical: "#FF939E",
  contentInfo: "#8ABAFF",
  contentPositive: "#6FD89C",
  contentWarn: "#FFC65C",

  link: "#A3B1FA",
  linkHover: "#C7D0FD",

  // A contrast button is as dark as the surfaces here.
  actionContrastEdge: "#FFFFFF5C",

  borderUi: "#FFFFFF1F",
  borderUiStrong: "#FFFFFF38",
  borderControl: "#737988",
  borderControlHover: "#CBCFD9",
  borderControlFocus: "#8A9CF5",
  borderControlCritical: "#FF7A88",
  borderControlDisabled: "#FFFFFF21",
  focusRing: "#8A9CF5",

  control: "#FFFFFF08",
  controlDisabled: "#FFFFFF0F",

  actionPrimary: "#4A66E3",
  actionPrimaryHover: "#405BD6",
  actionPrimaryPressed: "#364EBD",
  actionSecondary: "#FFFFFF0D",
  actionSecondaryHover: "#FFFFFF1A",
  actionSecondaryPressed: "#FFFFFF26",
  actionSecondaryFg: "#F4F5F8",
  actionTertiaryHover: "#FFFFFF17",
  actionTertiaryPressed: "#FFFFFF26",
  actionSelected: "#8A9CF529",
  actionSelectedHover: "#8A9CF538",
  actionSelectedPressed: "#8A9CF547",
  actionSelectedFg: "#C7D0FD",
  actionCritical: "#D53245",
  actionCriticalHover: "#C02A3C",
  actionCriticalPressed: "#A62232",
  actionNeutral: "#F4F5F8",
  actionNeutralHover: "#DFE2E9",
  actionNeutralPressed: "#CBCFD9",
  actionNeutralFg: "#12141A",
  actionDisabled: "#FFFFFF14",
  actionDisabledFg: "#FFFFFF5C",

  feedbackOverlay: "#000000C7",
  feedbackHint: "#4A66E3",
  feedbackHintSubtle: "#242B52",
  feedbackHintSubtleFg: "#C7D0FD",
  feedbackPositiveSubtle: "#143324",
  feedbackPositiveSubtleFg: "#9BE6BB",
  feedbackInfoSubtle: "#152C4F",
  feedbackInfoSubtleFg: "#B3D2FF",
  feedbackWarnSubtle: "#3B2B0D",
  feedbackWarnSubtleFg: "#FFDA94",
  feedbackCritical: "#D53245",
  feedbackCriticalSubtle: "#451A21",
  feedbackCriticalSubtleFg: "#FFBCC3",

  skeletonOpacity: "0.15",
  skeletonOpacityLow: "0.1",

  gradientBrand: "linear-gradient(135deg, #7FE3C4 0%, #8A9CF5 100%)",
});
