/*
 * Reports good moments to the application through its home page, and checks the review dialog in
 * the tab bar against the state file. The one test goes through three runs: a first prompt, a run
 * that must stay quiet, and a newer version that asks again.
 */
import type { Application } from "#dev/driver/application.ts";
import { callHost } from "#dev/service/page_host.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { TabBar } from "#e2e/tab_bar.ts";

const STATE = "app-store-review-state.json";

async function reportGoodMoments(app: Application): Promise<TabBar> {
  const bar = await TabBar.of(app);
  const home = await app.page((contents) => contents.url === `${BASE_URL}/`);
  for (const source of ["first", "second"])
    await callHost(home, "AppStoreService.maybePromptReview", { A: source });
  return bar;
}

test("a store edition asks for a review at the second good moment, once per version", async ({ launch }) => {
  const app = await launch({ platform: "win32", channel: "microsoft-store", version: "1.2.0" });
  const bar = await reportGoodMoments(app);
  await bar.click(bar.page.getByRole("dialog").getByText("Rate this app"));
  await app.waitFor(({ openedExternally }) =>
    openedExternally.some((url) => url.startsWith("ms-windows-store:")),
  );
  await expect.poll(() => app.readFile(STATE)).toEqual({ B: "1.2.0", D: [expect.any(Number)] });

  // Without the time of that prompt, only the version stands against another.
  await app.restart({ files: { [STATE]: { B: "1.2.0" } } });
  const quietBar = await reportGoodMoments(app);
  // The count shows that both moments have been handled, so the check for no dialog does not come
  // too early.
  expect(app.readFile(STATE)).toEqual({ B: "1.2.0", C: 2 });
  await expect(quietBar.page.getByRole("dialog")).toHaveCount(0);

  await app.restart({ version: "1.3.0" });
  await expect((await reportGoodMoments(app)).page.getByRole("dialog")).toContainText("How do you rate");
});
