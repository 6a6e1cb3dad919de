/*
 * Drives AppSecurityController with a stub page and records what it sets off. Each test calls
 * setUp for a fresh controller, then uses its helpers to navigate, open windows or ask for
 * permissions. Side effects land in one ordered list of words, so a test can check both what
 * happened and in which order. File prompts are collected with an unresolved answer, which lets a
 * test decide when and how the user replies. Timers are faked, so the short memory of refused
 * windows and the batching of file requests move only when a test says so.
 */
import { beforeEach, describe, expect, it, vi } from "vitest";
import { createFoundationFixture } from "#main/foundation/testing/foundation_fixture.ts";
import { createAppActionManager } from "#main/tabs/actions/app_action_manager.ts";
import { AppSecurityController, NavigationPolicy } from "./app_security_controller.ts";
import type { FileAccessRequest } from "./file_system_permissions.ts";
import type { PermissionDetails } from "./page_permissions.ts";
import { createFrameRule } from "./trusted_frames.ts";
import { WindowManager } from "./window_manager.ts";

const BASE = "https://www.pelko.example";
const LOCAL_PAGE = "file:///app/dist/renderer/desktop_recording/index.dynamic_locale.html?locale=en";
const OTHER_FILE = "file:///app/dist/renderer/other.html";
/**
 * The parameter decodes to "attachment; filename=a.png", the form that counts as a download.
 */
const DOWNLOAD =
  "https://media.pelko.example/a?response-content-disposition=attachment%3B%20filename%3Da.png";

async function setUp({ enableWebFileSystemAccessApi = true } = {}) {
  const foundation = await createFoundationFixture();
  const effects: string[] = [];
  // Each prompt stays open until the test settles its answer.
  const prompts: (FileAccessRequest & { answer: PromiseWithResolvers<boolean> })[] = [];
  const webContents = {
    downloadURL: () => void effects.push("download"),
    id: 1,
    mainFrame: { framesInSubtree: [{ origin: BASE }] },
  };
  const security = new AppSecurityController<typeof webContents>({
    ...foundation,
    allowInsecureProtocols: false,
    customProtocolName: "pelko",
    enableWebFileSystemAccessApi,
    fileSystemAccess: {
      confirm(request) {
        const answer = Promise.withResolvers<boolean>();
        prompts.push({ ...request, answer });
        return answer.promise;
      },
      // Differs from "deny", so a test can tell a refusal made by the controller from an answer
      // given by this prompt.
      restricted: async () => "tryAgain",
    },
    isTrustedFrame: createFrameRule(foundation.remoteRoutes),
    outsideLimit: { attempt: () => undefined },
    safeOpenExternal: async () => void effects.push("outside"),
    windowManager: new WindowManager({
      appActionManager: createAppActionManager({ isAppMenuEnabled: true }),
      // Echoes the requested width, so 600 in a result shows that the pass's own preferences were
      // used and not the default of 700.
      getWindowBounds: ({ width = 700 }) => ({ x: 0, y: 0, width, height: 500 }),
    }),
  });
  security.on("new-window-to-internal-link", () => effects.push("internal"));

  return {
    effects,
    prompts,
    security,
    webContents,
    // Another id stands for another page, but the copy is shallow and shares mainFrame with the
    // first one.
    navigate: (navigationUrl: string, id = webContents.id) =>
      security.handleWillNavigate({
        event: { preventDefault: () => effects.push("cancel") },
        navigationUrl,
        webContents: { ...webContents, id },
      }),
    // The referrer is empty, so the frames of the page decide whether the service is asking.
    open: (url: string, frameName = "") =>
      security.handleNewWindow({
        disposition: "new-window",
        frameName,
        navigationUrl: new URL(url),
        referrer: { url: "", policy: "default" },
        webContents,
      }),
    ask: (url: string, permission: string, details: Partial<PermissionDetails> = {}) => {
      const isDestroyed = () => false;
      // File addresses have the origin "null", and so does an address that cannot be parsed here.
      const mainFrame = { isDestroyed, origin: URL.parse(url)?.origin ?? "null", parent: null, url };
      // Resolves with whatever the controller passes to the callback. A request that is waiting
      // for a prompt stays pending.
      return new Promise<boolean>((resolve) =>
        security.handlePermissionRequest({ getURL: () => url, isDestroyed, mainFrame }, permission, resolve, {
          isMainFrame: true,
          requestingUrl: url,
          ...details,
        }),
      );
    },
  };
}

beforeEach(() => {
  vi.useFakeTimers();
  // Vitest runs the returned function after each test.
  return () => vi.useRealTimers();
});

