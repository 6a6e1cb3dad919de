/*
 * Opens one short link three times while the service holds back its answer, and checks that a
 * single request brings the design to the front.
 */
import { expectFrontTab, homePage } from "#e2e/app_shell/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";

test("three look-ups of a short link at once make one request", async ({ app, service }) => {
  const home = await homePage(app);
  const release = service.hold("/_ajax/shortlink");
  for (let i = 0; i < 3; i++) await home.evaluate(() => void open("https://link.pelko.example/launch"));
  // All three must be under way before the answer is released, or a late one would not overlap
  // with the first.
  await app.waitForLog("Intercepted window creation", 3);
  release();

  await expectFrontTab(app, "/design/DSpringDeck/edit");
  expect(service.requests("/_ajax/shortlink")).toHaveLength(1);
});
