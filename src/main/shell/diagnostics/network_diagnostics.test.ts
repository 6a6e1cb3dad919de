import { describe, expect, it, vi } from "vitest";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { getDiagnostics, summarizePingTimes } from "./network_diagnostics.ts";
import { NetworkDiagnosticsFlow } from "./network_diagnostics_flow.ts";
import { PosixNetworkProbeRunner } from "./probes/posix_network_probe_runner.ts";
import { runCommand } from "./probes/run_command.ts";
import { Win32NetworkProbeRunner } from "./probes/win32_network_probe_runner.ts";

const offline = () => Promise.reject(new Error("offline"));

it.each([
  [[10, NaN, 20, NaN], { loss: 0.5, numSent: 4, avg: 15, stdDev: 5, best: 10, worst: 20 }],
  [[NaN, NaN], { loss: 1, numSent: 2, avg: NaN, stdDev: NaN, best: 99999999999, worst: -1 }],
])("sums up the times %j", (times, expected) => {
  expect(summarizePingTimes(times)).toEqual(expected);
});

describe.each([
  {
    Runner: PosixNetworkProbeRunner,
    route: " 1  router.home (10.0.0.1)  1.250 ms\n 2  *\n 3  10.0.0.3 (10.0.0.3)  9.0 ms \n",
    reply: "PING 10.0.0.1\n64 bytes from 10.0.0.1: icmp_seq=0 ttl=64 time=1.000 ms\n",
  },
  {
    Runner: Win32NetworkProbeRunner,
    route: [
      "\r\nTracing route to www.pelko.example [10.0.0.3]\r\n",
      "  1    <1 ms     *        2 ms  router.home [10.0.0.1] ",
      "  2     *        *        *     Request timed out.",
      "  3     9 ms     9 ms     9 ms  10.0.0.3 ",
      "\r\nTrace complete.",
    ].join("\r\n"),
    reply: "Pinging 10.0.0.1\r\nReply from 10.0.0.1: bytes=32 time<1ms TTL=64\r\n",
  },
])("$Runner.name", ({ Runner, route, reply }) => {
  it("measures each hop that answered, ten pings at a time", async () => {
    let running = 0;
    let mostRunning = 0;
    const provider = new Runner({
      fetch: offline,
      async runCommand(program, args) {
        if (program !== "ping") return route;
        mostRunning = Math.max(mostRunning, ++running);
        await new Promise(setImmediate);
        running--;
        return args.at(-1) === "10.0.0.1" ? reply : offline();
      },
    });

    const diagnostics = getDiagnostics({ provider, remoteRoutes: { maybeBaseUrl: "http://localhost:9090" } });
    expect(await diagnostics.result).toMatchObject({
      host: "www.pelko.example",
      cdncgiTrace: "Error: offline",
      hops: [
        { host: "router.home", ip: "10.0.0.1", stats: { loss: 0, numSent: 50, avg: 1 } },
        null,
        { host: "10.0.0.3", ip: "10.0.0.3", stats: { loss: 1 } },
      ],
    });
    expect(diagnostics.progress).toBe(2 / 3);
    expect(mostRunning).toBe(10);
  });
});

it.each([
  [PosixNetworkProbeRunner, "ipv4", "ping -c 3 -n -W 1500 h", "traceroute -I -q 1 -w 2 h"],
  [PosixNetworkProbeRunner, "ipv6", "ping6 -c 3 -n h", "traceroute6 -I -q 1 -w 2 h"],
  [Win32NetworkProbeRunner, "ipv6", "ping -n 3 -6 -w 1500 h", "tracert -6 -w 1500 h"],
] as const)(
  "probes with options, and a lost ping keeps its place (%#)",
  async (Runner, ipVersion, ...expected) => {
    const commands: string[] = [];
    const runner = new Runner({
      fetch: offline,
      async runCommand(program, args) {
        commands.push([program, ...args].join(" "));
        return "icmp_seq=0 time=4 ms\nRequest timed out.\nicmp_seq=2 time=6.5ms";
      },
    });
    expect(await runner.ping("h", { count: 3, ipVersion, timeoutMs: 1500 })).toEqual([4, NaN, 6.5]);
    await runner.traceroute("h", { ipVersion, timeoutMs: 1500 });
    expect(commands).toEqual(expected);
  },
);

it("refuses an IPv6 address over IPv4", async () => {
  const runner = new PosixNetworkProbeRunner({ fetch: offline, runCommand: offline });
  await expect(runner.ping("::1", { ipVersion: "ipv4" })).rejects.toThrow("Cannot use IPv6 address");
});

it("runs programs without a shell, and tells their failures", async () => {
  const run = (script: string, ...args: string[]) => runCommand(process.execPath, ["-e", script, ...args]);
  expect(await run("process.stdout.write(process.argv[1])", "$(id); a")).toBe("$(id); a");
  await expect(run("console.error('no route'); process.exit(2)")).rejects.toThrow(
    "failed with code 2:\nno route",
  );
  await expect(runCommand("no-such-program", [])).rejects.toThrow("ENOENT");
});

it("ends a run whose report cannot be written", async () => {
  const clickOk = Promise.withResolvers<boolean>();
  const showModalMessageBox = vi.fn().mockReturnValueOnce(clickOk.promise).mockResolvedValue(false);
  const flow = new NetworkDiagnosticsFlow({
    dialog: {
      showModalMessageBox,
      showModalMessageBoxSync: vi.fn().mockReturnValue(true),
      showSaveDialog: async () => "/full",
    },
    errorService: new RecordingErrorService(),
    getDiagnostics: () =>
      getDiagnostics({
        provider: new PosixNetworkProbeRunner({ fetch: offline, runCommand: offline }),
        remoteRoutes: { maybeBaseUrl: undefined },
      }),
    writeFile: () => Promise.reject(new Error("disk full")),
  });

  await expect(flow.run(undefined)).rejects.toThrow("disk full");
  clickOk.resolve(true);
  await clickOk.promise;
  expect(showModalMessageBox).toHaveBeenCalledOnce();
});
