/*
 * Builds the bar once and then brings it in line with each scene. Its controls send commands
 * through `act`, its menu buttons open their items in the shared `Menus`, and the window buttons
 * are left to `Shelf`. The application's menus and the tray are rebuilt only when their JSON
 * differs from the text in `shown`.
 */
import { type Child, h } from "../../service/web/dom.ts";
import type { MenuState } from "../../shell/control/state.ts";
import type { Act, Scene } from "../protocol.ts";
import type { Menus } from "./menus.ts";
import { Shelf } from "./shelf.ts";

/** The application's icon, menus and tray, and the switches for the world around it. */
export class TopBar {
  readonly element = h("header.top-bar");
  private readonly badge = h("span.count");
  private readonly menuBar = h("nav", { ariaLabel: "Application menu" });
  private readonly shelf: Shelf;
  private readonly tray = h("div.tray");
  private readonly darkMode = h("input", { type: "checkbox" });
  private readonly outage = h("input", { type: "checkbox" });
  private readonly act: Act;
  private readonly menus: Menus;
  private shown = "";

  constructor(act: Act, menus: Menus) {
    this.act = act;
    this.menus = menus;
    this.shelf = new Shelf(act);
    this.darkMode.onchange = () => act("setDarkMode", this.darkMode.checked);
    this.outage.onchange = () => act("setServiceDown", this.outage.checked);

    const target = h("input", {
      placeholder: "Open a link or a file’s path",
      ariaLabel: "Link or file to open",
    });
    const onsubmit = (event: SubmitEvent) => {
      event.preventDefault();
      // A blank entry sends nothing, but the field is emptied either way.
      if (target.value.trim()) act("open", target.value.trim());
      target.value = "";
    };
    const icon = h("img", { src: "service/artwork/logo.svg", alt: "Pelko’s icon" });
    this.element.append(
      h("button.app-icon", { title: "Open Pelko", onclick: () => act("activate") }, icon, this.badge),
      this.menuBar,
      this.shelf.element,
      this.tray,
      h("form", { onsubmit }, target),
      h("label", {}, this.darkMode, "Dark"),
      h("label", {}, this.outage, "Service down"),
    );
  }

  update({ shell, isDark, isServiceDown }: Scene): void {
    // A count of zero leaves the badge empty.
    this.badge.textContent = shell?.badgeCount ? String(shell.badgeCount) : "";
    // Setting `checked` from code fires no change event, so the scene's value is not sent back as
    // a command.
    this.darkMode.checked = isDark;
    this.outage.checked = isServiceDown;

    // Without a shell these defaults clear the menu bar and the shelf, and the tray goes as well.
    const { applicationMenu = [], tray, windows = [] } = shell ?? {};
    this.shelf.update(windows);
    // Replacing a button between press and release would lose the click.
    const shown = JSON.stringify([applicationMenu, tray]);
    if (shown === this.shown) return;
    this.shown = shown;

    this.menuBar.replaceChildren(
      ...applicationMenu.map(({ label, submenu }) => this.menuButton(submenu ?? [], label)),
    );
    this.tray.replaceChildren();
    if (!tray) return;
    const trayIcon = h("img", { src: tray.icon, alt: "Tray", title: tray.toolTip });
    trayIcon.classList.toggle("template", shell?.platform === "darwin");
    // A tray with a menu opens it on the page, while a click on one without goes to the
    // application.
    this.tray.append(
      tray.menu
        ? this.menuButton(tray.menu, trayIcon)
        : h("button", { onclick: () => this.act("clickTray") }, trayIcon),
    );
  }

  private menuButton(items: MenuState, label: Child): HTMLElement {
    const button = h("button", { ariaHasPopup: "menu" }, label);
    button.onclick = () => {
      const { left, bottom } = button.getBoundingClientRect();
      this.menus.open(items, { x: left, y: bottom + 6 });
    };
    // The click replaces the open menu with this button's. While a pop-up or no menu is on show,
    // hovering does nothing.
    button.onmouseenter = () => this.menus.isFromTopBar && button.click();
    return button;
  }
}
