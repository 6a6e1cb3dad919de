import * as Proto from "#base/proto/proto.ts";
import { declareHostService, Empty, optionalMethod, requiredMethod } from "../declaration.ts";

/** "OPTIONAL", "REQUIRED" and "SILENT" all mean that an update is ready, and say how hard to press for it. */
export const UpdateInfo = Proto.createOneof("updateInfo", () => [
  { updateInfo: Proto.constantString(1, "OPTIONAL") },
  { updateInfo: Proto.constantString(2, "REQUIRED") },
  { updateInfo: Proto.constantString(3, "NOT_FOUND") },
  { updateInfo: Proto.constantString(4, "SILENT") },
  {
    updateInfo: Proto.constantString(5, "DOWNLOADING"),
    speedBytesPerSecond: Proto.requiredDouble(27),
    totalBytes: Proto.requiredInt32(28),
    transferredBytes: Proto.requiredInt32(29),
  },
]);
export type UpdateInfo = Proto.Infer<typeof UpdateInfo>;

export const CheckForUpdateResponse = Proto.createMessage(() => ({ isAvailable: Proto.requiredBoolean(1) }));
export type CheckForUpdateResponse = Proto.Infer<typeof CheckForUpdateResponse>;

/** `launchRedirect` is an address to open after the relaunch. */
export const InstallAndRelaunchRequest = Proto.createMessage(() => ({
  launchRedirect: Proto.optionalString(1),
}));
export type InstallAndRelaunchRequest = Proto.Infer<typeof InstallAndRelaunchRequest>;

/** Finds, downloads and installs updates of the application. */
export const AppUpdateService = declareHostService(
  "AppUpdateService",
  { key: "appUpdate", tag: 62 },
  {
    getUpdateInfo: requiredMethod(2, Empty, UpdateInfo),
    installAndRelaunch: requiredMethod(3, InstallAndRelaunchRequest, Empty),
    checkForUpdate: optionalMethod(4, Empty, CheckForUpdateResponse),
    startDownloadUpdate: optionalMethod(5, Empty, Empty),
  },
);
