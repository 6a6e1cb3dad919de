/*
 * Keeps the state of the tray icon and passes clicks on it to the application. A new tray takes
 * the place of the one shown, and its tooltip and icon live in an entry that both the object and
 * the module hold. The context menu is kept apart, in the shared `menus`.
 */
import { EventEmitter } from "node:events";
import { existsSync } from "node:fs";
import { checkArgument } from "#base/preconditions.ts";
import { checkReady } from "../app/life_cycle.ts";
import { reportChange } from "../control/channel.ts";
import type { TrayState } from "../control/state.ts";
import { fire, refuseFurtherCalls } from "../emitter.ts";
import { type NativeImage, nativeImage } from "../images/native_image.ts";
import { describeMenu, type Menu, menus } from "./menu.ts";

/** The one icon that the application has in the tray. */
let shown: { tray: Tray; icon: string; toolTip: string } | undefined;

function toDataUrl(image: NativeImage | string): string {
  if (typeof image !== "string") return image.toDataURL();
  // Needed because `createFromPath` turns a missing file into an empty image without an error.
  checkArgument(existsSync(image), "Failed to load image from path '{}'", image);
  return nativeImage.createFromPath(image).toDataURL();
}

export class Tray
  extends EventEmitter
  implements Pick<Electron.Tray, "setToolTip" | "destroy" | "isDestroyed">
{
  /**
   * Tells a tray whether it is still the one shown.
   */
  readonly #entry: NonNullable<typeof shown>;
  #isDestroyed = false;

  constructor(image: NativeImage | string) {
    super();
    checkReady("Tray");
    this.#entry = { tray: this, icon: toDataUrl(image), toolTip: "" };
    shown = this.#entry;
    reportChange();
  }

  setToolTip(toolTip: string): void {
    this.#entry.toolTip = toolTip;
    reportChange();
  }

  setContextMenu(menu: Menu | null): void {
    menus.set({ tray: menu ?? undefined });
  }

  popUpContextMenu(menu = menus.tray): void {
    if (menu)
      menus.set({ popup: { menu, window: undefined, position: { x: 0, y: 0 }, callback: undefined } });
  }

  isDestroyed(): boolean {
    return this.#isDestroyed;
  }

  destroy(): void {
    this.#isDestroyed = true;
    refuseFurtherCalls(this);
    // A tray that a newer one has replaced must not take away the newer one's icon and menu.
    if (shown !== this.#entry) return;
    shown = undefined;
    menus.set({ tray: undefined });
  }
}

export function describeTray(): TrayState | undefined {
  return shown && { icon: shown.icon, toolTip: shown.toolTip, menu: menus.tray && describeMenu(menus.tray) };
}

export function clickTray(kind: "click" | "right-click" | "double-click"): void {
  // The icon counts as 24 by 24 at the origin, clicked in its middle.
  if (shown) fire(shown.tray, kind, { x: 0, y: 0, width: 24, height: 24 }, { x: 12, y: 12 });
}
