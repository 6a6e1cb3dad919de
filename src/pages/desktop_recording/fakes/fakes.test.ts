/*
 * Checks that the sample capabilities survive the real schema, and that a fake host installed
 * outside the harness gets the announcing controls on each of the listed runtimes.
 */
import { expect, it } from "vitest";
import { Runtime } from "#schemas/bootstrap/base_bootstrap.ts";
import { HostCapabilities } from "#schemas/host_services/capabilities/host_capabilities.ts";
import { installFakeHost } from "./fake_host.ts";
import { FakeHostCapabilitiesService } from "./fake_host_capabilities_service.ts";
import { FakeRecordingControlsService } from "./fake_recording_controls_service.ts";

it("has a sample of capabilities that a host could send", async () => {
  const { services } = await new FakeHostCapabilitiesService(async () => {}).getCapabilities();
  // A sample key or method that the schema dropped or renamed would make the two sides differ.
  expect(HostCapabilities.deserialize(HostCapabilities.serialize(services))).toEqual(services);
});

it.each([
  { runtime: Runtime.BROWSER, hasRpc: false },
  { runtime: Runtime.ELECTRON, hasRpc: true },
  { runtime: Runtime.WEBVIEW, hasRpc: true },
])(
  "outside the harness, runtime $runtime gets the controls that only announce",
  async ({ runtime, hasRpc }) => {
    const host = await installFakeHost({ runtime, syntheticDelayMs: 0 }, { ignoreHarness: true });
    expect(host.recordingControls).toBeInstanceOf(FakeRecordingControlsService);
    // Only the presence of the RPC service is compared: the browser must have none, the other two
    // must have one.
    expect(host.hostRpcService !== undefined).toBe(hasRpc);
  },
);
