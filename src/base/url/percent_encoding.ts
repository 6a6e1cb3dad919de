/** `decodeURIComponent`, but nothing for a text with a stray "%". */
export function tryDecodeUriComponent(text: string): string | undefined {
  try {
    return decodeURIComponent(text);
  } catch {
    return undefined;
  }
}
