import { type Observable, startWith } from "rxjs";
import type { Logger } from "#base/logger.ts";
import { memoize } from "#base/memoize.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import {
  type AnalyticsContextEvent,
  type AnalyticsService,
  DeviceType,
  type GetSessionIdResponse,
  type HostDeviceContext,
} from "#schemas/host_services/diagnostics/analytics.ts";
import { STRICTEST_TRACKING_CONSENT } from "#services/analytics/consent/tracking_consent.ts";
import { BroadcastChannels } from "../bridge/broadcast_channels.ts";
import type { Flags } from "../foundation/flags/flags.ts";
import type { Platform } from "../foundation/platform.ts";
import type { SessionController } from "../foundation/session/session_controller.ts";
import { type SessionCookie, SessionIdProvider } from "./session_id_provider.ts";
import { type DeviceInfoSources, readStaticDeviceInfo } from "./static_device_info.ts";

const DEVICE_TYPES: Partial<Record<Platform["name"], DeviceType>> = {
  darwin: DeviceType.MAC,
  win32: DeviceType.WINDOWS,
};

type Deps = DeviceInfoSources & { logger: Pick<Logger, "info"> };

/** Lets every page send its events as part of the application: same device, same session, same user. */
export class AnalyticsServiceServer implements Server<typeof AnalyticsService> {
  private readonly analyticsContextConnections: BroadcastChannels<AnalyticsContextEvent>;
  private readonly latestChanges = new Map<AnalyticsContextEvent["type"], AnalyticsContextEvent>();
  private readonly getStaticInfo = memoize(() => readStaticDeviceInfo(this.deps), {
    invalidateOnError: true,
  });

  constructor(private readonly deps: Deps & { sessionIdProvider: SessionIdProvider }) {
    this.analyticsContextConnections = new BroadcastChannels({
      errorService: deps.errorService,
      logInfo: (text) => deps.logger.info(`[AnalyticsServiceServer]: ${text}`),
      name: "Context Stream",
    });
  }

  async getDeviceContext(): Promise<HostDeviceContext> {
    const { device, ...info } = await this.getStaticInfo();
    return {
      ...info,
      device: { ...device, type: DEVICE_TYPES[device.type] ?? DeviceType.UNKNOWN },
      network: {},
    };
  }

  async getSessionId(): Promise<GetSessionIdResponse> {
    const { id } = await this.deps.sessionIdProvider.getSessionId();
    return { sessionId: id };
  }

  resetSessionId(): Promise<void> {
    return this.deps.sessionIdProvider.resetSessionId();
  }

  clearSessionId(): Promise<void> {
    return this.deps.sessionIdProvider.clearSessionId();
  }

  /** Carries later changes only: a page starts from what its bootstrap says. */
  connectAnalyticsContext(
    _request: unknown,
    inbound: Observable<unknown>,
  ): Observable<AnalyticsContextEvent> {
    return this.analyticsContextConnections.connect(inbound);
  }

  /**
   * The same server, except that a channel begins with the latest change of each kind. The tab bar needs that: its
   * bootstrap is written well before it connects, and it keeps what it knows for as long as its window is open.
   */
  withCatchUp(): Server<typeof AnalyticsService> {
    return {
      clearSessionId: () => this.clearSessionId(),
      connectAnalyticsContext: (request, inbound) =>
        this.connectAnalyticsContext(request, inbound).pipe(startWith(...this.latestChanges.values())),
      getDeviceContext: () => this.getDeviceContext(),
      getSessionId: () => this.getSessionId(),
      resetSessionId: () => this.resetSessionId(),
    };
  }

  broadcastAnalyticsContextChanged(event: AnalyticsContextEvent): void {
    this.latestChanges.set(event.type, event);
    this.analyticsContextConnections.broadcast(event);
  }
}

/** The one server of the process. It follows the flags and the cookies for as long as they exist. */
export function createAnalyticsServiceServer(
  deps: Deps & { flags: Pick<Flags, "on">; sessionController: SessionCookie & Pick<SessionController, "on"> },
): AnalyticsServiceServer {
  const { flags, sessionController } = deps;
  const server = new AnalyticsServiceServer({ ...deps, sessionIdProvider: new SessionIdProvider(deps) });

  flags.on("experiments-changed", (experiments) =>
    server.broadcastAnalyticsContextChanged({ type: "EXPERIMENTS_CHANGED", experiments }),
  );
  sessionController.on("active-user-cookie-changed", (profile) =>
    server.broadcastAnalyticsContextChanged({ type: "ACTIVE_USER_CHANGED", ...profile }),
  );
  sessionController.on("tracking-consent-cookie-changed", (trackingConsent = STRICTEST_TRACKING_CONSENT) =>
    server.broadcastAnalyticsContextChanged({ type: "TRACKING_CONSENT_CHANGED", trackingConsent }),
  );
  return server;
}
