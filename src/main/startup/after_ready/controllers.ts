import { startDynamicConfigController } from "#main/foundation/dynamic_config/dynamic_config_controller.ts";
import { createFlagsController } from "#main/foundation/flags/flags_controller.ts";
import { installLocalRoutes } from "#main/foundation/local_routes/local_routes.ts";
import { ShortlinkController } from "#main/foundation/network/shortlink_controller.ts";
import type { WithWebServices } from "./web_services.ts";

export type WithControllers = ReturnType<typeof createControllers>;

/** The process-wide controllers that tabs and windows are built on. */
export function createControllers(context: WithWebServices) {
  const { app, appBootstrap, flags, sessionController } = context;

  startDynamicConfigController({ ...context, enableDemoMode: appBootstrap.enableDemoMode });
  const localRoutes = installLocalRoutes({
    ...context,
    enableTabDiscardingIcon: flags.get("ENABLE_TAB_DISCARDING_ICON"),
  });
  const flagsController = createFlagsController({ ...context, sessionEventSource: sessionController });

  const quitApp = () => app.quit();
  const relaunchApp = appBootstrap.enableAppRelaunch ? () => app.relaunch() : undefined;
  const shortlinkController = new ShortlinkController(context);

  return {
    ...context,
    flagsController,
    localRoutes,
    quitApp,
    relaunchApp,
    shortlinkController,
  };
}
