/*
 * Builds the address for creating a design and converts dimension units to and from their spelling
 * in addresses. The path comes first, then the parameters are added in a fixed order: dimensions,
 * the plain ones, the caller's extra ones and last the doctype binding.
 */
import { readFeatureFlag } from "#base/flags/read_feature_flag.ts";
import { checkExists } from "#base/preconditions.ts";
import { type Params, UrlBuilder } from "#base/url/url_builder.ts";
import { DimensionUnit } from "#schemas/api/document/page_dimensions.ts";

const EDITOR_SHELL_FLAG = "1684b2d1";

const UNIT_URL_VALUES = {
  [DimensionUnit.PIXELS]: "px",
  [DimensionUnit.INCHES]: "in",
  [DimensionUnit.CENTIMETERS]: "cm",
  [DimensionUnit.MILLIMETERS]: "mm",
} as const;

export type UnitUrlValue = (typeof UNIT_URL_VALUES)[DimensionUnit];

export function dimensionUnitToUrlValue(unit: DimensionUnit): UnitUrlValue {
  return UNIT_URL_VALUES[unit];
}

/**
 * The inverse of `dimensionUnitToUrlValue`: "cm" gives `DimensionUnit.CENTIMETERS`. Text that
 * matches no value exactly, such as "CM", throws.
 */
export function urlValueToDimensionUnit(text: string): DimensionUnit {
  const entry = Object.entries(UNIT_URL_VALUES).find(([, value]) => value === text);
  // Object keys come back from `Object.entries` as strings, so the enum member has to be turned
  // into a number again.
  return Number(checkExists(entry, "invalid units: {}", text)[0]);
}

/** The parameters that are written under their own names, in the order in which they are written. */
const PLAIN_PARAMS = [
  "template",
  "templateSet",
  "templatePages",
  "category",
  "layoutQuery",
  "analyticsCorrelationId",
  "referralSource",
  "media",
  "mediaId",
  "derivedMediaId",
  "imageBox",
  "videoId",
  "referrer",
  "ui",
  "locale",
] as const;

export interface CreateDesignUrlParams
  extends Partial<Record<Exclude<(typeof PLAIN_PARAMS)[number], "templatePages">, string>> {
  /** A "full" address, the default, starts with the page's origin. */
  mode?: "full" | "relative";
  doctype?: string;
  title?: string;
  /**
   * Width, height and units come together or not at all, so an address can't carry a size without
   * its unit.
   */
  dimensions?: { width: number; height: number; units: DimensionUnit };
  /**
   * Wider than the string type of the other plain parameters, which is why it is excluded from the
   * `Record` above and declared by itself.
   */
  templatePages?: string | number | readonly (string | number)[];
  extraParams?: Params;
  boundDimensionsToDoctype?: boolean;
}

/** The address at which the editor opens a new design. */
export function buildCreateDesignUrl(params: CreateDesignUrlParams): string {
  const { mode = "full", doctype, title, dimensions, extraParams, boundDimensionsToDoctype } = params;
  // The flag changes only the path segments; the parameters are the same either way.
  const segments = readFeatureFlag(EDITOR_SHELL_FLAG, false) ? ["design", "editor", "shell"] : ["design"];
  const path = UrlBuilder.joinAndEncodeSegments(segments, { create: true, type: doctype, title })
    .withParams(
      dimensions && {
        width: dimensions.width,
        height: dimensions.height,
        units: dimensionUnitToUrlValue(dimensions.units),
      },
    )
    .withParams(new Map(PLAIN_PARAMS.map((name) => [name, params[name]])))
    .withParams(extraParams)
    .withParam("boundDimensionsToDoctype", boundDimensionsToDoctype)
    .toURI();
  // `location` is read only in full mode, so a relative address can be built where there is none.
  return mode === "full" ? `${location.origin}${path}` : path;
}
