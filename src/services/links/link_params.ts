import { UnhandledCaseError } from "#base/preconditions.ts";
import type { ParamValue } from "#base/url/url_builder.ts";
import { DimensionUnit } from "#schemas/api/document/page_dimensions.ts";
import type {
  Dimensions,
  EmbedLink,
  NewDesignLink,
  RemixLink,
  TrackedLink,
  UploadMediaLink,
} from "./link_options.ts";

type ParamRecord = Record<string, ParamValue>;

export function unitText(unit: DimensionUnit): string {
  switch (unit) {
    case DimensionUnit.PIXELS:
      return "px";
    case DimensionUnit.INCHES:
      return "in";
    case DimensionUnit.CENTIMETERS:
      return "cm";
    case DimensionUnit.MILLIMETERS:
      return "mm";
    default:
      throw new UnhandledCaseError(unit);
  }
}

export function dimensionParams(dimensions: Dimensions | undefined): ParamRecord {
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
  const keys = medias.map(({ mediaKey }) => mediaKey).join(",");
  if (strategy === "custom") return strategyLayout ? `custom:${keys}:${strategyLayout}` : `custom:${keys}`;
  return `${strategy === "background" ? "backgrounds" : "elements"}:${keys}`;
}
