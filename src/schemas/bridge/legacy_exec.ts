// The older form of a call, whose payloads are JSON text. No envelope carries it.
import * as Proto from "#base/proto/proto.ts";
import { ExecErrorType } from "./envelopes.ts";

/**
 * ExecErrorType declares UNKNOWN first, so this util gets by without the `numbers` list that the
 * newer error types need.
 */
const ExecErrorTypeUtil = Proto.createEnumUtil(ExecErrorType, { offset: 1 });

export const LegacyExecRequest = Proto.createMessage(() => ({
  serviceName: Proto.requiredString(1),
  methodName: Proto.requiredString(2),
  jsonData: Proto.requiredString(3),
}));
export type LegacyExecRequest = Proto.Infer<typeof LegacyExecRequest>;

/**
 * The number of a `constantString` belongs to the variant and may equal that of a field: SUCCESS
 * and `jsonData` are both 1. `jsonData` exists only on SUCCESS, so callers must narrow on `type`
 * before parsing it, and ERROR may come without a `message`.
 */
export const LegacyExecResult = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS"), jsonData: Proto.requiredString(1) },
  {
    type: Proto.constantString(2, "ERROR"),
    errorType: Proto.requiredStringEnum(1, ExecErrorTypeUtil),
    message: Proto.optionalString(2),
  },
]);
export type LegacyExecResult = Proto.Infer<typeof LegacyExecResult>;
