/*
 * Describes the device by joining the host's answer to what the page knows itself. The host is
 * asked first, with retries, and the page's facts are read once that has ended. If the host never
 * answers in time, the page's facts go out alone; if it refuses, the whole call rejects.
 */
import type { DeviceContext } from "#schemas/api/analytics/device_context.ts";
import { ExecErrorType } from "#schemas/bridge/envelopes.ts";
import { DeviceType, type HostDeviceContext } from "#schemas/host_services/diagnostics/analytics.ts";
import type { DeviceContextRetriever } from "#services/analytics/contexts.ts";
import { ExecError } from "#services/host_rpc/errors.ts";
import { type DeviceContextSources, readPageDeviceFacts } from "./page_device_facts.ts";

const DEVICE_TYPES: Record<DeviceType, string> = {
  [DeviceType.ANDROID]: "android",
  [DeviceType.IOS]: "ios",
  [DeviceType.WINDOWS]: "windows",
  [DeviceType.MAC]: "mac",
  [DeviceType.UNKNOWN]: "unknown",
};

interface Deps extends DeviceContextSources {
  hostAnalytics: { getDeviceContext(): Promise<HostDeviceContext> };
  /**
   * Counts the attempts after the first, so 0 still asks once.
   */
  retryCount: number;
}

/** Asks the host about the device, anew for each event. */
export class KivoDeviceContextRetriever implements DeviceContextRetriever {
  constructor(private readonly deps: Deps) {}

  async getDeviceContext(): Promise<DeviceContext> {
    const host = await this.getDeviceContextWithRetries(this.deps.retryCount);
    const page = readPageDeviceFacts(this.deps, "analytics-kivo");
    return host ? buildKivoDeviceContext(host, page) : page;
  }

  /** Answers nothing when the host stays silent. A host that refuses fails the call. */
  private async getDeviceContextWithRetries(retriesLeft: number): Promise<HostDeviceContext | undefined> {
    try {
      return await this.deps.hostAnalytics.getDeviceContext();
    } catch (error) {
      // Errors of other kinds than ExecError are treated like a time-out: they are retried, and
      // end as a warning.
      if (error instanceof ExecError && error.type !== ExecErrorType.TIMEOUT) throw error;
      // The next attempt starts at once, with no delay between them.
      if (retriesLeft > 0) return this.getDeviceContextWithRetries(retriesLeft - 1);
      this.deps.errorService.warningException(
        error,
        "[KivoDeviceContextRetriever.getDeviceContextWithRetries]",
      );
      return undefined;
    }
  }
}

function buildKivoDeviceContext(host: HostDeviceContext, page: DeviceContext): DeviceContext {
  // The host often has the better view, but an empty protocol must not hide the page's. If the
  // page has none either, the host's empty value is kept as it was.
  const hostProtocol = host.network.nextHopProtocol;
  // The order of the spreads decides conflicts: the page wins for app and device, which keeps its
  // own device id, and the host wins for the network.
  return {
    ...page,
    app: { ...host.app, ...page.app },
    device: { ...host.device, ...page.device, type: DEVICE_TYPES[host.device.type] },
    network: {
      ...page.network,
      ...host.network,
      nextHopProtocol: hostProtocol || page.network?.nextHopProtocol || hostProtocol,
    },
    os: host.os,
    screen: host.screen,
  };
}
