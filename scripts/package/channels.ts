import type { DistributionChannel } from "#main/foundation/bootstrap/build_target.ts";

export type PackagePlatform = "darwin" | "win32";

/** The installers that each channel gets, on the systems that it exists for. */
export const INSTALLERS: Record<DistributionChannel, Partial<Record<PackagePlatform, string[]>>> = {
  // On macOS people download the disk image, and the updater downloads the archive.
  web: { darwin: ["dmg", "zip"], win32: ["nsis"] },
  "mac-app-store": { darwin: ["mas"] },
  "microsoft-store": { win32: ["appx"] },
  "windows-enterprise": { win32: ["msi"] },
  "apple-retail-demo": { darwin: ["pkg"] },
  debug: { darwin: ["dir"], win32: ["dir"] },
  "integration-test": { darwin: ["dir"], win32: ["dir"] },
};

export const ARCHITECTURES = ["arm64", "x64"] as const;
