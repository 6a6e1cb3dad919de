import { once } from "node:events";
import { get } from "node:https";
import { text } from "node:stream/consumers";
import type { BrowserPage } from "./protocol.ts";

const LINK_BACK = /<a [^>]*href="(pelko:[^"]*)"[^>]*>([^<]*)/g;

const unescapeHtml = (markup: string) =>
  markup.replace(/&#(\d+);/g, (_, code) => String.fromCharCode(Number(code)));

/** A person's own browser can't reach the service, so the viewer reads the page for them and offers its links. */
export async function visit(url: string, servicePort: number): Promise<BrowserPage> {
  const address = URL.parse(url);
  if (!address?.hostname.endsWith(".example")) return { url, links: [] };
  const request = get({
    host: "127.0.0.1",
    port: servicePort,
    path: address.pathname + address.search,
    headers: { host: address.host },
    // The port is that of this process's own service, whose certificate nobody has signed.
    rejectUnauthorized: false,
    agent: false,
  });
  const [response] = await once(request, "response");
  const links = (await text(response)).matchAll(LINK_BACK);
  return {
    url,
    links: [...links].map(([, href = "", label = ""]) => ({
      url: unescapeHtml(href),
      label: unescapeHtml(label),
    })),
  };
}
