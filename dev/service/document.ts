import { randomUUID } from "node:crypto";
import { readFile } from "node:fs/promises";
import { join } from "node:path";
import { readAccount, readConsent, setCookies } from "./cookies.ts";
import { sampleDesigns } from "./data/designs.ts";
import { html, type Reply } from "./http/reply.ts";
import type { ServiceRequest } from "./http/request.ts";
import { readIcon } from "./http/web_files.ts";
import { SCENES } from "./web/design.ts";
import { ICON_NAMES } from "./web/icon_names.ts";
import type { PageData, Visitor } from "./web/page_data.ts";

export const SHOWCASE = [...sampleDesigns().values()].slice(0, 8);

export const readArtwork = (name: string) =>
  readFile(join(import.meta.dirname, "artwork", `${name}.svg`), "utf8");

export const escapeHtml = (text: string) =>
  text.replace(/[&<>"]/g, (character) => `&#${character.charCodeAt(0)};`);

const asSymbol = (id: string, svg: string) =>
  svg.replace("<svg", `<symbol id="${id}"`).replace("</svg>", "</symbol>");

/** Every picture is part of the document, so that a page is complete as soon as it is drawn. */
const SPRITE = await Promise.all([
  ...ICON_NAMES.map(async (name) =>
    asSymbol(name, (await readIcon(name)).replace(/\s(width|height)="24"/g, "")),
  ),
  ...[...SCENES, "logo"].map(async (name) => asSymbol(name, await readArtwork(name))),
]);

function markup(title: string, favicon: string, body: string): string {
  return `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${escapeHtml(title)}</title>
<link rel="icon" href="/images/favicons/${favicon}.svg">
<link rel="preload" href="/static/inter.woff2" as="font" crossorigin>
<link rel="stylesheet" href="/static/web/styles/service.css">
<body>
<svg class="sprite" aria-hidden="true">${SPRITE.join("")}</svg>
${body}`;
}

/** A page that `web/main.ts` draws. A browser's first page gives it its device id. */
export function page(request: ServiceRequest, title: string, data: PageData, favicon = "logo"): Reply {
  const body = `<script id="page-data" type="application/json">${JSON.stringify(data).replaceAll("<", "\\u003c")}</script>
<script type="module" src="/static/web/main.js"></script>`;
  return html(
    markup(title, favicon, body),
    request.cookies.PDI ? {} : setCookies(request, { PDI: randomUUID() }),
  );
}

/** Shows the sign-in page, at the same address, to anyone who isn't signed in. */
export function whenSignedIn(request: ServiceRequest, answer: (visitor: Visitor) => Reply): Reply {
  const account = readAccount(request);
  return account
    ? answer({ ...account, locale: request.cookies.QL ?? "en", consent: readConsent(request) })
    : page(request, "Sign in", { page: "sign_in", showcase: SHOWCASE });
}

/** A page without scripts that offers a few links, the first as the main one. */
export function promptPage(title: string, text: string, links: Record<string, string> = {}): Reply {
  const buttons = Object.entries(links).map(
    ([label, href], index) =>
      `<a class="button ${index === 0 ? "primary" : ""}" href="${escapeHtml(href)}">${escapeHtml(label)}</a>`,
  );
  const body = `<main class="prompt card"><h1>${escapeHtml(title)}</h1><p>${escapeHtml(text)}</p>${buttons.join("")}</main>`;
  return html(markup(title, "logo", body));
}
