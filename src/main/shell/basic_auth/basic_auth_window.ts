/*
 * Opens a small window with a local page and turns what happens in it into one promise. The page
 * hands over the credentials through a host service on the window's message bus; that settles the
 * promise, and the window is then closed from here.
 */
import { createHostRpc } from "#main/bridge/host_rpc.ts";
import { MinimalAppHostServiceServer } from "#main/bridge/window_app_host_servers.ts";
import { LOCAL_PAGES, pageFileOf } from "#main/foundation/local_routes/local_pages.ts";
import type { CreatePageWindow } from "#main/tabs/window/create_windows.ts";
import type { SendBasicAuthCredsRequest as Credentials } from "#schemas/host_services/auth/basic_auth.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { registerHostServices } from "#services/host_rpc/host_services.ts";
import type { MessageBus } from "#services/host_rpc/message_bus.ts";

export interface BasicAuthWindowDeps {
  baseUrl: URL;
  createPageWindow: CreatePageWindow;
  errorService: ErrorService;
}

/** Asks for the server's user name and password in a small window. Fails when that is closed without them. */
export function getBasicAuthCreds({
  baseUrl,
  createPageWindow,
  errorService,
}: BasicAuthWindowDeps): Promise<Credentials> {
  const { window, messageBus } = createPageWindow({
    windowSize: { width: 600, height: 350 },
  });
  const credentials = Promise.withResolvers<Credentials>();
  // This also runs after a successful login, but a promise that has settled ignores the later
  // rejection.
  window.once("closed", () => credentials.reject(new Error("BasicAuthWindow is closed without creds")));

  // The services are registered before the page is loaded, so they are there when its scripts
  // start.
  installBasicAuthServices({ errorService, messageBus }, (typed) => {
    // Must come before close(), or the closed event could reject the promise first.
    credentials.resolve(typed);
    window.close();
  });

  window
    .loadFile(pageFileOf(LOCAL_PAGES.desktop_offline_fallback, { rtl: false }), {
      query: { domainName: baseUrl.host },
    })
    .catch((error) => {
      // Closing the window can break off a load, which is no error worth a report. A load that
      // fails otherwise is reported, but the promise stays pending until the window is closed.
      if (!window.isDestroyed()) errorService.errorException(error);
    });
  window.setAlwaysOnTop(true);
  return credentials.promise;
}

/** The offline page turns into a login form when it is offered these. */
function installBasicAuthServices(
  bridge: { errorService: ErrorService; messageBus: MessageBus },
  sendBasicAuthCreds: (credentials: Credentials) => void,
): void {
  registerHostServices(createHostRpc(bridge).rpcServiceRegistry, {
    appHost: new MinimalAppHostServiceServer(),
    basicAuth: { sendBasicAuthCreds },
  });
}
