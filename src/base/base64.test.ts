/*
 * Compares the base64 functions with Node's own encoder on generated bytes, then pins how each
 * last-chunk mode treats unpadded, non-canonical and malformed text. Whichever implementation the
 * engine selects, native or portable, has to give the same results and the same error message.
 */
import fc from "fast-check";
import { expect, it } from "vitest";
import { fromBase64, toBase64 } from "./base64.ts";

it("agrees with Node in both alphabets, across slices", () => {
  const property = fc.property(fc.uint8Array(), (bytes) => {
    const urlText = toBase64(bytes, { alphabet: "base64url", omitPadding: true });
    expect(urlText).toBe(Buffer.from(bytes).toString("base64url"));
    expect(toBase64(bytes)).toBe(Buffer.from(bytes).toString("base64"));
    expect(Buffer.compare(fromBase64(urlText, { alphabet: "base64url" }), bytes)).toBe(0);
  });
  // Spans three slices of the portable encoder and leaves one byte over, which needs padding. The
  // byte 251 repeated encodes to `+/v7`, so both characters that differ between the alphabets
  // occur.
  fc.assert(property, { examples: [[new Uint8Array(70_000).fill(251)]] });
});

const INVALID = "Invalid base64 string";

it.each([
  // text, loose, strict, stop-before-partial
  ["Q Q\n==", "A", "A", "A"],
  ["QQ", "A", INVALID, ""],
  ["QR==", "A", INVALID, "A"],
  ["QUJDQ", INVALID, INVALID, "ABC"],
  ["QQ=", INVALID, INVALID, ""],
  ["QQ=A", INVALID, INVALID, INVALID],
  ["QUJD====", INVALID, INVALID, INVALID],
  ["-_8=", INVALID, INVALID, INVALID],
])("reads the last chunk of %j by the chosen mode", (text, ...outcomes) => {
  const results = (["loose", "strict", "stop-before-partial"] as const).map((lastChunkHandling) => {
    try {
      return new TextDecoder().decode(fromBase64(text, { lastChunkHandling }));
    } catch (error) {
      return error instanceof SyntaxError && error.message;
    }
  });
  expect(results).toEqual(outcomes);
});
