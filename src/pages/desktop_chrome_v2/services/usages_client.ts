/*
 * Describes the one usage lookup as data and derives the client's type from it. Calling the result
 * with an HTTP service gives a client whose findUsages2 sends a GET.
 */
import { FindUsages2Request, FindUsages2Response } from "#schemas/api/usage/usage.ts";
import { defineWebService } from "#services/http/web_service.ts";

/**
 * Optional fields left unset stay out of the address; a call with user, brand, bucket and limit
 * writes just those four.
 */
export const createUsagesClient = defineWebService(
  { base: "usage", serviceName: "usage" },
  {
    findUsages2: {
      method: "GET",
      path: ["struct"],
      requestName: "findusages2api",
      request: FindUsages2Request,
      response: FindUsages2Response,
      query: [
        "user",
        "brand",
        "bucket",
        "type",
        "continuation",
        "limit",
        "contextType",
        "contextCategoryId",
        "contextDoctypeId",
        "contextDoctypeVersion",
        "contextDocumentAccessType",
        "contextAccessedContentItemActionType",
        "contextFolderAction",
        "contextDocumentId",
        "contextTextGeneratorActionType",
        "contextBrandKitId",
        "contextDrawTool",
      ],
    },
  },
);
export type UsagesClient = ReturnType<typeof createUsagesClient>;
