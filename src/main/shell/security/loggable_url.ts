/**
 * An address as the log may hold it, which users send to support. The query of a local page carries its
 * bootstrap, with the error endpoint and upload tokens, and any address may carry a password.
 */
export function loggableUrl(text: string): string {
  const url = URL.parse(text);
  if (!url) return text;
  if (url.protocol === "file:") url.search = "";
  url.password = "";
  return url.href;
}
