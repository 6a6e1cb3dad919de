import { spawn } from "node:child_process";
import { Installation } from "#dev/driver/installation.ts";
import { nameSources } from "#dev/driver/source_positions.ts";
import type { Service } from "#dev/service/service.ts";
import { startViewer } from "#dev/viewer/viewer.ts";
import type { Run, RunOptions } from "./run.ts";

/** So much of the log is printed after a failure. */
const KEPT_OUTPUT_LENGTH = 4000;

export async function runInStandIn(
  service: Service,
  options: RunOptions,
  opensBrowser: boolean,
): Promise<Run> {
  const app = new Installation({ ...options, service });
  let lastOutput = "";
  let isEndingRun = false;
  app.on("output", (text) => {
    // In verbose mode `lastOutput` stays empty, so a failure doesn't print the log twice.
    if (options.verbose) process.stdout.write(nameSources(text));
    else lastOutput = (lastOutput + text).slice(-KEPT_OUTPUT_LENGTH);
  });
  app.on("uncaught-error", (stack) => console.error(nameSources(stack)));
  // The viewer plays the desktop, which outlives a quit. Only a failure ends the run.
  const ended = new Promise<number>((resolve) =>
    app.on("exit", (code) => {
      // Code 0 settles `ended` only after `quit`. Code 3 settles it with 3, and a missing code
      // with 1.
      if (code === 0 && isEndingRun) return resolve(code);
      if (code === 0) return console.log("Pelko has quit. Its icon in the viewer starts it again.");
      process.stderr.write(nameSources(lastOutput));
      resolve(code ?? 1);
    }),
  );
  const viewer = await startViewer({ app, service });
  await app.start();
  if (opensBrowser) openInBrowser(viewer.url);
  return {
    whereToLook: `Open ${viewer.url} in a browser.`,
    ended,
    quit() {
      // Set before the application is asked, so that the exit handler already sees it.
      isEndingRun = true;
      return app.quit();
    },
    async dispose() {
      await viewer[Symbol.asyncDispose]();
      await app.kill();
    },
  };
}

function openInBrowser(url: string): void {
  const { DISPLAY, WAYLAND_DISPLAY } = process.env;
  const openers: Record<string, string> = { darwin: "open", win32: "explorer" };
  // Elsewhere than on macOS and Windows, no display means no opener, and the printed address has
  // to do.
  const opener = openers[process.platform] ?? (DISPLAY || WAYLAND_DISPLAY ? "xdg-open" : undefined);
  if (!opener) return;
  // The browser is the person's own, and must outlive a Ctrl+C here.
  spawn(opener, [url], { detached: true, stdio: "ignore" })
    .on("error", () => console.log(`No browser could be opened with ${opener}.`))
    .unref();
}
