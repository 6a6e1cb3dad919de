/*
 * Writes the property list by which macOS starts the application at login with START_AGENT_SWITCH,
 * and clears away the one under the older name.
 */
import { mkdir, rm, writeFile } from "node:fs/promises";
import { join } from "node:path";

export const START_AGENT_SWITCH = "--start-availability-check-agent";
export const KILL_AGENT_SWITCH = "--kill-availability-check-agent";

/** Has macOS start the agent at every login. */
export async function writeLaunchAgentPlist({
  appBundleIdentifier,
  appHomePath,
}: {
  appBundleIdentifier: string;
  appHomePath: string;
}): Promise<void> {
  const { build } = await import("plist");
  const folder = join(appHomePath, "Library/LaunchAgents");
  // With force, a missing file or folder is no error, so this can run before the folder is made.
  await rm(join(folder, "com.pelko.availability-agent.plist"), { force: true });
  await mkdir(folder, { recursive: true });
  await writeFile(
    join(folder, "com.pelko.availability-check-agent.plist"),
    build({
      Label: "Pelko",
      ProgramArguments: ["/Applications/Pelko.app/Contents/MacOS/Pelko", START_AGENT_SWITCH],
      RunAtLoad: true,
      AssociatedBundleIdentifiers: [appBundleIdentifier],
    }),
  );
}
