/*
 * Serves an update feed and the installer it points to. Both are made from the state's
 * latestVersion on each request, so changing it moves them together.
 */
import { createHash } from "node:crypto";
import { content } from "../http/reply.ts";
import type { Routes } from "../http/router.ts";
import type { ServiceState } from "../state.ts";

export const installerOf = (version: string) => `The installer of Pelko ${version}`;

function describe(version: string): string {
  // The same text goes out as the .exe, so hash and size describe that download. The size counts
  // characters, which equals bytes for ASCII.
  const installer = installerOf(version);
  return [
    `version: ${version}`,
    "files:",
    `  - url: Pelko-${version}.exe`,
    `    sha512: ${createHash("sha512").update(installer).digest("base64")}`,
    `    size: ${installer.length}`,
  ].join("\n");
}

/** The update feed, the same for every release channel and system. */
export function updateRoutes(state: ServiceState): Routes {
  return {
    "GET /desktop/*.yml": () => content("text/yaml", describe(state.latestVersion)),
    "GET /desktop/*.exe": () => content("application/octet-stream", installerOf(state.latestVersion)),
  };
}
