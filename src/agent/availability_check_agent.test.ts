/*
 * Tests the agent over real local connections: whom it answers, when it exits, and how it retries
 * a port in use. The mocked `exit` records a status where a real one would end the process.
 */
import { once } from "node:events";
import { createServer, get, type OutgoingHttpHeaders } from "node:http";
import { expect, it, onTestFinished, vi } from "vitest";
import { listeningPort } from "#base/testing/listening_port.ts";
import { availabilityCheckAgent, ExitStatus } from "./availability_check_agent.ts";

const SERVICE = "https://www.pelko.example";

// The outcome is the allowed origin that the response names, "answered" if it names none, or
// "dropped" if the connection breaks. Origins must match exactly, so a trailing slash is enough to
// be dropped.
it.each<[string, OutgoingHttpHeaders, string, boolean]>([
  ["/ping", { origin: SERVICE }, SERVICE, false],
  ["/ping", { origin: `${SERVICE}/` }, "dropped", false],
  ["/ping", {}, "dropped", false],
  ["/exit", { origin: "https://other.example" }, "dropped", false],
  ["/exit", { "sec-fetch-site": "cross-site" }, "dropped", false],
  ["/exit", { host: "localhost.other.example:24642" }, "dropped", false],
  ["/exit", { host: "[::1]:24642" }, "answered", true],
  ["/exit", { origin: SERVICE }, "answered", true],
  ["/exit", {}, "answered", true],
])("%s with %j: %s", async (path, headers, outcome, exits) => {
  const exit = vi.fn();
  const port = await listeningPort(availabilityCheckAgent({ allowedOrigins: [SERVICE], port: 0 }, exit));
  const answer = await new Promise((resolve) => {
    get({ host: "localhost", port, path, headers, agent: false }, (response) =>
      resolve(response.headers["access-control-allow-origin"] ?? "answered"),
    ).on("error", () => resolve("dropped"));
  });
  expect(answer).toBe(outcome);
  // The agent exits only after its response has finished, which can be later than the client sees
  // the headers.
  await expect.poll(() => exit.mock.calls).toEqual(exits ? [[ExitStatus.ASKED_TO_EXIT]] : []);
});

it("gives up on a port that stays in use after three more tries", async () => {
  const port = await listeningPort(createServer().listen(0, "localhost"));
  // Only `setTimeout` is faked, so the network still works in real time.
  vi.useFakeTimers({ toFake: ["setTimeout"] });
  onTestFinished(() => void vi.useRealTimers());
  const exit = vi.fn();
  const agent = availabilityCheckAgent({ allowedOrigins: [], port }, exit);

  // The first round sees the initial attempt fail, with no timer pending yet. Each of the next
  // three fires one retry.
  for (let attempt = 0; attempt < 4; attempt++) {
    expect(exit).not.toHaveBeenCalled();
    vi.advanceTimersByTime(1000);
    await once(agent, "error");
  }
  expect(exit).toHaveBeenCalledWith(ExitStatus.PORT_IN_USE);
});
