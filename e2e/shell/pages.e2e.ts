/*
 * Follows a page through its life: loading, navigating, talking to the main process, opening
 * windows, objecting to being left, crashing and closing. A test opens it with `openPage`, acts
 * either as the page through `page.evaluate` or as the application through `app.evaluate`, and
 * compares the lines in `heard` with the addresses that reached `service`. Since
 * `fixtureApp.contents` is the view opened last, code in the application needs no handle to the
 * page. Lines of the opening are in the list as well, so exact comparisons take a prefix or call
 * `forget` first.
 */
import { pathToFileURL } from "node:url";
import { html } from "#dev/service/http/reply.ts";
import { expect } from "#e2e/fixtures.ts";
import { forget, heard, openPage, SITE, test } from "./fixture_app/driver.ts";

/**
 * What the preload exposes, as the pages see it. It exists only inside functions that run in a
 * page.
 */
declare const fixture: { connect(token: string): void; requireModule(id: string): void };

test("a page reaches the main process through the preload, and neither its world nor Node", async ({
  app,
}) => {
  const page = await openPage(app);
  expect(
    await page.evaluate(() =>
      ["preloadSecret", "require", "process", "module"].filter((name) => name in window),
    ),
  ).toEqual([]);
  // The preload's own `require` does not reach this module either, and its error passes through to
  // the page.
  await expect(page.evaluate(() => fixture.requireModule("node:fs"))).rejects.toThrow("module not found");

  // Values that JSON would lose or change: undefined, bytes, NaN and a date. They survive only if
  // each stage of the way clones them.
  const sent = {
    text: "é",
    nothing: undefined,
    bytes: new Uint8Array([0, 255]),
    list: [Number.NaN, new Date(5)],
  };
  const echoed = await page.evaluate(async (message) => {
    fixture.connect("token");
    // Listening after `connect` is soon enough, since a posted message is delivered in a later
    // task.
    const {
      ports: [port],
    } = await new Promise<MessageEvent>((resolve) => addEventListener("message", resolve));
    port?.postMessage(message);
    // Setting `onmessage` starts the port. An echo that came earlier would wait in its queue.
    return new Promise(
      (resolve) => port && Object.assign(port, { onmessage: ({ data }: MessageEvent) => resolve(data) }),
    );
  }, sent);
  // The strict comparison also tells a key with undefined from a missing key.
  expect(echoed).toStrictEqual(sent);
});

test("a page whose preload is missing leaves nothing behind", async ({ app }) => {
  await openPage(app);
  const openAnother = app.evaluate(({ WebContentsView }) => {
    new WebContentsView({ webPreferences: { preload: "/missing.cjs" } });
  });
  await expect(openAnother).rejects.toThrow("ENOENT");
  // The one left is that of the page opened above; the failed view adds none.
  expect((await app.state()).contents).toHaveLength(1);
});

test("navigations are announced, and those of the page can be refused", async ({ app, service }) => {
  service.route("/first", () =>
    html(`<title>First</title><link rel=icon href=/a.svg><a href=/second>go</a>`),
  );
  const page = await openPage(app, `${SITE}/first`);
  // `forget` returns the lines that it removes, so this checks the whole load in order and leaves
  // the list empty for what follows.
  expect(await forget(app)).toEqual([
    `did-start-navigation ${SITE}/first false true`,
    `did-navigate ${SITE}/first 200 `,
    "page-title-updated First true",
    `page-favicon-updated ${SITE}/a.svg`,
  ]);

  // `once` refuses the next navigation only, so the click on the link can go through.
  await app.evaluate(() => void fixtureApp.contents.once("will-navigate", (event) => event.preventDefault()));
  await page.evaluate(() => location.assign("/refused"));
  // The refusal has to be used up before the click, or it would hit `/second`.
  await expect.poll(heard(app, "will-navigate")).toHaveLength(1);
  await page.getByRole("link").click();
  await page.waitForURL("**/second");
  // Adds an entry to the history without a `will-navigate`. The `mailto:` address does the
  // reverse: it is announced but leaves no entry.
  await page.evaluate(() => history.pushState(null, "", "/third"));
  await page.evaluate(() => location.assign("mailto:a@b.example"));
  await expect
    .poll(heard(app, "will-navigate"))
    .toEqual([
      `will-navigate ${SITE}/refused false true`,
      `will-navigate ${SITE}/second false true`,
      "will-navigate mailto:a@b.example false true",
    ]);
  expect(service.requests("/refused")).toEqual([]);
  expect(
    await app.evaluate(() => fixtureApp.contents.navigationHistory.getAllEntries().map(({ url }) => url)),
  ).toEqual(["first", "second", "third"].map((path) => `${SITE}/${path}`));
});

