import { signedInCookies } from "#dev/service/cookies.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { buildTranslatedDist } from "./fixture/build_translated_dist.ts";

test("the locale cookie decides the language from the next start on", async ({ launch }, testInfo) => {
  const dist = testInfo.outputPath("dist");
  await buildTranslatedDist(dist);
  const app = await launch({ dist });
  await app.waitForLog("App initialized.");
  expect(app.log()).toContain("Translation loaded.");

  await app.setCookies(signedInCookies({ locale: "pl-PL" }));
  await expect.poll(() => app.readFile("settings.json")).toMatchObject({ i18n: { profileLocale: "pl-PL" } });
  await app.restart();
  await app.waitForLog("Tłumaczenie wczytane.");
  expect((await app.state()).switches.lang).toBe("pl");
});

for (const [server, fallback] of Object.entries({ prod: "en", "prod-cn": "zh-CN" })) {
  test(`an unknown system locale falls back to ${fallback} on ${server}`, async ({ launch }) => {
    const app = await launch({ locale: "xx", server });
    await app.waitForLog("Translation loaded.");
    expect(app.log()).toContain(`Failed to load 'xx' locale, falling back to '${fallback}'.`);
  });
}
