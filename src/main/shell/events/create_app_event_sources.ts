/*
 * Builds the sources of application and link events and wires them together. Links go from the
 * application source to the link source, which sorts them by host. The quit gate is returned as
 * well, because it is the very one the application source asks before it announces a quit, so what
 * the caller sets on it takes effect there.
 */
import { type App, autoUpdater } from "electron";
import type { AppBootstrap } from "#main/foundation/bootstrap/app_bootstrap.ts";
import { DeeplinkEventSource } from "#main/shell/events/deeplink_event_source.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { AppEventSource } from "./app_event_source.ts";
import { DeeplinkProtocol } from "./deeplink_protocol.ts";
import { QuitGate } from "./quit_gate.ts";

/** Call it before the shell is ready: macOS delivers the link or document of a launch that early. */
export function createAppEventSources({
  app,
  appBootstrap,
  enableDeeplinkSanitizing,
  errorService,
}: {
  app: App;
  appBootstrap: AppBootstrap;
  enableDeeplinkSanitizing: boolean;
  errorService: ErrorService;
}) {
  const { customProtocolName, enableDeepLinking, enableOpenFileViaProcessArgv, fileAssociations } =
    appBootstrap;
  const quitGate = new QuitGate({ errorService });
  const appEventSource = new AppEventSource({
    app,
    autoUpdater,
    deeplinkProtocol: enableDeepLinking
      ? new DeeplinkProtocol({ app, customProtocolName, errorService })
      : undefined,
    enableDeeplinkSanitizing,
    enableOpenFileViaProcessArgv,
    errorService,
    fileAssociations,
    quitGate,
    startupCommandLineArgs: process.argv,
  });
  const deeplinkEventSource = new DeeplinkEventSource({ errorService });

  // Before `init`, which already announces a link on the command line.
  appEventSource.on("deep-link-request", (markHandled, url) =>
    deeplinkEventSource.handleDeeplink(markHandled, url),
  );
  // Listeners the caller adds afterwards miss the launch's "activate", but its documents and its
  // "url" and "notification" links are kept for them.
  appEventSource.init();
  return { appEventSource, deeplinkEventSource, quitGate };
}
