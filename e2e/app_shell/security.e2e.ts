/*
 * Tries to lead the app away from the service, by navigation, link, new window and deep link, and
 * checks where each address ends up: in a tab, in the browser or nowhere. It also compares the
 * permissions and loading rules of an outside page with those of the home page, and checks how
 * short links and the context menu of a text field are handled. The state of the app adds up over
 * a test, so expected lists grow along with it.
 */
import { html } from "#dev/service/http/reply.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { describeOnEachPlatform, expectFrontTab, homePage } from "#e2e/desktop.ts";
import { expectOpenedInBrowser } from "#e2e/features_page.ts";
import { expect, test } from "#e2e/fixtures.ts";

/**
 * These resemble the service's address but differ in host, user part, fragment, port or scheme. In
 * the third, what stands before the @ is a user name and the host is evil.example.
 */
const FOR_THE_BROWSER = [
  "https://www.pelko.example.evil.example/design/DSpringDeck/edit",
  "https://evilpelko.example/design/DSpringDeck/edit",
  "https://www.pelko.example@evil.example/design/DSpringDeck/edit",
  "https://evil.example/#www.pelko.example/design/",
  "https://www.pelko.example:8443/design/DSpringDeck/edit",
  "http://www.pelko.example/design/DSpringDeck/edit",
  "mailto:someone@evil.example",
];
/**
 * These schemes must reach neither a tab nor the browser.
 */
const FOR_NOBODY = [
  "javascript:void('evil')",
  "file:///etc/evil",
  "evil-app://run",
  "smb://evil.example/share",
  "data:text/html,evil",
];

/** Each runs in the page. Navigations come first: one that follows a refused window to its address is dropped. */
const WAYS_OUT = {
  navigations: (href: string) => location.assign(href),
  links(href: string) {
    const link = Object.assign(document.createElement("a"), { href, target: "_blank" });
    document.body.appendChild(link).click();
  },
  "new windows": (href: string) => void window.open(href, "", "width=400"),
};

