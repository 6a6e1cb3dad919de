/*
 * Draws menus in one layer over the page: those that the top bar opens, and the pop-up that the
 * application's state asks for. A submenu is appended to the layer after its parent, not inside
 * it, so the order of siblings is the depth. Choices go to the application through `act`, and so
 * does the dismissal of a pop-up, but not a closing that the state itself brought about.
 */
import { h } from "../../service/web/dom.ts";
import type { MenuItemState, MenuState, PopupMenuState, ShellState } from "../../shell/control/state.ts";
import type { Act } from "../protocol.ts";

/** In the order in which macOS writes them. */
const MAC_MODIFIERS: [RegExp, string][] = [
  [/^(ctrl|control)$/i, "⌃"],
  [/^(alt|option)$/i, "⌥"],
  [/^shift$/i, "⇧"],
  [/^(cmd|command)(orctrl|orcontrol)?$/i, "⌘"],
];
const KEYS: Record<string, string> = {
  left: "←",
  right: "→",
  up: "↑",
  down: "↓",
  numadd: "+",
  numsub: "-",
  plus: "+",
};

function shortcutText(accelerator: string, isMac: boolean): string {
  // Splits at each plus except one at the very end, which is the key itself: "Ctrl++" gives "Ctrl"
  // and "+". An empty accelerator ends as an empty text.
  const modifiers = accelerator.split(/\+(?!$)/);
  const name = modifiers.pop() ?? "";
  const key = KEYS[name.toLowerCase()] ?? name.replace(/^[a-z]/, (letter) => letter.toUpperCase());
  // "CmdOrCtrl+Shift+s" becomes "Ctrl+Shift+S".
  if (!isMac)
    return [...modifiers.map((modifier) => modifier.replace(/^(c\w*or)?(control|ctrl)$/i, "Ctrl")), key].join(
      "+",
    );
  // Goes through the table, not the accelerator, to get the table's order: "Shift+CmdOrCtrl+S"
  // becomes "⇧⌘S".
  const held = MAC_MODIFIERS.filter(([pattern]) => modifiers.some((modifier) => pattern.test(modifier)));
  return [...held.map(([, symbol]) => symbol), key].join("");
}

const ROLES: Record<string, string> = { checkbox: "menuitemcheckbox", radio: "menuitemradio" };

/** The one menu that is open, with its submenus. */
export class Menus {
  readonly element = h("div.menu-layer", { hidden: true });
  private readonly act: Act;
  private isMac = false;
  /** The application's pop-up menu that is on show, as text, to tell whether it has changed. */
  private popup: string | undefined;
  private returnFocusTo: Element | null = null;

  constructor(act: Act) {
    this.act = act;
    // The top bar's menu buttons act on the click, which follows this press, so pressing one
    // closes the old menu before the new one opens.
    document.addEventListener("mousedown", ({ target }) => {
      if (this.isOpen && target instanceof Element && !target.closest(".menu")) this.dismiss();
    });
    this.element.oncontextmenu = (event) => event.preventDefault();
    this.element.onkeydown = ({ key }) => (key === "Escape" ? this.dismiss() : undefined);
  }

  get isOpen(): boolean {
    return !this.element.hidden;
  }

  /** Whether the menu on show hangs from the top bar, where its neighbours then open under the pointer. */
  get isFromTopBar(): boolean {
    return this.isOpen && this.popup === undefined;
  }

  open(items: MenuState, at: Electron.Point): void {
    // Only the first menu notes the focus. When one menu replaces another, the focus may lie in
    // the old one, which is about to be removed.
    if (!this.isOpen) this.returnFocusTo = document.activeElement;
    this.element.replaceChildren();
    this.element.hidden = false;
    this.addMenu(items, at).focus();
  }

  updatePopup(shell: ShellState | undefined, locate: (popup: PopupMenuState) => Electron.Point): void {
    // Set ahead of the early return, because the top bar's menus write their shortcuts by it too.
    this.isMac = shell?.platform === "darwin";
    const popup = shell?.popupMenu && JSON.stringify(shell.popupMenu);
    // Scenes that leave the pop-up as it was must not rebuild it, which would lose its focus and
    // submenus. A menu of the top bar survives them too, since undefined equals undefined.
    if (popup === this.popup) return;
    this.popup = popup;
    if (shell?.popupMenu) this.open(shell.popupMenu.items, locate(shell.popupMenu));
    else this.close();
  }

  private dismiss(): void {
    // `popup` keeps its text here, so a scene that still carries the same pop-up does not open it
    // again.
    if (this.popup) this.act("closePopupMenu");
    this.close();
  }

  private close(): void {
    this.element.hidden = true;
    if (this.returnFocusTo instanceof HTMLElement) this.returnFocusTo.focus({ preventScroll: true });
  }

  private addMenu(items: MenuState, { x, y }: Electron.Point, opener?: HTMLElement): HTMLElement {
    const menu = h("div.menu", { role: "menu", tabIndex: -1 });
    menu.append(...items.map((item) => (item.type === "separator" ? h("hr") : this.createItem(item, menu))));
    menu.onkeydown = ({ key }) => {
      const enabled = [...menu.querySelectorAll<HTMLElement>("button:enabled")];
      // It is -1 while the menu itself has the focus. Down then goes to the first button, and Up
      // to the last, as it also does from the first.
      const index = enabled.findIndex((button) => button.matches(":focus"));
      if (key === "ArrowDown") enabled[(index + 1) % enabled.length]?.focus();
      if (key === "ArrowUp") enabled.at(Math.max(index, 0) - 1)?.focus();
      if (key === "ArrowRight" && enabled[index]?.ariaHasPopup) enabled[index].click();
      if (key === "ArrowLeft" && opener) {
        opener.focus();
        menu.remove();
      }
    };
    this.element.append(menu);
    // The menu has a size only once it is in the visible layer, so this comes after the append. On
    // a page 1000 wide, a menu 200 wide that is wanted at 900 lands at 796.
    menu.style.left = `${Math.max(0, Math.min(x, innerWidth - menu.offsetWidth - 4))}px`;
    menu.style.top = `${Math.max(0, Math.min(y, innerHeight - menu.offsetHeight - 4))}px`;
    return menu;
  }

  private createItem(
    { commandId, type, label, accelerator, enabled, checked, submenu }: MenuItemState,
    menu: HTMLElement,
  ) {
    const hint = submenu ? "›" : shortcutText(accelerator ?? "", this.isMac);
    const button = h(
      "button",
      {
        role: ROLES[type] ?? "menuitem",
        ariaChecked: type in ROLES ? String(checked) : null,
        ariaHasPopup: submenu ? "menu" : null,
        disabled: !enabled,
      },
      label,
      h("kbd", { ariaHidden: "true" }, hint),
    );
    const showSubmenu = () => {
      // Whatever follows this menu is a deeper one. Items without a submenu come through here too,
      // so pointing at one closes its neighbour's submenu.
      while (menu.nextSibling) menu.nextSibling.remove();
      const { right, top } = button.getBoundingClientRect();
      return submenu && enabled ? this.addMenu(submenu, { x: right + 2, y: top - 5 }, button) : undefined;
    };
    button.onmouseenter = () => {
      button.focus();
      showSubmenu();
    };
    button.onclick = () => {
      // A click moves the focus into the submenu, whereas hovering leaves it on the item. The
      // right arrow key uses this click.
      if (submenu) return showSubmenu()?.querySelector<HTMLElement>("button:enabled")?.focus();
      this.act("chooseMenuItem", commandId);
      this.close();
    };
    return button;
  }
}
