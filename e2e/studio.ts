import { rm, writeFile } from "node:fs/promises";
import { join } from "node:path";
import type { Frame, Locator, Page } from "@playwright/test";
import sharp from "sharp";
import type { Application } from "#dev/driver/application.ts";
import type { WindowDriver } from "#dev/driver/window_driver.ts";
import type { WindowState } from "#dev/shell/control/state.ts";
import { accessibilityViolations } from "#e2e/accessibility.ts";
import { chooseFromAppMenu, expectFrontTab, homePage } from "#e2e/desktop.ts";
import { expect } from "#e2e/fixtures.ts";

export const NEW_RECORDING = "New Screen Recording...";

export const TWO_DISPLAYS = [
  { bounds: { x: 0, y: 0, width: 1440, height: 900 } },
  { bounds: { x: 1440, y: 0, width: 1280, height: 800 } },
];

/** By the case of the page's bootstrap, as it is on the wire. */
const MODES: Record<string, Mode> = { B: "picker", C: "bar", D: "overlay", E: "bubble", F: "prompt" };
type Mode = "bar" | "bubble" | "overlay" | "picker" | "prompt";

const bootstrapIn = (url: string) => JSON.parse(new URL(url).searchParams.get("pageBootstrap") ?? "{}");

function modeOf(url = ""): Mode | undefined {
  return url.includes("/desktop_recording/") ? MODES[bootstrapIn(url)["A?"]] : undefined;
}

export function readMissionControlAddress(bar: Page): { recordingSessionId: string; token: string } {
  const { J, Bj } = bootstrapIn(bar.url());
  return { recordingSessionId: J, token: Bj.B };
}

/** The studio's windows that exist just now, hidden ones included. */
export async function studioWindows(app: Application): Promise<Partial<Record<Mode, WindowState>>> {
  const { windows } = await app.state();
  return Object.fromEntries(
    windows.flatMap((window) => {
      const mode = modeOf(window.views[0]?.url);
      return mode ? [[mode, window]] : [];
    }),
  );
}

export function studioPage(app: Application, mode: Mode): Promise<Page> {
  return app.page(({ url }) => modeOf(url) === mode);
}

/** Waits for the window to be shown. It looks often, since the overlay is there for only a few seconds. */
export function studioWindow(app: Application, mode: Mode): Promise<WindowDriver> {
  return app.window(({ views, visible }) => visible && modeOf(views[0]?.url) === mode);
}

/** Of the window's outermost pixel, from 0 to 255. */
export async function cornerOpacity(app: Application, mode: Mode): Promise<number | undefined> {
  const picture = await (await studioWindow(app, mode)).screenshot();
  const [, , , alpha] = await sharp(picture).ensureAlpha().raw().toBuffer();
  return alpha;
}

/** Crashes a window's page, and waits for the window that takes its place. */
export async function crashAndAwaitSuccessor(app: Application, mode: Mode): Promise<void> {
  const lost = (await studioWindows(app))[mode];
  await app.crashPage(({ url }) => modeOf(url) === mode);
  await expect.poll(async () => ((await studioWindows(app))[mode] ?? lost)?.id).not.toBe(lost?.id);
}

export async function expectShown(
  app: Application,
  mode: Mode,
  window: Partial<WindowState> = {},
): Promise<void> {
  await expect.poll(async () => (await studioWindows(app))[mode]).toMatchObject({ visible: true, ...window });
}

export async function expectHidden(app: Application, mode: Mode): Promise<void> {
  await expectShown(app, mode, { visible: false });
}

export async function expectNoStudio(app: Application): Promise<void> {
  await expect.poll(async () => Object.keys(await studioWindows(app))).toEqual([]);
}

export async function openStudio(app: Application): Promise<Record<"bar" | "bubble" | "overlay", Page>> {
  await homePage(app);
  await chooseFromAppMenu(app, "File", NEW_RECORDING);
  const bar = await studioPage(app, "bar");
  await expectShown(app, "bar");
  return { bar, bubble: await studioPage(app, "bubble"), overlay: await studioPage(app, "overlay") };
}

export function button(scope: Frame | Locator | Page, name: string): Locator {
  return scope.getByRole("button", { name, exact: true });
}

export async function choose(bar: Page, picker: string, option: string | RegExp): Promise<void> {
  await bar.getByRole("combobox", { name: picker }).click();
  await bar.getByRole("option", { name: option }).click();
}

export async function recordTwoSeconds(bar: Page): Promise<void> {
  await button(bar, "Record").click();
  await expect(bar.getByRole("timer")).toHaveText(/^24:(?!59)\d\d$/, { timeout: 30_000 });
}

/** Makes every save fail, until the function that it gives is called. */
export async function obstructSaving({ folders }: Application): Promise<() => Promise<void>> {
  // A file stands where the recordings' folder belongs.
  const obstacle = join(folders.userData, "temporary_file_storage");
  await rm(obstacle, { recursive: true, force: true });
  await writeFile(obstacle, "");
  return () => rm(obstacle);
}

/** The studio has made way for an editor tab, whose video plays to its end. */
export async function expectRecordingInEditor(app: Application): Promise<Page> {
  const editor = await app.page(/\/edit\?videoKey=/);
  await expectNoStudio(app);
  await expectFrontTab(app, new URL(editor.url()).pathname);
  const played = await editor.getByLabel("Recording").evaluate(async (video: HTMLVideoElement) => {
    await video.play();
    await new Promise((resolve) => video.addEventListener("ended", resolve));
    return { seconds: video.currentTime, size: `${video.videoWidth} × ${video.videoHeight}` };
  });
  expect(played.seconds).toBeGreaterThan(0.5);
  await expect(editor.getByText(`${played.size} px`)).toBeVisible();
  return editor;
}

/** Gives a reader of the state of each track that the page captures from now on, as in "audio live". */
export async function watchTracks(page: Page): Promise<() => Promise<string[]>> {
  const captured = await page.evaluateHandle(() => {
    const tracks: MediaStreamTrack[] = [];
    const { mediaDevices } = navigator;
    const getUserMedia = mediaDevices.getUserMedia.bind(mediaDevices);
    mediaDevices.getUserMedia = async (constraints) => {
      const stream = await getUserMedia(constraints);
      tracks.push(...stream.getTracks());
      return stream;
    };
    return tracks;
  });
  return () => captured.evaluate((tracks) => tracks.map(({ kind, readyState }) => `${kind} ${readyState}`));
}

/** The studio's windows have no title bar that could show a title. */
export async function expectAccessible(page: Frame | Page): Promise<void> {
  expect(await accessibilityViolations(page, { "document-title": "html" })).toEqual([]);
}