describeOnEachPlatform((platform) => {
  test("nothing hostile gets in or out", async ({ app, service }) => {
    test.slow();
    const home = await homePage(app);
    // The app's list of opened addresses is not cleared between the ways out, so this one grows
    // with it: 7 entries after the first way, then 14, then 21.
    const opened: string[] = [];

    for (const [name, leave] of Object.entries(WAYS_OUT)) {
      await test.step(`hostile ${name} load in no tab, and only safe schemes reach the browser`, async () => {
        // They go first, so an address opened by mistake would stand before the expected ones and
        // break the comparison of the lists.
        for (const url of FOR_NOBODY) await home.evaluate(leave, url);
        for (const url of FOR_THE_BROWSER) {
          await home.evaluate(leave, url);
          opened.push(url);
          // Waiting after each address keeps the order fixed and lets one attempt finish before
          // the next begins.
          await app.waitFor(({ openedExternally }) => openedExternally.length >= opened.length, url);
        }

        const { contents, openedExternally } = await app.state();
        expect(openedExternally).toEqual(opened);
        // The query is cut off first, so a page that merely carries a refused address as a
        // parameter does not count.
        expect(contents.filter(({ url }) => /evil|design|about:/.test(url.split("?")[0] ?? ""))).toEqual([]);
        expect(service.requests("GET /design/*")).toEqual([]);
        await expectFrontTab(app, "/");
      });
    }

    await test.step("hostile deep links open nothing", async () => {
      const paths = [
        "@evil.example/design/DSpringDeck/edit",
        "//evil.example/design/DSpringDeck/edit",
        ".evil.example/design/DSpringDeck/edit",
      ];
      for (const path of paths) await app.openLink(`pelko://url${path}`);
      // The good link goes last: once its design is in front, the hostile ones before it have had
      // their turn.
      await app.openLink("pelko://url/design/DNightSky01/edit");

      await expectFrontTab(app, "/design/DNightSky01/edit");
      expect(service.requests("GET /*").filter(({ url }) => /evil|DSpringDeck\/edit/.test(url.href))).toEqual(
        [],
      );
      expect((await app.state()).openedExternally).toEqual(opened);
    });

    await test.step("an outside page gets no permission and the policy header; plain http is cancelled", async () => {
      service.route("GET https://outside.example/", () =>
        html(
          `<script>try { document.title = eval("'evaluated'") } catch { document.title = "refused" }</script>`,
        ),
      );
      await app.evaluate(({ BrowserWindow }) => new BrowserWindow().loadURL("https://outside.example/"));
      const outside = await app.page("outside.example");
      await expect(outside).toHaveTitle("refused");

      const askForCamera = () =>
        navigator.mediaDevices.getUserMedia({ video: true }).then(
          () => "granted",
          ({ name }) => name,
        );
      expect(await outside.evaluate(askForCamera)).toBe("NotAllowedError");
      // The same request succeeds on the home page, so the refusal above is due to the page and
      // not to a missing camera.
      expect(await home.evaluate(askForCamera)).toBe("granted");

      // The event is emitted by hand with one device on offer. Both callbacks write to one array,
      // which shows that the default is prevented before the choice is answered, and that the
      // offered device is not picked.
      const bluetooth = await app.evaluate(({ webContents }) => {
        const answer: string[] = [];
        const event = { preventDefault: () => answer.push("taken over") };
        const choose = (deviceId: string) => answer.push(deviceId);
        const page = webContents.getAllWebContents().find((page) => page.getURL().includes("outside"));
        page?.emit("select-bluetooth-device", event, [{ deviceId: "nearest" }], choose);
        return answer;
      });
      expect(bluetooth, "no device").toEqual(["taken over", ""]);

      const load = (url: string) =>
        app.evaluate(({ BrowserWindow }, url) => new BrowserWindow().loadURL(url), url);
      await expect(load("http://outside.example/")).rejects.toThrow("ERR_BLOCKED_BY_CLIENT");
      await expect(load("file:///etc/hosts")).rejects.toThrow("ERR_BLOCKED_BY_CLIENT");

      const userAgent = service.requests(`GET ${BASE_URL}/`)[0]?.headers["user-agent"];
      expect(userAgent).toMatch(
        new RegExp(`pelkodesktopapp-prod/.* \\(distribution-channel/web\\) \\(${platform}/[\\d.]+\\)$`),
      );
    });
  });
});

test("the hooks of a page", async ({ app, service }) => {
  const home = await homePage(app);
  const openWindow = (url: string) => home.evaluate(WAYS_OUT["new windows"], url);

  await test.step("new windows for a short link share one look-up and open its target as a tab or in the browser", async () => {
    // Look-ups are held until the host has logged five intercepted windows. The three for the same
    // link are thus surely pending together, and must lead to a single request.
    const release = service.hold("/_ajax/shortlink");
    for (const name of ["unknown", "outside", "launch", "launch", "launch"])
      await openWindow(`https://link.pelko.example/${name}`);
    await app.waitForLog("Intercepted window creation", 5);
    release();

    await expectFrontTab(app, "/design/DSpringDeck/edit");
    expect(
      service.requests("/_ajax/shortlink").filter(({ url }) => url.href.endsWith("launch")),
    ).toHaveLength(1);
    // A failed look-up opens nothing.
    await expectOpenedInBrowser(app, "https://elsewhere.example/");
  });

  await test.step("a text field has a context menu", async () => {
    const editor = await app.page("/design/DSpringDeck/edit");
    await editor.getByRole("textbox", { name: "Headline" }).click({ button: "right" });
    // An item with neither role nor label becomes a dash. Two such items in a row would read
    // "paste - -", which the last check rules out.
    const items = (await app.menu("popup")).map(({ role, label }) => role ?? (label || "-"));
    expect(items).toEqual(expect.arrayContaining(["Emoji", "paste", "selectall"]));
    expect(items.join(" ")).not.toContain("- -");
  });
});
