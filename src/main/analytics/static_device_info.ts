/*
 * Gathers the facts about the app, the hardware, the operating system and the primary display that
 * the analytics contexts share. It keeps no cache itself, so a caller that wants one read per run
 * has to memoize the result. Small helpers turn the version, the GPU information and the display
 * into the reported form.
 */
import type { App, Display } from "electron";
import type { HostScreen } from "#schemas/host_services/diagnostics/analytics.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { AppBootstrap } from "../foundation/bootstrap/app_bootstrap.ts";
import { type GpuInfo, getGpuInfo } from "../foundation/hardware/gpu_info.ts";
import type { Platform } from "../foundation/platform.ts";

/**
 * A platform that is not listed is reported under its raw name, so "linux" stays "linux".
 */
const OS_NAMES: Partial<Record<Platform["name"], string>> = { darwin: "Mac OS", win32: "Windows NT" };

type PrimaryDisplay = Pick<Display, "bounds" | "colorDepth" | "scaleFactor">;

export interface DeviceInfoSources {
  app: Pick<App, "getGPUInfo">;
  appBootstrap: Pick<AppBootstrap, "appVersion" | "clientAppName" | "distributionChannel">;
  errorService: Pick<ErrorService, "errorException">;
  platform: Pick<Platform, "name" | "release">;
  screen: { getPrimaryDisplay(): PrimaryDisplay };
}

/** What analytics says about this installation, and treats as fixed for a whole run. */
export async function readStaticDeviceInfo({
  app,
  appBootstrap,
  errorService,
  platform,
  screen,
}: DeviceInfoSources) {
  const { appVersion, clientAppName, distributionChannel } = appBootstrap;
  const gpuInfo = await getGpuInfo(app, errorService, "basic");
  return {
    app: {
      build: toBuildNumber(appVersion),
      name: clientAppName,
      store: distributionChannel,
      version: appVersion,
    },
    device: {
      type: platform.name,
      manufacturer: platform.name === "darwin" ? "Apple" : undefined,
      model: describeModel(gpuInfo),
    },
    os: { name: OS_NAMES[platform.name] ?? platform.name, version: platform.release },
    screen: describeScreen(screen.getPrimaryDisplay()),
  };
}

/** "1.85.0" is build "1850", and "1.85.0-beta" is "1850.1". */
function toBuildNumber(appVersion: string): string {
  // Only the exact suffix "beta" counts: "1.85.0-rc" gives "1850", the same as the release.
  const [release = "", prerelease] = appVersion.split("-");
  return release.replaceAll(".", "") + (prerelease === "beta" ? ".1" : "");
}

function describeModel({ machineModelName, machineModelVersion }: GpuInfo = {}): string | undefined {
  // Missing parts are dropped before joining: "MacBookPro" and "18,3" give "MacBookPro - 18,3",
  // and a name alone has no dash. With neither, the empty text becomes `undefined`. The `{}`
  // default covers absent GPU information.
  return [machineModelName, machineModelVersion].filter(Boolean).join(" - ") || undefined;
}

/**
 * Electron gives the bounds in device-independent pixels, so the physical size is the product with
 * the scale factor. A width of 1366 at 1.25 is 1707.5 and is rounded to 1708.
 */
function describeScreen({ bounds: { width, height }, colorDepth, scaleFactor }: PrimaryDisplay): HostScreen {
  return {
    // Not the pixel density: the service's reports expect the colour depth here.
    density: colorDepth,
    width,
    height,
    logicalWidth: width,
    logicalHeight: height,
    physicalWidth: Math.round(width * scaleFactor),
    physicalHeight: Math.round(height * scaleFactor),
  };
}
