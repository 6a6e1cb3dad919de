/*
 * Checks that the application under test behaves as Electron does where programs depend on it:
 * stacked views, strict arguments, closing and quitting, focus, painting, zoom, keys, drags,
 * dialogs and screencasts. Most tests run a function in the main process through app.evaluate, act
 * from outside through the driver, and then compare returned values, pixels or notes. The
 * fixtureApp object keeps the current window, view and contents between those calls, so a later
 * step can act on what an earlier one opened.
 */
import sharp from "sharp";
import { html } from "#dev/service/http/reply.ts";
import { expect } from "#e2e/fixtures.ts";
import { heard, openPage, SITE, test } from "./fixture_app/driver.ts";

/**
 * Cuts out a single pixel and gives it as six hexadecimal digits without alpha. The point must lie
 * inside the picture, or sharp rejects the extraction.
 */
async function colorAt(png: Buffer, left: number, top: number): Promise<string> {
  return (
    await sharp(png).extract({ left, top, width: 1, height: 1 }).removeAlpha().raw().toBuffer()
  ).toString("hex");
}

test("stacked views both show, and a click reaches only the upper one", async ({ app, service }) => {
  // Each click adds its position to the title, so the title tells which page got which clicks, and
  // in what order.
  const page = (style: string) => () =>
    html(
      `<body style="margin:0" onclick="document.title += event.x + ',' + event.y + ';'"><div style="height:100vh;${style}">`,
    );
  service.route("/lower", page("background:#f00"));
  // The upper half is opaque blue and the lower half is fully transparent, so one view tests both
  // covering and showing through.
  service.route("/upper", page("background:linear-gradient(#00f 50%, #0000 50%)"));
  const lower = await openPage(app, `${SITE}/lower`);
  // The view has a host of its own, because zoom is shared within a site and would otherwise
  // change the lower page too.
  await app.evaluate((_, url) => {
    const view = fixtureApp.addView(fixtureApp.window, { x: 100, y: 100, width: 200, height: 200 });
    // Without a transparent view background, the page's transparent half would not let the lower
    // view show.
    view.setBackgroundColor("#00000000");
    return view.webContents.loadURL(url).then(() => view.webContents.setZoomFactor(2));
  }, "https://other.example/upper");
  const window = await app.window();
  const upper = await window.page();

  const picture = await window.screenshot();
  expect(await colorAt(picture, 50, 50)).toBe("ff0000");
  // The view starts at 100, 100, so this is 190, 90 inside it. That is above its middle at 100,
  // hence blue.
  expect(await colorAt(picture, 290, 190)).toBe("0000ff");
  // This is 50, 150 inside the view, in the transparent half.
  expect(await colorAt(picture, 150, 250), "seen through the upper view").toBe("ff0000");

  // The transparent half still takes the click. Less the view's offset that is 50, 160, and the
  // zoom of 2 halves it to the 25, 80 in the upper title.
  await window.click({ x: 150, y: 260 });
  await window.click({ x: 20, y: 30 });
  // Adding a view that is already a child moves it to the top. The next click, at a place that
  // both views cover, therefore reaches the lower page.
  await app.evaluate(() => fixtureApp.window.contentView.addChildView(fixtureApp.view));
  await window.click({ x: 150, y: 150 });
  await expect(upper).toHaveTitle("25,80;");
  await expect(lower).toHaveTitle("20,30;150,150;");

  await upper.screenshot();
  // The view is 200 pixels wide and high, which at a zoom of 2 makes 100 CSS pixels. A screenshot
  // through Playwright must not leave another size behind.
  expect(await upper.evaluate(() => [innerWidth, innerHeight]), "after Playwright's own screenshot").toEqual([
    100, 100,
  ]);
  const thumbnail = await app.evaluate(async () =>
    (await fixtureApp.contents.capturePage()).resize({ width: 60 }).toPNG(),
  );
  // A width of 60 keeps the proportions of a page of 600 × 400, so the height becomes 40. Its last
  // pixel is then 59, 39.
  expect(await sharp(thumbnail).metadata()).toMatchObject({ width: 60, height: 40 });
  expect(await colorAt(thumbnail, 59, 39)).toBe("ff0000");
});

