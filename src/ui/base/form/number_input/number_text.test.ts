/*
 * Checks in three tables how text is read as a number, which characters each kind of number lets
 * through, and which key presses may reach the text.
 */
import { expect, it } from "vitest";
import { acceptNumberKey, numberCharacterTest, parseNumberText } from "./number_text.ts";

const anyNumber = numberCharacterTest({ allowsNegatives: true, allowsDecimals: true });

// `toBe` compares with Object.is, so NaN equals NaN here.
it.each([
  ["", undefined],
  ["－１２．５", -12.5],
  ["ー3。5", -3.5],
  ["−7", -7],
  ["1.", 1],
  ["-", Number.NaN],
  ["1.2.3", Number.NaN],
])("reads %j as %s", (text, value) => expect(parseNumberText(text)).toBe(value));

// The sample ends in "e", a space and a comma, which no row keeps.
it.each([
  [false, false, "1２"],
  [true, false, "-−1２"],
  [false, true, "1２.。"],
])("with negatives %s and decimals %s lets %s through", (allowsNegatives, allowsDecimals, kept) => {
  const isAllowed = numberCharacterTest({ allowsNegatives, allowsDecimals });
  expect([..."-−1２.。e ,"].filter(isAllowed).join("")).toBe(kept);
});

// The last event has no key at all and passes as named keys do, since its length is not 1.
it.each([
  [{ key: "-" }, "12", 0, true],
  [{ key: "-" }, "12", 2, false],
  [{ key: "." }, "1.2", 3, false],
  [{ key: "." }, "1．2", 3, true],
  [{ key: "v" }, "", 0, false],
  [{ key: "v", ctrlKey: true }, "", 0, true],
  [{ key: "Backspace" }, "", 0, true],
  [{}, "", 0, true],
])("answers %j in %j at %i with %s", (event, text, caret, isAccepted) => {
  expect(acceptNumberKey(event, anyNumber, text, caret)).toBe(isAccepted);
});
