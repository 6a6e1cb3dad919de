import { tryDecodeUriComponent } from "#base/url/percent_encoding.ts";

const MAX_DECODINGS = 5;

/**
 * The address with its path decoded until nothing is left to decode, so that no later decoding can uncover a
 * dot segment. Gives nothing for a malformed path, or one that is encoded suspiciously often.
 */
export function sanitizePathname(url: URL): URL | undefined {
  let path = url.pathname;
  for (let decodings = 0; decodings < MAX_DECODINGS; decodings++) {
    const decoded = tryDecodeUriComponent(path);
    if (decoded === undefined) return undefined;
    if (decoded === path) {
      const sanitized = new URL(url);
      sanitized.pathname = path;
      return sanitized;
    }
    path = decoded;
  }
  return undefined;
}
