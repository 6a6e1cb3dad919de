/*
 * Uploads a recording from the control bar and tries to read it back from several places. The bar
 * may write with the token but not read, while the home page may read for as long as it shows the
 * service's own origin.
 */
import type { Page } from "@playwright/test";
import { html } from "#dev/service/http/reply.ts";
import { homePage } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { openStudio, readMissionControlAddress } from "#e2e/studio.ts";

const ENDPOINT = "pelko-recording://app/recording";

function request(
  page: Page,
  url: string,
  init: { method?: string; headers?: Record<string, string>; body?: string } = {},
) {
  // The fetch runs inside the given page, so the endpoint sees that page's origin as the one
  // asking.
  return page.evaluate(
    async ([url, init]) => {
      const response = await fetch(url, init);
      return { status: response.status, body: await response.text() };
    },
    [url, init] as const,
  );
}

test("the endpoint takes only this run's token, and gives only to the service", async ({ app, service }) => {
  const { bar } = await openStudio(app);
  const home = await homePage(app);
  const { token } = readMissionControlAddress(bar);
  const upload = (bearer: string) =>
    request(bar, ENDPOINT, {
      method: "POST",
      headers: { Authorization: `Bearer ${bearer}`, "Content-Type": "video/webm" },
      body: "frames",
    });

  expect(await upload("guessed")).toMatchObject({ status: 401 });
  // The upload's answer names the recording in its field A, which completes the address to read
  // from.
  const recording = `${ENDPOINT}/${JSON.parse((await upload(token)).body).A}`;
  expect(await request(home, recording)).toEqual({ status: 200, body: "frames" });

  // The last id is padded with slashes to 36 characters, the length of a UUID, so that it has a
  // plausible length.
  for (const id of [
    "../../settings.json",
    "..%2F..%2Fsettings.json",
    "../../settings.json".padStart(36, "/"),
  ]) {
    expect(await request(home, `${ENDPOINT}/${id}`), id).toMatchObject({ status: 404 });
  }

  expect(await request(bar, recording)).toMatchObject({ status: 403 });
  service.route("https://elsewhere.example/", () => html("<title>Elsewhere</title>"));
  // No page could go there by itself.
  await app.evaluate(
    ({ webContents }, url) =>
      webContents
        .getAllWebContents()
        .find((page) => page.getURL() === url)
        ?.loadURL("https://elsewhere.example/"),
    home.url(),
  );
  await expect(home).toHaveTitle("Elsewhere");
  // The same page and address gave 200 before; only the origin has changed.
  expect(await request(home, recording)).toMatchObject({ status: 403 });

  await app.waitForLog("forbidden (initiatorOrigin: https://elsewhere.example)");
  expect(app.log() + app.output).not.toContain(token);
});
