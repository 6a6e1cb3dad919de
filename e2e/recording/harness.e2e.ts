/*
 * Runs the recording studio inside its harness page, in a browser with fake devices and without
 * the desktop app. Each test opens the studio, which lives in separate frames for the bar and the
 * overlay, and acts in one frame while it checks the effect in the other or in the page around
 * them. The page fixture starts a service and a browser for each test, and fails the test at the
 * end if the page reported an unexpected problem.
 */
import { readFile } from "node:fs/promises";
import { test as base, expect, type Frame, type Page } from "@playwright/test";
import { BASE_URL, startService } from "#dev/service/service.ts";
import { watchProblems } from "#e2e/page_problems.ts";
import { button, expectAccessible } from "#e2e/studio.ts";
import { findChromium } from "../../scripts/chromium.mjs";

const PAGES = `${BASE_URL}/local/desktop_recording`;
/** The first is the harness saying that it has no displays to follow. */
const EXPECTED_PROBLEMS = /Failed to connect to screen stream|Broken on purpose/;

/** A plain browser with fake devices. */
const test = base.extend({
  page: async ({ playwright }, use) => {
    const service = await startService({});
    const browser = await playwright.chromium.launch({
      executablePath: findChromium(),
      args: [
        ...service.chromiumSwitches,
        "--use-fake-device-for-media-stream",
        "--use-fake-ui-for-media-stream",
      ],
    });
    const page = await browser.newPage();
    // Problems gather during the whole test but are judged only after the browser and the service
    // have closed, so a failed check leaves neither running.
    const problems = watchProblems(page);
    await use(page);
    await browser.close();
    await service.close();
    expect(problems.filter((problem) => !EXPECTED_PROBLEMS.test(problem))).toEqual([]);
  },
});

async function openStudio(page: Page): Promise<{ bar: Frame; overlay: Frame }> {
  await page.getByRole("button", { name: "New Screen Recording..." }).press("Enter");
  const [bar, overlay] = await Promise.all([
    renderedFrame(page, "Mission Control"),
    renderedFrame(page, "Overlay"),
  ]);
  return { bar, overlay };
}

async function renderedFrame(page: Page, title: string): Promise<Frame> {
  // The handle is waited for until the frame's element exists. The frame that it gives belongs to
  // this one studio, so after closing and reopening it has to be looked up again.
  const frame = await (await page.getByTitle(title).elementHandle())?.contentFrame();
  if (!frame) throw new Error(`No frame "${title}"`);
  // An attached main element shows that the frame has rendered, not merely loaded an empty
  // document.
  await expect(frame.locator("main")).toBeAttached();
  return frame;
}

