/*
 * Runs a test page in the `bridge` program and checks the message bridge between page and host
 * from both ends. Code in `page.evaluate` runs in the page, where `bridgePage` resolves to its end
 * of the bridge, and code in `app.evaluate` runs in the host, where `pageSlot` holds the window,
 * the calls and the errors. A test first calls `openPage`, which returns once the page is
 * connected, and later reads the pending counts or error lists to see what was left behind.
 */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { pathToFileURL } from "node:url";
import type { Application } from "#dev/driver/application.ts";
import { html } from "#dev/service/http/reply.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { malformedMessages } from "#services/host_rpc/testing/wire_messages.ts";

const ROOT = join(import.meta.dirname, "../..");
const PRELOAD = join(ROOT, "dist/preload/index.cjs");
const PAGE_FOLDER = join(ROOT, "out/bridge_page");
const LOCAL_PAGE = pathToFileURL(join(PAGE_FOLDER, "index.html")).href;
const WEB_PAGE = "https://site.example/page";

test.use({ appOptions: { program: "bridge", signedIn: false } });

async function openPage(app: Application, url = LOCAL_PAGE) {
  const page = await app.page(
    await app.evaluate((_, { url, preload }) => pageSlot.open(url, preload), { url, preload: PRELOAD }),
  );
  // Waiting here means that callers can use the bridge at once. `void` drops the resolved object,
  // which would otherwise have to be sent back as the result.
  await page.evaluate(async () => void (await bridgePage));
  return page;
}

type Page = Awaited<ReturnType<typeof openPage>>;

/**
 * Call this once per page load: the page gathers the tab lists it was sent, and the match below
 * wants exactly one. A reloaded or newly opened page starts again with none.
 */
async function expectCallsBothWays(app: Application, page: Page): Promise<void> {
  expect(await page.evaluate(async () => (await bridgePage).echo({ data: "é" }))).toEqual({ data: "é" });
  await app.evaluate(() =>
    pageSlot.tabBar.refreshTabs({ tabs: [{ id: "t1", label: "Home", isHome: true, isFocused: false }] }),
  );
  expect(await page.evaluate(async () => (await bridgePage).tabLists)).toMatchObject([
    { tabs: [{ id: "t1", isHome: true, isFocused: false }] },
  ]);
}

const pendingInHost = (app: Application) => app.evaluate(() => pageSlot.rpc.rpcClient.pendingCount);

/**
 * Expects nothing to be pending beforehand, as the host's count must come to exactly 2: the
 * channel that the page opened and the menu call that the page does not answer.
 */
async function leaveCallAndChannelPending(app: Application, page: Page): Promise<void> {
  await page.evaluate(async () => (await bridgePage).leaveChannelOpen());
  // The braces matter: returning the promise would make `evaluate` wait for an outcome that comes
  // only when the page goes. `String` turns the rejection into text, so it is handled at once and
  // can be compared later.
  await app.evaluate(() => {
    pageSlot.pendingOutcome = pageSlot.tabBar.openCreateTabMenu().then(() => "answered", String);
  });
  expect(await pendingInHost(app)).toBe(2);
}

const goneError = (reason: string) =>
  `Error: [ExecError:BRIDGE_GONE:GuestTabManagementService:openCreateTabMenu] EXEC_REQUEST failed to be completed by server that has already been ${reason}.`;

for (const [kind, url] of Object.entries({ local: LOCAL_PAGE, web: WEB_PAGE })) {
  test(`a ${kind} page gets one port, over which it calls the host and is called back`, async ({
    app,
    service,
  }) => {
    // The web page carries the same script inline. Its charset is declared first, so that
    // characters beyond ASCII in the script are read as UTF-8.
    service.route(WEB_PAGE, () =>
      html(`<meta charset="utf-8"><script>${readFileSync(join(PAGE_FOLDER, "index.js"), "utf8")}</script>`),
    );
    const page = await openPage(app, url);
    // `openPage` has already used up the one port of this page load.
    await expect(page.evaluate(() => ElectronBridge.requestMessagePort("again"))).rejects.toThrow(
      "Only one connection is allowed per page load.",
    );
    await page.evaluate(() => ElectronBridge.onPageBuildIdentityReady('{"version":"7"}'));

    await expectCallsBothWays(app, page);
    expect(await app.evaluate(() => [pageSlot.buildIdentities, pageSlot.errors.messages])).toEqual([
      ['{"version":"7"}'],
      [],
    ]);
  });
}

