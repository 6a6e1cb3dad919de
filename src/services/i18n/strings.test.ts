/*
 * Checks message lookup and formatting under several locales, the treatment of missing messages
 * and exposed ids, and the accessors built on top. The lookup keeps its tables, locale and
 * compiled patterns in module state, so tests install the catalog they need and a hook resets that
 * state after each one. The type expectations are checked by the compiler and do nothing at run
 * time.
 */
import { afterEach, describe, expect, expectTypeOf, test } from "vitest";
import { defineMessages } from "./define_messages.ts";
import { escapeHtml } from "./escape_html.ts";
import { resolveMessage } from "./message_id.ts";
import type { MessageTable } from "./registry.ts";
import {
  formatMessage,
  lookupMessage,
  setExposeStringIds,
  setTranslationBundlesContainer,
} from "./strings.ts";

function useCatalog(locale: string, table: MessageTable): void {
  setTranslationBundlesContainer({ cmsg: { strings: { [locale]: table } } }, locale);
}

afterEach(() => {
  // Also forgets the locale and the compiled patterns. The accessor tests rely on this, because
  // they expect the English fallback, which is used only while the current locale has no table.
  setTranslationBundlesContainer(undefined);
  setExposeStringIds(false);
});

describe("formatting", () => {
  // Months count from 0, so 2 is March. The "longUTC" style fixes the time zone, so the day is 15
  // on any machine.
  const march = new Date(Date.UTC(2024, 2, 15, 12));

  // A boolean argument makes the formatter return parts, which must be joined into one text. In
  // Polish 3 is "few", hence "b". The Persian and Arabic rows expect Latin digits, and "en-Hip" is
  // no valid tag, so the system's locale formats it.
  test.each([
    ["en", "Close {0, select, true {Tabs} other {Tab}}", [true], /^Close Tabs$/],
    ["en", "Close {0, select, true {Tabs} other {Tab}}", [false], /^Close Tab$/],
    ["en", "<a href=\"{1}\">It''s {0}</a><br>", [true, "x"], /^<a href="x">It's true<\/a><br>$/],
    ["en-psaccent", "{0, plural, one {# day} other {# days}}", [1], /^1 day$/],
    ["pl-PL", "{0, plural, one {a} few {b} many {c} other {d}}", [3], /^b$/],
    ["fa-IR", "{0, number, percent}", [0.42], /42/],
    ["ar-SA", "{0, date, longUTC}", [march], /15.+2024/],
    ["en-Hip", "{0, plural, one {# day} other {# days}}", [2], /^2 days$/],
  ])("%s: %s", (locale, pattern, args, expected) => {
    useCatalog(locale, { AAAAAA: pattern });
    expect(formatMessage("AAAAAA", args)).toMatch(expected);
  });

  test("a compiled pattern is kept until the container is replaced", () => {
    const table = { AAAAAA: "old {0}" };
    useCatalog("en", table);
    formatMessage("AAAAAA", [1]);
    // The first call stored its compiled format under "en-AAAAAA", so this change goes unseen
    // until the container is set again, even with the same table.
    table.AAAAAA = "new {0}";
    expect(formatMessage("AAAAAA", [1])).toBe("old 1");
    useCatalog("en", table);
    expect(formatMessage("AAAAAA", [1])).toBe("new 1");
  });
});

test("a missing message takes the fallback or names its locale and id", () => {
  useCatalog("fr-FR", {});
  // A lookup does not parse the pattern, so the doubled apostrophe and the placeholder come back
  // untouched.
  expect(lookupMessage("jYzC7Q", "It''s {0}")).toBe("It''s {0}");
  expect(() => lookupMessage("jYzC7Q")).toThrow("Could not find string for fr-FR jYzC7Q");
  expect(() => formatMessage("jYzC7Q", [])).toThrow("Could not find string for fr-FR jYzC7Q");
});

test("an exposed id can be read back from behind the text", () => {
  useCatalog("en", { G0F6qA: "Edit" });
  setExposeStringIds(true);
  // One invisible mark precedes the text, then six characters of id give 48 bits, eight each. "G"
  // is 71, or 01000111, with U+2062 for 0 and U+2064 for 1.
  const [, bits = ""] = /^\u2062Edit([\u2062\u2064]{48})$/.exec(lookupMessage("G0F6qA")) ?? [];
  const bytes = bits.replaceAll("\u2062", "0").replaceAll("\u2064", "1").match(/.{8}/g) ?? [];
  expect(String.fromCharCode(...bytes.map((byte) => Number.parseInt(byte, 2)))).toBe("G0F6qA");
});

describe("accessors", () => {
  const Messages = defineMessages({
    edit: ["G0F6qA", "Edit"],
    range: "At least {0, number}{2}, at most {1, number}{2}",
    close: "Close {0, select, true {Tabs} other {Tab}} at {1, time, short}",
  });

  test("take the arguments of their pattern", () => {
    expectTypeOf(Messages.edit).toEqualTypeOf<() => string>();
    expectTypeOf(Messages.range).parameters.toEqualTypeOf<[number, number, string | number]>();
    expectTypeOf(Messages.close).parameters.toEqualTypeOf<[boolean, Date | number]>();
    expect(Messages.range(40, 8000, "px")).toBe("At least 40px, at most 8,000px");
  });

  test("read the loaded catalog at each call, and fail where it is damaged", () => {
    expect(Messages.edit()).toBe("Edit");
    // Once the locale has a table the English fallback is gone, so "edit" is found by its id while
    // "range", absent from the table, throws.
    useCatalog("de-DE", { G0F6qA: "Bearbeiten" });
    expect(Messages.edit()).toBe("Bearbeiten");
    expect(() => Messages.range(1, 2, "px")).toThrow("Could not find string for de-DE");
  });

  test("each use of a text has an id of its own", () => {
    const ids = ["cancelUpload", "cancelRecording"].map((name) => resolveMessage(name, "Cancel").id);
    // The hash has 32 bits. Five base64 characters take 30, and the sixth holds the last two
    // followed by four zeros, which leaves only A, Q, g or w.
    expect(ids[0]).toMatch(/^[A-Za-z0-9+/]{5}[AQgw]$/);
    expect(ids[0]).not.toBe(ids[1]);
  });
});

test("escapeHtml leaves only quotes alone", () => {
  expect(escapeHtml(`a<b>&c/d"'`)).toBe(`a&lt;b&gt;&amp;c&#x2F;d"'`);
});
