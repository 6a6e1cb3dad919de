import pLimit from "p-limit";
import { type RunCommand, runCommand } from "./run_command.ts";

export interface Hop {
  host: string;
  ip: string;
}

/** A hop that did not answer is null. */
export type Route = { ip: string; hops: (Hop | null)[] } | { error: string; ip: null; hops: [] };

export const PROBE_TIMEOUT_MS = 2000;
const CLIENT_INFO_TIMEOUT_MS = 10_000;
const MAX_CONCURRENT_PINGS = 10;

/** Probes the network with the operating system's own programs. A failed probe is a finding, never an error. */
export abstract class NetworkProbeRunner {
  private readonly limit = pLimit(MAX_CONCURRENT_PINGS);

  constructor(
    protected readonly deps: { fetch: typeof fetch; runCommand: RunCommand } = { fetch, runCommand },
  ) {}

  async getTraceroute(host: string): Promise<Route> {
    try {
      return { ip: host, hops: await this.traceroute(host) };
    } catch (error) {
      return { error: String(error), ip: null, hops: [] };
    }
  }

  /** `time` is in milliseconds, or NaN without a reply. Pings wait their turn, so that they do not skew each other. */
  async getPing(ip: string): Promise<{ ip: string; time: number }> {
    return { ip, time: await this.limit(() => this.ping(ip)).catch(() => Number.NaN) };
  }

  /** How the content delivery network sees this client. */
  async getClientInfo(host: string): Promise<string> {
    const { fetch } = this.deps;
    try {
      const response = await fetch(`https://${host}/cdn-cgi/trace`, {
        signal: AbortSignal.timeout(CLIENT_INFO_TIMEOUT_MS),
      });
      return await response.text();
    } catch (error) {
      return String(error);
    }
  }

  protected abstract traceroute(host: string): Promise<(Hop | null)[]>;

  protected abstract ping(host: string): Promise<number>;
}
