import type { FlagName } from "#main/foundation/flags/flag_definitions.ts";

/** What sets one generation of the automatic updater apart. The server's flags choose among them. */
export interface Generation {
  name: string;
  pollIntervalMs: number;
  /** Checks only while there is a main window. */
  needsMainWindow: boolean;
  /** Downloads a version that failed verification again at the next check. */
  retriesRejectedVersion: boolean;
  /** What is said of a file that fails verification. */
  rejection: "silent" | "logged" | "reported";
  /** Installs at quit also where files are verified first. Elsewhere every generation does. */
  installsVerifiedFileOnQuit: boolean;
  /** Knows the soft minimum version, above which an update waits silently. Without it every update is offered. */
  hasSoftMinimum: boolean;
  /** Follows a release channel, and stays off on a macOS that newer versions do not run on. */
  hasReleaseChannel: boolean;
  /** Can be told by a flag to check the organisation of a file's signer, besides the name. */
  hasStrictVerifier: boolean;
  /** Who starts the installation: a native dialog, or pages, which under "full" can also check and download. */
  control: "dialog" | "pages" | "full";
}

const AppUpdaterV1: Generation = {
  name: "V1",
  pollIntervalMs: 60_000,
  needsMainWindow: true,
  retriesRejectedVersion: false,
  rejection: "silent",
  installsVerifiedFileOnQuit: false,
  hasSoftMinimum: false,
  hasReleaseChannel: false,
  hasStrictVerifier: false,
  control: "dialog",
};
const AppUpdaterV2: Generation = { ...AppUpdaterV1, name: "V2", rejection: "logged", control: "pages" };
const AppUpdaterV3: Generation = {
  ...AppUpdaterV2,
  name: "V3",
  rejection: "reported",
  installsVerifiedFileOnQuit: true,
};
const AppUpdaterV4: Generation = {
  ...AppUpdaterV3,
  name: "V4",
  pollIntervalMs: 3_600_000,
  needsMainWindow: false,
  retriesRejectedVersion: true,
  hasSoftMinimum: true,
};
const AppUpdaterV6: Generation = { ...AppUpdaterV4, name: "V6", hasReleaseChannel: true };
const AppUpdaterV7: Generation = { ...AppUpdaterV6, name: "V7", hasStrictVerifier: true, control: "full" };

/** Newest first. There is no fifth generation, so the later flags are one behind. */
const GENERATIONS_BY_FLAG: readonly (readonly [FlagName, Generation])[] = [
  ["ENABLE_APP_UPDATER_6", AppUpdaterV7],
  ["ENABLE_APP_UPDATER_5", AppUpdaterV6],
  ["ENABLE_APP_UPDATER_4", AppUpdaterV4],
  ["ENABLE_APP_UPDATER_3", AppUpdaterV3],
  ["ENABLE_APP_UPDATER_2", AppUpdaterV2],
];

export function chooseGeneration(flags: { get(flag: FlagName): boolean }): Generation {
  return GENERATIONS_BY_FLAG.find(([flag]) => flags.get(flag))?.[1] ?? AppUpdaterV1;
}
