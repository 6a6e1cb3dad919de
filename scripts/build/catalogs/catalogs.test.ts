/*
 * Takes messages through the build's steps: extraction from source, one table of English texts,
 * translations merged in, and a script for each locale. The tests run most of these scripts in a
 * VM context and compare what they register, so quoting, escaping and plural rewriting are judged
 * by their effect and not by the script's wording. Translation files come from temporary folders,
 * while the list of locales is the repository's own.
 */
import { globSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { runInNewContext } from "node:vm";
import { expect, onTestFinished, test } from "vitest";
import { getLineCount } from "#pages/platform/chunks/batching/chunk_table.ts";
import { createMessageFormat } from "#services/i18n/message_format.ts";
import { resolveMessage } from "#services/i18n/message_id.ts";
import { ROOT } from "../common.ts";
import { extractMessages, toTable } from "./extract_messages.ts";
import { createCatalogs } from "./message_catalog.ts";
import { toPseudoText } from "./pseudo_locale.ts";
import { readTranslations } from "./translations.ts";

/**
 * Goes through real files so that readTranslations also checks the patterns. Locales from
 * `locales.txt` are in the result too, with empty tables.
 */
function translationsFrom(files: Record<string, object>) {
  const folder = mkdtempSync(join(tmpdir(), "pelko-catalogs-"));
  // Registered before anything is written or read, so the folder goes even when readTranslations
  // throws.
  onTestFinished(() => rmSync(folder, { recursive: true }));
  for (const [name, table] of Object.entries(files)) writeFileSync(join(folder, name), JSON.stringify(table));
  return readTranslations(folder);
}

test("the build finds messages under the ids that their accessors ask for", () => {
  // The doubled backslash puts the two characters `\n` into the parsed source, and the parser
  // makes them the line break expected below. An array brings its own id; a bare string gets one
  // from resolveMessage.
  const source = `export const M = defineMessages({ edit: ["G0F6qA", "Edit"], "two lines": "It’s\\n{0}" });`;
  expect(extractMessages(source, "m.tsx")).toEqual([
    { id: "G0F6qA", text: "Edit" },
    resolveMessage("two lines", "It’s\n{0}"),
  ]);
});

// A variable, a variable as value, a spread and a concatenation: each would have to be evaluated
// before its text was known.
test.each(["texts", "{ a: text }", "{ ...texts }", '{ a: "b" + "c" }'])(
  "defineMessages(%s) stops the build",
  (argument) => {
    expect(() => extractMessages(`defineMessages(${argument})`, "m.ts")).toThrow(/^m.ts: /);
  },
);

test("across all bundles an id has one text, and every text is a valid pattern", () => {
  const files = globSync("src/**/*.{ts,tsx}", { cwd: ROOT, exclude: ["**/*.test.*"] });
  const messages = files.flatMap((file) => extractMessages(readFileSync(join(ROOT, file), "utf8"), file));
  // The formats are dropped, because a throw is the result that counts: toTable throws on a
  // malformed or contradictory id, createMessageFormat on a bad pattern.
  for (const text of Object.values(toTable(messages))) createMessageFormat(text, "en");
  // Needs a module under `src` that declares G0F6qA with another text; with none, the added entry
  // would be accepted.
  expect(() => toTable([...messages, { id: "G0F6qA", text: "Change" }])).toThrow("G0F6qA has two texts");
});

test("one file adds a locale, and English fills its gaps", () => {
  const english = { AAAAAA: "Edit", BBBBBA: 'To "import"\n' };
  // CCCCCA has no English text. Catalogs are built from the English ids, so it must not turn up in
  // the result.
  const translations = translationsFrom({ "la-VA.json": { AAAAAA: "Recensere", CCCCCA: "Alibi" } });
  const catalogs = createCatalogs({ chunkId: "7", english, hashLength: 16 }, translations);
  expect(catalogs.size).toBe(163);

  // Strings already registered for la-VA send its script through `Object.assign`: AAAAAA is
  // replaced and ZZZZZA stays. The other two locales start without a table.
  const container = { cmsg: { strings: { "la-VA": { AAAAAA: "Old", ZZZZZA: "Kept" } } } };
  for (const locale of ["la-VA", "yo-NG", "en-psaccent"]) {
    const { fileName = "", script = "" } = catalogs.get(locale) ?? {};
    // Line breaks in texts are escaped, so they add no lines to the script. Splitting gives at
    // least one element, so the fallback of 0 cannot match.
    expect(script.split("\n")).toHaveLength(getLineCount({}, fileName) ?? 0);
    expect(script).not.toContain("import");
    // The container becomes the script's global object, so all three runs add to the same `cmsg`.
    runInNewContext(script, container);
  }
  expect(container).toEqual({
    cmsg: {
      loaded: { "7_la-VA": 1, "7_yo-NG": 1, "7_en-psaccent": 1 },
      strings: {
        "la-VA": { ...english, AAAAAA: "Recensere", ZZZZZA: "Kept" },
        "yo-NG": english,
        "en-psaccent": { AAAAAA: "Éðîţ", BBBBBA: 'Ţö "îɱþöŕţ"\n' },
      },
    },
  });
});

test("English in a right-to-left locale keeps its numbers and punctuation at their end of each line", () => {
  const english = { AAAAAA: "Offline. Sorry.<br /> Try again?", BBBBBA: "{0} of {1}", CCCCCA: "Wait." };
  const translations = new Map([["he-IL", { CCCCCA: "רגע." }]]);
  const catalog = createCatalogs({ chunkId: "7", english, hashLength: 16 }, translations).get("he-IL");
  // "Offline." gets no mark, since a space follows it; "Sorry." stands before `<br` and "again?"
  // at the end, so both do. BBBBBA opens with an argument and is marked in front. The translated
  // CCCCCA stays untouched.
  expect(runInNewContext(`${catalog?.script} cmsg.strings["he-IL"]`)).toEqual({
    AAAAAA: "Offline. Sorry.\u200e<br /> Try again?\u200e",
    BBBBBA: "\u200e{0} of {1}",
    CCCCCA: "רגע.",
  });
});

// In each row the locale's own rule would choose differently: Chinese has no "one" form, French
// counts 0 as "one", and so does Russian 21.
test.each([
  ["zh-CN", 1, "Move Tab"],
  ["fr-FR", 0, "Move Tabs"],
  ["ru-RU", 21, "Move Tabs"],
])("untranslated English under %s counts %i as English does", (locale, count, text) => {
  const english = { AAAAAA: "Move {0, plural, one {Tab} other {Tabs}}" };
  const catalog = createCatalogs({ chunkId: "7", english, hashLength: 16 }, new Map([[locale, {}]])).get(
    locale,
  );
  const pattern = runInNewContext(`${catalog?.script} cmsg.strings["${locale}"].AAAAAA`);
  // Formatting under the locale itself is what tests the rewritten plurals; under "en" the
  // unchanged pattern would pass as well.
  expect(createMessageFormat(pattern, locale).format({ 0: count })).toBe(text);
});

test("a translation that does not parse stops the build", () => {
  expect(() => translationsFrom({ "de-DE.json": { AAAAAA: "{0" } })).toThrow(
    "de-DE.json: the text of AAAAAA",
  );
});

test("the pseudo-locale leaves arguments and markup alone", () => {
  // The first brace makes the depth 1, where "plural" and "one" are syntax; the next makes it 2,
  // where "day" is text again. Tags and entities match as tokens longer than one letter and pass
  // through whole.
  expect(
    toPseudoText('in {0, plural, one {# day} other {# days}} <a href="{1}">us</a> &amp; {2, number}'),
  ).toBe('îñ {0, plural, one {# ðåý} other {# ðåýš}} <a href="{1}">ûš</a> &amp; {2, number}');
});
