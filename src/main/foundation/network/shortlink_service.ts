/*
 * Describes the "shortlink" endpoints in one table, from which defineWebService makes a function
 * that turns an HTTP service into a typed client. The GET and DELETE entries list the request
 * fields that go into the query; the POST entries list none and send their request as a JSON body.
 * ShortlinkController needs only getShortlink from the result, to find the target of a link.
 */
import * as Api from "#schemas/api/shortlink/shortlink.ts";
import { defineWebService } from "#services/http/web_service.ts";

/**
 * Entries without a `path` go to the base itself: creating, getting and deleting a link share
 * `/_ajax/shortlink` and differ by method. A call's name goes out in lower case in the
 * x-pelko-request header unless `requestName` replaces it. So postShortlinkForTarget announces
 * itself as "getshortlinkfortarget": it has the schemas of that look-up, but carries the target in
 * the body. A new field of a GET or DELETE request must be added to `query` as well.
 */
export const createShortlinkService = defineWebService(
  { base: "shortlink", serviceName: "shortlink" },
  {
    createShortlink: {
      method: "POST",
      request: Api.CreateShortlinkRequest,
      response: Api.CreateShortlinkResponse,
    },
    getShortlink: {
      method: "GET",
      query: ["shortlinkUrl"],
      request: Api.GetShortlinkRequest,
      response: Api.GetShortlinkResponse,
    },
    deleteShortlink: {
      method: "DELETE",
      query: ["shortlinkUrl", "documentId", "documentExtension"],
      request: Api.DeleteShortlinkRequest,
      response: Api.DeleteShortlinkResponse,
    },
    updateShortlink: {
      method: "POST",
      path: ["update"],
      request: Api.UpdateShortlinkRequest,
      response: Api.UpdateShortlinkResponse,
    },
    getShortlinkForTarget: {
      method: "GET",
      path: ["target"],
      query: ["targetUrl", "documentExtension"],
      request: Api.GetShortlinkForTargetRequest,
      response: Api.GetShortlinkForTargetResponse,
    },
    postShortlinkForTarget: {
      method: "POST",
      path: ["target"],
      requestName: "getshortlinkfortarget",
      request: Api.GetShortlinkForTargetRequest,
      response: Api.GetShortlinkForTargetResponse,
    },
    getSlugAvailability: {
      method: "GET",
      path: ["availability"],
      query: ["slug"],
      request: Api.GetSlugAvailabilityRequest,
      response: Api.GetSlugAvailabilityResponse,
    },
    getSlugAvailabilityBatch: {
      method: "POST",
      path: ["availability", "batch"],
      request: Api.GetSlugAvailabilityBatchRequest,
      response: Api.GetSlugAvailabilityBatchResponse,
    },
    findCustomShortlinks: {
      method: "GET",
      path: ["custom"],
      query: ["brandId", "limit", "continuation"],
      request: Api.FindCustomShortlinksRequest,
      response: Api.FindCustomShortlinksResponse,
    },
    findCustomShortlinksByUser: {
      method: "GET",
      path: ["custom", "user"],
      query: ["limit", "continuation"],
      request: Api.FindCustomShortlinksByUserRequest,
      response: Api.FindCustomShortlinksByUserResponse,
    },
    getShortlinkTargetsBatch: {
      method: "POST",
      path: ["batch"],
      request: Api.GetShortlinkTargetsBatchRequest,
      response: Api.GetShortlinkTargetsBatchResponse,
    },
    getQuotaComparisonBySku: {
      method: "GET",
      path: ["quota", "compare"],
      query: ["targetSkuIdentifier"],
      request: Api.GetQuotaComparisonBySkuRequest,
      response: Api.GetQuotaComparisonBySkuResponse,
    },
    reserveSlugBatch: {
      method: "POST",
      path: ["reserve-batch"],
      request: Api.ReserveSlugBatchRequest,
      response: Api.ReserveSlugBatchResponse,
    },
  },
);
/**
 * Follows the table, so removing or renaming an entry shows up as a type error in the callers.
 */
export type ShortlinkService = ReturnType<typeof createShortlinkService>;
