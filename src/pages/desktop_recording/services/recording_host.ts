import type { Latency } from "#pages/platform/fakes/fake_latency.ts";
import type { AppHost } from "#pages/platform/host/app_host.ts";
import type { RealBaseBootstrap } from "#schemas/bootstrap/base_bootstrap.ts";
import type { Capabilities } from "#schemas/host_services/declaration.ts";
import type { AnalyticsService } from "#schemas/host_services/diagnostics/analytics.ts";
import type { HostRpcService } from "#services/host_rpc/host_rpc_service.ts";
import type { RecordingControlsClient } from "./recording_controls.ts";

interface HostServices {
  readonly appHost: Pick<AppHost, "broadcastRenderComplete" | "connectEvents">;
  /** Narrow it with the page's `require…RecordingControls`. */
  readonly recordingControls: RecordingControlsClient;
}

export interface RealRecordingHost extends HostServices {
  readonly mode: "REAL";
  readonly base: RealBaseBootstrap;
  readonly hostRpcService: HostRpcService;
  readonly analyticsCapabilities?: Capabilities<typeof AnalyticsService>;
}

export interface FakeRecordingHost extends HostServices {
  readonly mode: "FAKE";
  /** Absent in a plain browser tab. */
  readonly hostRpcService?: HostRpcService;
  readonly latency: Latency;
}

/** The desktop application, or what plays its part for a page that runs without it. */
export type RecordingHost = RealRecordingHost | FakeRecordingHost;