test("records by keyboard, and lists a video that plays", async ({ page }) => {
  await page.goto(`${PAGES}/index.html`);
  const { bar, overlay } = await openStudio(page);
  await expect(page.getByTitle("Talking Head").contentFrame().locator("video")).toBeVisible();
  await expectAccessible(bar);

  await bar.getByRole("combobox", { name: "Select screen to share" }).press("Tab");
  await expect(button(bar, "Record")).toBeFocused();
  await page.keyboard.press("Enter");
  await expect(overlay.getByRole("alert", { name: "Starts in 3" })).toBeVisible();
  await expect(button(bar, "Close")).toBeDisabled();
  await expectAccessible(overlay);

  // The pattern turns 24:59 away and takes 24:58, so the test goes on only when the timer has run
  // for a while and there is something recorded.
  await expect(bar.getByRole("timer")).toHaveText(/^24:(?!59)\d\d$/);
  await expect(page.getByTitle("Overlay")).toBeHidden();
  await expect(button(bar, "Pause")).toBeFocused();
  // Finish must keep its place when Pause turns into Resume, so that a second click cannot land on
  // another button.
  const place = await button(bar, "Finish").boundingBox();
  await button(bar, "Pause").press("Enter");
  await expect(button(bar, "Resume")).toBeFocused();
  expect(await button(bar, "Finish").boundingBox()).toEqual(place);
  await expectAccessible(bar);
  // The focus is on Resume: Enter continues the recording, Tab moves on to the next button and the
  // last Enter ends it, after which the list shows the video.
  for (const key of ["Enter", "Tab", "Enter"]) await page.keyboard.press(key);

  const link = page.getByRole("list", { name: "Recordings" }).getByRole("link");
  await expect(link).toHaveText(/\([\d.]+ MB\)$/);
  await expectAccessible(page);
  const played = await link.evaluate(async ({ href }: HTMLAnchorElement) => {
    const video = Object.assign(document.createElement("video"), { src: href, muted: true });
    await video.play();
    // Playing to the end shows that the whole file can be decoded; the time reached by then is
    // taken as its length.
    await new Promise((resolve) => video.addEventListener("ended", resolve));
    return { seconds: video.currentTime, width: video.videoWidth };
  });
  expect(played.seconds).toBeGreaterThan(0.5);
  expect(played.width).toBeGreaterThan(0);

  // The wait for the download begins before the click, since the event could otherwise pass
  // unnoticed.
  const [download] = await Promise.all([page.waitForEvent("download"), link.click()]);
  expect(download.suggestedFilename()).toMatch(/^harness_screen_recording_[\da-f-]{36}\.webm$/);
  // Read as latin1, each byte becomes one character, so the binary file can be searched for its
  // codec names. They may come in either order, and the s flag lets the dots match line break
  // bytes as well.
  expect(await readFile(await download.path(), "latin1")).toMatch(/webm.*(V_VP9.*A_OPUS|A_OPUS.*V_VP9)/s);
});

test("asks before it cancels, and the question cannot be dismissed", async ({ page }) => {
  await page.goto(`${PAGES}/index.html`);
  const { bar, overlay } = await openStudio(page);
  // A locator is looked up anew at each use, so this one serves both times that the question
  // appears.
  const dialog = overlay.getByRole("dialog", { name: "Cancel your recording?" });
  await button(bar, "Record").click();

  await button(bar, "Cancel recording").click();
  await expect(dialog).toBeVisible();
  await expectAccessible(overlay);
  await page.keyboard.press("Escape");
  await page.mouse.click(5, 5);
  // The button can still be pressed, so neither Escape nor the click outside has closed the
  // dialog.
  await button(dialog, "Continue recording").press("Enter");
  await expect(page.getByTitle("Overlay")).toBeHidden();
  // Keeping the recording only takes the question away. The bar offers Resume, so the recording is
  // still paused.
  await expect(button(bar, "Resume")).toBeVisible();

  await button(bar, "Cancel recording").click();
  await button(dialog, "Cancel recording").click();
  await expect(button(bar, "Record")).toBeEnabled();
  await button(bar, "Close").click();
  await expect(page.getByRole("button", { name: "New Screen Recording..." })).toBeVisible();
  // The page has no list, so the cancelled recording has left no entry.
  await expect(page.getByRole("list")).toHaveCount(0);
});

test("stops at the limit that the harness sets, and says so", async ({ page }) => {
  await page.goto(`${PAGES}/index.html`);
  // The limit is filled in before the studio opens. Two seconds are enough to reach it, though the
  // dialog's title speaks of 1 minute.
  await page.getByLabel("Max recording time (seconds)").fill("2");
  const { bar, overlay } = await openStudio(page);
  await button(bar, "Record").click();
  // The click waits for the dialog to appear, so the test needs no pause of its own while the
  // limit runs out.
  await button(
    overlay.getByRole("dialog", { name: "You’ve reached the 1-minute limit" }),
    "Save and review",
  ).click();
  await expect(page.getByRole("link")).toHaveCount(1);
});

