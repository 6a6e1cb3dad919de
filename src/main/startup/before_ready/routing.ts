/*
 * Adds the event sources, routes, action manager and tab host store that later stages share. The
 * store is created here, ahead of the windows, so that the security hooks and the tab manager hold
 * the same object.
 */
import { installRemoteRoutes } from "#main/foundation/routes/install_remote_routes.ts";
import { NetworkEmulationController } from "#main/shell/diagnostics/network_emulation_controller.ts";
import { createAppEventSources } from "#main/shell/events/create_app_event_sources.ts";
import { safeOpenExternal } from "#main/shell/security/safe_open_external.ts";
import { createFrameRule } from "#main/shell/security/trusted_frames.ts";
import { createAppActionManager } from "#main/tabs/actions/app_action_manager.ts";
import { TabHostsStore } from "#main/tabs/manager/tab_hosts_store.ts";
import type { WithReporting } from "./reporting.ts";

export type WithRouting = ReturnType<typeof installRouting>;

/** What receives and directs links, documents and commands. They may arrive before the shell is ready. */
export function installRouting(context: WithReporting) {
  const { appBootstrap, flags } = context;
  const crossTabHostTabStore = new TabHostsStore();

  // The flag is read once and passed as a value, so a later change of it does not reach the event
  // sources.
  const { appEventSource, deeplinkEventSource, quitGate } = createAppEventSources({
    ...context,
    enableDeeplinkSanitizing: flags.get("ENABLE_STAGED_REFACTORED_CODE_FINAL"),
  });
  // Undefined without the flag. `hookWebContents` then skips registering pages, through its
  // optional call.
  const networkEmulationController = flags.get("ENABLE_OFFLINE_MODE_MENU_ITEM")
    ? new NetworkEmulationController(context)
    : undefined;
  // The two halves are used at different times. The frame rule below takes the routes at once,
  // while `startSession` later has the controller load the region, which may involve a dialog.
  const { remoteRoutes, remoteRoutesController } = installRemoteRoutes(context);
  const appActionManager = createAppActionManager({ isAppMenuEnabled: appBootstrap.enableAppScopedMenuBar });

  return {
    ...context,
    appActionManager,
    appEventSource,
    crossTabHostTabStore,
    deeplinkEventSource,
    isTrustedFrame: createFrameRule(remoteRoutes),
    networkEmulationController,
    openExternal: safeOpenExternal,
    quitGate,
    remoteRoutes,
    remoteRoutesController,
  };
}
