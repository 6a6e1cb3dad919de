// Runs in every document, in a world that the page cannot reach.
import { watchDocument } from "./document_watch.ts";
import { type Preload, runPreload } from "./preload_host.ts";

/** A parameter of the function that the shell wraps around this script. */
declare const preload: Preload;

if (location.protocol === "chrome-error:") {
  // A failed load leaves an empty page, not the browser's own error page.
  const sheet = new CSSStyleSheet();
  sheet.replaceSync("html { display: none }");
  document.adoptedStyleSheets = [sheet];
} else if (window === top) {
  watchDocument();
  runPreload(preload);
}
