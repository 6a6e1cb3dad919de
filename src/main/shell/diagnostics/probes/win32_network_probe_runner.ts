import { type WindowsProgram, windowsProgramPath } from "#main/shell/programs/windows_programs.ts";
import {
  type Hop,
  NetworkProbeRunner,
  type PingOptions,
  type ProbeOptions,
  splitLines,
} from "./network_probe_runner.ts";

/** As in "2    <1 ms     *     8 ms  edge.isp.example [10.0.0.1]". A hop without a name has no brackets. */
const HOP_LINE = /^\d+(?:\s+(?:\*|<1 ms|\d+(?:\.\d+)? ms)){3}\s+(?<host>[^[]+?)(?:\s+\[(?<ip>[^\]]+)\])?$/;
const OUTCOME = /time[=<](\d+(?:\.\d+)?) ?ms|Request timed out/g;
const VERSION_SWITCHES = { ipv4: "-4", ipv6: "-6" };

export class Win32NetworkProbeRunner extends NetworkProbeRunner {
  async traceroute(host: string, options: ProbeOptions): Promise<(Hop | null)[]> {
    const output = await this.run("tracert", [], host, options);
    const lines = splitLines(output).map((line) => line.trim());

    // The hops stand in a block between a heading and a closing remark.
    const start = lines.findIndex((line) => HOP_LINE.test(line));
    if (start < 0) return [];
    const end = lines.indexOf("", start);
    return lines.slice(start, end < 0 ? undefined : end).map(parseHop);
  }

  ping(host: string, { count = 1, ...options }: PingOptions): Promise<number[]> {
    return this.collectTimes(
      count,
      this.run("ping", ["-n", String(count)], host, options).then(parseReplies),
    );
  }

  private run(
    program: WindowsProgram,
    args: string[],
    host: string,
    { ipVersion, signal, timeoutMs }: ProbeOptions,
  ) {
    const version = ipVersion ? [VERSION_SWITCHES[ipVersion]] : [];
    const timeLimit = timeoutMs ? ["-w", String(timeoutMs)] : [];
    return this.runCommand(windowsProgramPath(program), [...args, ...version, ...timeLimit, host], {
      signal,
    });
  }
}

/** Replies are not numbered, so a lost ping keeps its place as NaN. */
function parseReplies(output: string): number[] {
  return Array.from(output.matchAll(OUTCOME), ([, time]) => Number(time));
}

function parseHop(line: string): Hop | null {
  const { host, ip } = HOP_LINE.exec(line)?.groups ?? {};
  return host && !host.includes("Request timed out") ? { host, ip: ip ?? host } : null;
}
