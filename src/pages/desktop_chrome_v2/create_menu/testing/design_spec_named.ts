/*
 * Makes test design types from a name: "Poster" gives the token `Poster-token` and the category
 * `Poster-category`, with the same size for every name.
 */
import { DesignSpec } from "#schemas/api/design_spec/design_spec.ts";
import { DimensionUnit } from "#schemas/api/document/page_dimensions.ts";

export function designSpecNamed(name: string): DesignSpec {
  return DesignSpec.create({
    token: `${name}-token`,
    displayName: name,
    dimensionsLabel: "100 × 100 px",
    doctype: `${name}-type`,
    dimensions: { width: 100, height: 100, units: DimensionUnit.PIXELS },
    category: `${name}-category`,
    categoryDisplayName: name,
  });
}
