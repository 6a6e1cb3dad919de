/*
 * Builds the sample designs out of a compact table of rows grouped by team id. Each row is joined
 * with the name and size of its design type and with a text saying when it was edited, and the
 * results are returned as a map by design id. A second function makes a single blank design from
 * fixed texts.
 */
import type { Design, Palette, Scene } from "../web/design.ts";
import { TEAMS } from "./accounts.ts";
import { DESIGN_TYPES } from "./design_types.ts";

/**
 * The team is optional because a blank design comes without one; the sample designs all carry
 * theirs.
 */
export type StoredDesign = Design & { readonly teamId?: string };

/**
 * The order must match the destructuring in sampleDesigns. Title, headline and tagline are all
 * plain strings, so swapping them would still compile.
 */
type Row = [
  id: string,
  title: string,
  type: keyof typeof DESIGN_TYPES,
  Scene,
  Palette,
  headline: string,
  tagline: string,
];

/**
 * Order counts here: a row's position within its team picks its edited text, and the first team's
 * eight rows come first in the map, so they are what a caller taking the first eight designs gets.
 */
const ROWS: Record<string, Row[]> = {
  [TEAMS.fernhill.id]: [
    [
      "DSpringDeck",
      "Spring launch",
      "presentation",
      "sunrise",
      "apricot",
      "A brighter season",
      "Spring collection",
    ],
    [
      "DNightSky01",
      "Stargazing night",
      "poster",
      "orbits",
      "midnight",
      "Look up tonight",
      "Fernhill Observatory",
    ],
    ["DFlowerFair", "Flower market", "post", "garden", "meadow", "In full bloom", "Saturdays from eight"],
    [
      "DYearReview",
      "Year in review",
      "presentation",
      "chart",
      "lagoon",
      "Our best year yet",
      "Annual review",
    ],
    [
      "DShapesExpo",
      "Form and colour",
      "poster",
      "tiles",
      "linen",
      "Form and colour",
      "An exhibition in four rooms",
    ],
    ["DLateSounds", "Late sounds", "banner", "sound", "berry", "Late sounds", "Live on the roof"],
    ["DOpenStudio", "Open studio", "card", "arches", "sky", "Come on in", "Open studio, 14 May"],
    ["DCoffeeClub", "Coffee club", "post", "cup", "butter", "First cup is on us", "Coffee club"],
  ],
  [TEAMS.bakery.id]: [
    [
      "DBreakfast1",
      "Breakfast menu",
      "poster",
      "cup",
      "apricot",
      "Up with the birds",
      "Breakfast until noon",
    ],
    ["DEarlyHours", "New opening hours", "post", "sunrise", "butter", "Now open at six", "Every weekday"],
    ["DGiftCard01", "Gift card", "card", "garden", "linen", "Something sweet", "A gift for you"],
  ],
  [TEAMS.orbit.id]: [
    [
      "DMissionOne",
      "Mission briefing",
      "presentation",
      "orbits",
      "midnight",
      "Ready for lift-off",
      "Mission briefing",
    ],
    ["DQuarterly1", "Quarterly update", "presentation", "chart", "sky", "Gaining altitude", "Third quarter"],
    ["DHiringPost", "We are hiring", "post", "tiles", "lagoon", "Build with us", "Six open roles"],
  ],
  [TEAMS.choir.id]: [
    ["DWinterSong", "Winter concert", "poster", "sound", "midnight", "Songs for winter", "Harbour Hall"],
    ["DNewVoices1", "New voices", "card", "arches", "berry", "Sing with us", "Tuesdays at seven"],
  ],
};

const EDITED = ["12 minutes ago", "2 hours ago", "yesterday", "yesterday", "3 days ago"];

/**
 * Each call builds a new map with new objects, so changes that one caller makes to its map don't
 * show up in another's.
 */
export function sampleDesigns(): Map<string, StoredDesign> {
  const designs = Object.entries(ROWS).flatMap(([teamId, rows]) =>
    rows.map(([id, title, type, scene, palette, headline, tagline], index) => {
      const { name: kind, width, height } = DESIGN_TYPES[type];
      // The index restarts for each team. Row 0 is "12 minutes ago" and row 4 "3 days ago"; from
      // row 5 on the list has run out, and the fallback applies.
      const edited = EDITED[index] ?? "last week";
      return { id, teamId, title, kind, width, height, scene, palette, headline, tagline, edited };
    }),
  );
  // Ids must be unique across all teams, since a later design with the same id would silently
  // replace the earlier one.
  return new Map(designs.map((design) => [design.id, design]));
}

/**
 * The caller supplies the id and has to add a team id itself if the design is to belong to a team.
 * The size is that of a presentation, 1920 × 1080.
 */
export function blankDesign(id: string): Design {
  const { name: kind, width, height } = DESIGN_TYPES.presentation;
  const texts = { title: "Untitled design", headline: "Add a headline", tagline: "And a few words more" };
  return { id, kind, width, height, scene: "tiles", palette: "linen", edited: "just now", ...texts };
}
