import { Menu, protocol } from "electron";
import { getCustomSchemes } from "#main/foundation/bootstrap/app_bootstrap.ts";
import { decideHardwareAcceleration } from "#main/foundation/hardware/hardware_acceleration.ts";
import { getProfileLocale } from "#main/foundation/session/init_locale.ts";
import type { WithReporting } from "./reporting.ts";

/** The decisions that the shell accepts only before it is ready. */
export function configureShell(context: WithReporting): void {
  const { app, appBootstrap } = context;
  const { appUserModelId, recording, rendererWebPreferences } = appBootstrap;

  if (rendererWebPreferences.sandbox) app.enableSandbox();
  decideHardwareAcceleration(context, process.argv);
  if (appUserModelId) app.setAppUserModelId(appUserModelId);

  const language = getProfileLocale(context.persistedSettingsStore);
  if (language) app.commandLine.appendSwitch("lang", language);
  // Unlike browsers, the shell leaves this off, and an outside frame could hold the window with alerts without end.
  const features = ["SuppressDifferentOriginSubframeJSDialogs"];
  if (recording) features.push("ScreenCaptureKitMac");
  app.commandLine.appendSwitch("enable-features", features.join(","));
  Menu.setApplicationMenu(null);
  protocol.registerSchemesAsPrivileged(getCustomSchemes(appBootstrap));
}
