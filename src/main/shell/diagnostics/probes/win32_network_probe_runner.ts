import { type Hop, NetworkProbeRunner, PROBE_TIMEOUT_MS } from "./network_probe_runner.ts";
import { splitLines } from "./run_command.ts";

/** As in "2    <1 ms     *     8 ms  edge.isp.example [10.0.0.1]". A hop without a name has no brackets. */
const HOP_LINE = /^\d+(?:\s+(?:\*|<1 ms|\d+(?:\.\d+)? ms)){3}\s+(?<host>[^[]+?)(?:\s+\[(?<ip>[^\]]+)\])?$/;
const REPLY = /time[=<](\d+(?:\.\d+)?) ?ms/;
const TIME_LIMIT = ["-w", String(PROBE_TIMEOUT_MS)];

export class Win32NetworkProbeRunner extends NetworkProbeRunner {
  protected async traceroute(host: string): Promise<(Hop | null)[]> {
    const output = await this.deps.runCommand("tracert", [...TIME_LIMIT, host]);
    const lines = splitLines(output).map((line) => line.trim());

    // The hops stand in a block between a heading and a closing remark.
    const start = lines.findIndex((line) => HOP_LINE.test(line));
    if (start < 0) return [];
    const end = lines.indexOf("", start);
    return lines.slice(start, end < 0 ? undefined : end).map(parseHop);
  }

  protected async ping(host: string): Promise<number> {
    const output = await this.deps.runCommand("ping", ["-n", "1", ...TIME_LIMIT, host]);
    return Number(REPLY.exec(output)?.[1]);
  }
}

function parseHop(line: string): Hop | null {
  const { host, ip } = HOP_LINE.exec(line)?.groups ?? {};
  return host && !host.includes("Request timed out") ? { host, ip: ip ?? host } : null;
}
