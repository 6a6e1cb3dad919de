import { UnhandledCaseError } from "#base/preconditions.ts";
import { FakeAppHost } from "#pages/platform/fakes/fake_app_host.ts";
import { fakeLatency, type Latency } from "#pages/platform/fakes/fake_latency.ts";
import { type FakeBaseBootstrap, Runtime } from "#schemas/bootstrap/base_bootstrap.ts";
import { RecordingControlsService } from "#schemas/host_services/recording/recording_controls.ts";
import { createClient } from "#services/host_rpc/client.ts";
import type { HostRpcService } from "#services/host_rpc/host_rpc_service.ts";
import { listMethods } from "#services/host_rpc/service_definition.ts";
import type { FakeRecordingHost } from "../services/recording_host.ts";
import { FakeHostRpcClient, getParentHostRpcServer } from "./fake_host_rpc.ts";
import { FakeRecordingControlsService } from "./fake_recording_controls_service.ts";

type FakeConnection = Pick<FakeRecordingHost, "hostRpcService" | "recordingControls">;

const HARNESS_CAPABILITIES = listMethods(
  RecordingControlsService,
  Object.keys(RecordingControlsService.methods).filter(
    (name) => name !== "setAdminPermission" && name !== "showOsPrivacySettings",
  ),
);

/** Lets a page run without the application: as a frame of the harness, or else alone. */
export function installFakeHost(
  { runtime, syntheticDelayMs }: FakeBaseBootstrap,
  { ignoreHarness }: { ignoreHarness: boolean },
): FakeRecordingHost {
  const latency = fakeLatency(syntheticDelayMs);
  const isInHarness = !ignoreHarness && runtime === Runtime.BROWSER && window !== window.top;
  return {
    mode: "FAKE",
    appHost: new FakeAppHost(latency),
    latency,
    ...(isInHarness ? connectToHarness() : createFakeHost(runtime, latency)),
  };
}

function connectToHarness(): FakeConnection {
  const hostRpcService = getParentHostRpcServer();
  return {
    hostRpcService,
    recordingControls: createClient(RecordingControlsService, hostRpcService, HARNESS_CAPABILITIES),
  };
}

function createFakeHost(runtime: Runtime, latency: Latency): FakeConnection {
  return {
    hostRpcService: createFakeHostRpcClient(runtime, latency),
    recordingControls: new FakeRecordingControlsService(latency),
  };
}

function createFakeHostRpcClient(runtime: Runtime, latency: Latency): HostRpcService | undefined {
  switch (runtime) {
    case Runtime.BROWSER:
      return undefined;
    case Runtime.ELECTRON:
    case Runtime.WEBVIEW:
      return new FakeHostRpcClient(latency);
    default:
      throw new UnhandledCaseError(runtime);
  }
}
