import type { App } from "electron";
import { isObject } from "#base/guards.ts";
import type { ErrorService } from "#services/errors/error_service.ts";

/** Its members differ by platform, driver and level, so each reader checks what it uses. */
export type GpuInfo = Readonly<Record<string, unknown>>;

/** Gives nothing, after a report, when the information cannot be read. */
export async function getGpuInfo(
  app: Pick<App, "getGPUInfo">,
  errorService: Pick<ErrorService, "errorException">,
  level: "basic" | "complete",
): Promise<GpuInfo | undefined> {
  try {
    const info = await app.getGPUInfo(level);
    return isObject(info) ? info : undefined;
  } catch (error) {
    errorService.errorException(error);
    return undefined;
  }
}
