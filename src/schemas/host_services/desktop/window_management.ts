import * as Proto from "#base/proto/proto.ts";
import { declareHostService, requiredMethod } from "../declaration.ts";

export const RequestOpenWindowRequest = Proto.createMessage(() => ({
  width: Proto.optionalInt32(1),
  height: Proto.optionalInt32(2),
  top: Proto.optionalInt32(3),
  left: Proto.optionalInt32(4),
  preferOtherDisplay: Proto.optionalBoolean(5),
  path: Proto.optionalString(6),
}));
export type RequestOpenWindowRequest = Proto.Infer<typeof RequestOpenWindowRequest>;

/** The three arguments with which the page must then call `window.open`. */
export const RequestOpenWindowResponse = Proto.createMessage(() => ({
  url: Proto.requiredString(1),
  windowName: Proto.requiredString(2),
  features: Proto.requiredString(3),
}));
export type RequestOpenWindowResponse = Proto.Infer<typeof RequestOpenWindowResponse>;

/** Issues the passes without which a page may open no popup window. */
export const WindowManagementService = declareHostService(
  "WindowManagementService",
  { key: "windowManagement", tag: 22 },
  {
    requestOpenWindow: requiredMethod(2, RequestOpenWindowRequest, RequestOpenWindowResponse),
  },
);
