/*
 * Signs a user in through the system browser and gives the page the token from the link that comes
 * back. A login starts a flow on a path of the service, and the page then polls by id or cancels.
 * The link is not read when it arrives but at the poll that finds it, so a link that does not fit
 * makes that poll throw.
 */
import type { BrowserFlowRequest } from "#schemas/host_services/auth/browser_flow.ts";
import {
  CancelPendingLoginErrorCode,
  type CancelPendingLoginResponse,
  GetPendingLoginResultErrorCode,
  type GetPendingLoginResultResponse,
  type LoginRequest,
  type LoginResponse,
  type SsoLoginResult,
  type SsoService,
} from "#schemas/host_services/auth/sso.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import { type BrowserFlowDeps, BrowserFlows } from "./browser_flows.ts";

export class SsoServiceServer implements Server<typeof SsoService> {
  private readonly flows: BrowserFlows;

  constructor(deps: BrowserFlowDeps) {
    this.flows = new BrowserFlows(deps, { idPrefix: "sso:", responseDeeplinkEvent: "sso-request" });
  }

  login({ ssoRedirectPath }: LoginRequest): LoginResponse {
    return { result: { id: this.flows.start(this.flows.serviceUrl(ssoRedirectPath)) } };
  }

  getPendingLoginResult({ requestId: id }: BrowserFlowRequest): GetPendingLoginResultResponse {
    // No outcome means that the user has not come back yet.
    const found = (result?: SsoLoginResult) => ({ type: "SUCCESS", result: { id, result } }) as const;
    return this.flows.poll<GetPendingLoginResultResponse>(id, {
      notFound: () => ({
        type: "ERROR",
        code: GetPendingLoginResultErrorCode.NOT_FOUND,
        message: `Expected pending login with '${id}' to exists, but it is not.`,
      }),
      pending: () => found(),
      failed: (reason) => ({
        type: "ERROR",
        code: GetPendingLoginResultErrorCode.UNKNOWN_GET_PENDING_SSO_LOGIN_RESULT_ERROR,
        message: String(reason),
      }),
      cancelled: () => found({ type: "CANCELLED" }),
      // The response is a success even if the link holds no token. That error is then in the
      // outcome inside it.
      answered: (link) => found(this.deserializeSsoLoginResponseUrl(link)),
    });
  }

  cancelPendingLogin({ requestId }: BrowserFlowRequest): CancelPendingLoginResponse {
    // False only if the id is not held, because it was never given out, has been read, or was
    // removed after an earlier cancel.
    if (this.flows.cancel(requestId)) return { type: "SUCCESS" };
    return {
      type: "ERROR",
      code: CancelPendingLoginErrorCode.NOT_FOUND_CANCEL_PENDING_SSO_LOGIN_ERROR,
      message: `Expected pending login with '${requestId}' to exist, but none was found.`,
    };
  }

  private deserializeSsoLoginResponseUrl(link: URL): SsoLoginResult {
    const token = this.flows.readParams(link, "sso").get("token");
    if (token !== null) return { type: "SUCCESS", token };
    return {
      type: "ERROR",
      message: `Expected an all external app config authorization response URLs to have 'token' param key, but none found. URL: ${link}`,
    };
  }
}