test("is as strict as the platform", async ({ app }) => {
  // The attempts run in the order written, and the later ones rely on the window and the page that
  // earlier ones closed.
  const outcomes = await app.evaluate(async ({ protocol, BaseWindow }) => {
    const { window, view, contents } = fixtureApp.open();
    // Promise.try turns an immediate throw into a rejection, so both kinds of failure end up as
    // text and success as "allowed".
    const attempt = (action: () => unknown) => Promise.try(action).then(() => "allowed", String);
    return {
      fraction: await attempt(() => view.setBounds({ x: 0.5, y: 0, width: 1, height: 1 })),
      fractionalWindow: await attempt(() => new BaseWindow({ x: 0.5, y: 0 })),
      partOfBounds: await attempt(() => window.setBounds({ width: 900 })),
      lateScheme: await attempt(() => protocol.registerSchemesAsPrivileged([])),
      longAddress: await attempt(() => contents.loadURL(`data:,${"x".repeat(2 ** 21)}`)),
      closedWindow: await attempt(() => [window.destroy(), window.getBounds()]),
      idOfClosedWindow: await attempt(() => window.id),
      pageOfClosedWindow: await attempt(() => contents.loadURL("about:blank")),
      closedPage: await attempt(async () => {
        contents.close();
        // The page is gone only once this event has come, so asking for its address earlier would
        // not test a destroyed page.
        await new Promise<void>((resolve) => contents.once("destroyed", resolve));
        contents.getURL();
      }),
      viewOfClosedPage: await attempt(() => view.webContents.isDestroyed()),
      misnamedModule: await attempt(() => fixtureApp.loadNativeModule("/any/memory_pressure_arm64.node")),
    };
  });
  // A page outlives its window, which is why loading is still allowed after the window is
  // destroyed. Once the page itself is closed, its view has no webContents left to ask.
  expect(outcomes).toEqual({
    fraction: expect.stringContaining("conversion failure"),
    fractionalWindow: expect.stringContaining("conversion failure"),
    partOfBounds: expect.stringContaining("conversion failure"),
    lateScheme: expect.stringContaining("before app is ready"),
    longAddress: expect.stringMatching(/^Error: ERR_INVALID_URL/),
    closedWindow: "TypeError: Object has been destroyed",
    idOfClosedWindow: "TypeError: Object has been destroyed",
    pageOfClosedWindow: "allowed",
    closedPage: "TypeError: Object has been destroyed",
    viewOfClosedPage: expect.stringContaining("Cannot read properties of undefined"),
    misnamedModule: expect.stringContaining("Cannot find module"),
  });
  // The failed attempts must not keep the application from noticing that its last window has gone.
  await expect.poll(heard(app)).toContain("window-all-closed");
});

test("a slow window hears late that it is to close, and one that opens meanwhile holds up a quit", async ({
  app,
}) => {
  // Ten minutes is far longer than the test runs, so the close event stays pending until the delay
  // is set to zero.
  await app.setSystem({ windowCloseMs: 600_000 });
  await app.evaluate(({ app }) => {
    fixtureApp.open().window.on("close", () => fixtureApp.note("close"));
    // Quitting asks the open window to close. The window opened on the next line was not there
    // when that happened.
    app.quit();
    fixtureApp.open();
  });
  expect(await heard(app, "close")()).toEqual([]);
  await app.setSystem({ windowCloseMs: 0 });
  // The first window closes once the delay is gone, and the one that opened meanwhile stays. That
  // is why the quit has not gone on to will-quit.
  await app.waitFor(({ windows }) => windows.length === 1);
  expect(app.output).not.toContain("will-quit");
  // This is the last window. Closing it lets the application end by itself with code 0.
  await app.evaluate(() => fixtureApp.window.close());
  expect((await app.process.ended).code).toBe(0);
});

