import pLimit from "p-limit";
import { type RunProgram, runProgram } from "#main/shell/programs/run_program.ts";

export interface Hop {
  host: string;
  ip: string;
}

/** A hop that did not answer is null. */
export type Route = { ip: string; hops: (Hop | null)[] } | { error: string; ip: null; hops: [] };

export interface ProbeOptions {
  /** By default the host's address or the system decides. */
  ipVersion?: "ipv4" | "ipv6";
  signal?: AbortSignal;
  /** How long to wait for each reply. */
  timeoutMs?: number;
}

export interface PingOptions extends ProbeOptions {
  count?: number;
}

const PROBE_TIMEOUT_MS = 2000;
const CLIENT_INFO_TIMEOUT_MS = 10_000;
const MAX_CONCURRENT_PINGS = 10;

/** Probes the network with the operating system's own programs. A failed probe is a finding, never an error. */
export abstract class NetworkProbeRunner {
  private readonly limit = pLimit(MAX_CONCURRENT_PINGS);

  constructor(
    private readonly deps: { fetch: typeof fetch; runProgram: RunProgram } = { fetch, runProgram },
  ) {}

  async getTraceroute(host: string): Promise<Route> {
    try {
      return { ip: host, hops: await this.traceroute(host, { timeoutMs: PROBE_TIMEOUT_MS }) };
    } catch (error) {
      return { error: String(error), ip: null, hops: [] };
    }
  }

  /** Sends one ping. Pings wait their turn, so that they do not skew each other. */
  async getPing(ip: string): Promise<{ ip: string; time: number[] }> {
    return { ip, time: await this.limit(() => this.ping(ip, { timeoutMs: PROBE_TIMEOUT_MS })) };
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

  /** Fails when the program does. */
  abstract traceroute(host: string, options: ProbeOptions): Promise<(Hop | null)[]>;

  /** One time for each ping sent: in milliseconds, or NaN without a reply. */
  abstract ping(host: string, options: PingOptions): Promise<number[]>;

  /** Answers the program's standard output. */
  protected async runCommand(
    program: string,
    args: readonly string[],
    { signal, successCodes = [0] }: { signal?: AbortSignal; successCodes?: readonly number[] },
  ): Promise<string> {
    const { code, stdout, stderr } = await this.deps.runProgram(program, args, { signal });
    if (code !== null && successCodes.includes(code)) return stdout;
    throw new Error(`command ${program} failed with code ${code}:\n${stderr}`);
  }

  /** A ping that `replies` has no time for is lost, as all are when the program has failed. */
  protected async collectTimes(count: number, replies: Promise<number[]>): Promise<number[]> {
    const times = await replies.catch((): number[] => []);
    return Array.from({ length: count }, (_, index) => times[index] ?? Number.NaN);
  }
}

export function splitLines(output: string): string[] {
  return output.trim().split(/\r\n|\r|\n/);
}
