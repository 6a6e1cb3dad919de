import { messageOf } from "#base/guards.ts";
import { UnhandledCaseError } from "#base/preconditions.ts";
import { ExecErrorType, ExecErrorType2 } from "#schemas/bridge/envelopes.ts";

interface ExecErrorDetails {
  requestId: string;
  type2: ExecErrorType2;
  methodName: string;
  message: string | undefined;
}

const SENSITIVE_MESSAGE = /Request Failed for Proto.+password/;

/** The failure of a call across the bridge. */
export class ExecError extends Error {
  readonly requestId: string;
  readonly type: ExecErrorType;
  readonly type2: ExecErrorType2;

  constructor({ requestId, type2, methodName, message = "No message was given." }: ExecErrorDetails) {
    const type = toLegacyExecErrorType(type2);
    const kind = ExecErrorType2[type2].replace(/_2$/, "");
    const text = SENSITIVE_MESSAGE.test(message) ? "Request Failed for Proto, with sensitive data" : message;
    super(`[ExecError:${kind}:${methodName}] ${text}`);
    this.requestId = requestId;
    this.type = type;
    this.type2 = type2;
  }
}

export function toLegacyExecErrorType(type2: ExecErrorType2): ExecErrorType {
  switch (type2) {
    case ExecErrorType2.BRIDGE_GONE:
    case ExecErrorType2.BRIDGE_UNRESPONSIVE:
      return ExecErrorType.TIMEOUT;
    case ExecErrorType2.UNKNOWN_2:
      return ExecErrorType.UNKNOWN;
    case ExecErrorType2.SERVICE_NOT_FOUND_2:
      return ExecErrorType.SERVICE_NOT_FOUND;
    case ExecErrorType2.METHOD_NOT_FOUND_2:
      return ExecErrorType.METHOD_NOT_FOUND;
    case ExecErrorType2.METHOD_SERIALIZATION_ERROR:
    case ExecErrorType2.METHOD_EXECUTION_ERROR:
      return ExecErrorType.METHOD_ERROR;
    default:
      throw new UnhandledCaseError(type2);
  }
}

/** Ends all but the calls that were under way with a peer that was destroyed or replaced. */
export class BridgeGoneError extends Error {}

/** Whether a call or a channel failed only because the page on the other side went away. */
export function isBridgeGone(error: unknown): boolean {
  return (
    error instanceof BridgeGoneError ||
    (error instanceof ExecError && error.type2 === ExecErrorType2.BRIDGE_GONE)
  );
}

/** A failure of the transport itself. */
export class MessageBusError extends Error {
  constructor({ cause }: { cause?: unknown } = {}) {
    super(`MessageBusError: ${messageOf(cause) ?? "Unknown"}`, { cause });
  }
}
