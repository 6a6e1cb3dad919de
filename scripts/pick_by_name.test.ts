/*
 * Runs real scripts in child processes with an unknown name.
 */
import { spawnSync } from "node:child_process";
import { expect, it } from "vitest";

it.each([
  ["scripts/build.ts", "main, preload"],
  ["bench/run.ts", "codec"],
])("%s answers an unknown name with one line that lists the right ones", (script, names) => {
  // Node's own warnings would also land in stderr, which must hold exactly one line.
  const { status, stderr, stdout } = spawnSync(process.execPath, [script, "nosuch"], {
    encoding: "utf8",
    env: { ...process.env, NODE_NO_WARNINGS: "1" },
  });
  expect([status, stdout]).toEqual([1, ""]);
  expect(stderr).toMatch(/^There is no \w+ "nosuch"\. There are: .+\n$/);
  expect(stderr).toContain(names);
});
