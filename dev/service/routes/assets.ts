/*
 * Answers requests for the font, the web files and the favicons. Files are read from disk again
 * for each request. Both favicon routes draw through one helper, so the SVG and the PNG of a name
 * show the same picture.
 */
import { SERVICE_PAGES_FOLDER } from "../../../scripts/build/service_pages.ts";
import { DESIGN_TYPES } from "../data/design_types.ts";
import { readArtwork } from "../document.ts";
import { content } from "../http/reply.ts";
import type { Routes } from "../http/router.ts";
import { FONT_FILE, readIcon, webFile, webFileIn } from "../http/web_files.ts";

/** The logo, or the icon of a design type on its colour. */
async function favicon(name: string): Promise<string> {
  const type = Object.values(DESIGN_TYPES).find(({ icon }) => icon === name);
  // A name that is no design type's icon gets the logo instead of a 404, and only names from the
  // table reach the icon reader.
  if (!type) return readArtwork("logo");
  // The 24-unit icon is centred on the 36-unit tile: 6 + 24 + 6.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 36 36" color="#fff">
<rect width="36" height="36" rx="10" fill="${type.color}"/><g transform="translate(6 6)">${await readIcon(name)}</g></svg>`;
}

export const assetRoutes = (): Routes => ({
  "GET /static/inter.woff2": () => webFile(FONT_FILE),
  "GET /static/web/:path(.+)": (_, { path = "" }) => webFileIn(SERVICE_PAGES_FOLDER, path),
  "GET /images/favicons/:name.svg": async (_, { name = "" }) => content("image/svg+xml", await favicon(name)),
  // The tab bar asks for this variant in high contrast.
  "GET /images/favicons/:name([a-z]+){_gradient}?.png": async (_, { name = "" }) => {
    const { default: sharp } = await import("sharp");
    return content(
      "image/png",
      await sharp(Buffer.from(await favicon(name)), { density: 144 })
        .png()
        .toBuffer(),
    );
  },
});
