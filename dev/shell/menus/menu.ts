/*
 * Builds menus from templates and records which are on show. Menus and items create each other in
 * turn: a nested template becomes a menu, whose entries become items, with gaps filled from the
 * item's role. The shared `menus` object holds the application's menu, the tray's and the open
 * popup, and reports a change whenever one is set. For the outside, a menu is described as plain
 * data, in which command ids identify the items.
 */
import { EventEmitter } from "node:events";
import { checkReady } from "../app/life_cycle.ts";
import { reportChange } from "../control/channel.ts";
import type { MenuState } from "../control/state.ts";
import { callApplication, fire } from "../emitter.ts";
import { settings } from "../settings.ts";
import { checkWholeNumbers } from "../windows/geometry.ts";
import { type StackedWindow, windowStack } from "../windows/window_stack.ts";
import { parseAccelerator } from "./accelerator.ts";
import { ROLES } from "./roles.ts";

/**
 * Parameters of type `never` let handlers with any parameter types fit.
 */
type ItemOptions = Omit<Electron.MenuItemConstructorOptions, "submenu" | "click"> & {
  submenu?: readonly ItemOptions[] | Menu | Electron.Menu;
  click?(item: never, window: never, event: never): void;
};

let lastCommandId = 0;

export class MenuItem
  implements Pick<Electron.MenuItem, "commandId" | "label" | "type" | "enabled" | "checked">
{
  /**
   * Counted across all menus from 1, so a number belongs to one item whichever menu holds it.
   */
  readonly commandId = ++lastCommandId;
  readonly id: string | undefined;
  readonly type: Electron.MenuItem["type"];
  readonly role: string | undefined;
  readonly accelerator: string | undefined;
  readonly registerAccelerator: boolean;
  readonly submenu: Menu | undefined;
  label: string;
  enabled: boolean;
  visible: boolean;
  checked: boolean;
  menu: Menu | undefined;
  readonly #onClick: ItemOptions["click"];

  constructor(options: ItemOptions) {
    this.role = options.role?.toLowerCase();
    // Without a role, or with one that the table lacks, there are no defaults.
    const defaults = ROLES[this.role ?? ""];
    const submenu = options.submenu ?? defaults?.submenu;
    // A template is built into a menu of its own, while a finished menu is used as it is.
    this.submenu = Array.isArray(submenu)
      ? Menu.buildFromTemplate(submenu)
      : submenu instanceof Menu
        ? submenu
        : undefined;
    this.type = options.type ?? (submenu ? "submenu" : "normal");
    if (this.type === "submenu" && !submenu) throw new Error("Invalid submenu");
    this.id = options.id;
    this.label = options.label ?? defaults?.label ?? "";
    this.accelerator = options.accelerator ?? defaults?.accelerator;
    // Parsed just for its error, so that a bad accelerator fails here and not at the first key
    // press.
    if (this.accelerator) parseAccelerator(this.accelerator);
    this.registerAccelerator = options.registerAccelerator ?? true;
    this.enabled = options.enabled ?? true;
    this.visible = options.visible ?? true;
    this.checked = options.checked ?? false;
    this.#onClick = options.click;
  }

  click(event: Electron.KeyboardEvent = {}, window = windowStack.focused): void {
    // The state changes before the handler runs, so the handler reads the new `checked`.
    if (this.type === "checkbox") this.checked = !this.checked;
    if (this.type === "radio") for (const item of this.#radioGroup()) item.checked = item === this;
    reportChange();
    // A role's own action wins over the item's click handler. A role without one, such as "help",
    // leaves the click to the handler.
    const run = ROLES[this.role ?? ""]?.run;
    if (run) run(window, window?.focusedContents());
    // Without a focused window the handler gets null, whatever the declarations say.
    else if (this.#onClick) Reflect.apply(this.#onClick, undefined, [this, window ?? null, event]);
  }

  /** The radio items between the separators around this one. */
  #radioGroup(): MenuItem[] {
    const items = this.menu?.items ?? [this];
    // Finds the last separator before the item, or -1. In A, separator, B, C, the items B and C
    // get 1 and A gets -1, so choosing B leaves A alone.
    const sectionOf = (item: MenuItem) =>
      items.slice(0, items.indexOf(item)).findLastIndex(({ type }) => type === "separator");
    return items.filter((item) => item.type === "radio" && sectionOf(item) === sectionOf(this));
  }
}

interface Popup {
  readonly menu: Menu;
  readonly window: StackedWindow | undefined;
  readonly position: Electron.Point;
  readonly callback: (() => void) | undefined;
}

/** The menus that are on show. */
class Menus {
  application?: Menu;
  tray?: Menu;
  popup?: Popup;

  /**
   * A key given as undefined clears that menu; a key left out stays as it was.
   */
  set(change: Partial<Pick<Menus, "application" | "tray" | "popup">>): void {
    Object.assign(this, change);
    reportChange();
  }

  closePopup(): void {
    const { popup } = this;
    if (!popup) return;
    // Cleared before anyone is told, so a listener that closes the popup again finds none, and the
    // callback runs once.
    this.set({ popup: undefined });
    fire(popup.menu, "menu-will-close");
    if (popup.callback) callApplication(popup.callback);
  }
}

export const menus = new Menus();

/** A separator stays only between two items. */
function withoutStraySeparators<Entry extends { type?: string }>(template: readonly Entry[]): Entry[] {
  const isItem = (entry: Entry | undefined) => entry !== undefined && entry.type !== "separator";
  const lastItem = template.findLastIndex(isItem);
  // A separator needs an item directly before it and one somewhere after it: separator, A,
  // separator, separator, B, separator becomes A, separator, B.
  return template.filter(
    (entry, index) => isItem(entry) || (isItem(template[index - 1]) && index < lastItem),
  );
}

export class Menu extends EventEmitter {
  readonly items: MenuItem[] = [];

  static buildFromTemplate(template: readonly (ItemOptions | MenuItem)[]): Menu {
    const menu = new Menu();
    for (const entry of withoutStraySeparators(template)) {
      if (entry.label === undefined && entry.role === undefined && entry.type !== "separator") {
        throw new TypeError("Invalid template for MenuItem: must have at least one of label, role or type");
      }
      menu.append(entry instanceof MenuItem ? entry : new MenuItem(entry));
    }
    return menu;
  }

  static setApplicationMenu(menu: Menu | null): void {
    menus.set({ application: menu ?? undefined });
  }

  static getApplicationMenu(): Menu | null {
    return menus.application ?? null;
  }

  append(item: MenuItem): void {
    this.insert(this.items.length, item);
  }

  insert(position: number, item: MenuItem): void {
    // The item finds its radio group through this, so it must name the menu that holds it.
    item.menu = this;
    this.items.splice(position, 0, item);
  }

  popup(
    options: Pick<Electron.PopupOptions, "x" | "y" | "callback"> & { window?: StackedWindow } = {},
  ): void {
    checkReady("Menu.popup()");
    const { window = windowStack.focused ?? windowStack.all[0], callback } = options;
    if (!window) throw new Error("Cannot open Menu without a BaseWindow present");
    const { cursor } = settings.system;
    // The cursor is in screen coordinates and the popup in those of the window: a cursor at 500
    // and a window at 300 give 200.
    const { x = cursor.x - window.getBounds().x, y = cursor.y - window.getBounds().y } = options;
    checkWholeNumbers(x, y);
    // The order matters: the old popup's closing events come first, and listeners to
    // "menu-will-show" can still change the items before this popup is set and reported.
    menus.closePopup();
    fire(this, "menu-will-show");
    menus.set({ popup: { menu: this, window, position: { x, y }, callback } });
  }

  closePopup(): void {
    // Another menu's popup stays open.
    if (menus.popup?.menu === this) menus.closePopup();
  }
}

/** The items of a menu and of all its submenus. */
export function itemsOf(menu: Menu | undefined): MenuItem[] {
  // Each item comes before those of its submenu. No menu gives an empty list.
  return menu?.items.flatMap((item) => [item, ...itemsOf(item.submenu)]) ?? [];
}

/**
 * A hidden item is left out together with its whole submenu.
 */
export function describeMenu(menu: Menu): MenuState {
  return menu.items
    .filter((item) => item.visible)
    .map(({ commandId, type, label, role, accelerator, enabled, checked, submenu }) => ({
      commandId,
      type,
      // A single ampersand marks the access key.
      label: label.replace(/&(.)/g, "$1"),
      role,
      accelerator,
      enabled,
      checked,
      submenu: submenu && describeMenu(submenu),
    }));
}
