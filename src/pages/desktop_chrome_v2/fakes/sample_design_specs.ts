/*
 * Builds the design specs from which the fake find and search calls answer. Each entry passes
 * through sample, which takes a name, a token and a size and derives the remaining fields unless
 * the details override them. Sizes come from one helper per unit, which pairs the numbers with a
 * matching label; sizes with zero or negative numbers get their label spelled out instead. The
 * fake service filters this list without sorting it, so the order here is the order of its
 * results.
 */
import { DesignDimensions, DesignSpec, ICON_THUMBNAIL_STYLE } from "#schemas/api/design_spec/design_spec.ts";
import { DimensionUnit } from "#schemas/api/document/page_dimensions.ts";
import { unitText } from "#services/links/link_params.ts";
import { CustomSizeMessages as Messages } from "../create_menu/custom_size/messages.ts";
import { type SampleKind, samplePicture } from "./sample_pictures.ts";

/** So far ahead that the "New" badge always shows. */
const LAUNCH_DATE = 33169006800000;

/**
 * Keeps the numbers and their text together, so that a sample's label fits its size unless one of
 * them is overridden.
 */
interface Size {
  dimensions: DesignDimensions;
  label: string;
}

/** What does not simply follow from a sample's name, token and size. */
interface Details {
  /** Without one it has no icon. */
  kind?: SampleKind;
  /**
   * Replaces the label that comes with the size, for instance where the numbers are not meant to
   * be read.
   */
  label?: string;
  doctype?: string;
  /**
   * The display name of the category, from which the id and plural are derived too. It falls back
   * to the sample's own name.
   */
  category?: string;
  /**
   * Used as it stands, without the "_1" ending that a derived id gets.
   */
  categoryId?: string;
  /**
   * Needed where adding an "s" is not enough, as with "Instagram Stories".
   */
  plural?: string;
  korvane?: number;
  isNew?: boolean;
  hasSquareThumbnail?: boolean;
  /**
   * Adds a list of thumbnails by style, one of them a small square for the icon style. Without it
   * the list is empty and only the single thumbnail is there.
   */
  hasStyledThumbnails?: boolean;
  hasVideo?: boolean;
}

/**
 * Takes the unit first so that each unit gets a short helper. cm(42, 29.7) gives those dimensions
 * in centimeters and the label "42 × 29.7" followed by the unit's text.
 */
const sizeIn =
  (units: DimensionUnit) =>
  (width: number, height: number): Size => ({
    dimensions: DesignDimensions.create({ width, height, units }),
    label: `${width} × ${height} ${unitText(units)}`,
  });
const px = sizeIn(DimensionUnit.PIXELS);
const inches = sizeIn(DimensionUnit.INCHES);
const cm = sizeIn(DimensionUnit.CENTIMETERS);
const mm = sizeIn(DimensionUnit.MILLIMETERS);

const WEB_PAGE = px(1366, 768);
/**
 * The label comes after the spread so that it replaces the computed "0 × 0" one. In the fake find
 * call a zero side matches no request that asks for a particular width or height.
 */
const AUTO_SIZED = { ...px(0, 0), label: "Auto size" };
/**
 * The -1 sides are markers, not lengths, so the computed label must be replaced here as well.
 */
const UNLIMITED = { ...px(-1, -1), label: "Unlimited" };
/**
 * Puts the "Doc (...)" samples under one category id. The plain "Doc" sample shares their category
 * name but has the id "docs_1", so a search by id tells them apart.
 */
const PAGED_DOC = { category: "Doc", categoryId: "responsive_paged_doc" };

/**
 * Derives what the details leave out. "Flyer" with token TAAAAAAAAA4 gets doctype DAAAAAAAAA4,
 * category id "flyer_1" and plural "Flyers". In an id each run of characters other than letters,
 * digits and underscores becomes one underscore, so "T-shirt" gives "t_shirt_1".
 */
