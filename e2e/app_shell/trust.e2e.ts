/*
 * Checks how far the app trusts a page by where its document comes from: the service, a local
 * file, a sandboxed reply or an outside site. Outside pages are brought in through redirects,
 * pop-ups and frames, and then ask for permissions, call the host, raise dialogs or refuse to
 * leave. Refusals are mostly paired with the same request from a page that may make it, so that a
 * feature which is simply broken does not pass for a refusal. Some scripts are strings because
 * they share global variables between separate evaluations in the page.
 */
import type { Frame, Page } from "@playwright/test";
import { checkExists } from "#base/preconditions.ts";
import { FUNCTIONAL_CONSENT, signedInCookies } from "#dev/service/cookies.ts";
import { html, redirect } from "#dev/service/http/reply.ts";
import { callHost, openHostChannel } from "#dev/service/page_host.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { homePage, openDesign } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { expectTabs } from "#e2e/workspace.ts";

const OUTSIDE = "https://outside.example/";

/** It takes the port that the preload script gives any page, and keeps all that comes through it. */
const EAVESDROPPER = `<script>
  received = [];
  onmessage = ({ ports }) => {
    port = ports[0];
    port.onmessage = ({ data }) => received.push(data);
    document.title = "connected";
  };
  ElectronBridge.requestMessagePort("token");
</script>`;

/**
 * The call is spelled out because the outside page writes to the port directly, without callHost.
 * If it were served, the host would request program.exe, which is checked at the end of the test.
 */
const DOWNLOAD_CALL = {
  "A?": "K",
  a: "1",
  b: "DownloadService",
  c: "startBatchDownload",
  d: "data",
  data: { A: [`${OUTSIDE}program.exe`] },
};
const OBJECT_TO_LEAVING = `addEventListener("beforeunload", (event) => event.preventDefault())`;
const HEALTH_CHECK = { "A?": "O", a: "2" };

/**
 * A refusal is turned into the name of its error, so both outcomes can be compared as text and the
 * evaluation does not throw.
 */
const filmScreen = (page: Page) =>
  page.evaluate(
    (constraints: object) =>
      navigator.mediaDevices.getUserMedia(constraints).then(
        () => "granted",
        ({ name }) => name,
      ),
    { video: { mandatory: { chromeMediaSource: "desktop" } } },
  );

/**
 * The address must have a route before this is called. The frame turns up some time after the
 * element is added, hence the polling; the final check narrows the type from a possible null.
 */
async function embedOutsideFrame(page: Page): Promise<Frame> {
  const url = `${OUTSIDE}embed`;
  await page.evaluate(
    (src) => void document.body.appendChild(Object.assign(document.createElement("iframe"), { src })),
    url,
  );
  await expect.poll(() => page.frame({ url })).not.toBeNull();
  return checkExists(page.frame({ url }));
}

