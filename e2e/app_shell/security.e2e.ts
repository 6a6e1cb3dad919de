import { html } from "#dev/service/http/reply.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { describeOnEachPlatform, expectFrontTab, homePage } from "./desktop.ts";

const FOR_THE_BROWSER = [
  "https://www.pelko.example.evil.example/design/DSpringDeck/edit",
  "https://evilpelko.example/design/DSpringDeck/edit",
  "https://www.pelko.example@evil.example/design/DSpringDeck/edit",
  "https://evil.example/#www.pelko.example/design/",
  "https://www.pelko.example:8443/design/DSpringDeck/edit",
  "http://www.pelko.example/design/DSpringDeck/edit",
  "mailto:someone@evil.example",
];
const FOR_NOBODY = [
  "javascript:void('evil')",
  "file:///etc/evil",
  "evil-app://run",
  "smb://evil.example/share",
  "data:text/html,evil",
];
const HOSTILE = [...FOR_NOBODY, ...FOR_THE_BROWSER];

/** Each runs in the page. */
const WAYS_OUT = {
  links(href: string) {
    const link = Object.assign(document.createElement("a"), { href, target: "_blank" });
    document.body.appendChild(link).click();
  },
  navigations: (href: string) => location.assign(href),
  "new windows": (href: string) => void window.open(href, "", "width=400"),
};

describeOnEachPlatform((platform) => {
  for (const [name, leave] of Object.entries(WAYS_OUT)) {
    test(`hostile ${name} load in no tab, and only safe schemes reach the browser`, async ({
      app,
      service,
    }) => {
      const home = await homePage(app);
      for (const url of HOSTILE) {
        await home.evaluate(leave, url);
        if (FOR_THE_BROWSER.includes(url))
          await app.waitFor((state) => state.openedExternally.includes(url), url);
      }

      const { contents, openedExternally } = await app.state();
      expect(openedExternally).toEqual(FOR_THE_BROWSER);
      expect(contents.filter(({ url }) => /evil|design|about:/.test(url.split("?")[0] ?? ""))).toEqual([]);
      expect(service.requests("GET /design/*")).toEqual([]);
      await expectFrontTab(app, "/");
    });
  }

  test("hostile deep links open nothing", async ({ app, service }) => {
    await homePage(app);
    const paths = [
      "@evil.example/design/DSpringDeck/edit",
      "//evil.example/design/DSpringDeck/edit",
      ".evil.example/design/DSpringDeck/edit",
    ];
    for (const path of paths) await app.openLink(`pelko://url${path}`);
    await app.openLink("pelko://url/design/DNightSky01/edit");

    await expectFrontTab(app, "/design/DNightSky01/edit");
    expect(service.requests("GET /*").filter(({ url }) => /evil|DSpringDeck\/edit/.test(url.href))).toEqual(
      [],
    );
    expect((await app.state()).openedExternally).toEqual([]);
  });

  test("an outside page gets no permission and the policy header; plain http is cancelled", async ({
    app,
    service,
  }) => {
    const home = await homePage(app);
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
    expect(await home.evaluate(askForCamera)).toBe("granted");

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

test("a new window for a short link opens its target as a tab, and a failed look-up opens nothing", async ({
  app,
}) => {
  const home = await homePage(app);
  await home.evaluate(WAYS_OUT["new windows"], "https://link.pelko.example/unknown");
  await home.evaluate(WAYS_OUT["new windows"], "https://link.pelko.example/launch");
  await expectFrontTab(app, "/design/DSpringDeck/edit");
  expect((await app.state()).openedExternally).toEqual([]);
});

test("a text field has a context menu", async ({ app }) => {
  await homePage(app);
  await app.openLink("pelko://url/design/DSpringDeck/edit");
  const editor = await app.page("/design/DSpringDeck/edit");
  await editor.getByRole("textbox", { name: "Headline" }).click({ button: "right" });
  expect((await app.menu("popup")).map(({ role, label }) => role ?? label)).toEqual(
    expect.arrayContaining(["Emoji", "paste", "selectall"]),
  );
});