test("a failed, replaced, restless or abandoned load rejects with its network code, and a repeated one loads", async ({
  app,
  service,
}) => {
  await openPage(app);
  // Turns both outcomes into text, so a load that is meant to fail can be kept in a variable and
  // compared later.
  const load = (url: string) =>
    app.evaluate((_, url) => fixtureApp.contents.loadURL(url).then(() => "loaded", String), url);
  expect(await load("https://nowhere.test/")).toBe(
    "Error: ERR_NAME_NOT_RESOLVED (-105) loading 'https://nowhere.test/'",
  );
  expect(await load(pathToFileURL("/missing.html").href)).toContain("ERR_FILE_NOT_FOUND (-6)");
  service.setOutage(true);
  // Which connection error an outage gives is left open: any code from -100 to -109 will do.
  expect(await load(`${SITE}/down`)).toMatch(/ERR_CONNECTION_\w+ \(-10\d\)/);
  service.setOutage(false);
  // The unknown host, the missing file and the outage: one line for each.
  expect(await heard(app, "did-fail-load")()).toHaveLength(3);

  service.hold("/slow");
  // Not awaited, because `/slow` is held and this load can end only by being replaced.
  const replaced = load(`${SITE}/slow`);
  expect(await load(`${SITE}/quick`)).toBe("loaded");
  expect(await replaced).toContain("ERR_ABORTED (-3)");
  // The script leaves for `/quick` before its own page has loaded, which aborts the load that was
  // asked for.
  service.route("/restless", () => html("<script>location.replace('/quick')</script>"));
  expect(await load(`${SITE}/restless`)).toContain("ERR_ABORTED (-3)");
  // The delay keeps the first load open while the second begins. Only the second has to succeed.
  service.delay("/twice", 200);
  const [, repeated] = await Promise.all([load(`${SITE}/twice`), load(`${SITE}/twice`)]);
  expect(repeated).toBe("loaded");
  const abandoned = load(`${SITE}/slow?again`);
  // Waits until the service has the request, so that the close meets a load under way. The query
  // tells it from the earlier one to `/slow`.
  await expect.poll(() => service.requests("/slow").at(-1)?.url.search).toBe("?again");
  await app.evaluate(() => fixtureApp.contents.close({ waitForBeforeUnload: true }));
  expect(await abandoned).toContain("ERR_FAILED (-2)");
});

test("a page can be loaded in answer to a failure, and a load in answer to a commit", async ({ app }) => {
  // All in one evaluation, so that the new load begins inside the listener and not after a round
  // trip to the test.
  const urls = await app.evaluate(async (_, site) => {
    const { contents } = fixtureApp.open();
    const events: NodeJS.EventEmitter = contents;
    // Resolves with the address that the contents show once the second load has finished.
    const loadOn = (event: string, url: string) =>
      new Promise((resolve) =>
        events.once(event, () => resolve(contents.loadURL(url).then(() => contents.getURL()))),
      );
    const fallback = loadOn("did-fail-load", `${site}/fallback`);
    void contents.loadURL("https://nowhere.test/");
    const first = await fallback;
    // Registered only after the fallback has loaded, or the commit of the fallback itself would
    // set it off.
    const successor = loadOn("did-navigate", `${site}/successor`);
    void contents.loadURL("https://other.example/_online");
    return [first, await successor];
  }, SITE);
  expect(urls).toEqual([`${SITE}/fallback`, `${SITE}/successor`]);
});

