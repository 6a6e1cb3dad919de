import { DESIGN_TYPES } from "../../data/design_types.ts";
import { openDesign } from "../actions.ts";
import type { Host } from "../bridge/host.ts";
import type { Design } from "../design.ts";
import { type Child, h } from "../dom.ts";
import type { Visitor } from "../page_data.ts";
import { droppedFiles } from "../views/dropped_files.ts";
import { frame } from "../views/frame.ts";
import { artboard, icon, paletteStyle, scene, twoLines } from "../views/parts.ts";

export function homePage(host: Host, visitor: Visitor, designs: Design[]): HTMLElement {
  function designLink(href: string, id: string | undefined, ...children: Child[]) {
    const onclick = (event: MouseEvent) => {
      event.preventDefault();
      return openDesign(host, href, id);
    };
    return h("a", { href, onclick }, ...children);
  }

  const starters = Object.values(DESIGN_TYPES).map(({ doctype, name, color, icon: iconName }) =>
    designLink(
      `/design?create&type=${doctype}`,
      undefined,
      h("span.badge", { style: `--color: ${color}` }, icon(iconName)),
      name,
    ),
  );
  const tile = (design: Design) =>
    designLink(
      `/design/${design.id}/edit`,
      design.id,
      h("div.thumbnail", { ariaHidden: "true", style: paletteStyle(design.palette) }, artboard(design)),
      twoLines(design.title, `${design.kind} · ${design.edited}`),
    );

  const grid = h("div.designs", {}, ...designs.map(tile));
  const search = h("input", {
    type: "search",
    placeholder: "Search your designs",
    ariaLabel: "Search your designs",
  });
  search.oninput = () => {
    const found = designs.filter(({ title }) =>
      title.toLowerCase().includes(search.value.trim().toLowerCase()),
    );
    grid.replaceChildren(...(found.length > 0 ? found.map(tile) : [h("p", {}, "No design has that name.")]));
  };

  return frame(
    host,
    visitor,
    "Home",
    h(
      "header.hero",
      {},
      scene("tiles"),
      h("h1", {}, `Welcome back, ${visitor.user.name.split(" ")[0]}`),
      h("p", {}, `You are working in ${visitor.team.name}.`),
      h("label.search", {}, icon("search"), search),
    ),
    h("nav.starters", { ariaLabel: "Start a design" }, ...starters),
    droppedFiles(host),
    h("section", {}, h("h2", {}, "Recent designs"), grid),
  );
}
