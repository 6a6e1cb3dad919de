/*
 * Builds the services the offline page runs on, either over a connection to the real host or from
 * fakes. The base bootstrap's mode picks the branch, and both give a value whose `type` tells the
 * caller which view to draw. On the real path the order matters: the RPC client is installed
 * first, the host is then asked what it offers, and the clients are made from its answer.
 */
import { checkExists } from "#base/preconditions.ts";
import { AppHost } from "#pages/platform/host/app_host.ts";
import { getHostCapabilities } from "#pages/platform/host/capabilities.ts";
import { installHostRpcClient } from "#pages/platform/host/install.ts";
import { HostExternalNavigator } from "#pages/platform/host/navigation/host_external_navigator.ts";
import type { BaseBootstrap } from "#schemas/bootstrap/base_bootstrap.ts";
import { AppHostService } from "#schemas/host_services/app/app_host.ts";
import { BasicAuthService } from "#schemas/host_services/auth/basic_auth.ts";
import { ExternalNavigationService } from "#schemas/host_services/navigation/external_navigation.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { createClient } from "#services/host_rpc/client.ts";
import type { OfflinePageServices } from "./offline_page_services.ts";

export async function createOfflinePageServices({
  baseBootstrap,
  errorService,
}: {
  baseBootstrap: BaseBootstrap;
  errorService: ErrorService;
}): Promise<OfflinePageServices> {
  if (baseBootstrap.mode === "REAL") return connectToHost(errorService);
  // Imported on demand, so the fakes are loaded only when the mode is not `REAL`.
  const { createFakeOfflinePageServices } = await import("./fake_offline_page_services.ts");
  return createFakeOfflinePageServices(baseBootstrap);
}

/** Only the credentials window is offered `BasicAuthService`, which is how the page knows where it is. */
async function connectToHost(errorService: ErrorService): Promise<OfflinePageServices> {
  const { hostRpcService: host } = await installHostRpcClient({ errorService, window });
  const { services: offered } = await getHostCapabilities({
    hostRpcService: host,
    services: [BasicAuthService, ExternalNavigationService],
  });
  const appHost = new AppHost(createClient(AppHostService, host, offered.appHost));

  // This test comes first, so a host that offered both services would get the login form.
  if (offered.basicAuth) {
    const basicAuthService = createClient(BasicAuthService, host, offered.basicAuth);
    return { type: "basic_auth", appHost, basicAuthService };
  }
  // From here on external navigation is mandatory, so `checkExists` guards against a host that
  // offered neither service.
  const externalNavigation = new HostExternalNavigator(
    createClient(ExternalNavigationService, host, checkExists(offered.externalNavigation)),
  );
  return { type: "offline_fallback", appHost, externalNavigation };
}
