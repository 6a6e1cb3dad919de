/**
 * Converts between bytes and base64 text, natively where the engine can do both directions and
 * otherwise through `btoa` and `atob`. Those two know only the standard alphabet, so the portable
 * path translates the URL-safe characters after encoding and before decoding. Portable decoding
 * splits the text at the first `=`, checks body and padding separately, and then applies the mode
 * for the last chunk. Both paths report malformed text as a `SyntaxError` with the same message.
 */
type Alphabet = "base64" | "base64url";

export interface EncodeOptions {
  alphabet?: Alphabet;
  omitPadding?: boolean;
}

export interface DecodeOptions {
  alphabet?: Alphabet;
  lastChunkHandling?: "loose" | "strict" | "stop-before-partial";
}

const INVALID_TEXT = "Invalid base64 string";
const BODY_PATTERNS = { base64: /^[A-Za-z0-9+/]*$/, base64url: /^[A-Za-z0-9_-]*$/ };
/** Few enough bytes to pass as the arguments of one call. */
const SLICE_LENGTH = 32_768;

/** Newer engines convert by themselves, which for a large file is many times faster. */
const IS_NATIVE =
  typeof Uint8Array.fromBase64 === "function" && typeof Uint8Array.prototype.toBase64 === "function";

export function toBase64(bytes: Uint8Array, options: EncodeOptions = {}): string {
  return IS_NATIVE ? bytes.toBase64(options) : toBase64Portably(bytes, options);
}

export function fromBase64(text: string, options: DecodeOptions = {}): Uint8Array<ArrayBuffer> {
  if (!IS_NATIVE) return fromBase64Portably(text, options);
  try {
    return Uint8Array.fromBase64(text, options);
  } catch (cause) {
    // Engines word this error differently, so the message is unified and the original kept as the
    // cause. Other errors, such as a `TypeError` for a bad option, pass through unchanged.
    throw cause instanceof SyntaxError ? new SyntaxError(INVALID_TEXT, { cause }) : cause;
  }
}

function toBase64Portably(bytes: Uint8Array, { alphabet, omitPadding }: EncodeOptions): string {
  let binary = "";
  for (let start = 0; start < bytes.length; start += SLICE_LENGTH) {
    binary += String.fromCharCode(...bytes.subarray(start, start + SLICE_LENGTH));
  }
  let text = btoa(binary);
  if (alphabet === "base64url") text = text.replaceAll("+", "-").replaceAll("/", "_");
  return omitPadding ? text.replaceAll("=", "") : text;
}

function fromBase64Portably(
  text: string,
  { alphabet = "base64", lastChunkHandling = "loose" }: DecodeOptions,
): Uint8Array<ArrayBuffer> {
  const compact = text.replace(/[\t\n\f\r ]/g, "");
  const paddingStart = compact.includes("=") ? compact.indexOf("=") : compact.length;
  const padding = compact.slice(paddingStart);
  let body = compact.slice(0, paddingStart);
  checkSyntax(BODY_PATTERNS[alphabet].test(body));
  if (alphabet === "base64url") body = body.replaceAll("-", "+").replaceAll("_", "/");

  // Four characters make a full chunk, so `rest` is what the last one holds. With `QQ=` it is 2
  // and one `=` is still to come, which counts as partial; `QQ==` is complete.
  const rest = body.length % 4;
  const isPartial = padding === "" ? rest > 0 : padding === "=" && rest === 2;
  // A partial chunk has a `rest` above 0; with 0, `slice(0, -0)` would drop the entire body.
  if (isPartial && lastChunkHandling === "stop-before-partial") return decode(body.slice(0, -rest));

  // One leftover character carries only 6 bits, too few for a byte. Padding may be absent, but if
  // present it must fill the chunk to four and be nothing but `=`: `QUJD====` fails on the first
  // count, `QQ=A` on the second.
  checkSyntax(
    rest !== 1 && (padding === "" || (rest > 0 && rest + padding.length === 4 && /^=+$/.test(padding))),
  );
  if (lastChunkHandling === "strict" && rest > 0) {
    // Only the canonical spelling passes: padded, and with the unused bits clear.
    const lastChunk = body.slice(-rest) + padding;
    // `QR==` decodes to the same byte as `QQ==` and is encoded back as the latter, so it fails
    // here, as does an unpadded `QQ`.
    checkSyntax(btoa(atob(lastChunk)) === lastChunk);
  }
  return decode(body);
}

function decode(body: string): Uint8Array<ArrayBuffer> {
  const binary = atob(body);
  const bytes = new Uint8Array(binary.length);
  for (let index = 0; index < binary.length; index++) bytes[index] = binary.charCodeAt(index);
  return bytes;
}

function checkSyntax(isValid: boolean): void {
  if (!isValid) throw new SyntaxError(INVALID_TEXT);
}
