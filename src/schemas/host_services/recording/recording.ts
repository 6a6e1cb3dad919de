/*
 * Declares three required calls without arguments: a question answered by a boolean, and two
 * commands whose empty answer carries no detail.
 */
import * as Proto from "#base/proto/proto.ts";
import { declareHostService, Empty, requiredMethod } from "../declaration.ts";

/**
 * `state` is required, so a lack of support is sent as false and not by leaving the field out.
 */
export const IsSupportedResponse = Proto.createMessage(() => ({ state: Proto.requiredBoolean(1) }));
export type IsSupportedResponse = Proto.Infer<typeof IsSupportedResponse>;

/** Opens and closes the recording studio from a tab. */
export const RecordingService = declareHostService(
  "RecordingService",
  { key: "recording", tag: 85 },
  {
    isSupported: requiredMethod(4, Empty, IsSupportedResponse),
    openRecordingStudio: requiredMethod(2, Empty, Empty),
    closeRecordingStudio: requiredMethod(3, Empty, Empty),
  },
);
