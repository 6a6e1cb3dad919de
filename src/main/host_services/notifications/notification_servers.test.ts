/*
 * Runs the notification servers of both systems through createNotificationServer, with the
 * system's side replaced by recorders. Signing in and out through the fixture's session drives
 * permission, withdrawal and muting, and events emitted on the recorded notifications play the
 * user's part. Tests of shared rules run once for each platform, the others pick one.
 */
import { EventEmitter } from "node:events";
import type { NotificationConstructorOptions } from "electron";
import { observable, runInAction } from "mobx";
import { describe, expect, it, vi } from "vitest";
import { createFoundationFixture } from "#main/foundation/testing/foundation_fixture.ts";
import { RecordingAnalyticsClient } from "#services/analytics/testing/recording_analytics_client.ts";
import { DeeplinkEventSource } from "../../shell/events/deeplink_event_source.ts";
import { createNotificationServer } from "./create_notification_server.ts";

/**
 * Holds an ampersand, so the Windows test also proves that the address survives being packed into
 * the toast's launch link.
 */
const ctaUrl = "https://www.pelko.example/design/DSpringDeck/edit?a=1&b=2";

async function setUp(name: NodeJS.Platform) {
  const foundation = await createFoundationFixture();
  const shown: { events: EventEmitter; options: NotificationConstructorOptions }[] = [];
  const withdrawn: NotificationConstructorOptions[] = [];
  // A MobX box, because the permission request runs in an autorun and would not run again for a
  // plain variable.
  const focus = observable.box(false);
  const deps = {
    ...foundation,
    analyticsService: new RecordingAnalyticsClient(),
    appEventSource: { ignoreActivation() {} },
    createImage: vi.fn(),
    // Records the options on show and on close. Closing emits no event here, so a test that needs
    // "close" has to emit it itself.
    createNotification(options: NotificationConstructorOptions) {
      const events = new EventEmitter();
      return Object.assign(events, {
        close: () => void withdrawn.push(options),
        show: () => void shown.push({ events, options }),
      });
    },
    crossTabHostTabManager: { openDeeplink: vi.fn(async () => {}) },
    deeplinkEventSource: new DeeplinkEventSource(foundation),
    fetch: vi.fn(async () => new Response("", { status: 404 })),
    isInFront: () => focus.get(),
    page: new EventEmitter(),
    platform: { name },
    removeAllNotifications: vi.fn(),
    requestPermission: vi.fn(),
    setBadgeCount: vi.fn(),
  };
  return { ...deps, focus, server: createNotificationServer(deps), shown, withdrawn };
}