describe("navigation and new windows", () => {
  // Each row gives an address, the effects of navigating to it and the effects of opening it as a
  // window. The pricing page shows the difference: it is within the service, so navigation passes
  // untouched, but as a window it goes to the browser because its path is not an internal link.
  it.each([
    [`${BASE}/design/A/edit`, [], ["internal"]],
    [`${BASE}/oauth/authorize`, [], ["internal"]],
    [`${BASE}/pricing`, [], ["outside"]],
    ["https://link.pelko.example/launch", ["cancel", "outside"], ["internal"]],
    ["pelko://local-export-result/1", ["cancel", "outside"], ["internal"]],
    [DOWNLOAD, ["cancel"], ["download"]],
    [DOWNLOAD.replace("attachment", "inline"), ["cancel", "outside"], ["outside"]],
    [DOWNLOAD.replace("pelko", "other"), ["cancel", "outside"], ["outside"]],
  ])("%s", async (url, asNavigation, asWindow) => {
    const { effects, navigate, open } = await setUp();
    navigate(url);
    // Taking the entries out empties the list, so the next check sees only what the window caused.
    expect(effects.splice(0)).toEqual(asNavigation);
    expect(open(url)).toEqual({ action: "deny" });
    expect(effects).toEqual(asWindow);
  });

  it("opens the browser once for a page that follows a refused window with a navigation", async () => {
    const { effects, navigate, open } = await setUp();
    // Has no trailing slash, unlike the navigation below. They match because both are compared in
    // their parsed form.
    open("https://elsewhere.example");
    navigate("https://elsewhere.example/");
    expect(effects.splice(0)).toEqual(["outside", "cancel"]);
    // Exactly the time for which a refused window is remembered, so the same navigation now
    // reaches the browser.
    vi.advanceTimersByTime(200);
    navigate("https://elsewhere.example/");
    expect(effects).toEqual(["cancel", "outside"]);
  });

  it("opens nothing more for a page with an outside frame that has used up its limit, however it asks", async () => {
    const { effects, navigate, open, webContents } = await setUp();
    // One outside frame is enough to put the whole page under the limit, which setUp has used up.
    // The navigation is still cancelled, but nothing opens.
    webContents.mainFrame.framesInSubtree.push({ origin: "https://embed.example" });
    navigate("mailto:someone@embed.example");
    open("mailto:someone@embed.example");
    expect(effects).toEqual(["cancel"]);
  });

  it("lets only a page with that policy go to any secure address", async () => {
    const { effects, navigate, security } = await setUp();
    // Page 2 gets the wider policy while page 1 keeps the default. Plain http stays blocked even
    // for page 2, since setUp does not allow insecure protocols.
    security.setNavigationPolicy({ webContentsId: 2, policy: NavigationPolicy.BY_PROTOCOL });
    navigate("https://bank.example/", 2);
    expect(effects).toEqual([]);
    navigate("http://bank.example/", 2);
    navigate("https://bank.example/", 1);
    expect(effects).toEqual(["cancel", "outside", "cancel", "outside"]);
  });

  it("gives a pass a name that cannot be told from another run's", async () => {
    // Both controllers issue their first pass, so a name made from a counter alone would be the
    // same in both.
    const [ours, theirs] = [await setUp(), await setUp()];
    ours.security.requestWindowOpenPass({});
    const guess = theirs.security.requestWindowOpenPass({}).windowName;
    expect(ours.open("about:blank", guess).action).toBe("deny");
  });

  it("opens just the window that a pass was issued for", async () => {
    const { open, security } = await setUp();
    const blank = security.requestWindowOpenPass({});
    // A left of 0 must survive into the features string and not be dropped as if it were missing.
    const print = security.requestWindowOpenPass({ path: "/print", left: 0, width: 600 });
    expect(blank).toEqual({
      url: "",
      windowName: expect.stringMatching(/^windowManager0/),
      features: "menubar=no",
    });
    expect(print.features).toBe("width=600,left=0,menubar=no");

    expect(open(`${BASE}/print`, print.windowName)).toMatchObject({
      action: "allow",
      overrideBrowserWindowOptions: { width: 600, webPreferences: { safeDialogs: true } },
    });
    expect(open("about:blank", blank.windowName).action).toBe("allow");
    // A pass is tied to its address: the right name with another origin or another path is
    // refused, and so is the name of the blank window with the print address.
    expect(open("https://elsewhere.example/print", print.windowName).action).toBe("deny");
    expect(open(`${BASE}/other`, print.windowName).action).toBe("deny");
    expect(open(`${BASE}/print`, blank.windowName).action).toBe("deny");
  });
});

