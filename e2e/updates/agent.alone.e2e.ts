/*
 * Runs the built agent as a process of its own, asks it for paths under different origins, and
 * then launches the application, whose exit request must end it.
 */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { join } from "node:path";
import { BASE_URL } from "#dev/service/service.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { DIST } from "../../scripts/build/common.ts";

const PORT = 24_642;

test("the agent answers only the service's pages, and ends when the application starts", async ({
  launch,
}) => {
  const agent = spawn(process.execPath, [
    join(DIST, "agent/index.cjs"),
    JSON.stringify({ A: [BASE_URL], B: PORT }),
  ]);
  // Listens from the start, because an exit that came before the listener would be missed.
  const exited = once(agent, "exit");
  const ask = (path: string, origin: string) =>
    fetch(`http://localhost:${PORT}${path}`, { headers: { origin } }).then(
      ({ status }) => status,
      () => "dropped",
    );
  try {
    await expect.poll(() => ask("/", BASE_URL)).toBe(200);
    expect(await ask("/", "https://other.example")).toBe("dropped");
    expect(await ask("/exit", "https://other.example")).toBe("dropped");

    const app = await launch();
    await app.waitForLog("[AgentController]: Exit request sent.");
    // Exit code 0 and no signal: the agent ended by itself and was not killed.
    expect(await exited).toEqual([0, null]);
  } finally {
    agent.kill();
  }
});