test("focusing a page raises its window, and a page without a surface cannot be captured", async ({
  app,
}) => {
  await openPage(app);
  await app.call("setHasSurface", 1, false);
  const outcomes = await app.evaluate(async ({ BaseWindow }) => {
    // The new window takes the focus first, so that focusing the page has something to win back.
    new BaseWindow().focus();
    fixtureApp.contents.focus();
    // The failed capture is turned into text, because the error has to come back as a value beside
    // the focus state.
    return [fixtureApp.window.isFocused(), await fixtureApp.contents.capturePage().catch(String)];
  });
  expect(outcomes).toEqual([true, "Error: Current display surface not available for capture"]);
});

test("a page that navigates takes the keyboard although it is hidden, and one without a process hears no key", async ({
  app,
}) => {
  await openPage(app);
  const outcomes = await app.evaluate(async (_, url) => {
    const { contents, window } = fixtureApp;
    contents.on("before-input-event", (_event, { type, key }) => fixtureApp.note("key", type, key));
    const hidden = fixtureApp.addView(window, { x: 0, y: 0, width: 600, height: 400 });
    hidden.setVisible(false);
    hidden.webContents.on("focus", () => fixtureApp.note("focus"));
    // Focusing a hidden view has no effect, so the first answer is false. Loading a page in it
    // then takes the focus all the same, which gives the second answer and the single note.
    hidden.webContents.focus();
    const isFocused = [hidden.webContents.isFocused()];
    await hidden.webContents.loadURL(url);
    isFocused.push(hidden.webContents.isFocused());
    // The visible page must get the keyboard back, or the key pressed below would not reach its
    // listener.
    contents.focus();
    return isFocused;
  }, SITE);
  expect(outcomes).toEqual([false, true]);
  expect(await heard(app, "focus")()).toEqual(["focus"]);

  await app.press("a");
  await app.crashPage(1);
  // The second key has to wait until the page's process is known to be gone. Otherwise it might
  // still be heard.
  await expect.poll(heard(app, "render-process-gone")).toHaveLength(1);
  await app.press("b");
  expect(await heard(app, "key")()).toEqual(["key keyDown a", "key keyUp a"]);
});

// With "gpu" the change causes a paint event and the first capture still shows the old red. With
// "software" no paint event comes and the first capture is already blue.
for (const [offscreen, expected] of [
  ["gpu", { hasPainted: true, colors: ["ff0000", "0000ff"] }],
  ["software", { hasPainted: false, colors: ["0000ff", "0000ff"] }],
] as const) {
  test(`an offscreen page that has changed paints as Electron's does: ${offscreen}`, async ({ launch }) => {
    const app = await launch({ system: { offscreen } });
    const { hasPainted, pictures } = await app.evaluate(async ({ BrowserWindow }) => {
      const window = new BrowserWindow({ show: false, webPreferences: { offscreen: true } });
      const { webContents: page } = window;
      // Painting is stopped while the page loads and the size is set, so the one paint awaited
      // below belongs to the finished red page.
      page.stopPainting();
      await page.loadURL("data:text/html,<body bgcolor=red>");
      window.setContentSize(40, 40);
      page.startPainting();
      await new Promise((resolve) => page.once("paint", resolve));
      page.stopPainting();

      // The colour changes while painting is stopped, so no picture of the blue page exists when
      // it starts again.
      await page.executeJavaScript("document.bgColor = 'blue'");
      let hasPainted = false;
      page.once("paint", () => {
        hasPainted = true;
      });
      page.startPainting();
      // Captured without waiting for a frame. This is where the two kinds of offscreen painting
      // differ.
      const atOnce = await page.capturePage();
      // The second callback runs a frame after the first, which gives the change time to be drawn
      // before the next capture.
      await page.executeJavaScript(
        "new Promise((done) => requestAnimationFrame(() => requestAnimationFrame(done)))",
      );
      const pictures = [atOnce.toPNG(), (await page.capturePage()).toPNG()];
      return { hasPainted, pictures };
    });
    const colors = await Promise.all(pictures.map((png) => colorAt(png, 20, 20)));
    expect({ hasPainted, colors }).toEqual(expected);
  });
}