test("only the service and the local pages are trusted", async ({ launch, service }) => {
  test.slow();
  // Batch downloads are enabled, so that a download which does not happen was refused and not
  // merely switched off.
  const app = await launch({ flags: { ENABLE_BATCH_DOWNLOAD: true } });
  const tab = await homePage(app);

  await test.step("the service's own pages cannot film the screen", async () => {
    expect(await filmScreen(tab)).toBe("NotAllowedError");
    expect(await filmScreen(await app.page("desktop_chrome_v2"))).toBe("granted");
  });

  await test.step("a document that the service has sandboxed, such as an upload, gets no permission", async () => {
    const askToNotify = "Notification.requestPermission()";
    // Scripts still run under this policy, but the document loses the service's origin although it
    // has the service's address.
    const policy = { "content-security-policy": "sandbox allow-scripts" };
    service.route(`GET ${BASE_URL}/upload`, () => html("", policy));
    expect(await tab.evaluate(askToNotify)).toBe("granted");
    await tab.goto(`${BASE_URL}/upload`);
    expect(await tab.evaluate(askToNotify)).toBe("denied");
    // The next step opens its channel from a page of the service, so the tab has to return there.
    await tab.goto(`${BASE_URL}/`);
  });

  await test.step("an outside page that a tab is redirected to gets no answer and no event", async () => {
    // The host goes on sending to this channel until another page of the tab announces itself.
    await openHostChannel(tab, "AnalyticsService.connectAnalyticsContext");
    service.route(`GET ${BASE_URL}/away`, () => redirect(OUTSIDE));
    service.route(`GET ${OUTSIDE}`, () => html(EAVESDROPPER));
    await tab.evaluate(() => location.assign("/away"));
    await expect(tab).toHaveTitle("connected");

    // Splitting gives one piece more than there are occurrences: with two broadcasts logged the
    // result is 3, so the wait below is for the third, new one.
    const broadcasts = app.log().split("Broadcasted TRACKING_CONSENT_CHANGED").length;
    await app.setCookies(
      signedInCookies({ consent: FUNCTIONAL_CONSENT }).filter(({ name }) => name === "PTC"),
    );
    await app.waitForLog("Broadcasted TRACKING_CONSENT_CHANGED", broadcasts);

    // Messages keep their order, so what the host has sent arrives before this echo, which goes round the bus.
    await app.evaluate(({ webContents }, url) => {
      const page = webContents.getAllWebContents().find((page) => page.getURL() === url);
      page?.on("ipc-message", (_event, channel, message) => {
        // The echo is put off to a later turn, so whatever other listeners send while handling the
        // same message goes out before it.
        if (message === "last") setImmediate(() => page.send(channel, message));
      });
    }, OUTSIDE);
    for (const message of [DOWNLOAD_CALL, HEALTH_CHECK, "last"])
      await tab.evaluate((message) => Reflect.get(window, "port").postMessage(message), message);
    // One entry means that neither the consent broadcast nor an answer to the two calls came
    // through the port.
    await expect.poll(() => tab.evaluate("received")).toEqual(["last"]);
  });

  await test.step("the tab is served again once it is back at the service", async () => {
    await tab.evaluate((url) => location.assign(url), `${BASE_URL}/`);
    await expect(tab).toHaveTitle("Home");
    // The same tab gets an answer again, so the silence towards the outside page did not come from
    // a dead channel.
    expect(await callHost(tab, "PerformanceService.getLoadId")).toEqual({ A: expect.any(String) });
    expect(service.requests("GET /program.exe")).toEqual([]);
  });
});

test("a pop-up's pass serves no outside page that the pop-up comes to show", async ({ app, service }) => {
  const tab = await homePage(app);
  const { B: name, C: features } = await callHost(tab, "WindowManagementService.requestOpenWindow");
  // The variable is left undeclared on purpose of scope: it becomes a global, which the later
  // evaluations in the page can use.
  const openWithPass = `(popup = open("", "${name}", "${features}")) !== null`;
  const askForCamera = `popup.navigator.mediaDevices.getUserMedia({ video: true }).then(() => "granted", ({ name }) => name)`;
  service.route(`GET ${BASE_URL}/away`, () => redirect(OUTSIDE));
  service.route(`GET ${OUTSIDE}*`, () => html(""));

  await test.step("the service's blank pop-up has the service's permissions", async () => {
    expect(await tab.evaluate(openWithPass)).toBe(true);
    await app.waitFor(({ contents }) => contents.some(({ url }) => url === ""));
    expect(await tab.evaluate(askForCamera)).toBe("granted");
  });

  await tab.evaluate(`popup.location = "${BASE_URL}/away"`);
  const outside = await app.page("outside.example");

  await test.step("the outside page reads the pass in its window's name, and gets no window for it", async () => {
    expect(await outside.evaluate("name")).toBe(name);
    // The page clears its own name first; opening a window by that name would otherwise just
    // return the page itself.
    expect(await outside.evaluate(`name = ""; ${openWithPass}`)).toBe(false);
  });

  await test.step("it gets no permission by blanking the window, which a frame in the opener then scripts", async () => {
    const embed = await embedOutsideFrame(tab);
    // The opener's first frame has the same origin as this page, so the page may leave a reference
    // to its window there. The blank document keeps that origin, and the frame can go on scripting
    // it.
    await outside.evaluate(`opener[0].popup = window; location = "about:blank"`);
    await app.waitFor(({ contents }) => contents.some(({ url }) => url === "about:blank"));
    expect(await embed.evaluate(askForCamera)).toBe("NotAllowedError");
  });

  await test.step("it cannot keep the window open by objecting", async () => {
    await outside.evaluate(OBJECT_TO_LEAVING);
    // Closing the window in the main process gives the page its chance to object, which must not
    // hold it back.
    await app.evaluate(({ BrowserWindow }) =>
      BrowserWindow.getAllWindows()
        .find(({ webContents }) => webContents.getURL() === "about:blank")
        ?.close(),
    );
    await expect.poll(() => outside.isClosed()).toBe(true);
  });
});

