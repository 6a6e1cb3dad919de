/*
 * Runs the agent controller against a real HTTP server on a local port, and the plist writer
 * against a temporary home folder. The first test takes its verdict from the recorded log lines,
 * the second from the folder and the parsed file after one call.
 */
import { mkdir, mkdtemp, readdir, readFile, rm, writeFile } from "node:fs/promises";
import { createServer, type RequestListener } from "node:http";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { parse } from "plist";
import { expect, it, onTestFinished } from "vitest";
import { listeningPort } from "#base/testing/listening_port.ts";
import { RecordingLogger } from "#base/testing/recording_logger.ts";
import { AgentController } from "./agent_controller.ts";
import { writeLaunchAgentPlist } from "./launch_agent.ts";

it.each<[string, RequestListener, string]>([
  ["answers", (_request, response) => response.end(), "Exit request sent."],
  ["is another program", (_request, response) => response.writeHead(404).end(), "exit statusCode: 404"],
  ["stays silent", () => {}, "Exit request failed."],
])("lets start-up go on when the listener %s", async (_case, listener, logged) => {
  // Port 0 lets the system pick a free port, so an agent on the fixed port cannot disturb the
  // test.
  const agentPort = await listeningPort(createServer(listener).listen(0, "localhost"));
  const logger = new RecordingLogger();
  await new AgentController({ agentPort, logger, registerAgentStartupHook: undefined }).initializeAgent();
  // The silent listener is given up only when the 2000 ms timeout aborts the request, so that case
  // takes about two seconds.
  expect(logger.lines.join("\n")).toContain(logged);
  expect(logger.lines.at(-1)).toBe("[AgentController]: Agent disabled.");
});

it("replaces the launch agent of the older name", async () => {
  const appHomePath = await mkdtemp(join(tmpdir(), "pelko-home-"));
  onTestFinished(() => rm(appHomePath, { recursive: true }));
  const folder = join(appHomePath, "Library/LaunchAgents");
  await mkdir(folder, { recursive: true });
  await writeFile(join(folder, "com.pelko.availability-agent.plist"), "");

  await writeLaunchAgentPlist({ appBundleIdentifier: "a&b", appHomePath });
  const [file = "", ...others] = await readdir(folder);
  expect([file, others]).toEqual(["com.pelko.availability-check-agent.plist", []]);
  // The & in the identifier has to be escaped in XML; reading the file back through a parser shows
  // that it survives.
  expect(parse(await readFile(join(folder, file), "utf8"))).toMatchObject({
    RunAtLoad: true,
    AssociatedBundleIdentifiers: ["a&b"],
  });
});
