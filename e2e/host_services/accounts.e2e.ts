/*
 * Drives changes of team and user and checks what becomes of the tabs, the windows and the flows
 * that wait on the system browser. The first test is one long session: its steps hand on the
 * current team and the open tabs, so they cannot be reordered or run alone. The second works from
 * the features page, where a button starts a flow, a link or the clock ends it, and the button's
 * status line tells the outcome. In the expected tab lists, brackets mark the tab in front, and a
 * further string stands for a further window.
 */
import { TEAMS, USERS } from "#dev/service/data/accounts.ts";
import { callHost } from "#dev/service/page_host.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { homePage, openDesign, readAppMenu } from "#e2e/desktop.ts";
import { expectOpenedInBrowser, openFeaturesPage } from "#e2e/features_page.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { expectTabs, tabBar } from "#e2e/workspace.ts";

test("the tabs follow the team and the user", async ({ app, service }) => {
  const home = await homePage(app);

  await test.step("a team's tabs are put away for another team, out of its reach, and come back", async () => {
    const switchTo = async ({ name }: { name: string }) => {
      // The click only asks for the switch. Waiting for the pressed state keeps the tab checks
      // that follow from reading the old team's tabs.
      await home.getByRole("button", { name }).click();
      await expect(home.getByRole("button", { name, pressed: true })).toBeVisible();
    };
    await openDesign(app, "DSpringDeck");
    await openDesign(app, "DNightSky01");
    await expectTabs(app, "Home, Spring launch, [Stargazing night]");
    await (await tabBar(app)).focus("Home");

    await switchTo(TEAMS.bakery);
    await expectTabs(app, "[Home]");
    // readAppMenu puts disabled labels in parentheses, so the pattern asks for a Reopen item that
    // is there but cannot be chosen. Otherwise the bakery team could bring back a tab of the other
    // team.
    expect(await readAppMenu(app, "File")).toContainEqual(expect.stringMatching(/^\(Reopen/));

    await switchTo(TEAMS.fernhill);
    await expectTabs(app, "[Home], Spring launch, Stargazing night");
  });

  await test.step("they come back when a switch fails, and home is back with their team after the outage", async () => {
    // With the service out, the switch ends on the offline page. The team is still Fernhill, so
    // its two designs must be listed again.
    service.setOutage(true);
    await home.getByRole("button", { name: TEAMS.bakery.name }).click();
    await expect(home).toHaveURL(/desktop_offline_fallback/);
    await expectTabs(app, "[Home], Spring launch, Stargazing night");

    service.setOutage(false);
    await app.press("CommandOrControl+R");
    await expect(home.getByRole("button", { name: TEAMS.fernhill.name, pressed: true })).toBeVisible();
    await expectTabs(app, "[Home], Spring launch, Stargazing night");
    // The same switch is made once more with the service up. It also leaves the session in the
    // bakery team, which the next step starts from.
    await home.getByRole("button", { name: TEAMS.bakery.name }).click();
    await expectTabs(app, "[Home]");
  });

  await test.step("an editor that has switched team itself is taken to the design that it names", async () => {
    const editor = await openDesign(app, "DAnyDesign1");
    await callHost(editor, "AppHostService.getEnableEditorInHome");
    // The tab closes before the call is answered.
    await editor.evaluate((team) => {
      // The call waits for the fetch, so the session has already changed team when the host hears
      // of it. The named design is among the tabs that Fernhill had open, and it is brought to the
      // front while the tab of DAnyDesign1 goes.
      const request = { A: team, B: "/design/DSpringDeck/edit" };
      void fetch(`/login/switch?brand=${team}`).then(() =>
        pelkoHost?.call("SessionService.completeSwitchTeamAndNavigateToEditor", request),
      );
    }, TEAMS.fernhill.id);
    await expectTabs(app, "Home, [Spring launch], Stargazing night");
  });

  await test.step("signing out closes every editor tab and secondary window, and single sign-on leads to the link that waited", async () => {
    const bar = await tabBar(app);
    // Gives the sign-out a secondary window to close, beside the editor tab left in the first one.
    await bar.chooseFromContextMenu("Stargazing night", "Move Tab to New Window");
    await bar.focus("Home");
    await expectTabs(app, "[Home], Spring launch", "[Stargazing night]");

    await home.getByRole("button", { name: "Sign out" }).click();
    await home.getByRole("button", { name: "Use single sign-on" }).click();
    await expectTabs(app, "[Home]");

    await expectOpenedInBrowser(app, `${BASE_URL}/sso/start`);
    // Nobody is signed in yet, so this link has to wait. The sso link after it signs Theo in, and
    // the waiting design then opens in front.
    await app.openLink("pelko://url/design/DWinterSong/edit");
    await app.openLink(`pelko://sso?token=${USERS.theo.id}`);
    await expect(home.getByText(USERS.theo.email)).toBeVisible();
    await app.waitForLog("[AuthSuccessService]: switch user completed.");
    await expectTabs(app, "Home, [Winter concert]");
  });
});

test("signing in and switching from a page", async ({ app }) => {
  const { page, press } = await openFeaturesPage(app);
  // The application's list of opened addresses keeps growing and is compared as a whole, so the
  // expected one grows with it. After the second single sign-on it holds /sso/start twice, which
  // shows that the browser was opened again.
  const opened: string[] = [];
  function expectOpened(path: string) {
    opened.push(BASE_URL + path);
    return expectOpenedInBrowser(app, ...opened);
  }

  await test.step("a single sign-on ends when it is cancelled, and after ten minutes", async () => {
    const status = await press("Single sign-on");
    await expectOpened("/sso/start");
    await callHost(page, "SsoService.cancelPendingLogin", { A: "sso:0" });
    await expect(status).toHaveText("It was cancelled.");

    await press("Single sign-on");
    await expectOpened("/sso/start");
    await expect(status).toHaveText("Waiting…");
    // 600,000 milliseconds are the ten minutes. The check for "Waiting…" before it makes sure that
    // the flow is pending when the clock jumps.
    await app.advanceClock(600_000);
    await expect(status).toHaveText("It was cancelled.");
  });

  await test.step("each flow through the system browser gets the link that answers it", async () => {
    // The first two flows open the same page and are answered by the same kind of link. Their
    // tokens t and u differ, so an outcome left over from the other flow would not match.
    const flows = [
      ["Single sign-on", "/sso/start", "pelko://sso?token=t", /with t\./],
      ["Authenticate", "/sso/start", "pelko://sso?token=u", /pelko:\/\/sso\?token=u/],
      [
        "Connect a photo library",
        "/oauth/authorize?origin=ELECTRON",
        "pelko://oauth?code=c",
        /oauth\?code=c/,
      ],
      ["Set up an app", "/apps/configure", "pelko://external-app-config?success=true&scope=charts", /charts/],
    ] as const;

    for (const [button, path, link, outcome] of flows) {
      const status = await press(button);
      await expectOpened(path);
      await expect(status).toHaveText("Waiting…");
      await app.openLink(link);
      await expect(status).toHaveText(outcome);
    }
  });

  await test.step("a page that has switched team or user itself is taken where it asks", async () => {
    await press(`Settings of ${TEAMS.bakery.name}`);
    await expect(page.getByRole("heading", { name: "Settings", exact: true })).toBeVisible();
    await expect(page.getByRole("button", { name: TEAMS.bakery.name, pressed: true })).toBeVisible();

    await page.getByRole("button", { name: `Switch to ${USERS.theo.name}` }).click();
    await expect(page).toHaveURL(`${BASE_URL}/`);
    await expect(page.getByText(USERS.theo.email)).toBeVisible();
  });
});
