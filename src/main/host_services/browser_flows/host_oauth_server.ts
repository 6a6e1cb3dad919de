/*
 * Asks for permissions through a page of the service in the system browser. The page of the
 * application starts a flow, polls it by id and may cancel it. An answering link is passed on
 * whole, so reading it is left to the caller.
 */
import type { BrowserFlowRequest } from "#schemas/host_services/auth/browser_flow.ts";
import {
  CancelPendingPermissionsErrorCode,
  type CancelPendingPermissionsResponse,
  GetPendingPermissionsErrorCode,
  type GetPendingPermissionsResponse,
  type HostOauthService,
  type PermissionsOutcome,
  type RequestPermissionsRequest,
  type RequestPermissionsResponse,
} from "#schemas/host_services/auth/host_oauth.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import { type BrowserFlowDeps, BrowserFlows, unknownRequestMessage } from "./browser_flows.ts";

export class HostOauthServiceServer implements Server<typeof HostOauthService> {
  private readonly flows: BrowserFlows;

  constructor(deps: BrowserFlowDeps) {
    this.flows = new BrowserFlows(deps, { idPrefix: "oauth:", responseDeeplinkEvent: "oauth-request" });
  }

  requestPermissions({ authorizeUrl }: RequestPermissionsRequest): RequestPermissionsResponse {
    // Resolving first makes a path that leads off the service fail before anything is opened.
    // Parsing the result lets the parameter be set whether or not a query is there:
    // "/oauth?origin=WEB&a=1" ends in "?origin=ELECTRON&a=1".
    const url = new URL(this.flows.serviceUrl(authorizeUrl));
    // This is how the service knows to finish with a link back to the application.
    url.searchParams.set("origin", "ELECTRON");
    return { permissions: { id: this.flows.start(url.href) } };
  }

  getPendingPermissions({ requestId: id }: BrowserFlowRequest): GetPendingPermissionsResponse {
    const found = (result?: PermissionsOutcome) =>
      ({ type: "SUCCESS", permissions: { id, result } }) as const;
    return this.flows.poll<GetPendingPermissionsResponse>(id, {
      notFound: () => ({
        type: "ERROR",
        code: GetPendingPermissionsErrorCode.NOT_FOUND,
        message: unknownRequestMessage(id),
      }),
      pending: () => found(),
      // A browser that could not be opened fails the whole response here. The fallback text is
      // used only when the reason is null or undefined.
      failed: (reason) => ({
        type: "ERROR",
        code: GetPendingPermissionsErrorCode.UNKNOWN_GET_PENDING_PERMISSIONS_ERROR,
        message: String(reason ?? "Unknown error."),
      }),
      // A time-out ends a flow in the same way as a cancel, so the page sees a denial for both.
      cancelled: () => found({ type: "DENIAL" }),
      answered: (link) => found({ type: "RAW_REDIRECT_URL", url: link.href }),
    });
  }

  cancelPendingPermissions({ requestId }: BrowserFlowRequest): CancelPendingPermissionsResponse {
    // Also succeeds for a flow that has ended but has not been read, since it is still held.
    if (this.flows.cancel(requestId)) return { type: "SUCCESS" };
    return {
      type: "ERROR",
      code: CancelPendingPermissionsErrorCode.NOT_FOUND_CANCEL_PENDING_PERMISSIONS_ERROR,
      message: unknownRequestMessage(requestId),
    };
  }
}