describe("permissions", () => {
  // The requesting address is an outside frame in every row, yet the answer follows the page at
  // the top. The row with evil.example only begins like the service's host, and OTHER_FILE is a
  // local file that is not one of the trusted pages.
  it.each([
    [`${BASE}/`, "media", true],
    [LOCAL_PAGE, "media", true],
    [LOCAL_PAGE, "midi", false],
    ["https://www.pelko.example.evil.example/", "media", false],
    [OTHER_FILE, "media", false],
    ["about:blank", "fullscreen", false],
    ["", "media", false],
  ])("%s asking for %s gets %s", async (url, permission, expected) => {
    const { ask } = await setUp();
    expect(
      await ask(url, permission, { mediaTypes: ["video"], requestingUrl: "https://frame.example/" }),
    ).toBe(expected);
  });

  it("lets no outside frame show notifications, which its page cannot withhold from it", async () => {
    const { ask } = await setUp();
    // The top page is the service both times, so only the address of the asking frame can make the
    // difference.
    const askIn = (requestingUrl: string) =>
      ask(`${BASE}/`, "notifications", { isMainFrame: false, requestingUrl });
    expect(await Promise.all([askIn("https://frame.example/"), askIn(`${BASE}/inbox`)])).toEqual([
      false,
      true,
    ]);
    expect(await ask(`${BASE}/`, "notifications")).toBe(true);
  });

  // A media request with an empty or absent list of types is treated as a request for the screen.
  // That is why the service page is refused here, though it gets "media" with "video" in the table
  // above.
  it.each<[string, PermissionDetails["mediaTypes"]]>([
    ["display-capture", ["video"]],
    ["media", []],
    ["media", undefined],
  ])("grants the screen, asked for as %s of %j, to local pages alone", async (permission, mediaTypes) => {
    const { ask } = await setUp();
    const answers = [LOCAL_PAGE, `${BASE}/`, OTHER_FILE].map((url) => ask(url, permission, { mediaTypes }));
    expect(await Promise.all(answers)).toEqual([true, false, false]);
  });

  it("lets only local pages capture the screen, and refuses when the picker fails", async () => {
    const { security } = await setUp();
    const streams = { video: { id: "screen:1", name: "Screen" } };
    const answer = vi.fn();
    const capture = (url: string) => security.handleDisplayMediaRequest({ frame: { url } }, answer);

    // No handler has been set yet, so even a local page gets null.
    await capture(LOCAL_PAGE);
    security.setDisplayMediaRequestHandler((choose) => choose(streams));
    await capture(`${BASE}/`);
    await capture(OTHER_FILE);
    await capture(LOCAL_PAGE);
    security.setDisplayMediaRequestHandler(() => Promise.reject(new Error("No sources")));
    // The failure reaches the caller, and the page is still answered: the last entry below is
    // null.
    await expect(capture(LOCAL_PAGE)).rejects.toThrow("No sources");
    expect(answer.mock.calls).toEqual([[null], [null], [null], [streams], [null]]);
  });
});

describe("file system access", () => {
  const READ = { filePath: "/a.png", fileAccessType: "readable" } as const;
  const WRITE = { filePath: "/a.png", fileAccessType: "writable" } as const;

  it("asks once for the requests of one turn, and remembers a yes", async () => {
    const { ask, prompts } = await setUp();
    // Both requests come before any timer runs, so they are merged into one prompt for the wider
    // access, "write".
    const answers = [ask(BASE, "fileSystem", READ), ask(BASE, "fileSystem", WRITE)];
    vi.runAllTimers();
    prompts[0]?.answer.resolve(true);
    expect(await Promise.all(answers)).toEqual([true, true]);
    // Answered without a second prompt. The check below would fail on a longer list.
    expect(await ask(BASE, "fileSystem", READ)).toBe(true);
    expect(prompts).toMatchObject([{ access: "write", isDirectory: false, path: "/a.png" }]);
  });

  it.each([
    [true, ["read", "write"]],
    [false, ["read"]],
  ])("does not let the answer %s to reading stand for writing", async (mayRead, asked) => {
    const { ask, prompts } = await setUp();
    const read = ask(BASE, "fileSystem", READ);
    vi.runAllTimers();
    // Comes while the prompt for reading is open, too late to be merged into it.
    const write = ask(BASE, "fileSystem", WRITE);
    prompts[0]?.answer.resolve(mayRead);
    // Lets the first answer settle and then runs timers that were set as a result, so a second
    // prompt can appear.
    await vi.runAllTimersAsync();
    // After a no to reading there is no second prompt, and writing is refused along with it. After
    // a yes, writing is asked separately, and a prompt that fails counts as a no.
    prompts[1]?.answer.reject(new Error("No window"));
    expect([await read, await write]).toEqual([mayRead, false]);
    expect(prompts.map(({ access }) => access)).toEqual(asked);
  });

  it.each([
    ["the flag is off", false, BASE],
    ["a frame of another origin asks", true, "https://frame.example"],
  ])("asks nothing when %s", async (_, enableWebFileSystemAccessApi, origin) => {
    const { ask, security } = await setUp({ enableWebFileSystemAccessApi });
    // If a prompt had been opened, this would wait forever, as nobody answers it.
    expect(await ask(BASE, "fileSystem", { ...READ, requestingUrl: origin })).toBe(false);
    const answer = vi.fn();
    await security.handleFileSystemAccessRestricted({ origin, path: "/System" }, answer);
    expect(answer).toHaveBeenCalledWith("deny");
  });
});
