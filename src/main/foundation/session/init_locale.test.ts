/*
 * Starts the localisation against a temporary app folder with real manifest and catalog files, and
 * with settings held in memory. `start` joins the folder, the stored profile locale and recording
 * services, so a test can compare the loaded locale with what was logged and reported. Other tests
 * cover the normalising of locale tags, the language switch and the isolation of catalog scripts.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test } from "vitest";
import { EventEmitterBase } from "#base/event_emitter.ts";
import { RecordingLogger } from "#base/testing/recording_logger.ts";
import { PersistedSettingsStore } from "#main/foundation/stores/persisted_settings_store.ts";
import { InMemoryStore } from "#main/foundation/stores/store.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { MenuItemMessages } from "../../i18n/messages/menus.ts";
import { normalizeLocale } from "../../i18n/normalize_locale.ts";
import { runCatalogs } from "../../i18n/run_catalogs.ts";
import { getProfileLocale, initLocale } from "./init_locale.ts";

/**
 * Must be called while a test is running, because the folder's removal is tied to the end of that
 * test.
 */
function writeDist(files: Record<string, string>): string {
  const appPath = mkdtempSync(join(tmpdir(), "pelko-i18n-"));
  onTestFinished(() => rmSync(appPath, { recursive: true }));
  mkdirSync(join(appPath, "dist"));
  for (const [name, content] of Object.entries(files)) writeFileSync(join(appPath, "dist", name), content);
  return appPath;
}

/**
 * Each locale stands for one case: "fr-FR" has two catalogs of which the second replaces a string
 * of the first, "de-DE" lists no files, and "it-IT" names a file that is not written.
 */
const APP = {
  "manifest.json": JSON.stringify({
    A: "desktop",
    C: {},
    I: {},
    D: {
      en: { B: ["en.js"] },
      "fr-FR": { B: ["fr.js", "fr_2.js"] },
      "de-DE": {},
      "it-IT": { B: ["gone.js"] },
    },
  }),
  "en.js": 'cmsg = { strings: { en: { nJZSgg: "Translation loaded." } } }',
  "fr.js":
    'cmsg = { strings: { "fr-FR": { nJZSgg: "Brouillon", T6A8bg: "{0, plural, one {# onglet} other {# onglets}}" } } }',
  "fr_2.js": 'cmsg.strings["fr-FR"].nJZSgg = "Traduction chargée."',
};

function settingsWith(profileLocale?: string) {
  const store = new PersistedSettingsStore(new InMemoryStore());
  store.set({ i18n: profileLocale === undefined ? {} : { profileLocale } });
  return store;
}

function start(systemLocale: string, persistedSettingsStore = settingsWith(), enableDemoMode = false) {
  const appPath = writeDist(APP);
  const app = { getLocale: () => systemLocale, getAppPath: () => appPath };
  const deps = { logger: new RecordingLogger(), errorService: new RecordingErrorService() };
  return {
    ...deps,
    ...initLocale({ ...deps, app, defaultLocale: "en", enableDemoMode, persistedSettingsStore }),
  };
}

/**
 * Gives tracking both of its sources: the locale at the time of the call, and later changes of the
 * cookie.
 */
class Session extends EventEmitterBase<{ "locale-cookie-changed": [locale: string | undefined] }> {
  getLocale = () => "pt-BR";

  change(locale: string | undefined): void {
    this.emit("locale-cookie-changed", locale);
  }
}

// A bare language or an unlisted region goes to the language's main region: "fr-CH" becomes
// "fr-FR" although "fr-CA" is listed first. The result need not be provided, as "ja-JP" and
// "zh-CN" show, so the loader must cope with a locale that has no catalog.
test.each([
  ["fr-CA", "fr-CA"],
  ["en-US", "en"],
  ["ja", "ja-JP"],
  ["zh-SG", "zh-CN"],
  ["fr-CH", "fr-FR"],
  ["sv", "sv-SE"],
  ["xx", "xx"],
])("%s is normalised to %s", (locale, expected) => {
  const provided = new Map(["en", "fr-CA", "fr-FR", "sv-SE", "sv-FI", "zh-TW"].map((tag) => [tag, {}]));
  expect(normalizeLocale(locale, provided)).toBe(expected);
});

