/*
 * Checks, with a real log file in a temporary folder, that the logger shortens an enormous error
 * message but keeps its beginning.
 */
import { mkdtempSync, readFileSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import log from "electron-log/node";
import { expect, it, onTestFinished } from "vitest";
import { createLogger } from "./logger.ts";

it("keeps the start of an error that quotes a page's megabytes, which would take long to scrub", () => {
  const folder = mkdtempSync(join(tmpdir(), "logs-"));
  onTestFinished(() => rmSync(folder, { recursive: true, force: true }));
  const logger = createLogger({ getName: () => "Pelko", getPath: () => folder });
  log.transports.console.level = false;

  // The quoted part is 150,000 characters long, so a file below 25,000 proves that the text was
  // cut.
  logger.warn(new Error(`Failed to load 'x:${"a: ".repeat(50_000)}'`));
  const text = readFileSync(logger.getLogFilePath(), "utf8");
  expect(text).toContain("Error: Failed to load 'x:a: a: ");
  expect(text.length).toBeLessThan(25_000);
});
