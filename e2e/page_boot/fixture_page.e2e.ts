/*
 * Builds one fixture page, serves it through local routes of the service, and checks in a browser
 * how a page starts and how it loads its lazy chunks. The start tests steer the page through its
 * query: locale, forced failure, bootstrap fields and the host's callback. The chunk tests count
 * the requests that loadChunk causes, abort some of them, and check when files are asked for
 * singly and when in a batch. The routes are registered before the first test and disposed after
 * the last.
 */
import { join } from "node:path";
import { expect, type Page } from "@playwright/test";
import { Disposables } from "#base/disposables.ts";
import { localPageRoutes } from "#dev/service/routes/local_pages.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { watchProblems } from "#e2e/page_problems.ts";
import { OUT } from "../../scripts/build/common.ts";
import { fakeBase } from "../../scripts/build/pages/default_bootstraps.ts";
import { buildFixturePage, CHUNK_COUNT } from "./fixture/build_fixture_page.ts";
import { test } from "./served_page.ts";

// One worker runs them all, so that the page is built once.
test.describe.configure({ mode: "default" });

const folder = join(OUT, "page_boot_fixture");
const routes = new Disposables();

test.beforeAll(async ({ service }) => {
  await buildFixturePage(folder);
  for (const [pattern, handler] of Object.entries(localPageRoutes(folder)))
    routes.add(service.route(pattern, handler));
});
// The service belongs to the worker and can outlive this file, so its routes have to be taken back
// here.
test.afterAll(() => routes.dispose());

async function open(page: Page, file: string, query: Record<string, string> = {}): Promise<void> {
  await page.goto(`${BASE_URL}/local/fixture/${file}?${new URLSearchParams(query)}`);
}

async function start(page: Page, file: string): Promise<void> {
  await open(page, file);
  // The text shows that the page has rendered. Tests that begin to watch requests after this call
  // therefore do not count the scripts that started the page.
  await expect(page.getByText("Left in English")).toBeVisible();
}

test.describe("page start", () => {
  // The given fields replace those of the fake base, and the result travels as JSON in a single
  // query parameter.
  const withBase = (fields: object) => ({ baseBootstrap: JSON.stringify({ ...fakeBase(true), ...fields }) });

  /** Plays the host of a page, and answers with the arguments of the first call that it gets. */
  async function callOfHost(page: Page, callback: string, query: Record<string, string>): Promise<unknown> {
    // An init script runs before the page's own scripts, so the callback is in place by the time
    // the page looks for it.
    await page.addInitScript((name) => {
      const { promise, resolve } = Promise.withResolvers();
      // The arguments have to be serialised on their way to the test. An error is reduced to its
      // message and a plain object to its key names, so { app, headers } arrives as ["app",
      // "headers"]; other values go through as they are.
      const describe = (value: unknown) =>
        value instanceof Error ? value.message : value?.constructor === Object ? Object.keys(value) : value;
      Object.assign(globalThis, {
        hostCall: promise,
        // A promise settles once, so later calls change nothing.
        [name]: (...args: unknown[]) => resolve(args.map(describe)),
      });
    }, callback);
    await open(page, "index.page.html", query);
    // The string is evaluated as an expression in the page, and evaluate waits for the promise
    // that it yields.
    return page.evaluate("hostCall");
  }

  // A list given to toHaveText needs exactly as many paragraphs, in this order. Polish tells 3
  // (karty) from 5 (kart), and the unknown xx-XX ends up with English texts.
  for (const [locale, texts] of Object.entries({
    "pl-PL": ["Przenieś 3 karty do nowego okna", "Przenieś 5 kart do nowego okna", "Left in English"],
    "xx-XX": ["Move Tabs to New Window", "Move Tabs to New Window", "Left in English"],
    "en-psaccent": [/^Ṁöṽé Ţåƀš/, /^Ṁöṽé Ţåƀš/, "Ļéƒţ îñ Éñĝļîšĥ"],
  })) {
    test(`shows the texts of ${locale}`, async ({ page }) => {
      await open(page, "index.page.html", { locale });
      await expect(page.getByRole("paragraph")).toHaveText(texts);
    });
  }

  for (const [runtime, advice] of Object.entries({
    A: "Refresh this page to try again.",
    C: "Close Pelko and try again.",
  })) {
    test(`a failed set-up is reported once and advises: ${advice}`, async ({ page }) => {
      const problems = watchProblems(page);
      await open(page, "index.page.html", { fail: "", ...withBase({ I: runtime }) });
      await expect(page.getByRole("heading", { name: "We’re having some problems" })).toBeVisible();
      await expect(page.getByText(`We can’t open Pelko right now. ${advice}`)).toBeVisible();
      // The list must have exactly one entry, so a second report of the same failure would fail
      // the test.
      expect(problems).toEqual([expect.stringContaining("The set-up broke")]);
    });
  }

  test("the start error is a styled dialog that cannot be dismissed or left", async ({ page }) => {
    // The clock is installed before the page loads, so that the page's timers are under the test's
    // control.
    await page.clock.install();
    await open(page, "index.page.html", { fail: "" });
    const dialog = page.getByRole("dialog", { name: "We’re having some problems" });
    await expect(dialog).toBeFocused();
    await expect(dialog).toHaveCSS("border-radius", "24px");

    // As on a busy page, where a key comes before any timer.
    await page.clock.pauseAt(Date.now() + 600_000);
    await page.keyboard.press("Escape");
    await page.mouse.click(5, 5);
    await page.keyboard.press("Tab");
    // Only now does a second of timers run, and the focus must be in the dialog after them as
    // well.
    await page.clock.runFor(1000);
    await expect(dialog).toBeFocused();
    await expect(page.getByRole("button")).toHaveCount(0);
  });

  test("an unreadable bootstrap in the address renders nothing", async ({ page }) => {
    const problems = watchProblems(page);
    await open(page, "index.page.html", { pageBootstrap: "{" });
    // A lone brace is not valid JSON, so the parse error is the one problem expected.
    await expect.poll(() => problems).toEqual([expect.stringContaining("JSON")]);
    await expect(page.locator("#root > *")).toHaveCount(0);
  });

  const APP = "__app_callback__";
  const SERVER = "__app_server_page_callback__";
  // In the fourth row the host offers only the server callback. The error about the absent app
  // callback is then what that callback receives.
  for (const [mode, callback, query, expected] of [
    ["CLIENT_HYDRATE", APP, {}, [null]],
    ["SERVER_FULL", APP, {}, [null, expect.stringContaining("<p>Left in English</p>"), []]],
    ["SERVER_FULL", APP, { fail: "" }, ["The set-up broke"]],
    ["SERVER_FULL", SERVER, {}, ["window['__app_callback__'] is not a function"]],
    [
      "SERVER_FULL_AS_STREAM",
      SERVER,
      {},
      [undefined, ["app", "renderToPipeableStream", "ssrBreakpoint", "headers"]],
    ],
  ] as const) {
    test(`${mode} calls ${callback} ${JSON.stringify(query)}`, async ({ page }) => {
      expect(await callOfHost(page, callback, { ...query, "bootstrap.base.G": mode })).toEqual(expected);
    });
  }

  test("prefetches the assets of the bootstrap", async ({ page }) => {
    await open(page, "index.page.html", withBase({ U: [{ A: "a.js" }, { A: "b.js", C: "sha512-b" }] }));
    // The first asset has no C, so its link must carry no integrity attribute at all.
    await expect(page.locator('link[rel=prefetch][href="a.js"]:not([integrity])')).toBeAttached();
    await expect(page.locator('link[rel=prefetch][href="b.js"][integrity="sha512-b"]')).toBeAttached();
  });
});