test("zoom is shared by a site unless isolated, and Windows takes a minimised window's content away", async ({
  launch,
}) => {
  const app = await launch({ platform: "win32" });
  const outcomes = await app.evaluate(async ({ BrowserWindow }, site) => {
    const open = async (url: string, zoomMode?: string) => {
      const window = new BrowserWindow({ webPreferences: { zoomMode } });
      await window.loadURL(url);
      return window;
    };
    // The first two windows share a site and the third shows the same site with a zoom of its own.
    const [zoomed, sibling, isolated] = [
      await open(`${site}/a`),
      await open(`${site}/b`),
      await open(site, "isolated"),
    ];
    zoomed.webContents.setZoomFactor(2);
    // Leaving the site shows that the zoom belongs to the site and not to the window: this one
    // returns to 1, while the sibling keeps the 2 that it got from here.
    await zoomed.loadURL("about:blank");
    zoomed.minimize();
    return {
      zoomFactors: [zoomed, sibling, isolated].map(({ webContents }) => webContents.getZoomFactor()),
      contentSize: zoomed.getContentSize(),
    };
  }, SITE);
  expect(outcomes).toEqual({ zoomFactors: [1, 2, 1], contentSize: [0, 0] });
});

test("a key goes to the listener, then the page, then the menu", async ({ app, service }) => {
  // The page stops k, as the listener below stops j. With L left alone, each of the three stages
  // has one key that ends there.
  service.route("/keys", () =>
    html(`<input autofocus onkeydown="event.key === 'k' && event.preventDefault()">`),
  );
  const page = await openPage(app, `${SITE}/keys`);
  await app.evaluate(({ Menu }) => {
    const item = (key: string) => ({
      label: key,
      accelerator: `CmdOrCtrl+${key}`,
      click: () => fixtureApp.note("menu", key),
    });
    Menu.setApplicationMenu(
      Menu.buildFromTemplate([
        { label: "&File", submenu: ["J", "K", "L", "M"].map(item) },
        { role: "editMenu" },
      ]),
    );
    fixtureApp.contents.on("before-input-event", (event, { key }) => key === "j" && event.preventDefault());
  });
  // Keys go to the focused element, so pressing any before this could lose them.
  await expect(page.getByRole("textbox")).toBeFocused();

  // After "aB", Command+A selects everything and c replaces it. J ends at the listener, K at the
  // page, and L reaches the menu. The two Control keys neither close nor reload the page, so d
  // still arrives and the field holds "cd".
  for (const keys of [
    "a",
    "Shift+B",
    "Command+A",
    "c",
    "Command+J",
    "Command+K",
    "Command+L",
    "Control+W",
    "Control+R",
    "d",
  ])
    await app.press(keys);
  // Choosing the item directly goes past the listener and the page, so M is noted without a key.
  await app.chooseMenuItem("application", "File", "M");
  await expect(page.getByRole("textbox")).toHaveValue("cd");
  await expect.poll(heard(app, "menu")).toEqual(["menu L", "menu M"]);
});

test("a drag carries its data from one window to another", async ({ app, service }) => {
  // A page must cancel dragover to be a place for dropping, or the drop event does not come.
  service.route("/drag", () =>
    html(`<div draggable="true" style="height:300px" ondragstart="event.dataTransfer.setData('x/tab', 'seven')"
      ondragend="document.title = 'ended'" ondragover="event.preventDefault()" ondrop="document.title = event.dataTransfer.getData('x/tab')">`),
  );
  // Both windows show the same page, and the query is what tells them apart when the driver looks
  // for a window.
  const source = await openPage(app, `${SITE}/drag?source`);
  const target = await openPage(app, `${SITE}/drag?target`);
  await (await app.window("source")).drag({ x: 50, y: 50 }, { x: 80, y: 80 }, await app.window("target"));
  await expect(target).toHaveTitle("seven");
  await expect(source).toHaveTitle("ended");
});