test("a page can object to being left, and be overruled", async ({ app, service }) => {
  service.route("/untouched", () =>
    html("<script>onbeforeunload = (event) => event.preventDefault()</script>"),
  );
  // Nobody has clicked or typed in this page. Browsers usually ignore an objection until then, but
  // here it counts.
  await app.evaluate((_, url) => fixtureApp.open().contents.loadURL(url), `${SITE}/untouched`);
  await forget(app);

  const load = app.evaluate((_, url) => fixtureApp.contents.loadURL(url).catch(String), `${SITE}/refused`);
  expect(await load).toContain("ERR_ABORTED (-3)");
  expect(await forget(app)).toEqual([
    "will-prevent-unload",
    `did-fail-load -3 ERR_ABORTED ${SITE}/refused true`,
  ]);

  // Neither leaving by script nor closing gets past the page, and each attempt is announced once.
  await app.evaluate(() => fixtureApp.contents.executeJavaScript("location.href = '/away'"));
  await app.evaluate(() => fixtureApp.contents.close({ waitForBeforeUnload: true }));
  await expect.poll(heard(app)).toEqual(["will-prevent-unload", "will-prevent-unload"]);
  await app.evaluate(() => {
    // Here `preventDefault` sets aside the page's objection, not the unload, so the close goes
    // ahead.
    fixtureApp.contents.once("will-prevent-unload", (event) => event.preventDefault());
    fixtureApp.contents.close({ waitForBeforeUnload: true });
  });
  await expect.poll(heard(app)).toContain("destroyed");
});

test("only the frame runs a script in a page that still loads, and a message loses its frame with its document", async ({
  app,
  service,
}) => {
  // The image waits for `/slow`, which is held below, so this document commits but does not finish
  // loading.
  service.route("/loading", () => html("<img src=/slow>"));
  const page = await openPage(app);
  await app.evaluate(
    () =>
      void fixtureApp.contents.once("ipc-message", (event) => {
        // Reads `senderFrame` anew at each call: first while the sending document is there, then
        // after another has replaced it.
        const noteSender = () => fixtureApp.note("sender", event.senderFrame?.origin ?? "gone");
        noteSender();
        fixtureApp.contents.once("did-navigate", noteSender);
      }),
  );
  await page.evaluate(() => {
    addEventListener("message", ({ ports }) => ports[0]?.postMessage("hello"));
    fixture.connect("token");
  });
  await expect.poll(heard(app, "sender")).toEqual([`sender ${SITE}`]);

  const release = service.hold("/slow");
  await page.evaluate(() => location.assign("/loading"));
  await expect.poll(heard(app, "sender")).toContain("sender gone");
  await app.evaluate(async () => {
    const { contents, note } = fixtureApp;
    // Not awaited, since it runs only when the page has loaded; waiting here would last until
    // `release`, which comes after this evaluation.
    void contents.executeJavaScript("document.readyState").then((state) => note("ran in contents", state));
    note("ran in frame", await contents.mainFrame.executeJavaScript("location.pathname"));
  });
  // The frame has answered from the new document, while the script given to the contents is still
  // waiting.
  expect(await heard(app, "ran")()).toEqual(["ran in frame /loading"]);
  release();
  await expect.poll(heard(app, "ran")).toContain("ran in contents complete");
});

test("a crash is reported, and a new load revives the page", async ({ app }) => {
  await openPage(app);
  await app.crashPage(SITE);
  await expect.poll(heard(app)).toContain("render-process-gone");
  const title = await app.evaluate(async (_, url) => {
    await fixtureApp.contents.loadURL(url);
    return fixtureApp.contents.executeJavaScript("typeof fixture + innerWidth");
  }, `${SITE}/again`);
  // `object` shows that the preload ran again in the new process, and 600 that the view kept its
  // width.
  expect(title).toBe("object600");
});

