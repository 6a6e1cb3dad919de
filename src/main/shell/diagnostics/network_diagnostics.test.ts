/*
 * Checks the network diagnostics from the arithmetic up to the dialog flow. The probe runners get
 * a fake runProgram that returns fixed output or rejects, so no real ping or traceroute is started
 * and the output of both platforms can be parsed on any machine. The last test runs the flow with
 * fake dialogs and a failing writer on a real temporary file.
 */
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { describe, expect, it, onTestFinished, vi } from "vitest";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { getDiagnostics, summarizePingTimes } from "./network_diagnostics.ts";
import { NetworkDiagnosticsFlow } from "./network_diagnostics_flow.ts";
import { PosixNetworkProbeRunner } from "./probes/posix_network_probe_runner.ts";
import { Win32NetworkProbeRunner } from "./probes/win32_network_probe_runner.ts";

const offline = () => Promise.reject(new Error("offline"));
const printing = (stdout: string) => ({ code: 0, stdout, stderr: "" });

// In the first row the lost pings count for the loss alone: 10 and 20 average to 15, and stdDev is
// the mean of the squared distances, (25 + 25) / 2 = 25. In the second row nothing is left to
// average, and best and worst keep their start values.
it.each([
  [[10, NaN, 20, NaN], { loss: 0.5, numSent: 4, avg: 15, stdDev: 25, best: 10, worst: 20 }],
  [[NaN, NaN], { loss: 1, numSent: 2, avg: NaN, stdDev: NaN, best: 99999999999, worst: -1 }],
])("sums up the times %j", (times, expected) => {
  expect(summarizePingTimes(times)).toEqual(expected);
});

// Both outputs describe the same route, so one set of expectations serves both runners: a named
// hop that answers pings, a hop that stays silent, and one that is traced but loses its pings. The
// "<1 ms" of Windows is read as 1.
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
      async runProgram(program, args) {
        if (!program.includes("ping")) return printing(route);
        // The count goes up before the await and down after it, so mostRunning ends as the largest
        // number of pings that overlapped.
        mostRunning = Math.max(mostRunning, ++running);
        // Lets the other pings start while this one still counts as running; without a pause they
        // could not overlap.
        await new Promise(setImmediate);
        running--;
        return args.at(-1) === "10.0.0.1" ? printing(reply) : offline();
      },
    });

    // The localhost address is passed over, and the host from the build settings is traced
    // instead.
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
    // The silent hop is part of the total but is not measured, so the last value is two of three.
    expect(diagnostics.progress).toBe(2 / 3);
    // All 50 pings of a hop are requested at once, so it is the runner that holds them to ten.
    expect(mostRunning).toBe(10);
  });
});

// The timeout of 1500 ms becomes 2 for the POSIX traceroute, whose -w counts seconds, and is
// absent from the ping6 command. Windows uses one program for both IP versions and tells them
// apart by the -6 option.
it.each([
  [PosixNetworkProbeRunner, "ipv4", "ping -c 3 -n -W 1500 h", "traceroute -I -q 1 -w 2 h"],
  [PosixNetworkProbeRunner, "ipv6", "ping6 -c 3 -n h", "traceroute6 -I -q 1 -w 2 h"],
  [
    Win32NetworkProbeRunner,
    "ipv6",
    "D:\\Win\\System32\\ping.exe -n 3 -6 -w 1500 h",
    "D:\\Win\\System32\\tracert.exe -6 -w 1500 h",
  ],
] as const)(
  "probes with options, and a lost ping keeps its place (%#)",
  async (Runner, ipVersion, ...expected) => {
    // The Windows runner finds its programs through SystemRoot, so a fixed value makes the
    // expected paths hold on every machine.
    vi.stubEnv("SystemRoot", "D:\\Win");
    onTestFinished(() => void vi.unstubAllEnvs());
    const commands: string[] = [];
    const runner = new Runner({
      fetch: offline,
      async runProgram(program, args) {
        commands.push([program, ...args].join(" "));
        return printing("icmp_seq=0 time=4 ms\nRequest timed out.\nicmp_seq=2 time=6.5ms");
      },
    });
    expect(await runner.ping("h", { count: 3, ipVersion, timeoutMs: 1500 })).toEqual([4, NaN, 6.5]);
    await runner.traceroute("h", { ipVersion, timeoutMs: 1500 });
    expect(commands).toEqual(expected);
  },
);

it("refuses an IPv6 address over IPv4", async () => {
  const runner = new PosixNetworkProbeRunner({ fetch: offline, runProgram: offline });
  // A started program would have failed with "offline"; the other message shows that the address
  // itself was refused.
  await expect(runner.ping("::1", { ipVersion: "ipv4" })).rejects.toThrow("Cannot use IPv6 address");
});

it('tells the failure of a program, but takes a ping\'s "no reply" for an answer', async () => {
  const runner = new PosixNetworkProbeRunner({
    fetch: offline,
    runProgram: async () => ({ code: 1, stdout: "icmp_seq=1 time=4 ms", stderr: "no route" }),
  });
  await expect(runner.traceroute("h", {})).rejects.toThrow(
    "command traceroute failed with code 1:\nno route",
  );
  // The output holds only icmp_seq=1, so the 4 belongs in the second place: the sequence number
  // decides, not the order of the lines.
  expect(await runner.ping("h", { count: 2 })).toEqual([NaN, 4]);
});

it("says that a report cannot be written, and leaves the report that it was to replace", async () => {
  const folder = mkdtempSync(join(tmpdir(), "pelko-network-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const path = join(folder, "report.txt");
  writeFileSync(path, "old");
  // Keeps the first message box open until the test clicks it, so the save fails while that box is
  // still waiting.
  const clickOk = Promise.withResolvers<boolean>();
  const showModalMessageBox = vi.fn().mockReturnValueOnce(clickOk.promise).mockResolvedValue(false);
  const tellOfFailedSave = vi.fn();
  const flow = new NetworkDiagnosticsFlow({
    dialog: {
      showModalMessageBox,
      showModalMessageBoxSync: vi.fn().mockReturnValue(true),
      showSaveDialog: async () => path,
    },
    errorService: new RecordingErrorService(),
    getDiagnostics: () =>
      getDiagnostics({
        provider: new PosixNetworkProbeRunner({ fetch: offline, runProgram: offline }),
        remoteRoutes: { maybeBaseUrl: undefined },
      }),
    tellOfFailedSave,
    // Empties the place it is given before it fails, so the old report survives only if the flow
    // writes somewhere other than the chosen path.
    async writeFile(place) {
      writeFileSync(place, "");
      throw new Error("disk full");
    },
  });

  await expect(flow.run(undefined)).rejects.toThrow("disk full");
  expect(tellOfFailedSave).toHaveBeenCalledExactlyOnceWith(path);
  expect(readFileSync(path, "utf8")).toBe("old");
  clickOk.resolve(true);
  // Gives the flow a chance to react to the late click, which must not bring up another box.
  await clickOk.promise;
  expect(showModalMessageBox).toHaveBeenCalledOnce();
});
