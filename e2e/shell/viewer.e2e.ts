/*
 * Opens the viewer's page in a browser and uses the application through it, with a picture of each
 * window and HTML controls for menus, the tray, dialogs and notifications. Input goes into the
 * viewer, and its effect is read from the application's own page, from the picture's colours or
 * from notes made in the main process. The last test talks to the viewer's server directly, to
 * check who is let in.
 */
import type { Locator } from "@playwright/test";
import sharp from "sharp";
import { WebSocket } from "ws";
import { html } from "#dev/service/http/reply.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { startViewer } from "#dev/viewer/viewer.ts";
import { expect } from "#e2e/fixtures.ts";
import { test as base, heard, openPage, SITE } from "./fixture_app/driver.ts";

const test = base.extend<{ viewerUrl: string }>({
  viewerUrl: async ({ app, service }, use) => {
    // The viewer is disposed of when this scope ends, which is after the test has finished with
    // its address.
    await using viewer = await startViewer({ app, service });
    await use(viewer.url);
  },
});

// Smaller than the stand-in's display, so that the desktop is scaled.
test.use({ viewport: { width: 1080, height: 760 } });

/**
 * Reads one pixel as six hexadecimal digits, so pure red is ff0000. The alpha channel is removed,
 * or two more digits would follow.
 */
async function colorIn(window: Locator): Promise<string> {
  const pixel = sharp(await window.screenshot()).extract({ left: 300, top: 200, width: 1, height: 1 });
  return (await pixel.removeAlpha().raw().toBuffer()).toString("hex");
}

test("shows a window live, and passes on the mouse and the keyboard", async ({
  app,
  service,
  page,
  viewerUrl,
}) => {
  // Typing turns the background from red to blue, so one pixel shows that the input reached the
  // page and that a new picture came back.
  service.route(`${SITE}/`, () =>
    html(`<body style="background:#f00"><input oninput="document.body.style.background='#00f'"
      style="position:fixed;left:500px;top:300px;width:40px;height:40px">`),
  );
  // The viewer is opened before the application has a window, so that the waiting text can be
  // seen.
  await page.goto(viewerUrl);
  await expect(page.getByText("Pelko is starting…")).toBeVisible();
  const inside = await openPage(app);
  const window = page.getByRole("application");
  const beforeFirstPicture = window.locator("canvas");
  await expect(beforeFirstPicture).toHaveCSS("background-color", "rgb(255, 255, 255)");
  await expect.poll(() => colorIn(window)).toBe("ff0000");

  // The input's middle is at 500 + 20 = 520 and 300 + 20 = 320. The desktop is drawn at three
  // quarters of its size, so the click lands at 390, 240.
  await window.click({ position: { x: 520 * 0.75, y: 320 * 0.75 } });
  await page.keyboard.type("Hi!");
  await expect(inside.getByRole("textbox")).toHaveValue("Hi!");
  await expect.poll(() => colorIn(window)).toBe("0000ff");

  // The page no longer changes, so a viewer that joins now must be given the current picture
  // without waiting for a new one.
  await page.reload();
  await expect.poll(() => colorIn(window), "a page that stands still, for a newcomer").toBe("0000ff");
  await page.getByRole("button", { name: "Close" }).click();
  await expect(page.getByText("No window is open.")).toBeVisible();
});

test("offers menus, the tray, dialogs, notifications and the system browser's links", async ({
  app,
  page,
  viewerUrl,
}) => {
  await openPage(app);
  await page.goto(viewerUrl);
  await expect(page.getByRole("application")).toBeVisible();
  await app.evaluate(({ Menu, Notification, Tray, dialog, nativeImage, shell }, url) => {
    const { note } = fixtureApp;
    const ask = async () => {
      // The response is the button's index, so Keep gives the 1 that is noted below.
      const { response } = await dialog.showMessageBox({ message: "Keep it?", buttons: ["Discard", "Keep"] });
      const { filePath } = await dialog.showSaveDialog({ defaultPath: "/tmp/draft.png" });
      // The note comes once both dialogs are answered, and the menu opens after it. The clicks
      // below have to follow that order.
      note("viewer: answers", response, filePath);
      Menu.buildFromTemplate([{ label: "Sign in", click: () => shell.openExternal(url) }]).popup({
        x: 10,
        y: 10,
      });
    };
    Menu.setApplicationMenu(
      Menu.buildFromTemplate([
        {
          label: "File",
          submenu: [
            { label: "More", submenu: [{ label: "Ask", accelerator: "Command+Alt+numadd", click: ask }] },
          ],
        },
      ]),
    );
    // On macOS that asks the user, and what is shown before is lost.
    Notification.isSupported();
    const notify = () =>
      new Notification({ title: "New comment" }).on("click", () => note("viewer: notification")).show();
    new Tray(nativeImage.createEmpty()).setContextMenu(
      Menu.buildFromTemplate([{ label: "Notify", click: notify }]),
    );
  }, `${BASE_URL}/apps/configure`);
  // Names must match in full, since Playwright otherwise accepts part of a name and could find
  // several controls.
  const click = (role: "button" | "menuitem", name: string) =>
    page.getByRole(role, { name, exact: true }).click();

  await click("button", "File");
  await click("menuitem", "More");
  await expect(page.getByRole("menuitem", { name: "Ask" })).toHaveText("Ask⌥⌘+");
  await click("menuitem", "Ask");
  await page.getByRole("dialog", { name: "Keep it?" }).getByRole("button", { name: "Keep" }).click();
  await click("button", "Save");
  await click("menuitem", "Sign in");
  const refuse = await page.getByRole("button", { name: "Refuse" }).boundingBox();
  // The browser's page lies beside the window when its button starts to the right of the window's
  // right edge. A missing box gives NaN, which compares as false, so the poll goes on.
  const isBeside = async () => {
    const window = await page.getByRole("application").boundingBox();
    return Number(refuse?.x) > Number(window?.x) + Number(window?.width);
  };
  await expect.poll(isBeside, "the browser's page covers nothing").toBe(true);
  await click("button", "Refuse");
  await click("button", "Tray");
  await click("menuitem", "Notify");
  await click("button", "New comment");

  await expect
    .poll(heard(app, "viewer"))
    .toEqual(["viewer: answers 1 /tmp/draft.png", "viewer: notification"]);
  // Refusing the sign-in must come back to the application as a link of its own scheme.
  expect(await heard(app, "open-url")()).toEqual([
    "open-url pelko://external-app-config?success=false&errors=refused",
  ]);
});

test("admits nobody without the token, and serves nothing outside its folder", async ({ viewerUrl }) => {
  const { origin } = new URL(viewerUrl);
  const wrongToken = `${origin}/${"0".repeat(32)}/`;
  // The encoded slash keeps fetch from resolving the two dots itself, so the server receives the
  // path as written.
  const statuses = [viewerUrl, `${origin}/`, wrongToken, `${viewerUrl}..%2Fpackage.json`].map(
    async (url) => (await fetch(url)).status,
  );
  expect(await Promise.all(statuses)).toEqual([200, 404, 404, 404]);

  // Both outcomes resolve, so a connection that was wrongly accepted fails the check below instead
  // of leaving the test hanging.
  const refusal = await new Promise((resolve) =>
    new WebSocket(`${wrongToken}socket`).on("error", resolve).on("open", resolve),
  );
  expect(String(refusal)).toContain("401");
});
