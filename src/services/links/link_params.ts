/*
 * Turns link options into flat records of query parameters, and converts dimension units to and
 * from their short texts. Absent options mostly stay in a record as undefined, and the finished
 * links do not show them. The order of keys matters, because it carries over into the link.
 */
import { checkExists, UnhandledCaseError } from "#base/preconditions.ts";
import type { ParamValue } from "#base/url/url_builder.ts";
import { DimensionUnit, DimensionUnitUtil } from "#schemas/api/document/page_dimensions.ts";
import type {
  Dimensions,
  EmbedLink,
  NewDesignLink,
  RemixLink,
  TrackedLink,
  UploadMediaLink,
} from "./link_options.ts";

type ParamRecord = Record<string, ParamValue>;

/**
 * Read in both directions, so the texts must differ from one another, or the way back would find
 * only the first unit.
 */
const UNIT_TEXTS = {
  [DimensionUnit.PIXELS]: "px",
  [DimensionUnit.INCHES]: "in",
  [DimensionUnit.CENTIMETERS]: "cm",
  [DimensionUnit.MILLIMETERS]: "mm",
} as const;

export type UnitText = (typeof UNIT_TEXTS)[DimensionUnit];

export function unitText(unit: DimensionUnit): UnitText {
  return checkExists(UNIT_TEXTS[unit], "unhandled case: {}", unit);
}

export function urlValueToDimensionUnit(text: string): DimensionUnit {
  // The match is exact: "px" is found, "PX" is not.
  const unit = DimensionUnitUtil.values().find((candidate) => UNIT_TEXTS[candidate] === text);
  return checkExists(unit, "invalid units: {}", text);
}

export function dimensionParams(dimensions: Dimensions | undefined): ParamRecord {
  // Without dimensions the record is empty, so callers can spread the result unconditionally.
  return dimensions
    ? { width: dimensions.width, height: dimensions.height, units: unitText(dimensions.units) }
    : {};
}

export function campaignParams({ tracking }: TrackedLink): ParamRecord {
  return {
    utm_content: tracking.content,
    utm_campaign: tracking.campaign,
    utm_medium: tracking.medium,
    utm_source: tracking.source,
  };
}

export function embedParams(link: EmbedLink): ParamRecord {
  switch (link.type) {
    case "public":
      return { embed: true };
    case "restricted":
      // A missing size leaves width and height undefined, and the link is still marked as
      // restricted.
      return { embed: "access_restricted", width: link.dimensions?.width, height: link.dimensions?.height };
    case "authed":
      return { embed: link.embedHost };
    default:
      throw new UnhandledCaseError(link);
  }
}

export function remixTargetParams({ to, categoryId }: RemixLink): ParamRecord {
  if (!to) return {};
  switch (to.type) {
    case "REFERENCE":
      return { "set.doctype": `${to.id}:${to.version}`, "set.category.id": categoryId };
    case "INLINE":
      // A size of 4 by 3 centimeters becomes "4x3" and "cm", unlike the separate width and height
      // of dimensionParams.
      return { "set.dimensions": `${to.width}x${to.height}`, "set.dimensions.units": unitText(to.units) };
    default:
      throw new UnhandledCaseError(to);
  }
}

/** What every link that uploads into a new design begins with. */
export function uploadParams(link: NewDesignLink): ParamRecord {
  return {
    type: link.doctypeId,
    ...dimensionParams(link.dimensions),
    category: link.categoryId,
    analyticsCorrelationId: link.analyticsCorrelationId,
    referralSource: link.referralSource,
  };
}

/** How the uploads are placed, as in "custom:key1,key2:layout". */
export function mediaStrategy({ strategy, strategyLayout, medias }: UploadMediaLink): string {
  // Keys of all media types share one list in the given order, as in "a,c,b".
  const keys = medias.map(({ mediaKey }) => mediaKey).join(",");
  // An empty layout counts as none, so no colon is left at the end.
  if (strategy === "custom") return strategyLayout ? `custom:${keys}:${strategyLayout}` : `custom:${keys}`;
  // Any strategy but "background", or none, means elements: "elements:a,c,b". A layout is ignored
  // here.
  return `${strategy === "background" ? "backgrounds" : "elements"}:${keys}`;
}
