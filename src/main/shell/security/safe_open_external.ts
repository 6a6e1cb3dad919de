import { shell } from "electron";

/** Any other scheme could have the system run a program or open a local file. */
const SAFE_PROTOCOLS = new Set([
  "http:",
  "https:",
  "ftp:",
  "tel:",
  "mailto:",
  "ms-windows-store:",
  "itms-apps:",
]);

/** Hands an address to the operating system, if its scheme is safe. Fails on text that is no address. */
export async function safeOpenExternal(url: string): Promise<void> {
  const { href, protocol } = new URL(url);
  if (SAFE_PROTOCOLS.has(protocol)) await shell.openExternal(href);
}
