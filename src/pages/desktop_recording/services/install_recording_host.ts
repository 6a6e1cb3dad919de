/*
 * Gives a page the host it talks to, chosen by the mode in its bootstrap. In REAL mode it installs
 * an RPC client, asks over it for the services the page needs and wraps them in typed clients.
 * Otherwise it hands over to the fake host. Either way the result carries a `mode` by which
 * callers can tell the two apart.
 */
import { AppHost } from "#pages/platform/host/app_host.ts";
import { getHostCapabilities, requireCapability } from "#pages/platform/host/capabilities.ts";
import { installHostRpcClient, type PageHostRpcInstallOptions } from "#pages/platform/host/install.ts";
import type { RealBaseBootstrap } from "#schemas/bootstrap/base_bootstrap.ts";
import { AppHostService } from "#schemas/host_services/app/app_host.ts";
import { AnalyticsService } from "#schemas/host_services/diagnostics/analytics.ts";
import { RecordingControlsService } from "#schemas/host_services/recording/recording_controls.ts";
import { createClient } from "#services/host_rpc/client.ts";
import type { StreamLibrary } from "#services/host_rpc/host_rpc_service.ts";
import type { PageContext } from "../page_context.ts";
import type { RealRecordingHost, RecordingHost } from "./recording_host.ts";

interface HostOptions {
  /** For a page that opens channels. */
  streamLibrary?: StreamLibrary;
  /** Keeps a page that the harness does not serve on its own fakes, even in a frame. */
  ignoreHarness?: boolean;
}

export async function installRecordingHost(
  { base, errorService }: PageContext,
  { streamLibrary, ignoreHarness = false }: HostOptions = {},
): Promise<RecordingHost> {
  // Only this path uses `streamLibrary`, and only the fake host heeds `ignoreHarness`.
  if (base.mode === "REAL") return connectToHost(base, { errorService, streamLibrary, window });
  // Imported on demand, so that a page with a real host does not load the fakes.
  const { installFakeHost } = await import("../fakes/fake_host.ts");
  return installFakeHost(base, { ignoreHarness });
}

async function connectToHost(
  base: RealBaseBootstrap,
  options: PageHostRpcInstallOptions,
): Promise<RealRecordingHost> {
  // Has to come first, since the capability query and both service clients go through it.
  const { hostRpcService } = await installHostRpcClient(options);
  const { services } = await getHostCapabilities({
    hostRpcService,
    services: [AnalyticsService, RecordingControlsService],
  });
  // Recording controls are mandatory, while the analytics capabilities below may be undefined and
  // are passed on as they are.
  const controls = requireCapability(services.recordingControls, RecordingControlsService.key);
  return {
    mode: "REAL",
    analyticsCapabilities: services.analyticsV2,
    appHost: new AppHost(createClient(AppHostService, hostRpcService, services.appHost)),
    base,
    hostRpcService,
    recordingControls: createClient(RecordingControlsService, hostRpcService, controls),
  };
}
