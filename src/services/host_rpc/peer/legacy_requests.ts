/*
 * Answers one JSON-encoded call: it finds the method in the registry, parses the payload, runs the
 * handler and stringifies the response. A failure at one of these stages ends the call with an
 * ERROR result.
 */
import { ExecErrorType } from "#schemas/bridge/envelopes.ts";
import type { LegacyExecRequest, LegacyExecResult } from "#schemas/bridge/legacy_exec.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { RpcServiceRegistry } from "./registry.ts";
import { ServiceMethodType } from "./service_descriptor.ts";

/** Serves a call in the older form from a registry's services. */
export async function handleRequest(
  { serviceName, methodName, jsonData }: LegacyExecRequest,
  {
    registry,
    errorService,
  }: { registry: Pick<RpcServiceRegistry, "findMethod">; errorService: Pick<ErrorService, "errorException"> },
): Promise<LegacyExecResult> {
  const found = registry.findMethod({ serviceName, methodName });
  if (!found.ok) {
    const { missing, message } = found.error;
    return failure(
      missing === "service" ? ExecErrorType.SERVICE_NOT_FOUND : ExecErrorType.METHOD_NOT_FOUND,
      message,
    );
  }
  const method = found.value;
  // A method that exists but has another type yields UNKNOWN, not METHOD_NOT_FOUND.
  if (method.type !== ServiceMethodType.EXEC)
    return failure(ExecErrorType.UNKNOWN, `Method "${methodName}" is not a request/response method.`);

  let payload: unknown;
  try {
    // Malformed text such as "{" ends the call here, before the handler runs.
    payload = JSON.parse(jsonData);
  } catch {
    return failure(ExecErrorType.UNKNOWN, "Failed to parse request JSON");
  }

  let response: object;
  try {
    // The await keeps a rejected handler promise inside this try; a throw while converting the
    // request or response also becomes METHOD_ERROR.
    response = method.serializeResponse(await method.methodHandler(method.deserializeRequest(payload)));
  } catch (error) {
    errorService.errorException(error, { extra: new Map(Object.entries({ serviceName, methodName })) });
    // The caller gets no message; the details go only to errorService.
    return failure(ExecErrorType.METHOD_ERROR);
  }

  try {
    // A circular or BigInt value throws here, after the handler has already taken effect.
    return { type: "SUCCESS", jsonData: JSON.stringify(response) };
  } catch {
    return failure(ExecErrorType.UNKNOWN, "Failed to stringify response JSON");
  }
}

function failure(errorType: ExecErrorType, message?: string): LegacyExecResult {
  return { type: "ERROR", errorType, message };
}
