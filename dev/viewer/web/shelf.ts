import { h } from "../../service/web/dom.ts";
import type { WindowState } from "../../shell/control/state.ts";
import type { Act } from "../protocol.ts";
import { KeyedList } from "./keyed_list.ts";

/** Every window is called "Pelko", so it goes by the page on top. */
function nameOf({ title, views }: WindowState): string {
  return views.findLast(({ visible, url }) => visible && url.startsWith("https:"))?.title || title;
}

/** A button for each window, as soon as one may be out of sight: behind another, or minimised. */
export class Shelf {
  readonly element = h("div.shelf", { role: "group", ariaLabel: "Windows" });
  private readonly buttons: KeyedList<WindowState, { element: HTMLElement }>;

  constructor(act: Act) {
    this.buttons = new KeyedList(({ id }) => ({
      element: this.element.appendChild(h("button", { onclick: () => act("actOnWindow", id, "restore") })),
    }));
  }

  update(windows: readonly WindowState[]): void {
    const listed = windows.filter(
      ({ visible, minimized, skipTaskbar }) => (visible || minimized) && !skipTaskbar,
    );
    const isNeeded = listed.length > 1 || listed.some(({ minimized }) => minimized);
    for (const [window, { element }] of this.buttons.update(
      isNeeded ? listed.toSorted((a, b) => a.id - b.id) : [],
    )) {
      element.ariaPressed = String(window.focused);
      // Replacing the text between press and release would lose the click.
      if (element.textContent !== nameOf(window)) element.textContent = nameOf(window);
    }
  }
}