test("a page sees exactly what its host offers, and a channel's messages arrive in order", async ({
  app,
}) => {
  const page = await openPage(app);
  expect(await page.evaluate(async () => (await bridgePage).services)).toEqual({
    appHost: {
      serviceName: "AppHostService",
      exit: "exit",
      broadcastRenderComplete: "broadcastRenderComplete",
      reload: "reload",
    },
    echo: { serviceName: "EchoService", echo: "echo", connectEcho: "connectEcho" },
    tabManagement: { serviceName: "TabManagementService", hasOpenDesignTab: "hasOpenDesignTab" },
  });

  const answers = await page.evaluate(async () => {
    const { bridge } = await bridgePage;
    // `catch(String)` turns each refusal into text, as a single rejection would make `Promise.all`
    // drop the other answers. `closeTab` is missing from a service that is offered, while
    // `ThemeService` is not offered at all, hence the two different errors.
    return Promise.all([
      bridge.exec("TabManagementService", "hasOpenDesignTab", { A: "D1" }),
      bridge.exec("TabManagementService", "closeTab", { A: "t1" }).catch(String),
      bridge.exec("ThemeService", "setTheme", {}).catch(String),
    ]);
  });
  expect(answers).toEqual([
    { A: true },
    expect.stringContaining("METHOD_NOT_FOUND"),
    expect.stringContaining("SERVICE_NOT_FOUND"),
  ]);

  // Mixes long and short texts, so that a short one overtaking a long one would show: 497 is a
  // multiple of 7 and becomes 6000 characters, while 498 stays at 3.
  const texts = Array.from({ length: 500 }, (_, index) => `${index}`.repeat(index % 7 === 0 ? 2000 : 1));
  expect(await page.evaluate(async (texts) => (await bridgePage).echoAll(texts), texts)).toEqual(
    texts.map((data) => ({ data })),
  );
  expect(await pendingInHost(app)).toBe(0);
});

test("what is pending fails when the page goes, and the same services answer the next one", async ({
  app,
}) => {
  let page = await openPage(app);
  // The steps run in this order and share `page`: each one ends the page that the step before left
  // connected.
  const replacements = [
    { how: "reloaded", reason: "replaced", end: () => page.reload() },
    { how: "destroyed", reason: "destroyed", end: () => app.evaluate(() => pageSlot.window?.destroy()) },
    {
      how: "crashed",
      reason: "destroyed",
      end: () => app.evaluate(() => pageSlot.window?.webContents.forcefullyCrashRenderer()),
    },
  ];
  for (const { how, reason, end } of replacements) {
    await test.step(how, async () => {
      await leaveCallAndChannelPending(app, page);
      await end();

      expect(await app.evaluate(() => pageSlot.pendingOutcome)).toBe(goneError(reason));
      expect(await pendingInHost(app)).toBe(0);
      // A reload keeps the window, so the same `page` goes on working. After the other two endings
      // a new one has to be opened.
      if (reason === "destroyed") page = await openPage(app);
      await expectCallsBothWays(app, page);
    });
  }
});

test("10,000 malformed messages from either side end no process and leave nothing pending", async ({
  app,
}) => {
  const page = await openPage(app);
  const messages = malformedMessages(10_000);
  await page.evaluate(async (messages) => {
    const { messageBus } = await bridgePage;
    for (const message of messages) messageBus.postMessage(message);
  }, messages);
  await app.evaluate((_, messages) => {
    for (const message of messages) pageSlot.messageBus.postMessage(message);
  }, messages);

  // Messages keep their order, so these calls are answered only after all the others were handled.
  await expectCallsBothWays(app, page);
  expect(await pendingInHost(app)).toBe(0);
  expect(await page.evaluate(async () => (await bridgePage).bridge.pendingCount)).toBe(0);
  // A floor, not an exact count. It shows that the malformed messages did reach the handlers,
  // without which the empty lists of uncaught errors would prove little.
  expect(await page.evaluate(async () => (await bridgePage).errors.length)).toBeGreaterThan(1000);
  expect(await app.evaluate(() => pageSlot.errors.reports.length)).toBeGreaterThan(1000);
  expect([app.uncaughtErrors, await page.pageErrors()]).toEqual([[], []]);
});
