/*
 * Answers design spec and usage queries from fixed samples. A request is completed from its init
 * values by the schema's create, the samples are filtered or looked up, and pageOf cuts out one
 * page where the call is paged. The client sends the returned continuation back to get the next
 * page, and its absence ends the list. The fakes keep no record of earlier calls, so a repeated
 * request gets the same answer.
 */
import type { InferInit } from "#base/proto/proto.ts";
import type { Latency } from "#pages/platform/fakes/fake_latency.ts";
import {
  FindDesignSpecsRequest,
  FindDesignSpecsResponse,
  SearchDesignSpecsRequest,
  SearchDesignSpecsResponse,
} from "#schemas/api/design_spec/design_spec_search.ts";
import { DimensionUnit } from "#schemas/api/document/page_dimensions.ts";
import {
  DIMENSIONS_BUCKET,
  DimensionsItem,
  FindUsages2Request,
  FindUsages2Response,
  Usage,
  type UsageBucket,
  type UsageItem,
} from "#schemas/api/usage/usage.ts";
import type { DesignSpecClient } from "../services/design_spec_client.ts";
import type { UsagesClient } from "../services/usages_client.ts";
import { sampleDesignSpecs } from "./sample_design_specs.ts";

/** A continuation is the position at which the next page starts. */
function pageOf<T>(all: readonly T[], { continuation, limit }: { continuation?: string; limit: number }) {
  // Six items with a limit of 4 give the first four and continuation "4"; the next call starts at
  // 4, returns the last two and has no continuation, as 8 is not below 6.
  const start = Number(continuation ?? 0);
  const end = start + limit;
  return { items: all.slice(start, end), continuation: end < all.length ? String(end) : undefined };
}

/** Answers from a list of samples. A query is a regular expression, "*" finds all, and "ERROR" fails. */
export class FakeDesignSpecService implements DesignSpecClient {
  private readonly specs = sampleDesignSpecs();

  constructor(private readonly latency: Latency) {}

  async findDesignSpecs(init: InferInit<typeof FindDesignSpecsRequest>) {
    await this.latency();
    const request = FindDesignSpecsRequest.create(init);
    // An empty category list accepts all categories, and a side that is unset or zero accepts all
    // sizes. The units count only where a side is given: a width of 1080 in pixels does not match
    // 1080 in another unit.
    const designSpecs = this.specs.filter(({ category, dimensions }) => {
      const fits = (side: "width" | "height") =>
        !request[side] || (dimensions[side] === request[side] && dimensions.units === request.units);
      return (
        (request.category.length === 0 || request.category.includes(category)) &&
        fits("width") &&
        fits("height")
      );
    });
    return FindDesignSpecsResponse.create({ designSpecs });
  }

  async searchDesignSpecs(init: InferInit<typeof SearchDesignSpecsRequest>) {
    await this.latency();
    const request = SearchDesignSpecsRequest.create(init);
    if (request.query === "ERROR") throw new Error();
    // An empty pattern matches every name. Query and name are both lower-cased to ignore case. A
    // query that is not a valid regular expression throws here, which rejects the call just as
    // "ERROR" does.
    const pattern = new RegExp(request.query === "*" ? "" : request.query.toLowerCase());
    const matches = this.specs.filter(({ displayName }) => pattern.test(displayName.toLowerCase()));
    const { items: results, continuation } = pageOf(matches, request);
    return SearchDesignSpecsResponse.create({ results, continuation });
  }

  /**
   * Both recording calls share one method, bound so that it still finds the latency when passed
   * around as a bare function.
   */
  readonly recordSearchQuery = this.record.bind(this);
  readonly recordSearchUsage = this.record.bind(this);

  /**
   * Hands back the caller's session token, or a fixed one if there is none, so a session can
   * continue across calls.
   */
  private async record({ sessionToken = "sampletext" }: { sessionToken?: string }) {
    await this.latency();
    return { sessionToken };
  }
}

const size = (width: number, height: number, units: DimensionUnit) =>
  DimensionsItem.create({ width, height, units });
const usagesOf = (items: readonly UsageItem[]) => items.map((item) => Usage.create({ item, token: "" }));

/**
 * The dimensions bucket holds six sizes in four different units, so callers meet mixed units and,
 * with a small limit, a second page.
 */
const sampleUsages = new Map<UsageBucket, readonly Usage[]>([
  [
    DIMENSIONS_BUCKET,
    usagesOf([
      size(100, 100, DimensionUnit.PIXELS),
      size(1000, 500, DimensionUnit.PIXELS),
      size(1200, 300, DimensionUnit.MILLIMETERS),
      size(12, 16, DimensionUnit.INCHES),
      size(40, 50, DimensionUnit.CENTIMETERS),
      size(1, 1, DimensionUnit.PIXELS),
    ]),
  ],
  [23, usagesOf(Array.from({ length: 7 }, () => ({ type: "SORVI_RESIZE" })))],
  [33, usagesOf([{ type: "STYLE" }])],
]);

/** Gives every user the same history. */
export class FakeUsagesService implements UsagesClient {
  constructor(private readonly latency: Latency) {}

  async findUsages2(init: InferInit<typeof FindUsages2Request>) {
    await this.latency();
    const request = FindUsages2Request.create(init);
    // A bucket without samples gives an empty page and no continuation.
    const { items: usages, continuation } = pageOf(sampleUsages.get(request.bucket) ?? [], request);
    return FindUsages2Response.create({ usages, continuation });
  }
}
