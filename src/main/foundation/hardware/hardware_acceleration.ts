/*
 * Decides at launch whether the shell draws with hardware acceleration, and keeps that decision in
 * the application settings. The stored setting comes first, then the command line switch; when
 * neither asks for disabling, a device check starts in the background. The check leaves the
 * running process as it is and only writes a setting, which the next launch reads. The stored
 * trigger tells who decided last, and the check consults it so as not to override a user or repeat
 * a favourable verdict.
 */
import type { App } from "electron";
import { isObject } from "#base/guards.ts";
import type { Logger } from "#base/logger.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import type { Flags } from "../flags/flags.ts";
import type { Platform } from "../platform.ts";
import { type AppSettingsStore, HardwareAccelerationTrigger } from "../stores/app_settings.ts";
import { getGpuInfo } from "./gpu_info.ts";

const DISABLING_SWITCH = "--disable-hardware-acceleration";

interface Collaborators {
  app: Pick<App, "disableHardwareAcceleration" | "getGPUInfo">;
  appPersistedSettingsStore: AppSettingsStore;
  errorService: Pick<ErrorService, "errorException">;
  flags: Pick<Flags, "get">;
  logger: Pick<Logger, "info">;
  platform: Pick<Platform, "name">;
}

/** The shell takes this decision only before it is ready. */
export function decideHardwareAcceleration(
  deps: Collaborators & { app: Pick<App, "on"> },
  argv: readonly string[],
): void {
  const { app, appPersistedSettingsStore, errorService, logger } = deps;
  // A stored choice wins over the switch, so its trigger is not overwritten by CLI. The device
  // check is not started in this case either.
  if (appPersistedSettingsStore.get().disableHardwareAcceleration) {
    app.disableHardwareAcceleration();
  } else if (argv.includes(DISABLING_SWITCH)) {
    logger.info("Disabling hardware acceleration due to CLI call");
    app.disableHardwareAcceleration();
    // Saving the choice makes it last: later launches take the first branch even without the
    // switch.
    keepCommandLineChoice(deps);
  } else {
    // The check is not awaited, because reading the graphics information is asynchronous and the
    // launch must not wait for it. The catch keeps a failure from becoming an unhandled rejection.
    runGpuDeviceSupportCheck(deps).catch((error) => errorService.errorException(error));
  }

  // That launch has saved its choice, but our next write of the settings would know nothing of it.
  app.on("second-instance", (_event, args) => {
    if (args.includes(DISABLING_SWITCH)) keepCommandLineChoice(deps);
  });
}

/**
 * The CLI trigger is not one at which getReasonToSkip stops. If the setting is later turned off
 * while this trigger remains, the device check runs again.
 */
function keepCommandLineChoice({ appPersistedSettingsStore, errorService }: Collaborators): void {
  reportFailure(errorService, () =>
    appPersistedSettingsStore.set({
      disableHardwareAcceleration: true,
      disableHardwareAccelerationTrigger: HardwareAccelerationTrigger.CLI,
    }),
  );
}

/** Looks once for graphics hardware that is known to misbehave. Its verdict counts from the next launch. */
export async function runGpuDeviceSupportCheck(deps: Collaborators): Promise<void> {
  const { app, appPersistedSettingsStore, errorService, flags, logger } = deps;
  // With the flag off nothing is read or written, so an earlier verdict stays as it was.
  if (!flags.get("ENABLE_AUTOMATIC_DISABLING_GPU_ACCELERATION_FOR_PROBLEMATIC_DEVICES")) return;

  logger.info("Automatic hardware acceleration device support check...");
  const reasonToSkip = getReasonToSkip(deps);
  if (reasonToSkip) {
    logger.info(reasonToSkip);
    return;
  }

  logger.info("Checking for unsupported GPU info to disable hardware acceleration...");
  const info = await getGpuInfo(app, errorService, "complete");
  // A verdict is final, so none is given without evidence: the next launch looks again.
  if (!info) return;

  // The driver's data is untyped, so a missing or malformed `auxAttributes` counts as not
  // switchable. Both signs are needed: a MacBookPro with switchable AMD graphics gets false.
  const amdSwitchable = isObject(info.auxAttributes) && Boolean(info.auxAttributes.amdSwitchable);
  const isIMac = info.machineModelName === "iMac";
  const shouldDisable = amdSwitchable && isIMac;
  logger.info(`Loaded Complete GPUInfo: ${JSON.stringify(info, null, 4)}`);
  logger.info({ amdSwitchable, isIMac, shouldDisable });
  // A favourable verdict is stored too. The pair of false and DEVICE_SUPPORT_CHECK is what makes
  // getReasonToSkip end the next check early.
  appPersistedSettingsStore.set({
    disableHardwareAcceleration: shouldDisable,
    disableHardwareAccelerationTrigger: HardwareAccelerationTrigger.DEVICE_SUPPORT_CHECK,
  });
  logger.info(`Disabling hardware acceleration settings updated to ${shouldDisable}.`);
}

function getReasonToSkip({ appPersistedSettingsStore, platform }: Collaborators): string | undefined {
  if (platform.name !== "darwin") return "Skip automatic hardware acceleration, device supported.";

  const { disableHardwareAcceleration, disableHardwareAccelerationTrigger: trigger } =
    appPersistedSettingsStore.get();
  if (trigger === HardwareAccelerationTrigger.TROUBLESHOOTING_MENU_ITEM) {
    return "Skip automatic hardware acceleration, respects user explicit choice.";
  }
  // Only a favourable verdict ends the search here. A stored true does not match, but
  // decideHardwareAcceleration never starts the check while the setting is true.
  if (trigger === HardwareAccelerationTrigger.DEVICE_SUPPORT_CHECK && !disableHardwareAcceleration) {
    return "Device supports hardware acceleration, automatic disabling is not required a second time.";
  }
  return undefined;
}