function sample(displayName: string, token: string, size: Size, details: Details = {}): DesignSpec {
  const { kind, category = displayName } = details;
  // Without a kind the picture falls back to "doc", so such a sample still has a thumbnail
  // although its icon URL stays undefined. The stated width and height are the ones the picture
  // was requested with.
  const picture = (width: number, height: number) => ({
    url: samplePicture(kind ?? "doc", width, height),
    width,
    height,
  });
  // Chosen once and used twice: as the main thumbnail and, for samples with styled thumbnails, as
  // the larger entry in that list.
  const thumbnail = details.hasSquareThumbnail ? picture(200, 200) : picture(606, 454);
  return DesignSpec.create({
    token,
    displayName,
    dimensions: size.dimensions,
    dimensionsLabel: details.label ?? size.label,
    doctype: details.doctype ?? `D${token.slice(1)}`,
    category: details.categoryId ?? `${category.toLowerCase().replace(/\W+/g, "_")}_1`,
    categoryDisplayName: category,
    categoryPluralName: details.plural ?? `${category}s`,
    categoryLaunchDate: details.isNew ? LAUNCH_DATE : undefined,
    korvane: details.korvane,
    iconUrl: kind && samplePicture(kind, 24, 24),
    thumbnail: { ...thumbnail, videoUrl: details.hasVideo ? "data:video/mp4," : undefined },
    thumbnails: details.hasStyledThumbnails
      ? [
          { style: ICON_THUMBNAIL_STYLE, thumbnail: picture(96, 96) },
          { style: 1, thumbnail },
        ]
      : [],
  });
}

/**
 * A function, so each caller gets a new array of new specs. The double-sided poster names "Poster"
 * as its category and so shares the id "poster_1" with the plain poster: finding by that id
 * returns both. The last two entries have -1 for their sides and write out the paper size as a
 * label, since the computed one would read "-1 × -1".
 */
