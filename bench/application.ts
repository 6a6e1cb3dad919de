/*
 * Runs a callback against an application with its own service and temporary home folder. The
 * service starts first because its stored flags seed the installation's files. The callback
 * decides when the application starts, and cleanup follows even if it throws.
 */
import { mkdtempSync } from "node:fs";
import { rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { Application } from "#dev/driver/application.ts";
import type { LaunchOptions } from "#dev/driver/launch_options.ts";
import { signedInCookies } from "#dev/service/cookies.ts";
import { startService } from "#dev/service/service.ts";

/** Lends a signed-in installation that has not been started, and removes every trace of it afterwards. */
export async function withApplication<T>(
  options: Partial<LaunchOptions>,
  use: (app: Application) => Promise<T>,
): Promise<T> {
  const service = await startService();
  const home = mkdtempSync(join(tmpdir(), "pelko-home-"));
  const app = new Application({
    home,
    service,
    cookies: signedInCookies(),
    files: { "flags.json": service.storedFlags() },
    ...options,
  });
  try {
    return await use(app);
  } finally {
    // The process ends before the service and the folder that it uses are taken away.
    await app.kill();
    await service.close();
    await rm(home, { recursive: true, force: true, maxRetries: 10 });
  }
}
