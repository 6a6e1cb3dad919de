/*
 * Builds the tree of views inside a window and flattens it into the pages it shows. A view knows
 * its parent and children, and its bounds are relative to the parent; only a window's content view
 * refers to the window itself. WebContentsView adds a page and passes size and colour on to it.
 * layersOf walks the tree to give pages their place in the window, from which focus and covering
 * are worked out.
 */
import { EventEmitter } from "node:events";
import { isDeepStrictEqual } from "node:util";
import type { Target } from "../chromium/browser.ts";
import { WebContents } from "../contents/web_contents.ts";
import { reportChange } from "../control/channel.ts";
import { fire } from "../emitter.ts";
import { parseColor } from "./color.ts";
import { wholeRectangle } from "./geometry.ts";
import type { StackedWindow } from "./window_stack.ts";

/** A page where it lies in its window's content area. */
export interface Layer {
  readonly contents: WebContents;
  readonly bounds: Electron.Rectangle;
  readonly visible: boolean;
}

export class View
  extends EventEmitter
  implements
    Pick<Electron.View, "getBounds" | "setBounds" | "getVisible" | "setVisible" | "setBackgroundColor">
{
  readonly #rootOf: StackedWindow | undefined;
  #parent: View | undefined;
  #children: View[] = [];
  #bounds = { x: 0, y: 0, width: 0, height: 0 };
  #visible = true;
  #backgroundColor = "transparent";

  constructor(rootOf?: StackedWindow) {
    super();
    this.#rootOf = rootOf;
  }

  get children(): View[] {
    return [...this.#children];
  }

  /** A view that is a child already moves to the given place. */
  addChildView(view: View, index?: number): void {
    if (view instanceof WebContentsView && !view.webContents) {
      throw new Error("Can't add a destroyed child view to a parent view");
    }
    // Removed first, even from this same parent, so the index counts the children without the
    // view.
    view.#parent?.removeChildView(view);
    view.#parent = this;
    this.#children.splice(index ?? this.#children.length, 0, view);
    // A whole subtree may arrive at once, so each page in it is told about its window.
    for (const { contents } of layersOf(view)) contents.page.noticeWindow();
    reportChange();
  }

  removeChildView(view: View): void {
    if (view.#parent !== this) return;
    view.#parent = undefined;
    this.#children = this.#children.filter((child) => child !== view);
    reportChange();
  }

  getBounds(): Electron.Rectangle {
    return { ...this.#bounds };
  }

  setBounds(bounds: Electron.Rectangle): void {
    const before = this.#bounds;
    this.#bounds = wholeRectangle(bounds);
    // Setting equal bounds is silent, so a listener that sets bounds in turn does not cause
    // endless events.
    if (isDeepStrictEqual(before, this.#bounds)) return;
    reportChange();
    fire(this, "bounds-changed");
  }

  getVisible(): boolean {
    return this.#visible;
  }

  setVisible(visible: boolean): void {
    this.#visible = visible;
    // Rank 0 takes the hidden pages, nested ones included, out of the choice for the keyboard
    // until they gain a rank again.
    if (!visible) for (const { contents } of layersOf(this)) contents.page.focusRank = 0;
    reportChange();
  }

  /** Shows where no page lies over it. */
  get backgroundColor(): string {
    return this.#backgroundColor;
  }

  setBackgroundColor(color: string): void {
    parseColor(color);
    this.#backgroundColor = color;
    reportChange();
  }

  setBorderRadius(): void {}

  protected findWindow(): StackedWindow | undefined {
    // Climbs to the root, the only view that holds a window. A detached tree has none, and a
    // destroyed window counts as none.
    const window = this.#rootOf ?? this.#parent?.findWindow();
    return window?.isDestroyed() ? undefined : window;
  }
}

export class WebContentsView extends View {
  readonly #contents: WebContents;

  /** `target` is the browser's page where another page has opened it already. */
  constructor({ webPreferences = {} }: Electron.WebContentsViewConstructorOptions = {}, target?: Target) {
    super();
    // A function rather than a window, because the view may be moved to another window during the
    // page's life.
    this.#contents = new WebContents({ webPreferences, target, findWindow: () => this.findWindow() });
  }

  /** Gone once it has been destroyed, whatever Electron's types say. */
  get webContents(): WebContents | undefined {
    return this.#contents.isDestroyed() ? undefined : this.#contents;
  }

  override setBounds(bounds: Electron.Rectangle): void {
    super.setBounds(bounds);
    // The page learns its size only, not its position. Nothing is passed on once it has been
    // destroyed.
    this.webContents?.page.appearance.change({ size: this.getBounds() });
  }

  override setBackgroundColor(color: string): void {
    this.webContents?.page.appearance.change({ background: parseColor(color) });
  }
}

/** The living pages in and under a view, bottom first. */
export function layersOf(view: View, origin = { x: 0, y: 0 }, isParentVisible = true): Layer[] {
  const own = view.getBounds();
  // A child at x 5 in a view at x 10 lies at 15 in the window.
  const bounds = { ...own, x: origin.x + own.x, y: origin.y + own.y };
  // A hidden view hides everything below it in the tree, but its pages are still listed, marked as
  // not visible.
  const visible = isParentVisible && view.getVisible();
  const above = view.children.flatMap((child) => layersOf(child, bounds, visible));
  const contents = view instanceof WebContentsView && view.webContents;
  // A view's own page lies beneath its children's, which gives the order from bottom to top. A
  // view without a living page adds only its children.
  return contents ? [{ contents, bounds, visible }, ...above] : above;
}
