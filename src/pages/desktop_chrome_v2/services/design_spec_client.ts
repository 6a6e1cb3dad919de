/*
 * Describes the design spec endpoints as data, from which defineWebService makes a function that
 * takes an HTTP service and returns a typed client. Two calls fetch design types and two record
 * how search was used.
 */
import {
  FindDesignSpecsRequest,
  FindDesignSpecsResponse,
  RecordSearchQueryRequest,
  RecordSearchResponse,
  RecordSearchUsageRequest,
  SearchDesignSpecsRequest,
  SearchDesignSpecsResponse,
} from "#schemas/api/design_spec/design_spec_search.ts";
import { defineWebService } from "#services/http/web_service.ts";

/**
 * A field of a GET request travels in the address under the name listed in its query array.
 * Parameters come out in the listed order, not the caller's: a search given limit before
 * thumbnailStyles still writes thumbnailStyles first. The POST calls list no query fields.
 */
export const createDesignSpecClient = defineWebService(
  { base: "designspec", serviceName: "design-spec" },
  {
    findDesignSpecs: {
      method: "GET",
      path: ["spec"],
      requestName: "finddesignspecsapi",
      request: FindDesignSpecsRequest,
      response: FindDesignSpecsResponse,
      query: [
        "category",
        "onePerCategory",
        "favorited",
        "tokens",
        "width",
        "height",
        "units",
        "thumbnails",
        "thumbnailStyle",
        "thumbnailStyles",
        "continuation",
        "limit",
        "korvanes",
      ],
    },
    searchDesignSpecs: {
      method: "GET",
      path: ["spec", "search"],
      requestName: "searchdesignspecsapi",
      request: SearchDesignSpecsRequest,
      response: SearchDesignSpecsResponse,
      query: [
        "query",
        "thumbnails",
        "thumbnailStyle",
        "thumbnailStyles",
        "continuation",
        "limit",
        "excludeResponsivePageFormats",
      ],
    },
    recordSearchQuery: {
      method: "POST",
      path: ["spec", "search", "record", "query"],
      request: RecordSearchQueryRequest,
      response: RecordSearchResponse,
    },
    recordSearchUsage: {
      method: "POST",
      path: ["spec", "search", "record", "usage"],
      request: RecordSearchUsageRequest,
      response: RecordSearchResponse,
    },
  },
);
/**
 * Follows the definition above, so a new endpoint appears in the type by itself.
 */
export type DesignSpecClient = ReturnType<typeof createDesignSpecClient>;
