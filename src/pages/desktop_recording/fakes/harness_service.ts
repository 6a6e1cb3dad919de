// How a framed mission control hands its recording to the harness. The blob crosses as it is, without a format.
import { isObject } from "#base/guards.ts";
import { checkArgument } from "#base/preconditions.ts";
import type { HostRpcService } from "#services/host_rpc/host_rpc_service.ts";
import { type ServiceDescriptor, ServiceMethodType } from "#services/host_rpc/peer/service_descriptor.ts";

const SERVICE_NAME = "HarnessService";
const METHOD_NAME = "saveRecording";

export interface SaveRecordingRequest {
  readonly kind: "SaveRecordingRequest";
  readonly blob: Blob;
  readonly recordingId: string;
}

export function defineHarnessService(
  saveRecording: (request: SaveRecordingRequest) => boolean,
): ServiceDescriptor {
  return {
    serviceName: SERVICE_NAME,
    methods: [
      {
        type: ServiceMethodType.EXEC,
        methodName: METHOD_NAME,
        methodHandler: saveRecording,
        deserializeRequest(request) {
          checkArgument(
            isObject(request) && request.kind === "SaveRecordingRequest",
            "Invalid {} request object",
            METHOD_NAME,
          );
          return request;
        },
        serializeResponse(isSaved) {
          checkArgument(typeof isSaved === "boolean", "Invalid {} response object", METHOD_NAME);
          return { isSaved };
        },
      },
    ],
  };
}

/** Answers whether a harness has it now. A host that only logs the call says nothing of the kind. */
export async function saveToHarness(
  hostRpcService: HostRpcService,
  request: SaveRecordingRequest,
): Promise<boolean> {
  const answer = await hostRpcService.exec(SERVICE_NAME, METHOD_NAME, request);
  return "isSaved" in answer && answer.isSaved === true;
}