test("new windows need the application's leave", async ({ app, service }) => {
  service.route("/links", () => html(`<a href=/linked target=_blank>go</a>`));
  const page = await openPage(app, `${SITE}/links`);
  await app.evaluate(() =>
    fixtureApp.contents.setWindowOpenHandler(({ url, frameName, disposition }) => {
      fixtureApp.note("open", url, disposition);
      // The name of the target decides: one that begins with `pass` gets a window 250 high, and
      // anything else is denied.
      return frameName.startsWith("pass")
        ? { action: "allow", overrideBrowserWindowOptions: { height: 250 } }
        : { action: "deny" };
    }),
  );
  expect(await page.evaluate(() => open("/denied"))).toBeNull();
  await page.getByRole("link").click();
  await expect.poll(heard(app, "open")).toHaveLength(2);
  await page.evaluate(() => void open("/allowed", "pass", "width=300"));

  const popup = await app.page("/allowed");
  // The width of 300 comes from the page's own features, the height of 250 from the handler.
  expect(await popup.evaluate(() => [opener.location.pathname, innerWidth, innerHeight])).toEqual([
    "/links",
    300,
    250,
  ]);
  expect(await heard(app, "open")()).toEqual([
    `open ${SITE}/denied foreground-tab`,
    `open ${SITE}/linked foreground-tab`,
    `open ${SITE}/allowed new-window`,
  ]);
  // A denied link is not even requested.
  expect(service.requests("/linked")).toEqual([]);
  // An empty address with a known name finds the open window without loading anything, so the page
  // can close it.
  await page.evaluate(() => open("", "pass")?.close());
  await app.waitFor(({ windows }) => windows.length === 1);

  await app.evaluate(() => {
    // Added after the first popup has gone, so it hears of the next one only.
    fixtureApp.contents.on("did-create-window", (window) =>
      window.on("ready-to-show", () => fixtureApp.note("ready-to-show")),
    );
  });
  // By another name, since for a moment the browser still finds the window that has just closed.
  await page.evaluate(() => open("", "pass 2", "width=300")?.document.body.append("Written by the opener"));
  await expect.poll(heard(app)).toContain("ready-to-show");
  // The popup was opened without an address and filled by its opener, so it is found by not being
  // on `SITE`.
  await expect((await app.page(({ url }) => !url.includes(SITE))).getByText("Written by")).toBeVisible();

  await app.evaluate(() => fixtureApp.contents.close());
  // The window left is the opener's `BaseWindow`, which stays although its contents are closed.
  await app.waitFor(({ windows }) => windows.length === 1, "the window to end with its opener");
});

test("permissions and screen capture go through the session's handlers", async ({ app }) => {
  const page = await openPage(app);
  // Gives true for a running stream, or the name of the error, so that a refusal can be compared
  // like a success.
  const capture = (method: "getUserMedia" | "getDisplayMedia", video: object = {}) =>
    page.evaluate(
      ({ method, video }) =>
        navigator.mediaDevices[method]({ video }).then(
          ({ active }) => active,
          ({ name }) => name,
        ),
      { method, video },
    );
  expect(await capture("getUserMedia")).toBe(true);
  // Without a handler the screen is refused, while the camera above is granted.
  expect(await capture("getDisplayMedia")).toBe("NotAllowedError");
  await app.evaluate(({ session, desktopCapturer }) =>
    session.defaultSession.setDisplayMediaRequestHandler(async (_request, answer) => {
      answer({ video: (await desktopCapturer.getSources({ types: ["screen"] }))[0] });
    }),
  );
  expect(await capture("getDisplayMedia")).toBe(true);

  await page.evaluate(() => document.body.requestFullscreen());
  // The page's full screen takes the whole window with it.
  await app.waitFor(({ windows }) => windows[0]?.fullScreen);
  await page.evaluate(() => document.exitFullscreen());
  await expect.poll(heard(app)).toContain("leave-html-full-screen");

  // Refuses `media` and grants everything else. The camera falls under that name; the capture of
  // the screen does not, whether asked for by `getDisplayMedia` or by the `desktop` source of
  // `getUserMedia`.
  await app.evaluate(({ session }) =>
    session.defaultSession.setPermissionRequestHandler((_page, name, answer) => answer(name !== "media")),
  );
  expect(await capture("getUserMedia")).toBe("NotAllowedError");
  expect(await capture("getDisplayMedia")).toBe(true);
  expect(await capture("getUserMedia", { mandatory: { chromeMediaSource: "desktop" } })).toBe(true);
});
