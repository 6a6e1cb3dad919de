/*
 * Signs a user in through the system browser and hands the page the whole link that came back,
 * without reading its parameters. The page starts a flow with a path on the service, gets an id
 * and polls with it. The flows listen for the same kind of link as those of SsoServiceServer, so
 * one link can answer both.
 */
import type { BrowserFlowRequest } from "#schemas/host_services/auth/browser_flow.ts";
import {
  type AuthenticateRequest,
  type AuthenticateResponse,
  type AuthenticationOutcome,
  type ExternalBrowserAuthService,
  GetPendingAuthenticationResultErrorCode,
  type GetPendingAuthenticationResultResponse,
} from "#schemas/host_services/auth/external_browser_auth.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import { type BrowserFlowDeps, BrowserFlows, unknownRequestMessage } from "./browser_flows.ts";

export class ExternalBrowserAuthServiceServer implements Server<typeof ExternalBrowserAuthService> {
  private readonly flows: BrowserFlows;

  constructor(deps: BrowserFlowDeps) {
    this.flows = new BrowserFlows(deps, { idPrefix: "sso:", responseDeeplinkEvent: "sso-request" });
  }

  authenticate({ redirectPath }: AuthenticateRequest): AuthenticateResponse {
    return { result: { id: this.flows.start(this.flows.serviceUrl(redirectPath)) } };
  }

  getPendingAuthenticationResult({
    requestId: id,
  }: BrowserFlowRequest): GetPendingAuthenticationResultResponse {
    // While the flow waits, the outcome is left undefined, and that is how the page tells pending
    // from finished.
    const found = (result?: AuthenticationOutcome) => ({ type: "SUCCESS", result: { id, result } }) as const;
    return this.flows.poll<GetPendingAuthenticationResultResponse>(id, {
      notFound: () => ({
        type: "ERROR",
        code: GetPendingAuthenticationResultErrorCode.NOT_FOUND_GET_PENDING_AUTHENTICATION_RESULT_ERROR,
        message: unknownRequestMessage(id),
      }),
      pending: () => found(),
      // A browser that would not open counts as an outcome of a known flow. The outer "ERROR" is
      // kept for an id that is not held.
      failed: (reason) => found({ type: "ERROR", message: String(reason) }),
      cancelled: () => found({ type: "CANCELLED" }),
      answered: (link) => found({ type: "SUCCESS", url: link.href }),
    });
  }
}
