/*
 * These tests open local pages through the fixture's LocalRoutes and parse the query back from
 * JSON, so they cover the factory, the serialization and the choice of file together. They change
 * the configuration, the session or the build's channel and then look at what a page would
 * receive. The last test turns the produced paths into addresses and checks which are recognised.
 */
import { expect, it } from "vitest";
import { createFoundationFixture } from "../testing/foundation_fixture.ts";
import { LocalRoutes } from "./local_routes.ts";

const CHROME = { initialIsActive: true, locale: "en", tabHostId: "main", titleBarHeight: 40 };

it("hands the tab bar its window's state and the server's gradient", async () => {
  const { dynamicConfig, localRoutes } = await createFoundationFixture({ bootstrap: { platform: "win32" } });
  // The gradient is stored before the page is located, because the factory reads the theme
  // settings during that call.
  dynamicConfig.store.set({ theme: { titleBarGradient: [{ color: "#123", positionPercent: 50 }] } });
  const { path, options } = localRoutes.getDesktopChromeFile(CHROME);

  expect(path).toBe("dist/renderer/desktop_chrome_v2/index.dynamic_locale.html");
  expect(JSON.parse(options.query.pageBootstrap)).toMatchObject({
    D: "C",
    E: true,
    G: "https://www.pelko.example",
    K: 40,
    M: true,
    U: "main",
    X: [{ A: "#123", B: 50 }],
  });
  expect(JSON.parse(options.query.baseBootstrap)).toMatchObject({
    "A?": "B",
    E: "",
    I: "C",
    b: { "A?": "N" },
  });
});

it("opens a recording page with the user and the language of that moment", async () => {
  const { browsingSession, localRoutes } = await createFoundationFixture();
  // A function rather than a value: each call builds a new query, so the second one can see the
  // sign-in that happens in between.
  const open = () =>
    localRoutes.getDesktopRecordingFile({
      mode: "overlay",
      recordingSessionId: "R",
      maxRecordingTimeInSeconds: 60,
    });
  // The exact comparison proves that no session is passed while nobody is signed in.
  expect(JSON.parse(open().options.query.pageBootstrap)).toEqual({ "A?": "D", J: "R", Bj: { A: 60 } });

  browsingSession.signIn({ userId: "mira", brandId: "studio" });
  // The language set here must reach three places: the right-to-left file, the session of the page
  // and the analytics properties.
  browsingSession.setCookie("QL", "ar-EG");
  const { path, options } = open();
  expect(path).toBe("dist/renderer/desktop_recording/index.dynamic_locale.rtl.html");
  expect(JSON.parse(options.query.pageBootstrap).K).toEqual({ A: "mira", B: "studio", C: "ar-EG" });
  expect(JSON.parse(options.query.baseBootstrap).b.D).toMatchObject({ c: "ar-EG", e: "studio", h: "mira" });
});

it("gives a demo build's pages no analytics", async () => {
  // The demo channel turns on `enableDemoMode`, for which the factory chooses the NOOP analytics.
  const { localRoutes } = await createFoundationFixture({
    bootstrap: { distributionChannel: "apple-retail-demo" },
  });
  const { baseBootstrap } = localRoutes.getDesktopOfflineFallbackFile({}).options.query;
  expect(JSON.parse(baseBootstrap).b["A?"]).toBe("H");
});

it("recognises its pages only as files", async () => {
  const { localRoutes } = await createFoundationFixture();
  const offline = localRoutes.getDesktopOfflineFallbackFile({}).path;
  const chrome = localRoutes.getDesktopChromeFile(CHROME).path;
  // The first address shows that a query does not disturb the match, since only the path is
  // compared. The last has a matching path but the wrong protocol.
  const urls = [
    `file:///app/${offline}?locale=en`,
    `file:///app/${chrome}`,
    `https://evil.example/${offline}`,
  ];

  expect(urls.map((url) => LocalRoutes.isValidRoute(new URL(url)))).toEqual([true, true, false]);
  expect([...urls, ""].map((url) => localRoutes.isDesktopOfflineFallbackUrl(url))).toEqual([
    true,
    false,
    false,
    false,
  ]);
});
