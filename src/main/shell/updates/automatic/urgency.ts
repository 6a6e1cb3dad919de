/*
 * Rates an update by comparing the running version with the service's hard and then soft minimum.
 */
import { lt } from "semver";
import type { Logger } from "#base/logger.ts";
import type { DesktopService } from "#main/foundation/dynamic_config/desktop_service.ts";
import type { ErrorService } from "#services/errors/error_service.ts";

export type Urgency = "REQUIRED" | "OPTIONAL" | "SILENT";

/** How hard to press for an update, by the service's minimum versions. When they cannot be had, it is required. */
export async function fetchUrgency(
  {
    appVersion,
    desktopService,
    errorService,
    logger,
  }: {
    appVersion: string;
    desktopService: Pick<DesktopService, "getDesktopConfigurations">;
    errorService: ErrorService;
    logger: Logger;
  },
  { hasSoftMinimum }: { hasSoftMinimum: boolean },
): Promise<Urgency> {
  logger.info("Checking minimum versions...");
  try {
    const { appUpdate } = (await desktopService.getDesktopConfigurations({})).config;
    // The hard minimum goes first, so it wins when the version is below both. Version 1.2.0 with
    // minimums 1.2.0 and 1.3.0 passes here and is optional below.
    if (lt(appVersion, appUpdate.hardMinimumVersion)) return "REQUIRED";
    return !hasSoftMinimum || lt(appVersion, appUpdate.softMinimumVersion) ? "OPTIONAL" : "SILENT";
  } catch (error) {
    // A malformed version also ends here, since `lt` throws on it. The error is logged and
    // reported but not rethrown, so the caller still gets an urgency.
    logger.error(
      hasSoftMinimum
        ? "An error occurred while checking for minimum versions:"
        : "An error occurred while checking for force update",
      error,
    );
    logger.info("Default to force update.");
    errorService.errorException(error);
    return "REQUIRED";
  }
}
