/*
 * Checks the hidden background page that drives the badge and the notifications, once for each
 * platform. One long test leads a single application through the badge, a clicked notification,
 * one that is left open and one that is refused, and then changes the user. The notification left
 * open and the badge are what the change of user has to clear, so the order of the steps matters.
 */
import { signedInCookies } from "#dev/service/cookies.ts";
import { USERS } from "#dev/service/data/accounts.ts";
import { hostOffers } from "#dev/service/page_host.ts";
import { describeOnEachPlatform, expectFrontTab, openDesign } from "#e2e/desktop.ts";
import { openFeaturesPage } from "#e2e/features_page.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { sentEvents } from "#e2e/sent_events.ts";
import { expectTabs, tabBar } from "#e2e/workspace.ts";

const BACKGROUND_PAGE = "/_desktop-background-service";

describeOnEachPlatform((platform) => {
  test("the background page sets the badge and notifies, and starts afresh for another user", async ({
    app,
    service,
  }) => {
    const { page, press } = await openFeaturesPage(app);
    // The service belongs to the hidden page alone; the visible page must not be offered it.
    expect(await hostOffers(await app.page(BACKGROUND_PAGE), "NotificationService.showNotification")).toBe(
      true,
    );
    expect(await hostOffers(page, "NotificationService.showNotification")).toBe(false);
    expect(await (await app.window(BACKGROUND_PAGE)).state()).toMatchObject({
      skipTaskbar: true,
      visible: false,
    });

    // The text tells that the badge has been set, so the count can be read right after it without
    // polling.
    await expect(await press("Show 3 unread")).toHaveText(/shows 3 unread/);
    expect((await app.state()).badgeCount).toBe(3);

    await openDesign(app, "DSpringDeck");
    const mainBar = await tabBar(app);
    // The design goes to a window of its own and the main window gets the focus back, so the click
    // on the notification has to bring another window forward, not just switch a tab.
    await mainBar.chooseFromContextMenu("Spring launch", "Move Tab to New Window");
    await expectTabs(app, "[Home]", "[Spring launch]");
    await app.call("actOnWindow", mainBar.windowId, "focus");

    await press("Notify me");
    // The first entry is undefined until a notification exists, so the wait ends with that
    // notification itself.
    const notification = await app.waitFor(({ notifications }) => notifications[0]);
    expect(notification).toMatchObject({
      title: "New comment on Spring launch",
      body: "Love the colours on this one!",
      hasIcon: platform === "darwin",
    });
    await app.answerNotification(notification.id, "click");
    await expectFrontTab(app, "/design/DSpringDeck/edit");
    // The events arrive some time after the click and among others, hence the polling and the
    // loose match.
    await expect
      .poll(() => sentEvents(service).map(({ name }) => name))
      .toEqual(expect.arrayContaining(["notification_center_read", "notification_center_clicked"]));

    await press("Notify me");
    // Notifications stay in the list after they are answered, so the second one has index 1. It is
    // left open on purpose, for the check after the change of user.
    await app.waitFor(({ notifications }) => notifications[1]?.open);
    // Set once the second one is open, so that only the third meets the error.
    await app.setSystem({ notificationError: "Not allowed" });
    await press("Notify me");
    await app.waitForLog("Failed to show a notification: Not allowed");

    const background = await app.page(BACKGROUND_PAGE);
    // Makes the old page object to being unloaded. The change of user has to get past that.
    await background.evaluate(() => addEventListener("beforeunload", (event) => event.preventDefault()));
    // Must come before the cookies, because their change is what requests the page again.
    service.failWith(`GET ${BACKGROUND_PAGE}`, 503, 1);
    await app.setCookies(signedInCookies({ user: USERS.theo }));
    await app.waitFor(({ badgeCount, notifications }) => badgeCount === 0 && !notifications[1]?.open);

    // The next user's page comes at the second attempt.
    await expect
      .poll(async () => {
        // Each poll moves the application's clock on by five seconds, so a delayed retry comes due
        // without real waiting. The count reaches 3 with the first user's load, the failed one and
        // the retry.
        await app.advanceClock(5000);
        return service.requests(`GET ${BACKGROUND_PAGE}`).length;
      })
      .toBe(3);
  });
});
