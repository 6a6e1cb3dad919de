import { readFile, writeFile } from "node:fs/promises";
import { join } from "node:path";
import type { Configuration } from "electron-builder";
import { checkExists } from "#base/preconditions.ts";
import {
  APP_ID,
  CUSTOM_PROTOCOL_NAME,
  editionOf,
  macBundleIdentifierOf,
  updateFeedUrlOf,
} from "#main/foundation/bootstrap/app_identity.ts";
import { ROOT } from "../build/common.ts";
import { ARCHITECTURES, INSTALLERS } from "./channels.ts";
import { FILE_ASSOCIATIONS } from "./file_associations.ts";
import { offerToOpenDocuments } from "./msi_open_with.ts";
import type { PackageTarget } from "./stage.ts";

const RESOURCES = join(ROOT, "packaging");

/** What electron-builder needs to make the installers of a staged folder. It reads certificates from its own variables. */
export function builderConfig(
  appFolder: string,
  { channel, platform, server }: PackageTarget,
  { allowUnsigned = false } = {},
): Configuration {
  const installers = checkExists(
    INSTALLERS[channel][platform],
    'The channel "{}" does not exist on {}.',
    channel,
    platform,
  );
  const isMac = platform === "darwin";
  const feedUrl = updateFeedUrlOf(server, channel);
  return {
    appId: isMac ? macBundleIdentifierOf(channel) : APP_ID,
    icon: join(RESOURCES, "icon.png"),
    directories: {
      app: appFolder,
      buildResources: RESOURCES,
      output: join(ROOT, "release", editionOf(server, channel)),
    },
    // The bundles hold their dependencies. Otherwise the builder would go looking for those of this project.
    beforeBuild: () => false,
    // The system loads the one, and the other is a program of its own: neither can stay inside the archive.
    asarUnpack: ["dist/native_modules/**", "dist/agent/**"],
    protocols: { name: "Pelko", schemes: [CUSTOM_PROTOCOL_NAME] },
    // What people install from a file must be signed. The stores sign for themselves, and the rest stays with us.
    forceCodeSigning: !allowUnsigned && ["web", "windows-enterprise"].includes(channel),
    // This is what makes the builder describe the installers for the updater. Nothing is uploaded.
    publish: feedUrl ? { provider: "generic", url: feedUrl } : null,
    // Those who follow the "beta" release channel get the stable releases too.
    generateUpdatesFilesForAllChannels: true,
    electronFuses: {
      runAsNode: false,
      enableNodeCliInspectArguments: false,
      enableNodeOptionsEnvironmentVariable: false,
      enableCookieEncryption: true,
      enableEmbeddedAsarIntegrityValidation: true,
      onlyLoadAppFromAsar: true,
      // The tab bar and the other local pages are files, and keep their data under that origin.
      grantFileProtocolExtraPrivileges: true,
      resetAdHocDarwinSignature: isMac,
    },
    ...(isMac ? macConfig(installers) : windowsConfig(installers)),
  };
}

function macConfig(installers: string[]): Configuration {
  return {
    fileAssociations: FILE_ASSOCIATIONS,
    mac: {
      target: installers.map((target) => ({ target, arch: "universal" })),
      category: "public.app-category.graphics-design",
      darkModeSupport: true,
      entitlements: join(RESOURCES, "entitlements.mac.plist"),
      entitlementsInherit: join(RESOURCES, "entitlements.mac.plist"),
      extendInfo: {
        NSCameraUsageDescription: "Pelko uses your camera to show you in your recordings.",
        NSLocationUsageDescription: "Pelko uses your location only when a page that you use asks for it.",
        NSMicrophoneUsageDescription: "Pelko uses your microphone to record your voice.",
      },
    },
    mas: {
      entitlements: join(RESOURCES, "entitlements.mas.plist"),
      entitlementsInherit: join(RESOURCES, "entitlements.mas.inherit.plist"),
    },
  };
}

function windowsConfig(installers: string[]): Configuration {
  return {
    win: { target: installers.map((target) => ({ target, arch: [...ARCHITECTURES] })) },
    // In the other installers the application would become the default for each type, and not only be offered.
    fileAssociations: installers.includes("appx") ? FILE_ASSOCIATIONS : [],
    nsis: { oneClick: true, perMachine: false, include: join(RESOURCES, "open_with.nsh") },
    msi: { perMachine: true },
    msiProjectCreated: async (file) => writeFile(file, offerToOpenDocuments(await readFile(file, "utf8"))),
    // The default id is the package's name, whose hyphen the format does not allow.
    appx: {
      applicationId: "Pelko",
      backgroundColor: "#3d5bd9",
      capabilities: ["runFullTrust", "webcam", "microphone"],
    },
  };
}