test("dialogs, context menus and notifications can be read and answered", async ({ app, service }) => {
  const options = { message: "Leave?", buttons: ["Leave", "Cancel"] };
  const askBlocking = () =>
    app.evaluate(({ dialog }, options) => dialog.showMessageBoxSync(options), options);
  // No answer has been arranged yet, so the box gives 1, the index of Cancel.
  expect(await askBlocking()).toBe(1);
  // A blocking box stops the main process until it is answered, so the answer has to be arranged
  // beforehand. Leave is at index 0.
  await app.scriptDialogAnswer({ button: "Leave" });
  expect(await askBlocking()).toBe(0);

  // This is not awaited yet, because the dialog stays open until the next line answers it.
  const saved = app.evaluate(({ dialog }) => dialog.showSaveDialog({ defaultPath: "a.png" }));
  expect(await app.answerDialog({ path: "/b.png" })).toMatchObject({ kind: "save", defaultPath: "a.png" });
  expect(await saved).toEqual({ canceled: false, filePath: "/b.png" });

  const asking = app.evaluate(({ dialog }, options) => {
    const { window } = fixtureApp.open();
    const answers = [
      dialog.showMessageBox(window, options).then(({ response }) => response),
      dialog.showSaveDialog(window, { defaultPath: "a.png" }).then(({ canceled }) => canceled),
    ];
    // The window closes while both dialogs are open. The message box then answers with Cancel, but
    // the save dialog reports that it was not cancelled.
    window.close();
    return Promise.all(answers);
  }, options);
  expect(await asking, "a window on macOS answers as it closes, also with a path").toEqual([1, false]);

  service.route("/field", () => html("<textarea rows=9></textarea>"));
  await openPage(app, `${SITE}/field`);
  await app.evaluate(({ Menu, Notification }) => {
    const notify = () =>
      new Notification({ title: "Hello" }).on("click", () => fixtureApp.note("clicked")).show();
    // On macOS the first one only has the system ask the user, and is lost.
    notify();
    fixtureApp.contents.on("context-menu", (_event, { isEditable }) => {
      Menu.buildFromTemplate([{ label: `Editable: ${isEditable}`, click: notify }]).popup();
    });
  });
  // The click falls on the text area, so the menu's label must say that the place is editable.
  await (await app.window()).click({ x: 30, y: 30 }, { button: "right" });
  await app.chooseMenuItem("popup", "Editable: true");
  // One notification is left, the one from the menu, because the first was lost. The menu has
  // closed after the choice.
  const { notifications, popupMenu } = await app.state();
  expect({ notifications, popupMenu }).toMatchObject({
    notifications: [{ id: 0, title: "Hello" }],
    popupMenu: undefined,
  });
  await app.call("answerNotification", 0, "click");
  await expect.poll(heard(app)).toContain("clicked");
});

test("a screencast follows the page and its colour scheme", async ({ app, service }) => {
  service.route("/theme", () =>
    html("<style>html { color-scheme: light dark; background: light-dark(#fff, #123) }</style>"),
  );
  await openPage(app, `${SITE}/theme`);
  let frame: Buffer | undefined;
  // Each frame replaces the one before, so the polls below look at the newest picture.
  app.on("frame", (_id, png) => {
    frame = png;
  });
  await app.call("setScreencast", [1]);
  // Until a frame has come the value is undefined and the poll goes on. The point 599, 399 is the
  // last pixel of a picture of 600 × 400, so a smaller one would fail.
  await expect.poll(() => frame && colorAt(frame, 599, 399)).toBe("ffffff");
  await app.setSystem({ darkMode: true });
  // The short colour #123 doubles each digit to 112233. The page is not reloaded, so the new frame
  // comes from the change of scheme alone.
  await expect.poll(() => frame && colorAt(frame, 599, 399)).toBe("112233");
});
