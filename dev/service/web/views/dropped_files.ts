/*
 * Builds an upload list that starts hidden, and a loop in the background that fills it: poll the
 * host, fetch what the event names, show one card per file.
 */
import { nestedList } from "../bridge/connection.ts";
import type { Host } from "../bridge/host.ts";
import { h } from "../dom.ts";
import { icon, twoLines } from "./parts.ts";

/** Lists the documents that are opened with the application, for as long as the page lives. */
export function droppedFiles(host: Host): HTMLElement {
  const list = h("ul.uploads");
  const section = h("section", { hidden: true, ariaLabel: "Uploads" }, h("h2", {}, "Uploads"), list);

  async function collect(): Promise<void> {
    while (host.offers("FileDropService.pollFileDropEvent")) {
      const event = await host.call("FileDropService.pollFileDropEvent");
      for (const { A: url, B: type, C: name } of nestedList(event, "A")) {
        // The event carries no size that is used here, so the whole file is fetched to learn it.
        const { size } = await (await fetch(String(url))).blob();
        list.append(h("li.card", {}, icon("file-up"), twoLines(String(name), `${type}, ${size} bytes`)));
        section.hidden = false;
      }
    }
  }
  // Not awaited, so the section is returned at once; a failure ends the polling for good.
  collect().catch(reportError);
  return section;
}
