/*
 * Runs the system's ping and traceroute programs, in their IPv4 or IPv6 form, and reads hops and
 * reply times out of the text they print. A failed traceroute rejects, whereas a failed ping
 * passes through `collectTimes` and comes out as NaN times.
 */
import { notNull } from "#base/guards.ts";
import { checkArgument } from "#base/preconditions.ts";
import {
  type Hop,
  NetworkProbeRunner,
  type PingOptions,
  type ProbeOptions,
  splitLines,
} from "./network_probe_runner.ts";

/** As in " 2  edge.isp.example (10.0.0.1)  8.512 ms". */
const HOP_LINE = /^ *\d+ +(?<host>[a-z\d.-]+) +\((?<ip>[a-z\d.-]+)\) +\d+\.\d+ ms *$/i;
const REPLY = /icmp_seq=(?<sequence>\d+).*time=(?<time>\d+(?:\.\d+)?) ?ms/g;

export class PosixNetworkProbeRunner extends NetworkProbeRunner {
  async traceroute(host: string, { ipVersion, signal, timeoutMs }: ProbeOptions): Promise<(Hop | null)[]> {
    const program = usesIpv6(host, ipVersion) ? "traceroute6" : "traceroute";
    // The limit is passed in whole seconds, rounded up: 2000 gives 2, and 300 gives 1 rather than
    // 0.
    const timeLimit = timeoutMs ? ["-w", String(Math.ceil(timeoutMs / 1000))] : [];
    const output = await this.runCommand(program, ["-I", "-q", "1", ...timeLimit, host], { signal });
    // A line that does not match, such as " 3  *", becomes null instead of being dropped, so the
    // hops after it keep their places.
    return splitLines(output).map((line) => {
      const { host, ip } = HOP_LINE.exec(line)?.groups ?? {};
      return host && ip ? { host, ip } : null;
    });
  }

  async ping(host: string, { count = 1, ipVersion, signal, timeoutMs }: PingOptions): Promise<number[]> {
    // This stands outside `collectTimes`, so contradictory arguments reject instead of passing for
    // a lost ping.
    const isIpv6 = usesIpv6(host, ipVersion);
    const timeLimit = timeoutMs && !isIpv6 ? ["-W", String(timeoutMs)] : [];
    // ping6 has no time limit of its own.
    const timeUp = timeoutMs && isIpv6 ? AbortSignal.timeout(timeoutMs) : undefined;

    return this.collectTimes(
      count,
      this.runCommand(isIpv6 ? "ping6" : "ping", ["-c", String(count), "-n", ...timeLimit, host], {
        // The code 1 only says that no reply came.
        successCodes: [0, 1],
        signal: AbortSignal.any([signal, timeUp].filter(notNull)),
      }).then(parseReplies),
    );
  }
}

function usesIpv6(host: string, ipVersion: ProbeOptions["ipVersion"]): boolean {
  const isIpv6Address = host.includes(":");
  checkArgument(
    !isIpv6Address || ipVersion !== "ipv4",
    "Cannot use IPv6 address when IP version set to IPv4",
  );
  return isIpv6Address || ipVersion === "ipv6";
}

function parseReplies(output: string): number[] {
  const times: number[] = [];
  // The sequence number is the index: replies 0 and 2 leave a gap at 1, which `collectTimes` turns
  // into NaN.
  for (const { groups } of output.matchAll(REPLY)) times[Number(groups?.sequence)] = Number(groups?.time);
  return times;
}
