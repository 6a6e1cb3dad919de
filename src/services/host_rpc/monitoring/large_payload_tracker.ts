/*
 * Measures the text in payloads bound for the host and sends a telemetry call about those that
 * reach the threshold. Tracking needs three things: a lucky draw at construction, a peer whose
 * capabilities include the telemetry method, and the feature flag at the time of the call. Until
 * `init` has succeeded, `trackPayloadToHost` does nothing, so payloads sent earlier go unnoticed.
 */
import { readFeatureFlag } from "#base/flags/read_feature_flag.ts";
import { isObject } from "#base/guards.ts";
import type { MethodCall } from "#schemas/bridge/envelopes.ts";
import type { Capabilities } from "#schemas/host_services/declaration.ts";
import type { TelemetryService } from "#schemas/host_services/other_hosts/telemetry.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { HostRpcService } from "../host_rpc_service.ts";

const TRACKING_FLAG = "aa11e14";
const SAMPLE_RATE = 0.1;
const MIN_CHARACTERS = 10 * 1024 * 1024;
/**
 * The payload itself is at depth 0, so a string at depth 8 still counts and one at depth 9 does
 * not.
 */
const MAX_DEPTH = 8;

/** Tells a peer that offers telemetry about the very large payloads that it is sent. */
export class LargePayloadTracker {
  private readonly isSampled: boolean;
  private track: ((bridge: HostRpcService, userOperationType: string) => Promise<unknown>) | undefined;

  constructor(
    private readonly deps: {
      errorService: Pick<ErrorService, "errorException">;
      /** Uniform in [0, 1). */
      random(): number;
    },
  ) {
    // Drawn once, so a tracker is in or out of the sample for its whole life.
    this.isSampled = deps.random() < SAMPLE_RATE;
  }

  async init({
    serviceName,
    trackUserOperationStarted,
  }: Capabilities<typeof TelemetryService>): Promise<void> {
    if (!this.isSampled || trackUserOperationStarted === undefined) return;
    try {
      // Loaded on demand, so that trackers outside the sample or without the telemetry method
      // don't fetch the serializer.
      const { TrackUserOperationStartedRequest } = await import(
        "#schemas/host_services/other_hosts/telemetry.ts"
      );
      this.track = (bridge, userOperationType) =>
        bridge.exec(
          serviceName,
          trackUserOperationStarted,
          TrackUserOperationStartedRequest.serialize({
            userOperationName: "kivo.large_payload.inbound",
            userOperationType,
          }),
        );
    } catch (error) {
      // `track` stays undefined after a failed import, which leaves tracking off without failing
      // `init`.
      this.deps.errorService.errorException(error);
    }
  }

  trackPayloadToHost(
    request: Pick<MethodCall, "serviceName" | "methodName">,
    payload: object,
    bridge: HostRpcService,
  ): void {
    // The cheap tests come first, because counting walks the whole payload.
    if (!this.track || !readFeatureFlag(TRACKING_FLAG, false)) return;
    const count = countCharacters(payload, 0);
    if (count < MIN_CHARACTERS) return;
    // Nobody waits for the notice, so its failure is reported here and can't disturb the call
    // being measured.
    this.track(bridge, `${request.serviceName}.${request.methodName}:${count}`).catch((error) =>
      this.deps.errorService.errorException(error),
    );
  }
}

function countCharacters(value: unknown, depth: number): number {
  if (depth > MAX_DEPTH) return 0;
  if (typeof value === "string") return value.length;
  if (!isObject(value)) return 0;
  // Only string values count, in UTF-16 units and not bytes. Property names, numbers and booleans
  // add nothing.
  return Object.values(value).reduce<number>((sum, member) => sum + countCharacters(member, depth + 1), 0);
}
