/*
 * Types for what the offline page may ask of its surroundings. The two variants share the app host
 * and are told apart by `type`, so checking it gives access to the one service that belongs to
 * that variant.
 */
import type { AppHost } from "#pages/platform/host/app_host.ts";
import type { ExternalUriRequest } from "#pages/platform/host/navigation/host_external_navigator.ts";
import type { BasicAuthService } from "#schemas/host_services/auth/basic_auth.ts";
import type { Client } from "#services/host_rpc/client.ts";
import type { LinkAction } from "#ui/base/typography/html_message/message_links.ts";

export type BasicAuthServiceClient = Client<typeof BasicAuthService>;

interface CommonServices {
  readonly appHost: Pick<AppHost, "broadcastRenderComplete" | "reload">;
}

/** For the page in a tab that failed to load. */
export interface FallbackServices extends CommonServices {
  readonly type: "offline_fallback";
  /**
   * Given by shape and not by class, so the real navigator and the fake both fit.
   */
  readonly externalNavigation: { navigateToExternalUriAction(request: ExternalUriRequest): LinkAction };
}

/** For the page in the credentials window. */
interface LoginServices extends CommonServices {
  readonly type: "basic_auth";
  readonly basicAuthService: BasicAuthServiceClient;
}

export type OfflinePageServices = FallbackServices | LoginServices;
