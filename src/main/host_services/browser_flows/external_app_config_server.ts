/*
 * Lets a page have an outside app authorised in the system browser and poll for how it went. A
 * request starts a flow and gives back its id, and each poll turns the state of that flow into a
 * status for the page. When a link has come back, its query parameters decide between success and
 * error. Failures found here and those named by the app reach the page in the same list of raw
 * errors.
 */
import type { BrowserFlowRequest } from "#schemas/host_services/auth/browser_flow.ts";
import {
  type AuthorizationStatus,
  type ExternalAppConfigService,
  ExternalAppOrigin,
  type GetOriginResponse,
  type RequestAuthorizationRequest,
  type RequestAuthorizationResponse,
} from "#schemas/host_services/auth/external_app_config.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import { EXTERNAL_APP_CONFIG_HOSTNAME } from "../../shell/events/deeplink_event_source.ts";
import { type BrowserFlowDeps, BrowserFlows } from "./browser_flows.ts";

/** Our own errors, which pages get in the same list as those of the app. */
enum ExternalAppConfigErrorCode {
  INVALID_REDIRECT_PARAMETERS = "invalid_redirect_parameters",
  INVALID_URL = "invalid_url",
  NO_REQUEST_FOUND = "no_request_found",
  WINDOW_NOT_AVAILABLE = "window_not_available",
}

export class ExternalAppConfigServiceServer implements Server<typeof ExternalAppConfigService> {
  private readonly flows: BrowserFlows;

  constructor(deps: BrowserFlowDeps) {
    this.flows = new BrowserFlows(deps, {
      idPrefix: "external-app-config:",
      responseDeeplinkEvent: "external-app-config",
    });
  }

  /** An app may be authorised on its maker's own site, so the address need not be the service's. */
  requestAuthorization({ authorizeUrl }: RequestAuthorizationRequest): RequestAuthorizationResponse {
    const url = authorizeUrl.startsWith("/") ? this.flows.serviceUrl(authorizeUrl) : authorizeUrl;
    return { requestId: this.flows.start(url) };
  }

  getAuthorizationStatus({ requestId }: BrowserFlowRequest): AuthorizationStatus {
    const error = (code: ExternalAppConfigErrorCode): AuthorizationStatus => ({
      status: "ERROR",
      requestId,
      rawErrors: [code],
    });
    return this.flows.poll<AuthorizationStatus>(requestId, {
      notFound: () => error(ExternalAppConfigErrorCode.NO_REQUEST_FOUND),
      pending: () => ({ status: "PENDING", requestId }),
      // The message tells the failures apart. Exactly "Invalid URL" gives invalid_url, and any
      // other reason, such as "No browser", gives window_not_available.
      failed: (reason) =>
        error(
          reason instanceof Error && reason.message === "Invalid URL"
            ? ExternalAppConfigErrorCode.INVALID_URL
            : ExternalAppConfigErrorCode.WINDOW_NOT_AVAILABLE,
        ),
      cancelled: () => ({ status: "CANCELLED", requestId }),
      answered: (link) => this.deserializeAuthResponseUrl(link, requestId),
    });
  }

  cancelAuthorization({ requestId }: BrowserFlowRequest): void {
    // Whether the flow existed is not passed on, so cancelling an unknown id does nothing and
    // raises no error.
    this.flows.cancel(requestId);
  }

  getOrigin(): GetOriginResponse {
    return { origin: ExternalAppOrigin.ELECTRON };
  }

  private deserializeAuthResponseUrl(link: URL, requestId: string): AuthorizationStatus {
    const params = this.flows.readParams(link, EXTERNAL_APP_CONFIG_HOSTNAME);
    // A missing parameter comes as null from URLSearchParams, while the status leaves such fields
    // undefined.
    const read = (name: string) => params.get(name) ?? undefined;
    const common = { requestId, state: read("state") };
    switch (read("success")) {
      case "true":
        return { status: "SUCCESS", ...common, scope: read("scope"), linkingToken: read("linking_token") };
      case "false":
        // "errors=a,b" gives ["a", "b"]. Without the parameter the list is empty, not undefined.
        return { status: "ERROR", ...common, rawErrors: read("errors")?.split(",") ?? [] };
      // Reached when "success" is missing or is anything but the exact words, as in
      // "success=maybe".
      default:
        return {
          status: "ERROR",
          ...common,
          rawErrors: [ExternalAppConfigErrorCode.INVALID_REDIRECT_PARAMETERS],
        };
    }
  }
}
