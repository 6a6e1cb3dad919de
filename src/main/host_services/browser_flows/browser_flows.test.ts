/*
 * Tests the four servers that send a user to the system browser and wait for a deeplink to bring
 * the answer. Each test builds its own servers, starts flows through connected clients, then plays
 * the outside world: links, user changes, browser failures, passing time or a closing tab.
 * Outcomes are read by polling, as a page would. Request ids appear as literals, because each
 * server counts from zero behind its own prefix.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from "vitest";
import { EventEmitterBase } from "#base/event_emitter.ts";
import { FakeUserSource } from "#main/foundation/testing/fake_user_source.ts";
import { ExternalAppConfigService } from "#schemas/host_services/auth/external_app_config.ts";
import { ExternalBrowserAuthService } from "#schemas/host_services/auth/external_browser_auth.ts";
import { GetPendingPermissionsErrorCode, HostOauthService } from "#schemas/host_services/auth/host_oauth.ts";
import { GetPendingLoginResultErrorCode, SsoService } from "#schemas/host_services/auth/sso.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { serve } from "#services/host_rpc/testing/connected_peers.ts";
import { DeeplinkEventSource } from "../../shell/events/deeplink_event_source.ts";
import { ExternalAppConfigServiceServer } from "./external_app_config_server.ts";
import { ExternalBrowserAuthServiceServer } from "./external_browser_auth_server.ts";
import { HostOauthServiceServer } from "./host_oauth_server.ts";
import { SsoServiceServer } from "./sso_server.ts";

const BASE_URL = "https://www.pelko.example";

/**
 * The four servers share one set of dependencies, so a single link, user change or tab closing can
 * reach all of them. The tab view is a working emitter, which lets a test fire "destroy".
 */
function setUp({ isDevelopmentMode = false } = {}) {
  const errorService = new RecordingErrorService();
  const sessionController = new FakeUserSource();
  const deps = {
    appBootstrap: { customProtocolName: "pelko", isDevelopmentMode },
    deeplinkEventSource: new DeeplinkEventSource({ errorService }),
    errorService,
    openExternal: vi.fn(async (_url: string) => {}),
    remoteRoutes: { baseUrl: BASE_URL },
    sessionController,
    tabView: Object.assign(new EventEmitterBase<{ destroy: [] }>(), { requestRestoreFocus: vi.fn() }),
  };
  const appConfig = serve(ExternalAppConfigService, new ExternalAppConfigServiceServer(deps));
  return {
    ...deps,
    appConfig,
    auth: serve(ExternalBrowserAuthService, new ExternalBrowserAuthServiceServer(deps)),
    oauth: serve(HostOauthService, new HostOauthServiceServer(deps)),
    sso: serve(SsoService, new SsoServiceServer(deps)),
    // The server reads only the address. The other two fields just complete the request.
    authorize: (authorizeUrl: string) =>
      appConfig.requestAuthorization({ authorizeUrl, authMethod: 1, continueWhenPopupClosed: false }),
    /** Answers whether a flow took the link. */
    openLink(link: string): boolean {
      // A waiting flow calls this from its deeplink listener, so a call means that at least one
      // flow was listening for this kind of link.
      const markHandled = vi.fn();
      deps.deeplinkEventSource.handleDeeplink(markHandled, new URL(link));
      return markHandled.mock.calls.length > 0;
    },
  };
}

// Flows wait ten minutes for a link and stay five seconds after a cancel. Fake timers let a test
// cross those spans at once.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

