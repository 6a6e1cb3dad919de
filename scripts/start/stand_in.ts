import { spawn } from "node:child_process";
import { Installation } from "#dev/driver/installation.ts";
import type { Service } from "#dev/service/service.ts";
import { startViewer } from "#dev/viewer/viewer.ts";
import type { Run, RunOptions } from "./run.ts";

export async function runInStandIn(
  service: Service,
  options: RunOptions,
  opensBrowser: boolean,
): Promise<Run> {
  const app = new Installation({ ...options, service });
  app.on("output", (text) => process.stdout.write(text));
  app.on("uncaught-error", (stack) => console.error(stack));
  const ended = new Promise<number | null>((resolve) => app.once("exit", resolve));
  const viewer = await startViewer({ app, service });
  await app.start();
  if (opensBrowser) openInBrowser(viewer.url);
  return {
    whereToLook: `Open ${viewer.url} in a browser.`,
    ended,
    quit: () => app.quit(),
    async dispose() {
      await viewer.close();
      await app.kill();
    },
  };
}

function openInBrowser(url: string): void {
  const { DISPLAY, WAYLAND_DISPLAY } = process.env;
  const openers: Record<string, string> = { darwin: "open", win32: "explorer" };
  const opener = openers[process.platform] ?? (DISPLAY || WAYLAND_DISPLAY ? "xdg-open" : undefined);
  if (!opener) return;
  // The browser is the person's own, and must outlive a Ctrl+C here.
  spawn(opener, [url], { detached: true, stdio: "ignore" })
    .on("error", () => console.log(`No browser could be opened with ${opener}.`))
    .unref();
}