// Only Chinese and Portuguese keep their region here. "fr-FR" is cut to "fr".
test.each([
  ["fr-FR", "fr"],
  ["pt-BR", "pt-BR"],
  ["zh-HK", "zh-HK"],
  [undefined, undefined],
])("the profile locale %s gives the language switch %s", (stored, expected) => {
  expect(getProfileLocale(settingsWith(stored))).toBe(expected);
});

test("the profile locale comes before the system's, and its last catalog wins", () => {
  const { loadedLocale, logger } = start("en-US", settingsWith("fr-FR"));
  expect(loadedLocale).toBe("fr-FR");
  // French counts 0 as singular where English does not, so "0 onglet" shows that the plural rule
  // follows the loaded locale. This text comes from the first catalog, so the second one adds to
  // it and does not replace it whole.
  expect([0, 2].map(MenuItemMessages.moveToNewWindowMenuItemLabel)).toEqual(["0 onglet", "2 onglets"]);
  expect(logger.lines).toEqual([
    "Application locale 'en-US'.",
    "Loading 'fr-FR' locale translation...",
    "Traduction chargée.",
  ]);
});

// "xx" has no entry in the manifest, while "de-DE" has one without files. Both end in the default
// locale with a single report.
test.each([
  ["xx", "Localization bundles not found in manifest"],
  ["de-DE", "Localization bundles is empty in manifest"],
])("the system locale %s falls back", (locale, error) => {
  const { loadedLocale, logger, errorService } = start(locale);
  expect(loadedLocale).toBe("en");
  expect(logger.lines.slice(2)).toEqual([
    `Failed to load '${locale}' locale, falling back to 'en'.`,
    "Loading 'en' locale translation...",
    "Translation loaded.",
  ]);
  expect(errorService.messages).toEqual([error]);
});

// "it" is normalised to "it-IT", whose catalog is listed but absent. That counts as a broken
// installation rather than an untranslated language, so there is no fallback to "en".
test("a missing catalog file ends the start", () => {
  expect(() => start("it")).toThrow("gone.js");
});

test("the stored locale follows the cookie, except in demo mode", () => {
  const settings = settingsWith("fr-FR");
  const session = new Session();
  // Demo mode neither reads nor writes the stored locale: the system's "en" is loaded although
  // "fr-FR" is stored, and tracking leaves the setting alone.
  const demo = start("en", settings, true);
  demo.trackLocaleChange(session);
  expect([demo.loadedLocale, settings.get().i18n]).toEqual(["en", { profileLocale: "fr-FR" }]);

  // Tracking saves the session's present locale at once, before any change of the cookie.
  start("en", settings).trackLocaleChange(session);
  expect(settings.get().i18n).toEqual({ profileLocale: "pt-BR" });
  session.change("de-DE");
  expect(settings.get().i18n).toEqual({ profileLocale: "de-DE" });
  // A cookie that is gone clears the stored locale, so the next start goes back to the system's.
  session.change(undefined);
  expect(settings.get().i18n).toEqual({});
});

// The scripts try absent globals, the Function constructor reached through `this` or through the
// supplied console, and eval. A failed import would only reject later, so its row needs a refusal
// that is thrown synchronously. The eval row splits the word "import", which leaves the ban on
// generated code to stop it.
test.each([
  ["process", /process is not defined/],
  ['require("node:fs")', /require is not defined/],
  ["setTimeout", /setTimeout is not defined/],
  ['this.constructor.constructor("return process")()', /Code generation from strings disallowed/],
  ['console.log.constructor("return process")()', /Code generation from strings disallowed/],
  ['eval("imp" + "ort(0)")', /Code generation from strings disallowed/],
  ['import("x").catch((error) => error.constructor.constructor("process.exit()")())', /must not import/],
])("a catalog script cannot reach the main process through %s", (script, error) => {
  const path = join(writeDist({ "spy.js": script }), "dist/spy.js");
  expect(() => runCatalogs([path])).toThrow(error);
});
