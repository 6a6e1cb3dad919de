/*
 * Checks that keyboard shortcuts reach the app where no ordinary tab has the focus: over the
 * placeholder, in a pop-up and in a payment window.
 */
import { openFeaturesPage } from "#e2e/features_page.ts";
import { expect, test } from "#e2e/fixtures.ts";

test("on Windows, shortcuts work over the home page's placeholder and in windows without tabs", async ({
  launch,
  service,
}) => {
  // Held before the launch, so the placeholder stays up until the shortcut is pressed, and its
  // disappearance cannot be due to home having loaded.
  const letHomeLoad = service.hold("GET /");
  const app = await launch({ platform: "win32" });
  await app.window(({ views }) =>
    views.some(({ focused, url }) => focused && url.includes("/page_preload/")),
  );
  await app.press("Control+R");
  await app.waitFor(({ contents }) => !contents.some(({ url }) => url.includes("/page_preload/")));
  letHomeLoad();

  const { press } = await openFeaturesPage(app);
  await press("Open a pop-up");
  await (await app.window("/present")).press("Alt+F4");
  await app.waitFor(({ contents }) => !contents.some(({ url }) => url.includes("/present")));

  const payment = await press("Pay");
  await (await app.window("https://pay.example/")).press("Alt+F4");
  await expect(payment).toHaveText("The payment was cancelled.");
});
