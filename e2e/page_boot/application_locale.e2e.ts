/*
 * Starts the desktop app and checks the language that its log, language switch, menu and tabs then
 * show. The first test changes the locale cookie of a running app, waits until the value has
 * reached the settings, and restarts to see it applied. The tests generated below it launch with a
 * locale that has no translation and expect a fallback that depends on the server.
 */
import { signedInCookies } from "#dev/service/cookies.ts";
import { readAppMenu } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { FLOWER, NIGHT, SPRING, TabBar } from "#e2e/tab_bar.ts";
import { buildTranslatedDist } from "./fixture/build_translated_dist.ts";

test("the locale cookie decides the language from the next start on", async ({ launch }, testInfo) => {
  test.slow();
  const dist = testInfo.outputPath("dist");
  await buildTranslatedDist(dist);
  const app = await launch({ dist, flags: { ENABLE_TAB_MULTI_SELECT: true } });
  await app.waitForLog("App initialized.");
  expect(app.log()).toContain("Translation loaded.");

  await app.setCookies(signedInCookies({ locale: "pl-PL" }));
  // Polling the file keeps the restart from overtaking the write.
  await expect.poll(() => app.readFile("settings.json")).toMatchObject({ i18n: { profileLocale: "pl-PL" } });
  await app.restart();
  await app.waitForLog("Tłumaczenie wczytane.");
  expect((await app.state()).switches.lang).toBe("pl");
  expect(await readAppMenu(app)).toEqual(expect.arrayContaining(["Plik", "Edit", "Karta"]));

  const bar = await TabBar.of(app);
  await expect(bar.tab("Strona główna")).toBeVisible();
  await bar.openDesigns(SPRING, NIGHT, FLOWER);
  await expect.poll(() => readAppMenu(app, "Karta")).toContain("Przenieś 1 kartę do nowego okna");
  // The shift-click extends the selection to all three designs. Polish has another plural form for
  // 3 (karty) than for 1 (kartę), so the menu must choose the form again.
  await bar.click(bar.tab(SPRING), { modifiers: ["shift"] });
  await expect.poll(() => readAppMenu(app, "Karta")).toContain("Przenieś 3 karty do nowego okna");
});

for (const [server, fallback] of Object.entries({ prod: "en", "prod-cn": "zh-CN" })) {
  test(`an unknown system locale falls back to ${fallback} on ${server}`, async ({ launch }) => {
    const app = await launch({ locale: "xx", server });
    await app.waitForLog("Translation loaded.");
    expect(app.log()).toContain(`Failed to load 'xx' locale, falling back to '${fallback}'.`);
  });
}
