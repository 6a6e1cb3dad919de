/*
 * Covers the page's address given as a file, as a directory and as a directory without its final
 * slash.
 */
import { expect, it } from "vitest";
import { createHarnessFrameUrls } from "./frame_urls.ts";

it.each([
  ["/studio/index.rtl.html", "/studio/index.overlay.rtl.html"],
  ["/studio/", "/studio/index.overlay.html"],
  ["/studio", "/studio/index.overlay.html"],
])("finds the sibling of %s, and passes on only the interface's overrides", (path, sibling) => {
  // The expected "Bj" and "A" are serialized keys, so they change with the schema.
  const urls = createHarnessFrameUrls(new URL(`https://localhost${path}?bootstrap.ui.G=DARK&other=1`), 90);
  expect(urls.overlayUrl).toBe(`https://localhost${sibling}?bootstrap.ui.G=DARK&bootstrap.page.Bj.A=90`);
});
