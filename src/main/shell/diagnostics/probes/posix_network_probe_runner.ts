import { type Hop, NetworkProbeRunner, PROBE_TIMEOUT_MS } from "./network_probe_runner.ts";
import { splitLines } from "./run_command.ts";

/** As in " 2  edge.isp.example (10.0.0.1)  8.512 ms". */
const HOP_LINE = /^ *\d+ +(?<host>[a-z\d.-]+) +\((?<ip>[a-z\d.-]+)\) +\d+\.\d+ ms *$/i;
const FIRST_REPLY = /icmp_seq=0\b.*time=(\d+(?:\.\d+)?) ?ms/;

const isIpv6 = (host: string) => host.includes(":");

export class PosixNetworkProbeRunner extends NetworkProbeRunner {
  protected async traceroute(host: string): Promise<(Hop | null)[]> {
    const seconds = String(Math.ceil(PROBE_TIMEOUT_MS / 1000));
    const program = isIpv6(host) ? "traceroute6" : "traceroute";
    const output = await this.deps.runCommand(program, ["-I", "-q", "1", "-w", seconds, host]);
    return splitLines(output).map((line) => {
      const { host, ip } = HOP_LINE.exec(line)?.groups ?? {};
      return host && ip ? { host, ip } : null;
    });
  }

  protected async ping(host: string): Promise<number> {
    const { runCommand } = this.deps;
    const once = ["-c", "1", "-n"];
    // The code 1 only says that no reply came.
    const isSuccess = (code: number) => code === 0 || code === 1;
    // ping6 has no time limit of its own.
    const output = await (isIpv6(host)
      ? runCommand("ping6", [...once, host], { isSuccess, signal: AbortSignal.timeout(PROBE_TIMEOUT_MS) })
      : runCommand("ping", [...once, "-W", String(PROBE_TIMEOUT_MS), host], { isSuccess }));
    return Number(FIRST_REPLY.exec(output)?.[1]);
  }
}
