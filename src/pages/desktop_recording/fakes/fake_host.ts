/*
 * Puts together a fake host for a recording page. In a harness frame the page talks to the parent
 * window's server; elsewhere the runtime decides whether there is a fake RPC client or none. The
 * recording controls are then a client over that connection if it offers them, and a local fake if
 * not.
 */
import { UnhandledCaseError } from "#base/preconditions.ts";
import { FakeAppHost } from "#pages/platform/fakes/fake_app_host.ts";
import { fakeLatency, type Latency } from "#pages/platform/fakes/fake_latency.ts";
import { type FakeBaseBootstrap, Runtime } from "#schemas/bootstrap/base_bootstrap.ts";
import { AppHostService } from "#schemas/host_services/app/app_host.ts";
import type { HostCapabilities } from "#schemas/host_services/capabilities/host_capabilities.ts";
import { RecordingControlsService } from "#schemas/host_services/recording/recording_controls.ts";
import { createClient } from "#services/host_rpc/client.ts";
import { listMethods } from "#services/host_rpc/service_definition.ts";
import type { FakeRecordingHost } from "../services/recording_host.ts";
import { FakeHostCapabilitiesService } from "./fake_host_capabilities_service.ts";
import { FakeHostRpcClient, getParentHostRpcServer } from "./fake_host_rpc.ts";
import { FakeRecordingControlsService } from "./fake_recording_controls_service.ts";

/**
 * Both members are absent for a page that runs alone in a browser.
 */
interface FakeConnection extends Pick<FakeRecordingHost, "hostRpcService"> {
  readonly capabilities?: HostCapabilities;
}

/**
 * Fixed here because a framed page does not ask the harness what it offers. The recording controls
 * are listed by exclusion, so a method added to the service is offered too unless it is named in
 * the filter.
 */
const HARNESS_CAPABILITIES: HostCapabilities = {
  appHost: listMethods(AppHostService, [
    "exit",
    "getEnableEditorInHome",
    "broadcastRenderComplete",
    "relaunch",
    "reload",
  ]),
  recordingControls: listMethods(
    RecordingControlsService,
    Object.keys(RecordingControlsService.methods).filter(
      (name) => name !== "setAdminPermission" && name !== "showOsPrivacySettings",
    ),
  ),
};

/** Lets a page run without the application: as a frame of the harness, or else alone. */
export async function installFakeHost(
  { runtime, syntheticDelayMs }: Pick<FakeBaseBootstrap, "runtime" | "syntheticDelayMs">,
  { ignoreHarness }: { ignoreHarness: boolean },
): Promise<FakeRecordingHost> {
  const latency = fakeLatency(syntheticDelayMs);
  // A framed page differs from `window.top`. So a framed `BROWSER` page gets the harness, but the
  // same page with `ignoreHarness` set goes to `createFakeHost` and gets no server.
  const isInHarness = !ignoreHarness && runtime === Runtime.BROWSER && window !== window.top;
  const { capabilities, hostRpcService } = isInHarness
    ? { capabilities: HARNESS_CAPABILITIES, hostRpcService: getParentHostRpcServer() }
    : await createFakeHost(runtime, latency);
  return {
    mode: "FAKE",
    appHost: new FakeAppHost(latency),
    hostRpcService,
    latency,
    recordingControls:
      hostRpcService && capabilities?.recordingControls
        ? createClient(RecordingControlsService, hostRpcService, capabilities.recordingControls)
        : new FakeRecordingControlsService(latency),
  };
}

async function createFakeHost(runtime: Runtime, latency: Latency): Promise<FakeConnection> {
  switch (runtime) {
    case Runtime.BROWSER:
      // With no server and no capabilities, the caller falls back to
      // `FakeRecordingControlsService`.
      return {};
    case Runtime.ELECTRON:
    case Runtime.WEBVIEW:
      // These runtimes do ask, through the fake capabilities service, so what they offer can
      // differ from the harness's list.
      return {
        capabilities: (await new FakeHostCapabilitiesService(latency).getCapabilities()).services,
        hostRpcService: new FakeHostRpcClient(latency),
      };
    default:
      throw new UnhandledCaseError(runtime);
  }
}