export const sampleDesignSpecs = (): DesignSpec[] => [
  sample("Poster (Double-Sided - A3 Landscape)", "TAAAAAAAAA1", cm(42, 29.7), {
    kind: "print",
    doctype: "TSample0002",
    category: "Poster",
    korvane: 5,
    isNew: true,
  }),
  sample("Animated Logo", "TAAAAAAAAA2", px(500, 500), {
    kind: "brand",
    category: "Logo",
    label: Messages.size(500, 500, "px"),
    hasStyledThumbnails: true,
  }),
  sample("Presentation", "TAAAAAAAAA3", px(1920, 1080), {
    kind: "slides",
    doctype: "TSample0001",
    korvane: 2,
    hasStyledThumbnails: true,
  }),
  sample("Flyer", "TAAAAAAAAA4", mm(210, 297), { kind: "print", label: "210 x 297 mm" }),
  sample("Infographic", "TAAAAAAAAA5", px(800, 2000), { kind: "print" }),
  sample("ID Card", "TAAAAAAAAA6", inches(3.4, 2.1), { kind: "print" }),
  sample("Brochure", "TAAAAAAAAA7", inches(11, 8.5), { kind: "print" }),
  sample("Resume", "TAAAAAAAAA8", cm(21, 29.7), { kind: "doc" }),
  sample("A square", "TAAAAAAAAA9", px(200, 200), {
    kind: "brand",
    categoryId: "square_1",
    plural: "Squares",
    hasSquareThumbnail: true,
    hasVideo: true,
  }),
  sample("Mobile-First Presentation", "TAAAAAAAAB0", px(1080, 1920), { kind: "slides", isNew: true }),
  sample("Instagram Post", "TAAAAAAAAB1", px(1080, 1080), {
    kind: "social",
    korvane: 4,
    hasStyledThumbnails: true,
  }),
  sample("Instagram Story", "TAAAAAAAAB2", px(1080, 1920), {
    kind: "social",
    plural: "Instagram Stories",
    korvane: 4,
  }),
  sample("Facebook Post", "TAAAAAAAAB3", px(940, 788), { kind: "social", korvane: 4 }),
  sample("Facebook Cover", "TAAAAAAABB3", px(1640, 924), { kind: "social", korvane: 4 }),
  sample("Facebook Video", "TAAAAAAAAB4", px(1080, 1080), { kind: "video", korvane: 6 }),
  sample("YouTube Video Ad", "TAAAAAAAAB5", px(1920, 1080), { kind: "video", korvane: 4 }),
  sample("Mobile Video", "TAAAAAAAABB0", px(1080, 1920), { kind: "video", korvane: 6 }),
  sample("Landscape Video", "TAAAAAAAABB1", px(1920, 1080), {
    kind: "video",
    korvane: 6,
    hasStyledThumbnails: true,
  }),
  sample("Square Video", "TAAAAAAAABB2", px(800, 800), {
    kind: "video",
    korvane: 6,
    hasSquareThumbnail: true,
  }),
  sample("T-shirt", "TAAAAAAAAB6", inches(14, 18), { kind: "print" }),
  sample("Mug", "TAAAAAAAAB7", mm(200, 90), { kind: "print", isNew: true }),
  sample("Postcard", "TAAAAAAAAB8", mm(148, 105), { kind: "print" }),
  sample("Announcement", "TAAAAAAAAB9", inches(5, 7), { kind: "print" }),
  sample("Sweatshirt", "TAAAAAAAABA", inches(12, 16)),
  sample("Tag", "TAAAAAAAABB", inches(2, 3.5)),
  sample("Poster", "TAAAAAAAAABC", cm(42, 59.4), { kind: "print" }),
  sample("Website", "TAAAAAAAAAW0", WEB_PAGE, { kind: "website", doctype: "TSample0003" }),
  sample("Business Website", "TAAAAAAAAAW1", WEB_PAGE, { kind: "website" }),
  sample("Portfolio Website", "TAAAAAAAAAW2", WEB_PAGE, { kind: "website" }),
  sample("Event Website", "TAAAAAAAAAW3", WEB_PAGE, { kind: "website" }),
  sample("Education Website", "TAAAAAAAAAW4", WEB_PAGE, { kind: "website" }),
  sample("Retail Website", "TAAAAAAAAAW5", WEB_PAGE, { kind: "website" }),
  sample("Bio Link Website", "TAAAAAAAAAW6", WEB_PAGE, { kind: "website" }),
  sample("Service Website", "TAAAAAAAAAW7", WEB_PAGE, { kind: "website" }),
  sample("Doc", "TAAAAAAAAA0", AUTO_SIZED, { kind: "doc", doctype: "TSample0004", categoryId: "docs_1" }),
  sample("Whiteboard", "TAAAAAAAAAW8", UNLIMITED, {
    kind: "board",
    doctype: "TSample0005",
    categoryId: "whiteboards_1",
  }),
  sample("Brainstorm Whiteboard", "TAAAAAAAAAW9", UNLIMITED, { kind: "board" }),
  sample("Flowchart Whiteboard", "TAAAAAAAAAWA", UNLIMITED, { kind: "board" }),
  sample("Team Whiteboard", "TAAAAAAAAAWB", UNLIMITED, { kind: "board" }),
  sample("Planning Whiteboard", "TAAAAAAAAAWC", UNLIMITED, { kind: "board" }),
  sample("Sheets", "TAAAAAAAAAWD", AUTO_SIZED, { kind: "doc", plural: "Sheets" }),
  sample("Email", "TAAAAAAAAAWE", AUTO_SIZED, { kind: "doc" }),
  sample("Interactive Page", "TAAAAAAAAAIP", UNLIMITED, {
    kind: "website",
    doctype: "TSample0006",
    label: "Auto size",
    korvane: 10,
  }),
  sample("Doc (Digital)", "TAAAAAAADB0", UNLIMITED, { ...PAGED_DOC, label: "Auto size" }),
  sample("Doc (Pageless)", "TAAAAAAADB3", UNLIMITED, { ...PAGED_DOC, label: "Auto size" }),
  sample("Doc (A4)", "TAAAAAAADB4", cm(-1, -1), {
    ...PAGED_DOC,
    doctype: "TAAAAAAAAB6",
    label: "21 x 29.7 cm",
  }),
  sample("Doc (Square)", "TAAAAAAADB5", cm(-1, -1), { ...PAGED_DOC, label: "21 x 21 cm" }),
];
