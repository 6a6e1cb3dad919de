// Shared by the server and its pages.

/** The pictures in `artwork/`, which take their colours from a palette. */
export const SCENES = ["sunrise", "tiles", "garden", "orbits", "chart", "arches", "cup", "sound"] as const;
export type Scene = (typeof SCENES)[number];

export const PALETTES = {
  apricot: { paper: "#ffe9d6", ink: "#3b1d3a", a: "#f2674a", b: "#7a2e5c", c: "#ffb23e" },
  midnight: { paper: "#171a45", ink: "#ffffff", a: "#7f8cff", b: "#4b4fd6", c: "#ffcf5c" },
  meadow: { paper: "#e9f3df", ink: "#17402f", a: "#f2819c", b: "#2c7a57", c: "#f7bd3b" },
  lagoon: { paper: "#0c4f54", ink: "#f2fffb", a: "#4fd6b8", b: "#f6f1dc", c: "#ffab5e" },
  linen: { paper: "#f7f1e5", ink: "#1f2440", a: "#e4502e", b: "#2c5bd8", c: "#f5b82e" },
  berry: { paper: "#5b1747", ink: "#fff1f6", a: "#ff7aa8", b: "#ffd9c2", c: "#ffa24c" },
  sky: { paper: "#dcecff", ink: "#12284c", a: "#4c8df6", b: "#1b3f8f", c: "#ff7a59" },
  butter: { paper: "#ffd766", ink: "#3d2410", a: "#d8482b", b: "#5a3217", c: "#fff2cf" },
};
export type Palette = keyof typeof PALETTES;

export interface Design {
  readonly id: string;
  readonly title: string;
  readonly kind: string;
  /** In pixels. */
  readonly width: number;
  readonly height: number;
  readonly scene: Scene;
  readonly palette: Palette;
  readonly headline: string;
  readonly tagline: string;
  readonly edited: string;
}

/** One page of an export: the design in colours of its own. */
export interface ExportPage {
  readonly title: string;
  readonly palette: Palette;
}

/** What the editor hands the render page, by way of the application. */
export interface ExportDocument {
  readonly design: Design;
  readonly pages: readonly ExportPage[];
}
