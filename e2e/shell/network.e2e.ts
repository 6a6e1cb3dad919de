/*
 * Checks that traffic of pages and of the main process goes through one session: its cookies,
 * request hooks, custom schemes, downloads and logins. A test first sets up routes on `service` or
 * handlers inside the application, then causes a request from a page or with `request`, and
 * compares both ends: what the service received and what the page, the caller or the `heard` list
 * got. Handlers have to be in place before the request that they are meant for. Outages and open
 * dialogs are ended within the test that caused them.
 */
import { mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { pathToFileURL } from "node:url";
import type { Application } from "#dev/driver/application.ts";
import { html, stalledFile } from "#dev/service/http/reply.ts";
import { expect } from "#e2e/fixtures.ts";
import { forget, heard, openPage, SITE, test } from "./fixture_app/driver.ts";

/** The status of a request from the main process, or its error. */
function request(app: Application, url: string) {
  // An error resolves as well, so callers compare either a number such as 401 or a text such as
  // `net::ERR_NAME_NOT_RESOLVED`. With `useSessionCookies` the request sends the session's cookies
  // and stores those of the answer.
  return app.evaluate(
    ({ net }, url) =>
      new Promise((resolve) => {
        net
          .request({ url, useSessionCookies: true })
          .on("response", ({ statusCode }) => resolve(statusCode))
          .on("error", ({ message }) => resolve(message))
          .end();
      }),
    url,
  );
}

test("pages and `net` share cookies, whose changes are announced", async ({ app, service }) => {
  // The answer sets whatever cookie the address asks for: `/set?to=b=2;HttpOnly` gives
  // `b=2;HttpOnly`, since a parameter is split at its first `=` only.
  service.route("/set", ({ url }) => ({
    ...html(""),
    headers: { "set-cookie": url.searchParams.get("to") ?? "" },
  }));
  const page = await openPage(app);
  await page.evaluate(() => cookieStore.set("a", "1"));
  await expect.poll(heard(app, "cookie")).toEqual(["cookie a 1 inserted false"]);
  await page.evaluate(() => fetch("/set?to=b=2;HttpOnly").then(() => {}));
  await expect.poll(heard(app, "cookie b")).toEqual(["cookie b 2 inserted false"]);

  await request(app, `${SITE}/set?to=a=3`);
  // The request that changes `a` to 3 still carried the old 1. It also carried `b`, which is
  // HttpOnly and therefore absent from `document.cookie` below.
  expect(service.requests("/set").at(-1)?.cookies).toEqual({ a: "1", b: "2" });
  expect(await page.evaluate(() => document.cookie)).toBe("a=3");
  await app.evaluate(({ session }, url) => session.defaultSession.cookies.remove(url, "b"), SITE);
  // The first two lines were checked above. Overwriting a cookie gives two: the old value removed,
  // then the new one inserted.
  expect((await heard(app, "cookie")()).slice(2)).toEqual([
    "cookie a 1 overwrite true",
    "cookie a 3 inserted false",
    "cookie b 2 expired-overwrite true",
  ]);

  await request(app, "https://other.example/elsewhere");
  // The cookies belong to the host of `SITE`, so another host gets none.
  expect(service.requests("/elsewhere")[0]?.cookies).toEqual({});
  expect(await request(app, "https://nowhere.test/")).toBe("net::ERR_NAME_NOT_RESOLVED");
  expect(await app.evaluate(async (_, url) => (await fetch(url)).status, SITE), "Node's own client").toBe(
    200,
  );
});

test("request hooks cancel requests and change headers", async ({ app, service }) => {
  await app.evaluate(({ session: { defaultSession } }) => {
    defaultSession.setUserAgent("Fixture/1");
    // Every request passes here: one whose address contains `blocked` is cancelled, and the others
    // go on with one more header.
    defaultSession.webRequest.onBeforeSendHeaders(({ url, requestHeaders }, answer) =>
      answer({ cancel: url.includes("blocked"), requestHeaders: { ...requestHeaders, "x-added": "yes" } }),
    );
    // The policy forbids the page's script, so the title stays `still` instead of becoming `ran`.
    defaultSession.webRequest.onHeadersReceived(({ responseHeaders }, answer) =>
      answer({ responseHeaders: { ...responseHeaders, "content-security-policy": ["script-src 'none'"] } }),
    );
  });
  service.route("/scripted", () => html("<title>still</title><script>document.title = 'ran'</script>"));
  const page = await openPage(app, `${SITE}/scripted`);
  expect(await page.title()).toBe("still");
  expect(service.requests("/scripted")[0]?.headers).toMatchObject({
    "x-added": "yes",
    "user-agent": "Fixture/1",
  });
  await expect(page.evaluate(() => fetch("/blocked"))).rejects.toThrow("Failed to fetch");
  // The hook sees file addresses too: the load fails as blocked, not as a missing file.
  await expect(app.evaluate(() => fixtureApp.contents.loadFile("blocked.html"))).rejects.toThrow(
    "ERR_BLOCKED_BY_CLIENT",
  );
});

test("custom schemes answer remote and local pages", async ({ app }) => {
  await app.evaluate(({ protocol }) =>
    protocol.handle("fixture", async (request) => {
      // Read by name because the type `Request` does not declare this property.
      const origin = Reflect.get(request, "initiatorOrigin");
      return new Response(`${request.url} ${origin} ${await request.text()}`, {
        status: 201,
        headers: { "x-id": "7" },
      });
    }),
  );
  const remote = await openPage(app);
  const posted = await remote.evaluate(async () => {
    const response = await fetch("fixture://app", {
      method: "POST",
      body: "sent",
      headers: { authorization: "me" },
    });
    return [response.status, response.headers.get("x-id"), await response.text()];
  });
  expect(posted).toEqual([201, "7", `fixture://app/ ${SITE} sent`]);

  const path = join(app.folders.temp, "local.html");
  // The page's own policy allows connections to this scheme alone, so the request below also shows
  // that `fixture:` is matched as a source.
  writeFileSync(path, `<meta http-equiv="Content-Security-Policy" content="connect-src fixture:">`);
  const local = await openPage(app, pathToFileURL(path).href);
  const answer = await local.evaluate(() => {
    // A synchronous request stops the page until the main process has answered.
    const blocking = new XMLHttpRequest();
    blocking.open("GET", "fixture://app/x", false);
    blocking.send();
    return blocking.responseText;
  });
  expect(answer).toBe("fixture://app/x file:// ");
});

test("a handler gets a blob as one chunk and a stream in pieces, and hears when a stream breaks", async ({
  app,
}) => {
  await app.evaluate(({ protocol }) =>
    protocol.handle("fixture", async ({ body }) => {
      // Lists the size of each chunk in MiB. If the body breaks off, `catch` notes it and gives
      // undefined, which becomes an empty list in the answer.
      const sizes = await Array.fromAsync(body ?? [], ({ length }) => length / 2 ** 20).catch(() =>
        fixtureApp.note("broken"),
      );
      return Response.json(sizes ?? []);
    }),
  );
  const outcomes = await (await openPage(app)).evaluate(async () => {
    const bytes = new Uint8Array(2.5 * 2 ** 20);
    const post = (body: BodyInit) => {
      // `fetch` refuses a stream as a body unless `duplex` is `half`.
      const init = { method: "POST", body, duplex: "half" };
      return fetch("fixture://app", init).then(
        (response) => response.json(),
        ({ name }) => name,
      );
    };
    // The whole 2.5 MiB are queued at the start. With a mark of 0, `pull` runs only when the
    // reader asks for more, so the stream closes or breaks after the bytes were taken.
    const streamOf = (end: "close" | "error") =>
      new ReadableStream(
        { start: (source) => source.enqueue(bytes), pull: (source) => source[end]() },
        { highWaterMark: 0 },
      );
    return [await post(new Blob([bytes])), await post(streamOf("close")), await post(streamOf("error"))];
  });
  // The blob comes as one piece of 2.5 MiB, the stream as 1, 1 and 0.5. The broken one fails in
  // the page as well as in the handler.
  expect(outcomes).toEqual([[2.5], [1, 1, 0.5], "TypeError"]);
  await expect.poll(heard(app)).toContain("broken");
});

test("a policy that is added to responses holds for a local page too", async ({ app }) => {
  await app.evaluate(({ session }) =>
    session.defaultSession.webRequest.onHeadersReceived(({ responseHeaders }, answer) =>
      answer({ responseHeaders: { ...responseHeaders, "content-security-policy": "script-src 'none'" } }),
    ),
  );
  const path = join(app.folders.temp, "local.html");
  writeFileSync(path, "<title>Kept</title><script>document.title = 'Changed'</script>");
  // A file brings no headers of its own, so only the added policy can have stopped the script.
  await expect(await openPage(app, pathToFileURL(path).href)).toHaveTitle("Kept");
});

test("the save dialog of a moved page belongs to its first window, unless it is given another", async ({
  app,
}) => {
  await openPage(app);
  const [first, second] = await app.evaluate(({ BaseWindow }, url) => {
    const window = new BaseWindow();
    // Adding the view to another window takes it out of the first, while `fixtureApp.window` goes
    // on naming the first.
    window.contentView.addChildView(fixtureApp.view);
    fixtureApp.contents.downloadURL(url);
    return [fixtureApp.window.id, window.id];
  }, SITE);
  // A null path cancels the dialog, so no file is written.
  expect((await app.answerDialog({ path: null })).windowId).toBe(first);
  await app.evaluate(({ BaseWindow, session }, url) => {
    const options = { title: "Save", window: BaseWindow.getFocusedWindow() };
    session.defaultSession.once("will-download", (_event, item) => item.setSaveDialogOptions(options));
    fixtureApp.contents.downloadURL(url);
  }, SITE);
  expect((await app.answerDialog({ path: null })).windowId).toBe(second);
});

test("downloads are saved where the application or the user says", async ({ app, service }) => {
  // The header turns the answer into a download, even when a page navigates to it.
  service.route("/report", () => ({
    ...html("figures"),
    headers: { "content-disposition": 'attachment; filename="a b.txt"' },
  }));
  const page = await openPage(app);
  const [chosen, asked] = [
    join(app.folders.downloads, "chosen.txt"),
    join(app.folders.downloads, "asked.txt"),
  ];
  await app.evaluate(
    ({ session }, [path = "", url = ""]) => {
      session.defaultSession.on("will-download", (_event, item) =>
        item.on("done", (_event, state) => fixtureApp.note("done", item.getFilename(), state)),
      );
      // Only the first download gets its path here and needs no dialog. The listener above stays
      // for all three.
      session.defaultSession.once("will-download", (_event, item) => item.setSavePath(path));
      fixtureApp.contents.downloadURL(url);
    },
    [chosen, `${SITE}/report`],
  );
  await expect.poll(heard(app, "done")).toHaveLength(1);

  for (const path of [asked, null]) {
    await page.evaluate(() => location.assign("/report"));
    await app.answerDialog({ path });
    // The count includes the download to `chosen`: 2 after the one that was saved, 3 after the
    // cancelled one.
    await expect.poll(heard(app, "done")).toHaveLength(path ? 2 : 3);
  }
  // The name stays the one from the server, whatever path the file was saved to.
  expect(await heard(app, "done")()).toEqual(
    ["completed", "completed", "cancelled"].map((state) => `done a b.txt ${state}`),
  );
  expect([chosen, asked].map((path) => readFileSync(path, "utf8"))).toEqual(["figures", "figures"]);
});

test("a download that breaks off is never done until it is cancelled, and leaves a file until then beside an old one", async ({
  app,
  service,
}) => {
  service.route("/report", () => stalledFile("report.txt"));
  const page = await openPage(app);
  const { downloads } = app.folders;
  const path = join(downloads, "report.txt");
  // The listener below reads this folder as soon as a download begins, so it has to exist by then.
  mkdirSync(downloads, { recursive: true });
  await app.evaluate(({ session }, path) => {
    const folder = process.getBuiltinModule("path").dirname(path);
    // Notes the state with the number of files in the folder, which shows when the unfinished file
    // comes and goes.
    const noteState = (state: string) =>
      fixtureApp.note("download", state, process.getBuiltinModule("fs").readdirSync(folder).length);
    session.defaultSession.on("will-download", (_event, item) => {
      noteState(item.getState());
      item.setSavePath(path);
      item.on("updated", (_event, state) => {
        // How many progress updates come is not certain, so they are left out of the exact list
        // below.
        if (state === "progressing") return;
        noteState(state);
        // Cancels only after the listener has returned. `done` follows from this, not from the
        // interruption.
        setImmediate(() => item.cancel());
      });
      item.on("done", (_event, state) => noteState(state));
    });
  }, path);
  // Each round gives the number of old files and a way to start: from the main process, then from
  // the page.
  for (const [oldFiles, start] of [
    [0, () => app.evaluate((_, url) => fixtureApp.contents.downloadURL(url), `${SITE}/report`)],
    [1, () => page.evaluate(() => location.assign("/report"))],
  ] as const) {
    if (oldFiles) writeFileSync(path, "old");
    await start();
    // The outage must not come before the download has begun.
    await expect.poll(heard(app, "download")).toHaveLength(1);
    service.setOutage(true);
    // With one old file: `progressing 1`, `interrupted 2` while the partial file lies beside it,
    // `cancelled 1`.
    const states = [`progressing ${oldFiles}`, `interrupted ${oldFiles + 1}`, `cancelled ${oldFiles}`];
    await expect.poll(heard(app, "download")).toEqual(states.map((state) => `download ${state}`));
    service.setOutage(false);
    await forget(app);
  }
  expect(readFileSync(path, "utf8")).toBe("old");
});

test("a login answers the server's challenge, for pages and for `net`", async ({ app, service }) => {
  service.route("/private", ({ headers }) =>
    headers.authorization === `Basic ${btoa("me:word")}`
      ? html("in")
      : { ...html("out"), status: 401, headers: { "www-authenticate": 'Basic realm="x"' } },
  );
  // Nobody answers the challenge yet, so the 401 itself comes through.
  expect(await request(app, `${SITE}/private`)).toBe(401);
  await app.evaluate(({ app }) => {
    app.on("login", (event, _contents, _details, _challenge, answer) => {
      // Without this, Electron cancels the login and does not wait for `answer`.
      event.preventDefault();
      answer("me", "word");
    });
  });
  await expect((await openPage(app, `${SITE}/private`)).locator("body")).toHaveText("in");
  expect(await request(app, `${SITE}/private`)).toBe(200);
});
