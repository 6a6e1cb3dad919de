// Finding design types by size or by name, and telling the service what came of a search.

import * as Proto from "#base/proto/proto.ts";
import { DesignSpec, NamedDimensionUnitUtil, ThumbnailStyleUtil } from "./design_spec.ts";

/**
 * Shared by the two request messages below, so a change here moves the limit of finding and of
 * searching together.
 */
const DEFAULT_LIMIT = 100;

/**
 * The numbers 1 to 13 are all taken, though not in the order of the lines: limit is 6 and korvanes
 * is 10, so the next free one is 14. These fields are keyed by number alone, while the response
 * gives a name as well.
 */
export const FindDesignSpecsRequest = Proto.createMessage(() => ({
  category: Proto.repeatedString(1),
  onePerCategory: Proto.optionalBoolean(2),
  favorited: Proto.optionalBoolean(3),
  tokens: Proto.repeatedString(4),
  width: Proto.optionalDouble(7),
  height: Proto.optionalDouble(8),
  units: Proto.optionalStringEnum(9, NamedDimensionUnitUtil),
  thumbnails: Proto.requiredBoolean(11),
  thumbnailStyle: Proto.optionalStringEnum(12, ThumbnailStyleUtil),
  thumbnailStyles: Proto.repeatedStringEnum(13, ThumbnailStyleUtil),
  continuation: Proto.optionalString(5),
  limit: Proto.requiredInt32(6, DEFAULT_LIMIT),
  korvanes: Proto.optionalBoolean(10),
}));
export type FindDesignSpecsRequest = Proto.Infer<typeof FindDesignSpecsRequest>;

/**
 * The continuation is optional here and in the request, so a first request and a last page can
 * both go without it.
 */
export const FindDesignSpecsResponse = Proto.createMessage(() => ({
  designSpecs: Proto.repeatedObject("designSpecs", 1, DesignSpec),
  continuation: Proto.optionalString("continuation", 2),
}));
export type FindDesignSpecsResponse = Proto.Infer<typeof FindDesignSpecsResponse>;

/**
 * Fields shared with FindDesignSpecsRequest have other numbers here, for example limit is 3 rather
 * than 6 and thumbnails 4 rather than 11. The two lists therefore can't be merged into one helper
 * as they stand.
 */
export const SearchDesignSpecsRequest = Proto.createMessage(() => ({
  query: Proto.requiredString(1),
  thumbnails: Proto.requiredBoolean(4),
  thumbnailStyle: Proto.optionalStringEnum(5, ThumbnailStyleUtil),
  thumbnailStyles: Proto.repeatedStringEnum(6, ThumbnailStyleUtil),
  continuation: Proto.optionalString(2),
  limit: Proto.requiredInt32(3, DEFAULT_LIMIT),
  excludeResponsivePageFormats: Proto.optionalBoolean(7),
}));
export type SearchDesignSpecsRequest = Proto.Infer<typeof SearchDesignSpecsRequest>;

/**
 * The sessionToken has a counterpart of the same name in both record requests, which is how a
 * later report can be tied to this search.
 */
export const SearchDesignSpecsResponse = Proto.createMessage(() => ({
  results: Proto.repeatedObject("results", 1, DesignSpec),
  continuation: Proto.optionalString("continuation", 2),
  sessionToken: Proto.optionalString("sessionToken", 3),
}));
export type SearchDesignSpecsResponse = Proto.Infer<typeof SearchDesignSpecsResponse>;

/** Where the user searched. */
export enum DesignSpecSearchComponent {
  /**
   * Counting starts at 1 and runs on to 7 for DESIGN_PICKER_CREATE_NEW_DESIGN. A member inserted
   * in the middle would shift the values of those after it.
   */
  HOME_CREATE_NEW_DESIGN = 1,
  EDITOR_CREATE_NEW_DESIGN,
  EDITOR_RESIZE,
  DESIGN_STARTER,
  LOGIN_CREATE_NEW_DESIGN,
  HOME_CLASSWORK_DOCTYPE_CHOOSER,
  DESIGN_PICKER_CREATE_NEW_DESIGN,
}
/**
 * The members are spelled out by name, as the units are, so renaming one changes what is sent.
 */
export const DesignSpecSearchComponentUtil = Proto.createEnumUtil(DesignSpecSearchComponent, {
  jsonNames: true,
});

/**
 * A function, so that it can serve as the whole field list of one message and be spread into
 * another, with new field objects made for each. The numbers 1 to 3 are spoken for in both.
 */
const searchRecordFields = () => ({
  query: Proto.requiredString("query", 1),
  searchComponent: Proto.requiredStringEnum("searchComponent", 2, DesignSpecSearchComponentUtil),
  sessionToken: Proto.optionalString("sessionToken", 3),
});

export const RecordSearchQueryRequest = Proto.createMessage(searchRecordFields);
export type RecordSearchQueryRequest = Proto.Infer<typeof RecordSearchQueryRequest>;

/**
 * Fields added beside the spread must start at 4 to stay clear of the shared ones. The token is
 * optional, so a report can be made without naming a design type.
 */
export const RecordSearchUsageRequest = Proto.createMessage(() => ({
  ...searchRecordFields(),
  /** Of the design type that was chosen. */
  token: Proto.optionalString("token", 4),
}));
export type RecordSearchUsageRequest = Proto.Infer<typeof RecordSearchUsageRequest>;

/** The answer to either record. */
export const RecordSearchResponse = Proto.createMessage(() => ({
  sessionToken: Proto.requiredString("sessionToken", 1),
}));
export type RecordSearchResponse = Proto.Infer<typeof RecordSearchResponse>;
