import { posix } from "node:path";
import querystring from "node:querystring";
import type { BeforeSendResponse } from "electron";

interface RequestHooks {
  onBeforeSendHeaders(
    listener: (details: { url: string }, callback: (response: BeforeSendResponse) => void) => void,
  ): void;
}

/** The shell's built-in viewer is an extension with a fixed id. */
export const PDF_VIEWER_PREFIX = "chrome-extension://mhjfbmdgcfjbbpaeojofohoefgiehjai/";

const ALLOWED_PREFIXES = [
  "https:",
  "ws:",
  "wss:",
  "data:",
  "blob:",
  "about:blank",
  "chrome://resources/",
  PDF_VIEWER_PREFIX,
];
const DEVELOPMENT_PREFIXES = ["http:", "devtools:"];

/** Cancels every request but those for the secure web, the application's own files and its own schemes. */
export function installRequestSchemeFilter(
  {
    allowInsecureProtocols,
    customSchemes,
    rootDirectoryUrl,
  }: { allowInsecureProtocols: boolean; customSchemes: readonly string[]; rootDirectoryUrl: URL },
  webRequest: RequestHooks,
): void {
  const prefixes = [
    ...ALLOWED_PREFIXES,
    ...customSchemes.map((scheme) => `${scheme}:`),
    ...(allowInsecureProtocols ? DEVELOPMENT_PREFIXES : []),
  ];
  const root = posix.join(decodedPathOf(rootDirectoryUrl), "/");

  function isAllowed(url: string): boolean {
    if (!url.startsWith("file:")) return prefixes.some((prefix) => url.startsWith(prefix));
    const file = URL.parse(url);
    return file?.host === rootDirectoryUrl.host && decodedPathOf(file).startsWith(root);
  }

  webRequest.onBeforeSendHeaders(({ url }, callback) => callback({ cancel: !isAllowed(url) }));
}

/** Node and the browser escape different characters of one path, and an escaped separator may hide a "..". */
function decodedPathOf({ pathname }: URL): string {
  const path = posix.normalize(querystring.unescape(pathname).replaceAll("\\", "/"));
  // The browser capitalises a drive letter. Node leaves it as whoever started the program wrote it.
  return path.replace(/^\/[a-z]:/, (drive) => drive.toUpperCase());
}