test("no outside page can hold the window with one alert after another", async ({ app, service }) => {
  const alertOften = `for (let i = 0; i < 10; i++) alert("Call us")`;
  service.route(`GET ${BASE_URL}/away`, () => redirect(OUTSIDE));
  service.route(`GET ${OUTSIDE}*`, () => html(""));
  const design = await openDesign(app, "DSpringDeck");

  await test.step("embedded, it raises none, while the page around it still can", async () => {
    const embed = await embedOutsideFrame(design);
    await embed.evaluate(alertOften);
    expect(await embed.evaluate(`confirm("Call us?")`)).toBe(false);
    // An alert blocks the page until it is answered, so both run together; awaiting the evaluation
    // first would wait without end.
    await Promise.all([design.evaluate(`alert("Saved")`), app.answerDialog({ button: "OK" })]);
    // The frame's ten alerts and its confirm have left no dialog behind.
    expect((await app.state()).dialogs.map(({ message }) => message)).toEqual(["Saved"]);
  });

  await test.step("in a tab of its own, it can be silenced", async () => {
    await design.evaluate(() => location.assign("/away"));
    await design.waitForURL(OUTSIDE);
    // The first dialog is answered plainly; the second must carry the checkbox, and ticking it
    // silences the page.
    const answerTwice = async () => {
      await app.answerDialog({ button: "OK" });
      const { checkboxLabel } = await app.answerDialog({ button: "OK", isChecked: true });
      expect(checkboxLabel, "the offer to silence the page").not.toBe("");
    };
    await Promise.all([design.evaluate(alertOften), answerTwice()]);
    // One dialog from the step before and two from here make three, so the other eight of the ten
    // alerts were not shown.
    expect((await app.state()).dialogs).toHaveLength(3);
  });
});

test("no embedded page can open dialogs, tabs and other programs without end", async ({ app, service }) => {
  service.route(`GET ${OUTSIDE}*`, () => html(""));
  const design = await openDesign(app, "DSpringDeck");
  const embed = await embedOutsideFrame(design);
  const disposition = encodeURIComponent("attachment; filename=brief.txt");
  // The counter at the end makes the twelve addresses differ, so they cannot be taken for repeats
  // of one.
  const openOften = (url: string) => `for (let i = 0; i < 12; i++) open("${url}" + i)`;
  const countOpened = async () => {
    const { dialogs, openedExternally } = await app.state();
    return [openedExternally.length, dialogs.length];
  };

  await embed.evaluate(openOften("mailto:someone@outside.example?subject="));
  await embed.evaluate(openOften(`${BASE_URL}/design/DNightSky01/edit?`));
  await embed.evaluate(
    openOften(
      `https://export-download.pelko.example/files/brief.txt?response-content-disposition=${disposition}&`,
    ),
  );
  await design.evaluate(openOften(`${BASE_URL}/pricing?`));
  // Of the frame's 36 attempts 10 get through, while the 12 of the page around it all do, even
  // though they come after the frame has used up its share.
  await expect.poll(countOpened).toEqual([10 + 12, 0]);
  await expectTabs(app, "Home, [Spring launch]");
});

test("an outside frame cannot ask to leave without end, nor outlive its tab", async ({ app, service }) => {
  service.route(`GET ${OUTSIDE}embed`, () => html(""));
  // A reply with status 204 leaves the current document in place, so the frame can try to leave
  // again and again.
  service.route(`GET ${OUTSIDE}nothing`, () => ({ ...html(""), status: 204 }));
  const design = await openDesign(app, "DSpringDeck");
  const embed = await embedOutsideFrame(design);

  await embed.evaluate(
    `${OBJECT_TO_LEAVING}; tries = 0; setInterval(() => location.assign("/nothing?" + tries++), 30)`,
  );
  // More than twenty attempts with fewer than twenty dialogs show that attempts do not each raise
  // one.
  await expect.poll(() => embed.evaluate("tries")).toBeGreaterThan(20);
  expect((await app.state()).dialogs.length).toBeLessThan(20);

  await app.press("CommandOrControl+W");
  // The frame still objects when the tab is closed; a single answer must be enough to close it.
  await app.answerDialog({ button: "Continue" });
  await expectTabs(app, "[Home]");
  await expect.poll(() => design.isClosed()).toBe(true);
});