test.describe("lazy chunks", () => {
  const ALL = Array.from({ length: CHUNK_COUNT }, (_, index) => index);

  /** The requests that the page makes from now on, as lists of file names. */
  function watchRequests(page: Page, extension: string): string[][] {
    // The caller gets this array at once and it goes on filling. An address that ends in
    // "/a.js+b.js" is added as ["a.js", "b.js"], and a single file as a list of one.
    const requests: string[][] = [];
    page.on("request", (request) => {
      if (request.url().endsWith(extension)) requests.push(request.url().replace(/.*\//, "").split("+"));
    });
    return requests;
  }

  async function loadAll(page: Page): Promise<void> {
    // All chunks are asked for at the same time. Promise.all keeps the order of its input, so the
    // result equals ALL only if each call yields its own index.
    expect(await page.evaluate((all) => Promise.all(all.map(loadChunk)), ALL)).toEqual(ALL);
    // The custom property comes from the chunk's style sheet, so this shows that the sheet was
    // applied and not merely fetched.
    for (const index of ALL) await expect(page.locator("html")).toHaveCSS(`--chunk-${index}`, "loaded");
  }

  const sizes = (requests: string[][]) => requests.map((files) => files.length);
  // For example, alone(3) is [1, 1, 1]: three requests of one file each.
  const alone = (count: number) => Array<number>(count).fill(1);

  test("a chunk that fails twice loads at the third try, with the style sheet of its direction", async ({
    page,
  }) => {
    await start(page, "index.page.rtl.html");
    const [scripts, sheets] = [watchRequests(page, ".js"), watchRequests(page, ".css")];
    // The first two script requests are aborted and the third gets through, which makes three in
    // all. The style sheet is not asked for again with each try.
    await page.route("**/*.js", (route) => route.abort(), { times: 2 });
    expect(await page.evaluate(() => loadChunk(3))).toBe(3);
    expect(scripts).toHaveLength(3);
    expect(sheets).toEqual([[expect.stringMatching(/\.rtl\.css$/)]]);
  });

  test("the sixth failure is passed on", async ({ page }) => {
    await start(page, "index.page.html");
    const scripts = watchRequests(page, ".js");
    // Without a limit on its uses, this route aborts every try, and the count below shows that
    // there are six.
    await page.route("**/*.js", (route) => route.abort());
    expect(await page.evaluate(() => loadChunk(3).catch((error: Error) => error.name))).toBe(
      "ChunkLoadError",
    );
    expect(scripts).toHaveLength(6);
  });

  test("a style sheet that keeps failing is named in the error, and can be asked for again", async ({
    page,
  }) => {
    await start(page, "index.page.html");
    // Six aborts use up the tries of the first call, so the second call finds the server answering
    // again.
    await page.route("**/*.css", (route) => route.abort(), { times: 6 });
    // The fields are copied into a plain object, because an error's own code would be lost on the
    // way to the test.
    const failure = () => loadChunk(3).catch(({ code, message, name }) => ({ code, message, name }));
    expect(await page.evaluate(failure)).toEqual({
      code: "CSS_CHUNK_LOAD_FAILED",
      message: expect.stringMatching(/^Loading CSS chunk \d+ failed\.\n\(error: https:.+\.ltr\.css\)$/),
      name: "ChunkLoadError",
    });
    await page.evaluate(() => loadChunk(3));
    await expect(page.locator("html")).toHaveCSS("--chunk-3", "loaded");
  });

  test("an integration file batches what follows the first 10 scripts and 15 style sheets", async ({
    page,
  }) => {
    await start(page, "index.page.integration.html");
    const [scripts, sheets] = [watchRequests(page, ".js"), watchRequests(page, ".css")];
    await loadAll(page);
    // 10 single scripts and a batch of 8 make 18, as do 15 single style sheets and a batch of 3.
    expect(sizes(scripts)).toEqual([...alone(10), 8]);
    expect(sizes(sheets)).toEqual([...alone(15), 3]);
  });

  test("a failed batch falls back to single loads", async ({ page }) => {
    await start(page, "index.page.integration.html");
    const scripts = watchRequests(page, ".js");
    await page.route("**/chunk-batch/*", (route) => route.abort());
    await loadAll(page);
    // The batch of 8 is aborted, and its files are then fetched one by one: 10 + 1 + 8 = 19
    // requests. The counter below counts files, not batches.
    expect(sizes(scripts)).toEqual([...alone(10), 8, ...alone(8)]);
    expect(await page.evaluate("batchFailedAssetCount")).toBe(8);
  });

  // The outcome is also the name of the route method that is called once the batch is let go.
  for (const [outcome, singleLoads] of [
    ["continue", 0],
    ["abort", CHUNK_COUNT],
  ] as const) {
    test(`a batch that the server put into the document is waited for (${outcome})`, async ({ page }) => {
      await start(page, "index.page.html");
      const scripts = watchRequests(page, ".js");
      // This first pass on the plain page serves to learn the names of the script files, from
      // which the batch address is put together.
      await loadAll(page);
      const batchUrl = `${BASE_URL}/chunk-batch/${scripts.flat().join("+")}`;

      await page.addInitScript((src) => {
        // The document may have no head yet when this runs. The observer waits for it, adds the
        // script once and stops watching.
        new MutationObserver((_, observer) => {
          if (!document.head) return;
          observer.disconnect();
          const script = Object.assign(document.createElement("script"), { src });
          script.dataset.serverGuided = "pending";
          document.head.append(script);
        }).observe(document, { childList: true, subtree: true });
      }, batchUrl);
      const asked = Promise.withResolvers<void>();
      // The answer is held back until the test resolves the promise, so the batch is still pending
      // when the chunks are asked for.
      await page.route(batchUrl, (route) => asked.promise.then(() => route[outcome]()));
      // The held script would delay the load event, so waiting for that here would never end.
      await page.goto(`${BASE_URL}/local/fixture/index.page.integration.html`, { waitUntil: "commit" });
      await expect(page.getByText("Left in English")).toBeVisible();

      // The watcher still pushes to this same array, so it is emptied in place. That drops the
      // requests of the start, the batch among them.
      scripts.length = 0;
      const sheets = watchRequests(page, ".css");
      // Not awaited yet, since it cannot finish before the batch is released below.
      const loading = loadAll(page);
      // A chunk asks for its style sheet together with its script.
      await expect.poll(() => sheets.flat()).toHaveLength(CHUNK_COUNT);
      asked.resolve();
      await loading;
      // If the batch arrives, no script is asked for singly; if it fails, each chunk's script is.
      expect(sizes(scripts)).toEqual(alone(singleLoads));
    });
  }

  test("files that are stored together for offline use are asked for together", async ({ page }) => {
    await start(page, "index.page.html");
    const scripts = watchRequests(page, ".js");
    await loadAll(page);
    const batch = scripts.flat();

    // The script takes effect with the next navigation, which is why the page is started a second
    // time.
    await page.addInitScript((files) => Object.assign(globalThis, { __offline_batches__: [files] }), batch);
    await start(page, "index.page.html");
    scripts.length = 0;
    await loadAll(page);
    expect(scripts).toEqual([batch]);
  });
});
