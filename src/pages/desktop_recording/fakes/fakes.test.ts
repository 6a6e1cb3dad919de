import { expect, it } from "vitest";
import { Runtime } from "#schemas/bootstrap/base_bootstrap.ts";
import { HostCapabilities } from "#schemas/host_services/capabilities/host_capabilities.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { installFakeHost } from "./fake_host.ts";
import { FakeHostCapabilitiesService } from "./fake_host_capabilities_service.ts";
import { FakeRecordingControlsService } from "./fake_recording_controls_service.ts";

it("has a sample of capabilities that a host could send", async () => {
  const { services } = await new FakeHostCapabilitiesService(async () => {}).getCapabilities();
  expect(HostCapabilities.deserialize(HostCapabilities.serialize(services))).toEqual(services);
});

it.each([
  { runtime: Runtime.BROWSER, hasRpc: false, hasRegistry: false },
  { runtime: Runtime.ELECTRON, hasRpc: true, hasRegistry: true },
  { runtime: Runtime.WEBVIEW, hasRpc: true, hasRegistry: false },
])(
  "outside the harness, runtime $runtime gets the controls that only announce",
  async ({ runtime, ...parts }) => {
    const host = await installFakeHost(
      { runtime, syntheticDelayMs: 0 },
      { errorService: new RecordingErrorService(), ignoreHarness: true },
    );
    expect(host.recordingControls).toBeInstanceOf(FakeRecordingControlsService);
    expect({ hasRpc: Boolean(host.hostRpcService), hasRegistry: Boolean(host.rpcServiceRegistry) }).toEqual(
      parts,
    );
  },
);
