/*
 * Checks where the two navigation servers lead a request, by running them against a tabs fixture
 * and comparing the layout that results. In a layout string a bar separates windows, brackets mark
 * the tab in front in its window, and a tab that shows no design is written as its path. The
 * helper picks the server by who is asking, and the tests settle the fixture before they look,
 * since the servers do not wait for pages to load.
 */
import { expect, test, vi } from "vitest";
import {
  BASE_URL,
  documentIdOf,
  settle,
  startTabs,
  type TabsFixture,
  urlOf,
} from "#main/tabs/testing/tabs_fixture.ts";
import {
  BaseNavigationService,
  NavigationTarget,
} from "#schemas/host_services/navigation/base_navigation.ts";
import { serve } from "#services/host_rpc/testing/connected_peers.ts";
import { BaseNavigationServiceServer, GlobalBaseNavigationServiceServer } from "./base_navigation_servers.ts";

const { BLANK, SELF } = NavigationTarget;

/** The service as the tab of that name, or the tab bar, is offered it. */
function clientOf(f: TabsFixture, asker: string) {
  // The fixture's main window creates the tabs, so a new tab lands there even when another window
  // is open.
  const deps = { ...f, createTabView: (request: { url: string }) => f.main.createTabView(request) };
  return serve(
    BaseNavigationService,
    asker === "tab bar"
      ? new GlobalBaseNavigationServiceServer(deps)
      : new BaseNavigationServiceServer({ ...deps, tabView: f.tab(asker) }),
  );
}

test.each([
  ["tab bar", "C", SELF, "home A [C] | [B]"],
  ["tab bar", "B", BLANK, "home [A] | [B]"],
  ["A", "C", undefined, "home A [C] | [B]"],
  ["A", "C", SELF, "home [C] | [B]"],
  ["A", "B", SELF, "home [A] | [B]"],
  ["A", "A", undefined, "home [A] | [B]"],
  ["A", "A", BLANK, "home / [A] | [B]"],
])("%s asking for design %s with target %s gives %s", async (asker, design, target, expected) => {
  // B gets a window of its own and C is not open, so the rows cover a design in the same window,
  // one in another window and one that has no tab yet.
  const f = await startTabs([..."AB"]);
  f.moveOut("B");
  f.main.window.focus();

  await clientOf(f, asker).navigateToEditor({
    path: new URL(urlOf(design)).pathname,
    documentId: documentIdOf(design),
    target,
  });
  await settle();

  expect(f.layout()).toBe(expected);
  // The layout marks one tab in front per window and cannot tell which window has the focus. For B
  // the string stays the same, and only this check shows that the focus moved.
  expect(f.store.focusedTabHost).toBe(f.hostOf(design));
});

test.each([
  ["tab bar", "navigateToHome", BLANK, "[home] A", "/place"],
  ["A", "navigateToHome", BLANK, "home A [/place]", "/"],
  ["A", "navigateToHome", undefined, "home [/place]", "/"],
  ["A", "navigateToSettings", SELF, "[home] A", "/place"],
  ["A", "navigateToLoggedInLogin", undefined, "[home] A", "/place"],
  ["A", "navigateToLoggedOutLogin", undefined, "home [A]", "/"],
  ["tab bar", "navigateToLoggedOutLogin", undefined, "[home] A", "/"],
  ["A", "navigateToSequenceViewer", SELF, "home A [/place]", "/"],
] as const)(
  "%s calling %s with target %s gives %s, home at %s",
  async (asker, method, target, expected, homePath) => {
    const f = await startTabs(["A"]);

    // A whole address is passed here, whereas the test above passes bare paths. Both forms are
    // accepted.
    await clientOf(f, asker)[method]({ path: `${BASE_URL}/place`, target, folderId: "F" });
    await settle();

    expect([f.layout(), new URL(f.tab("home").getUrl()).pathname]).toEqual([expected, homePath]);
  },
);

test("a session that has expired closes the designs, and a home tab that is already there is not reloaded", async () => {
  const f = await startTabs(["A"]);
  const client = clientOf(f, "home");
  const loadUrl = vi.spyOn(f.pageOf(f.tab("home")), "loadURL");
  f.browsingSession.signOut();

  await client.navigateToLoggedInLogin({ path: "/login" });
  // Signed out, this call asks the home tab for the address it already shows, so the single load
  // expected below comes from the call before it.
  await client.navigateToLoggedOutLogin({ path: "/" });

  expect([f.layout(), loadUrl.mock.calls]).toEqual(["[home]", [[BASE_URL]]]);
});

// The first is taken as a whole address. The others are appended to the base address, where they
// turn its host into user info, lengthen the host name or add a port, so the origin no longer
// matches.
test.each(["https://evil.example/", "@evil.example/", ".evil.example/", ":8443/"])(
  "the path %s is refused",
  async (path) => {
    const f = await startTabs();
    await expect(clientOf(f, "home").navigateToEditor({ path })).rejects.toThrow(
      "Expected navigation to only happen to",
    );
    expect(f.layout()).toBe("[home]");
  },
);
