// Lays the main process's HTTP client, and the events of its session cookies, open to `app.evaluate`.
import { app, session } from "electron";
import { defaultRouteSettings } from "#main/foundation/dynamic_config/default_settings.ts";
import { createServerHttpService } from "#main/foundation/network/server_http_service.ts";
import { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import { installSessionController } from "#main/foundation/session/session_controller.ts";
import { ConsoleErrorClient } from "#services/errors/console_error_client.ts";
import { NetworkRequestError } from "#services/http/engine.ts";

const errorService = new ConsoleErrorClient();
/**
 * The same route settings and server name go into each run, so `client` gets the base URL that
 * these routes give for "prod".
 */
const remoteRoutes = new RemoteRoutes({
  errorService,
  routeSettings: defaultRouteSettings("prod"),
  server: "prod",
});
/**
 * Takes the base URL as an argument, so that a test can aim the same kind of client elsewhere, for
 * example at a port where nothing listens.
 */
const clientOf = (baseUrl: string) => createServerHttpService({ baseUrl, clientAppName: "desktop_app" });
const client = clientOf(remoteRoutes.baseUrl);
/**
 * The listeners of `followSession` append to this list as their events fire, so its order is the
 * order of the events.
 */
const sessionEvents: string[] = [];

/**
 * Must be awaited before a test changes a cookie: the listeners are added only once the controller
 * is installed, and events before that leave no entry here.
 */
async function followSession(): Promise<void> {
  const { defaultSession } = session;
  const controller = await installSessionController({
    defaultSession,
    errorService,
    logger: console,
    remoteRoutes,
  });
  controller.on("brand-id-cookie-changed", (brandId) => sessionEvents.push(`brand ${brandId}`));
  // An event without a profile still leaves an entry, "user undefined".
  controller.on("active-user-cookie-changed", (profile) => sessionEvents.push(`user ${profile?.userId}`));
}

const probe = {
  client,
  clientOf,
  followSession,
  NetworkRequestError,
  sessionEvents,
};

declare global {
  var mainProbe: typeof probe;
}
globalThis.mainProbe = probe;
// Electron quits once the last window has closed, unless this event has a listener. The empty one
// keeps the process alive for `app.evaluate`.
app.on("window-all-closed", () => {});
