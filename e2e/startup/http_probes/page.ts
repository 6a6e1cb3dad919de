// Lays the HTTP client of pages open to `page.evaluate`.
import { createFetchEngine } from "#pages/platform/http/fetch_engine.ts";
import { installOfflineStatusStore } from "#pages/platform/http/install_offline_status_store.ts";
import { createPageHttpService } from "#pages/platform/http/page_http_service.ts";
import { XHREngine } from "#pages/platform/http/xhr_engine.ts";
import { HttpClientConfig } from "#schemas/bootstrap/http_client_config.ts";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";

const config = HttpClientConfig.create({ serverRoot: "https://www.pelko.example" });
const engines = { fetch: createFetchEngine(), xhr: new XHREngine() };

/**
 * The fetch client is handed the engine from `engines`. The XHR client gets none and runs on
 * whatever the service picks by itself, so it does not share the instance in `engines.xhr`.
 */
const probe = {
  engines,
  clients: { fetch: createPageHttpService(config, engines.fetch), xhr: createPageHttpService(config) },
  // Gives the name of the status, such as "ONLINE", with an unset status read as 0. The first call
  // also installs the store.
  offlineStatus: () => OfflineStatus[installOfflineStatusStore(`${config.serverRoot}/_online`).status ?? 0],
};

declare global {
  var httpProbe: typeof probe;
}
globalThis.httpProbe = probe;