describe("notifications", () => {
  it("on macOS need a permission, which is asked for once someone is signed in and looking", async () => {
    const { browsingSession, focus, requestPermission } = await setUp("darwin");
    const setFocus = (isInFront: boolean) => runInAction(() => focus.set(isInFront));
    // Up to the first check only one condition holds at a time: first a window in front with
    // nobody signed in, then a user signed in with no window in front.
    setFocus(true);
    setFocus(false);
    browsingSession.signIn({ userId: "A", brandId: "one" });
    expect(requestPermission).not.toHaveBeenCalled();
    setFocus(true);
    expect(requestPermission).toHaveBeenCalledOnce();
  });

  it.each(["darwin", "win32"] as const)(
    "on %s refuse a foreign target and a negative count",
    async (platform) => {
      const { server, setBadgeCount, shown } = await setUp(platform);
      await expect(
        server.showNotification({ title: "Hi", ctaUrl: "https://other.example/" }),
      ).rejects.toThrow("Unknown cta url.");
      // The refusal comes before anything is handed to the system.
      expect(shown).toEqual([]);
      server.setUnreadNotificationCount({ count: -3 });
      expect(setBadgeCount).toHaveBeenCalledWith(0);
    },
  );

  it.each([
    ["https://media.pelko.example/a.png", "Non-success HTTP statusCode: 404"],
    ["file:///etc/a.png", "Expected the notification's icon to be served over HTTPS."],
  ])("on macOS do without the icon %s", async (iconUrl, report) => {
    const { errorService, server, shown } = await setUp("darwin");
    await server.showNotification({ title: "Hi", ctaUrl, iconUrl });
    // toEqual passes over undefined properties, so the missing body and icon need no mention. Both
    // cases still show the notification: the first icon gets the 404 of the fake fetch, the second
    // is refused before any fetch.
    expect(shown.map(({ options }) => options)).toEqual([{ title: "Hi" }]);
    expect(errorService.messages).toEqual([report]);
  });

  it.each(["darwin", "win32"] as const)(
    "on %s stay for another team, go with their user, and are not shown for the page that the user left behind",
    async (platform) => {
      const { browsingSession, page, server, setBadgeCount, shown, withdrawn } = await setUp(platform);
      browsingSession.signIn({ userId: "A", brandId: "one" });
      await server.showNotification({ title: "Early", ctaUrl });
      // The same user with another brand: the session changes, but nobody has left, so nothing is
      // withdrawn.
      browsingSession.signIn({ userId: "A", brandId: "two" });
      expect(withdrawn).toHaveLength(0);

      browsingSession.signOut();
      expect(withdrawn).toHaveLength(1);
      // The server is muted from the sign-out until the page navigates, so this call resolves
      // without showing anything.
      await server.showNotification({ title: "Late", ctaUrl });
      server.setUnreadNotificationCount({ count: 3 });
      // The last call is still the reset to 0 that came with the sign-out; the count of 3 was
      // dropped.
      expect(setBadgeCount).toHaveBeenLastCalledWith(0);

      page.emit("did-navigate");
      await server.showNotification({ title: "Next", ctaUrl });
      // These are "Early" and "Next"; "Late" was dropped and is not shown afterwards either.
      expect(shown).toHaveLength(2);
      // Searched as text because the title is an option of its own on macOS and part of the
      // toast's XML on Windows.
      expect(JSON.stringify(shown[1]?.options)).toContain("Next");
    },
  );

  it("on macOS are dropped when their user leaves while the icon is fetched", async () => {
    const { browsingSession, server, shown } = await setUp("darwin");
    browsingSession.signIn({ userId: "A", brandId: "one" });
    // Not awaited, so the next line changes the user while the icon is still being fetched. The
    // mute check has already passed by then, and only the withdrawal count can stop the
    // notification.
    const call = server.showNotification({ title: "Hi", ctaUrl, iconUrl: "https://media.pelko.example/a" });
    browsingSession.signIn({ userId: "B", brandId: "one" });
    await call;
    expect(shown).toEqual([]);
  });

  it("on macOS warn when thirty are left unanswered", async () => {
    const { errorService, server, shown } = await setUp("darwin");
    const show = () => server.showNotification({ title: "Hi", ctaUrl });
    for (let count = 0; count < 29; count++) await show();
    // A click and a close for the same notification must free one place, not two. 29 shown less
    // one leaves 28, the next makes 29 without a warning, and the one after that reaches 30.
    shown[0]?.events.emit("click");
    shown[0]?.events.emit("close");
    await show();
    expect(errorService.messages).toEqual([]);
    await show();
    expect(errorService.messages).toEqual(["Too many notification cached"]);
  });

  it("on macOS give way to newer ones, oldest first", async () => {
    const { browsingSession, server, shown, withdrawn } = await setUp("darwin");
    browsingSession.signIn({ userId: "A", brandId: "one" });
    const show = (count: number) => server.showNotification({ title: String(count), ctaUrl });
    // Numbers 0 to 30 make 31, so number 0 drops out of the cache of 30. The click frees number
    // 15, and number 31 takes its place.
    for (let count = 0; count < 31; count++) await show(count);
    shown[15]?.events.emit("click");
    await show(31);
    browsingSession.signOut();
    const unanswered = shown.map(({ options }) => options).toSpliced(15, 1);
    // Signing out closes what the cache holds, which is 1 to 14 and 16 to 31. Number 0 was shown
    // but is no longer held, hence the slice.
    expect(withdrawn).toEqual(unanswered.slice(1));
  });

  it("on Windows escape their texts, and follow only a link that leads into the service", async () => {
    const { analyticsService, crossTabHostTabManager, deeplinkEventSource, errorService, server, shown } =
      await setUp("win32");
    const analyticsEventProperties = { notificationId: "n", notificationType: "COMMENT" };
    await server.showNotification({ title: "</text> & co", ctaUrl, analyticsEventProperties });
    const xml = String(shown[0]?.options.toastXml);
    // The title's own closing tag must arrive as text, and a missing body as an empty element.
    expect(xml).toMatch(/>&lt;&#x2F;text&gt; &amp; co<\/text>\s*<text><\/text>/);

    // Reads the link back out of the XML. The rest of it is percent-encoded, so the slashes are
    // the only escapes to undo.
    const launchLink = String(/launch="(.*?)"/.exec(xml)?.[1]).replaceAll("&#x2F;", "/");
    // In order: no request, a request that is not valid JSON, a request whose target is on another
    // host, and the link of the toast itself. Only the last may be followed.
    for (const link of [
      "pelko://notification",
      "pelko://notification?request={",
      launchLink.replace("www.pelko", "other"),
      launchLink,
    ])
      deeplinkEventSource.handleDeeplink(() => {}, new URL(link));
    // Polled because the link's handler starts the click without waiting for it, so the event is
    // tracked some time after the loop.
    await expect.poll(() => analyticsService.propertiesOf("notification_center_clicked")).toHaveLength(1);
    expect(crossTabHostTabManager.openDeeplink.mock.calls).toMatchObject([
      [{ route: { url: ctaUrl }, forceFocusWithSetWindowOnTop: true }],
    ]);
    // One report for each of the three links that were turned down.
    expect(errorService.reports).toHaveLength(3);
  });
});