describe("flows through the system browser", () => {
  it("keeps what one user has authorised from the next, and lets that one's sign-in go on", async () => {
    const { appConfig, authorize, oauth, openLink, sessionController, sso } = setUp();
    await oauth.requestPermissions({ authorizeUrl: "/oauth" });
    const { requestId } = await authorize("/apps/configure");
    await sso.login({ ssoRedirectPath: "/sso" });
    // The user arrives while all three flows wait. The link on the next line still finds the oauth
    // flow, so an arrival withdraws nothing.
    sessionController.changeTo({ userId: "A", brandId: "other team" });
    expect(openLink("pelko://oauth?code=of-A")).toBe(true);
    // Lets the promise callbacks run, so that the oauth flow shows as answered before the user
    // leaves. Leaving treats answered and waiting flows differently, and this test needs one of
    // each.
    await vi.advanceTimersByTimeAsync(0);

    sessionController.changeTo(undefined);
    // An answer that nobody has read is dropped when its user leaves, so the next user cannot pick
    // it up.
    expect(await oauth.getPendingPermissions({ requestId: "oauth:0" })).toMatchObject({
      code: GetPendingPermissionsErrorCode.NOT_FOUND,
    });
    // This flow was still waiting, so it was cancelled instead of dropped, and its page can still
    // learn of that.
    expect(await appConfig.getAuthorizationStatus({ requestId })).toMatchObject({ status: "CANCELLED" });
    // Sign-in flows do not watch for a leaving user, so the one started before A arrived still
    // takes its link.
    expect(openLink("pelko://sso?token=of-B")).toBe(true);
  });

  it("settles every waiting flow of a link's kind, each readable once", async () => {
    const { auth, oauth, openLink, sso, tabView } = setUp();
    // Both sign-in servers use the prefix "sso:" but count separately, so the first flow of each
    // has this same id.
    const requestId = "sso:0";
    expect(await sso.login({ ssoRedirectPath: "/sso" })).toEqual({ result: { id: requestId } });
    await auth.authenticate({ redirectPath: "/sso" });
    await oauth.requestPermissions({ authorizeUrl: "/oauth" });

    expect(openLink("pelko://sso?token=t")).toBe(true);
    expect(tabView.requestRestoreFocus).toHaveBeenCalled();
    expect(await sso.getPendingLoginResult({ requestId })).toMatchObject({
      result: { result: { token: "t" } },
    });
    expect(await auth.getPendingAuthenticationResult({ requestId })).toMatchObject({
      result: { result: { url: "pelko://sso?token=t" } },
    });
    // The link was of the sign-in kind, so the oauth flow is still pending. That shows as a
    // success without a result.
    expect(await oauth.getPendingPermissions({ requestId: "oauth:0" })).toEqual({
      type: "SUCCESS",
      permissions: { id: "oauth:0" },
    });
    // The first read above removed the flow, so the same id is now unknown.
    expect(await sso.getPendingLoginResult({ requestId })).toMatchObject({
      code: GetPendingLoginResultErrorCode.NOT_FOUND,
    });
    // Both sign-in flows stopped listening when they were answered, and the oauth flow listens for
    // another kind.
    expect(openLink("pelko://sso?token=late")).toBe(false);
  });

  it("keeps a cancelled flow readable for five seconds", async () => {
    const { oauth } = setUp();
    // Both flows are cancelled at the same fake time, so both are due for removal at 5000 ms. The
    // first is read just before that, which removes it. The second is left unread, to show that
    // time alone removes it as well.
    for (const requestId of ["oauth:0", "oauth:1"]) {
      await oauth.requestPermissions({ authorizeUrl: "/oauth" });
      expect(await oauth.cancelPendingPermissions({ requestId })).toEqual({ type: "SUCCESS" });
    }
    vi.advanceTimersByTime(4999);
    expect(await oauth.getPendingPermissions({ requestId: "oauth:0" })).toMatchObject({
      permissions: { result: { type: "DENIAL" } },
    });
    vi.advanceTimersByTime(1);
    expect(await oauth.getPendingPermissions({ requestId: "oauth:1" })).toMatchObject({
      code: GetPendingPermissionsErrorCode.NOT_FOUND,
    });
    expect(await oauth.cancelPendingPermissions({ requestId: "oauth:1" })).toMatchObject({ type: "ERROR" });
  });

  it("opens only secure addresses, and only the service's unless an app names its own", async () => {
    const { auth, authorize, oauth, openExternal, sso } = setUp();
    const foreign = "@other.example/";
    const originError = "but receive a request to 'https://other.example' origin";
    await expect(sso.login({ ssoRedirectPath: foreign })).rejects.toThrow(originError);
    await expect(auth.authenticate({ redirectPath: foreign })).rejects.toThrow(originError);
    await expect(oauth.requestPermissions({ authorizeUrl: foreign })).rejects.toThrow(originError);
    await expect(authorize("http://app.example/")).rejects.toThrow("but found 'http:' protocol instead.");
    // Development mode lets plain HTTP through. This set-up has its own openExternal, so the call
    // does not show in the list checked below.
    await setUp({ isDevelopmentMode: true }).authorize("http://app.example/");

    await authorize("https://app.example/link");
    // The origin already in the query is replaced and not doubled, and "a=1" is kept.
    await oauth.requestPermissions({ authorizeUrl: "/oauth?origin=WEB&a=1" });
    // Just two calls, so the refused addresses above never reached the browser.
    expect(openExternal.mock.calls).toEqual([
      ["https://app.example/link"],
      [`${BASE_URL}/oauth?origin=ELECTRON&a=1`],
    ]);
  });

  it("fails a flow whose browser cannot be opened", async () => {
    const { appConfig, authorize, errorService, openExternal, openLink, sso } = setUp();
    openExternal.mockRejectedValue(new Error("No browser"));
    const flow = await authorize("/apps");
    await sso.login({ ssoRedirectPath: "/sso" });

    expect(await appConfig.getAuthorizationStatus(flow)).toMatchObject({
      rawErrors: ["window_not_available"],
    });
    expect(await sso.getPendingLoginResult({ requestId: "sso:0" })).toMatchObject({
      type: "ERROR",
      message: "Error: No browser",
    });
    // Each of the two flows reports its own failure.
    expect(errorService.messages).toEqual(["No browser", "No browser"]);
    // A failed flow drops its listener, so a link that comes later finds nobody waiting.
    expect(openLink("pelko://sso?token=t")).toBe(false);
  });

  it("leaves no listener or timer behind a closed tab", async () => {
    const { openLink, sso, tabView } = setUp();
    await sso.login({ ssoRedirectPath: "/sso" });
    await sso.login({ ssoRedirectPath: "/sso" });
    // Leaves two kinds of timer running: the ten-minute wait of the first flow and the five-second
    // removal of this one. Closing the tab must clear both.
    await sso.cancelPendingLogin({ requestId: "sso:1" });
    tabView.emit("destroy");
    expect(openLink("pelko://sso?token=t")).toBe(false);
    expect(vi.getTimerCount()).toBe(0);
  });

  it.each([
    [
      "success=true&state=s&scope=c&linking_token=l",
      { status: "SUCCESS", state: "s", scope: "c", linkingToken: "l" },
    ],
    ["success=false&errors=a,b&state=s", { status: "ERROR", rawErrors: ["a", "b"], state: "s" }],
    ["success=false", { status: "ERROR", rawErrors: [] }],
    ["success=maybe", { status: "ERROR", rawErrors: ["invalid_redirect_parameters"] }],
  ])("reads an app's answer %s", async (query, status) => {
    const { appConfig, authorize, openLink } = setUp();
    const flow = await authorize("/apps");
    openLink(`pelko://external-app-config?${query}`);
    // toEqual passes over keys that are undefined, so a row without "state" need not list it.
    expect(await appConfig.getAuthorizationStatus(flow)).toEqual({
      ...status,
      requestId: "external-app-config:0",
    });
  });

  it("accepts no sign-on from a link without a token, or of another scheme", async () => {
    const { openLink, sso } = setUp();
    await sso.login({ ssoRedirectPath: "/sso" });
    // Without a token the link still ends the flow. The call succeeds, and the error is in the
    // outcome it carries.
    openLink("pelko://sso");
    expect(await sso.getPendingLoginResult({ requestId: "sso:0" })).toMatchObject({
      result: { result: { type: "ERROR" } },
    });

    await sso.login({ ssoRedirectPath: "/sso" });
    // The link reaches the flow in spite of its scheme. The scheme is checked when the page polls,
    // so it is the poll that rejects.
    openLink("other://sso?token=t");
    await expect(sso.getPendingLoginResult({ requestId: "sso:1" })).rejects.toThrow(
      "with a 'pelko:' protocol",
    );
  });
});
