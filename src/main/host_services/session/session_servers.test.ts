/*
 * Runs both session servers against the tabs fixture, and judges them mainly by the resulting
 * layout of windows and tabs. In a layout string, brackets mark the active tab of a window and `|`
 * separates windows, so `home [A] | [B]` is two windows. Tests of a completed switch first sign
 * the browser session in as the new account, then make the call that lets the tabs follow.
 */
import { describe, expect, it, onTestFinished, vi } from "vitest";
import { BASE_URL, documentIdOf, MIRA, settle, startTabs, urlOf } from "#main/tabs/testing/tabs_fixture.ts";
import { AuthReason } from "#schemas/host_services/auth/auth_success.ts";
import {
  SessionService,
  SwitchTeamRedirect,
  type SwitchTeamRequest,
} from "#schemas/host_services/auth/session.ts";
import { serve } from "#services/host_rpc/testing/connected_peers.ts";
import { GlobalBaseNavigationServiceServer } from "../navigation/base_navigation_servers.ts";
import { AuthSuccessServiceServer } from "./auth_success_server.ts";
import { createSessionServer } from "./session_server.ts";

/**
 * Appended to the base URL, the `@` turns the base host into user info and what follows into the
 * host, so the origin becomes a foreign one.
 */
const FOREIGN_PATH = "@other.example/";
const ORIGIN_ERROR = "but receive a request to 'https://other.example' origin";

/** Designs A and B are open, and the tab of that name is the one that asks. */
async function setUp(asker = "A") {
  const f = await startTabs(["A", "B"]);
  const server = createSessionServer({
    ...f,
    flagsController: { refreshFlags: async () => {} },
    globalBaseNavigationServer: new GlobalBaseNavigationServiceServer({
      ...f,
      createTabView: (request) => f.main.createTabView(request),
    }),
    tabView: f.tab(asker),
  });
  // Calls pass through `serve`, so an error thrown by the server reaches the test as a rejected
  // promise.
  return { ...f, session: serve(SessionService, server) };
}

