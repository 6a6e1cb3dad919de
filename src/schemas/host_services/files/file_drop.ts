import * as Proto from "#base/proto/proto.ts";
import { declareHostService, Empty, optionalMethod, requiredMethod } from "../declaration.ts";

/** `url` serves the file's contents once. */
export const DroppedFile = Proto.createMessage(() => ({
  url: Proto.requiredString(1),
  mimeType: Proto.requiredString(2),
  filename: Proto.optionalString(3),
}));
export type DroppedFile = Proto.Infer<typeof DroppedFile>;

/** This host answers only "NONE" and "SUBMITTED_V2". */
export const FileDropEvent = Proto.createOneof("eventType", () => [
  { eventType: Proto.constantString(1, "NONE") },
  { eventType: Proto.constantString(2, "CANCEL") },
  { eventType: Proto.constantString(3, "PENDING") },
  {
    eventType: Proto.constantString(4, "SUBMITTED"),
    url: Proto.requiredString(1),
    mimeType: Proto.requiredString(2),
    filename: Proto.optionalString(3),
  },
  { eventType: Proto.constantString(5, "SUBMITTED_V2"), files: Proto.repeatedObject(1, DroppedFile) },
]);
export type FileDropEvent = Proto.Infer<typeof FileDropEvent>;

/** `timeout` is in milliseconds. */
export const SetPollingTimeoutRequest = Proto.createMessage(() => ({ timeout: Proto.optionalInt32(1) }));
export type SetPollingTimeoutRequest = Proto.Infer<typeof SetPollingTimeoutRequest>;

/** A long poll for the documents that the user opens with the application. */
export const FileDropService = declareHostService(
  "FileDropService",
  { key: "fileDrop", tag: 70 },
  {
    pollFileDropEvent: requiredMethod(2, Empty, FileDropEvent),
    setPollingTimeout: optionalMethod(3, SetPollingTimeoutRequest, Empty),
  },
);