test("the frame fits the bar and grows for a menu, whose choice is remembered", async ({ page }) => {
  await page.goto(`${PAGES}/index.rtl.html`);
  let { bar } = await openStudio(page);
  const frame = page.getByTitle("Mission Control");
  await expect(frame).toHaveCSS("height", "58px");
  await expect(button(bar, "Close")).toBeInViewport({ ratio: 1 });

  // The devices have been listed and chosen once the camera shows.
  await expect(page.getByTitle("Talking Head")).toBeVisible();
  await bar.getByRole("combobox", { name: "Available microphones" }).press("Enter");
  await expect(bar.getByRole("option", { selected: true })).toHaveText("Fake Default Audio Input");
  await expect(bar.getByRole("option", { name: "No microphone" })).toBeInViewport({ ratio: 1 });
  await expectAccessible(bar);
  // One that is unplugged is off already, but only the choice turns it down for the next studio, too.
  await bar.evaluate(() => {
    // The override applies to this frame's document only, so a studio opened later lists the fake
    // devices again.
    const { mediaDevices } = navigator;
    Object.assign(mediaDevices, { enumerateDevices: async () => [] });
    mediaDevices.dispatchEvent(new Event("devicechange"));
  });
  await expect(bar.getByRole("option", { selected: true })).toHaveText("No microphone");
  // End goes to the last option and Enter chooses it. Without this explicit choice nothing would
  // be there for the stored value below.
  await page.keyboard.press("End");
  await page.keyboard.press("Enter");
  await expect
    .poll(() => bar.evaluate(() => localStorage.getItem("dr.mc.microphone_id")))
    .toBe("no-microphone");
  // With the menu closed, the frame is back at its first height and the focus is on the control
  // that opened the menu.
  await expect(frame).toHaveCSS("height", "58px");
  await expect(bar.getByRole("combobox", { name: "Available microphones" })).toBeFocused();

  await button(bar, "Close").click();
  ({ bar } = await openStudio(page));
  await expect(bar.getByRole("combobox", { name: "Available microphones" })).toHaveText("No microphone");
  await bar.getByRole("combobox", { name: "Available microphones" }).click();
  // More than the one option must be listed. The devices are thus available again, and "No
  // microphone" is selected because it was remembered, not for want of another.
  await expect(bar.getByRole("option")).not.toHaveCount(1);
  await expect(bar.getByRole("option", { selected: true })).toHaveText("No microphone");
});

test("the bar says of a recording that it has no sound", async ({ page }) => {
  await page.addInitScript(() => {
    // The promise never settles, so the bar does not learn of any device. Recording must start all
    // the same, and the bar has to show that there is no microphone.
    navigator.mediaDevices.enumerateDevices = () => new Promise(() => {});
  });
  await page.goto(`${PAGES}/index.html`);
  const { bar } = await openStudio(page);
  await button(bar, "Record").click();
  await expect(button(bar, "Finish")).toBeVisible();
  await expect(bar.getByRole("img", { name: "No microphone" })).toBeVisible();
  await expectAccessible(bar);
});

test("a bar that fails to render says so, and the answer closes the studio", async ({ page }) => {
  await page.goto(`${PAGES}/index.html`);
  const { bar, overlay } = await openStudio(page);
  await expect(button(bar, "Record")).toBeVisible();
  await bar.evaluate(() => {
    // The original is bound to the document, because it fails when called without it.
    const createElement = document.createElement.bind(document);
    Reflect.set(document, "createElement", (tagName: string) => {
      // Only this one tag fails, so the rest of the page can still render the messages checked
      // below. The text is among the expected problems, or the fixture would fail the test for it.
      if (tagName === "time") throw new Error("Broken on purpose");
      return createElement(tagName);
    });
  });
  await button(bar, "Record").click();

  // The bar shows the failure in its own frame, while the dialog that answers it is in the
  // overlay, which still works.
  await expect(bar.locator("main")).toHaveText("There was an issue on our end.");
  await button(
    overlay.getByRole("dialog", { name: "We couldn’t start your recording" }),
    "Try again",
  ).click();
  await expect(page.getByRole("button", { name: "New Screen Recording..." })).toBeVisible();
});