describe("the session service", () => {
  type Session = Awaited<ReturnType<typeof setUp>>["session"];

  it.each<[string, (session: Session) => Promise<void>]>([
    ["/logout?allSessions", (session) => session.signOut({ allSessions: true })],
    ["/logout?allSessions=false", (session) => session.signOut({ allSessions: false })],
    ["/login", (session) => session.completeSignOut({ loginPath: "/login" })],
  ])("signs out by way of %s, and leaves nothing to reopen", async (path, signOut) => {
    const f = await setUp();
    await signOut(f.session);
    // This would bring A or B back if signing out had left them among the closed tabs.
    f.manager.reopenLastClosedTabs();
    await settle();
    expect(f.layout()).toBe("[home]");
    expect(f.tab("home").getUrl()).toBe(BASE_URL + path);
  });

  it("refuses a foreign login page before it closes anything", async () => {
    const f = await setUp();
    await expect(f.session.completeSignOut({ loginPath: FOREIGN_PATH })).rejects.toThrow(ORIGIN_ERROR);
    expect(f.layout()).toBe("home A [B]");
  });

  // The path is percent-encoded as a whole, so its own `?` and `=` do not mix with the outer
  // query.
  const onboarding = "&redirect=%2F%3F_showInviteeOnboarding%3D1";
  const access = { type: "REQUEST_DESIGN_ACCESS", designId: "D" } as const;
  it.each<[Partial<SwitchTeamRequest>, string]>([
    [{}, ""],
    [{ redirect2: access }, ""],
    [{ redirect2: { type: "HOME_INVITE_ONBOARDING" } }, onboarding],
    [{ redirect2: access, redirect: SwitchTeamRedirect.HOME_INVITEE_ONBOARDING }, onboarding],
  ])("switches team with %j", async (redirects, query) => {
    const f = await setUp();
    const switchBrand = vi.spyOn(f.manager, "switchBrand").mockResolvedValue();
    await f.session.switchTeam({ brandId: "a&b", ...redirects });
    expect(switchBrand).toHaveBeenCalledWith({
      brandId: "a&b",
      switchBrandUrl: `${BASE_URL}/login/switch?brand=a%26b${query}`,
    });
  });

  // A is closed by the switch and opened anew, while B stays closed. Home has no path to reopen.
  it.each([
    ["A", "home [A]"],
    ["home", "[home]"],
  ])("after a switch that %s asks to be reloaded for, shows %s", async (asker, layout) => {
    const f = await setUp(asker);
    f.browsingSession.signIn({ ...MIRA, brandId: "bakery" });
    await f.session.completeSwitchTeamAndReload({ teamId: "bakery" });
    await settle();
    expect(f.layout()).toBe(layout);
  });

  it("reloads the asking tab, and keeps the others, when the team is the active one", async () => {
    const f = await setUp();
    const loadUrl = vi.spyOn(f.pageOf(f.tab("A")), "loadURL");
    await f.session.completeSwitchTeamAndReload({ teamId: MIRA.brandId });
    // Nothing was switched, so A still exists and is loaded again in place, while B stays the
    // active tab.
    expect([f.layout(), loadUrl.mock.calls]).toEqual(["home A [B]", [[urlOf("A")]]]);
  });

  it.each([
    ["Team", { ...MIRA, brandId: "bakery" }],
    ["User", { userId: "theo", brandId: "orbit" }],
  ] as const)(
    "after a switch of %s into a design, shows it once, in front of the saved tabs",
    async (kind, other) => {
      const f = await setUp();
      // B gets a window of its own, so the saved tabs of this account span two windows.
      f.moveOut("B");
      async function switchInto(profile: typeof MIRA, name: string, to: "Editor" | "DesignViewer") {
        f.browsingSession.signIn(profile);
        // Holds the fields for both kinds of switch and both destinations, so one object fits the
        // four methods.
        const request = {
          teamId: profile.brandId,
          userId: profile.userId,
          path: urlOf(name),
          documentId: documentIdOf(name),
        };
        await f.session[`completeSwitch${kind}AndNavigateTo${to}`](request);
        await settle();
        expect(f.store.focusedTabHost).toBe(f.hostOf(name));
        return f.layout();
      }

      expect(await switchInto(other, "C", "Editor")).toBe("home [C]");
      // A is among the saved tabs and is also the destination, and must not appear twice. E, two
      // steps later, is new and so joins A in the first window.
      expect(await switchInto(MIRA, "A", "DesignViewer")).toBe("home [A] | [B]");
      expect(await switchInto(other, "D", "DesignViewer")).toBe("home C [D]");
      expect(await switchInto(MIRA, "E", "Editor")).toBe("home A [E] | [B]");
    },
  );

  it("goes on to the destination only as the user that the page named", async () => {
    const f = await setUp();
    f.browsingSession.signIn({ userId: "theo", brandId: "orbit" });
    const goAs = (userId: string) =>
      f.session.completeSwitchUserAndNavigateToEditor({ userId, path: urlOf("C") });
    vi.useFakeTimers();
    onTestFinished(() => void vi.useRealTimers());
    // The expectation is attached before time moves on, so the rejection is already handled when
    // it comes. The refusal takes up to 5 seconds of faked time.
    const refused = expect(goAs("somebody")).rejects.toThrow("Expected user id to match");
    await vi.advanceTimersByTimeAsync(5000);
    await refused;
    // The tabs of the former account are closed even though the destination was refused.
    expect(f.layout()).toBe("[home]");
    await goAs("theo");
    await settle();
    expect(f.layout()).toBe("home [C]");
  });
});

describe("a completed sign-in", () => {
  it.each([
    [undefined, "[home]", { type: "RESULT" }],
    [urlOf("C"), "home [C]", { type: "RESULT" }],
    [FOREIGN_PATH, "home [A]", { type: "ERROR", message: expect.stringContaining(ORIGIN_ERROR) }],
  ])("that suggests %s shows %s", async (suggestedRedirectUrl, layout, response) => {
    const f = await startTabs(["A"]);
    f.browsingSession.signIn({ userId: "theo", brandId: "orbit" });
    const server = new AuthSuccessServiceServer({ ...f, tabView: f.tab("home") });
    expect(await server.notifyAuthSuccess({ authReason: AuthReason.LOGIN, suggestedRedirectUrl })).toEqual(
      response,
    );
    await settle();
    // A foreign suggestion fails before the switch, so A stays open. In the other rows A is
    // closed, and home stands alone or is followed by C.
    expect(f.layout()).toBe(layout);
  });
});
