import { h } from "../../service/web/dom.ts";
import type { ShellState, WindowState } from "../../shell/control/state.ts";
import type { Act, Scene } from "../protocol.ts";
import { union } from "./geometry.ts";
import { KeyedList } from "./keyed_list.ts";
import { WindowView } from "./window_view.ts";

/** The displays' work areas with the windows on them, scaled down where they don't fit. */
export class Desktop {
  readonly element = h("main.desktop");
  private readonly screen = h("div.screen");
  private readonly notice = h("p.notice", { role: "status" });
  private readonly pictures = new Map<number, { canvas: HTMLCanvasElement; drawn: Promise<void> }>();
  private readonly windows: KeyedList<WindowState, WindowView>;
  private shell: ShellState | undefined;
  /** While a button is held: where it went down and, once the window is grabbed, how that follows the pointer. */
  private pressed: { view: WindowView; down: MouseEvent; follow?: (event: MouseEvent) => void } | undefined;

  constructor(act: Act) {
    this.windows = new KeyedList((state) => {
      const view = new WindowView(state, act, (id) => this.pictureOf(id).canvas);
      this.screen.append(view.element);
      return view;
    });
    this.element.append(this.notice, this.screen);
    new ResizeObserver(() => this.fit()).observe(this.element);
    this.forwardMouse();
  }

  update({ shell, isStarting }: Scene): void {
    const focusedBefore = this.shell?.windows.find(({ focused }) => focused)?.id;
    this.shell = shell;
    const shown = shell?.windows.filter(({ visible, minimized }) => visible && !minimized) ?? [];
    for (const [index, [state, view]] of this.windows.update(shown).entries()) {
      view.update(state, shell?.platform === "darwin", this.workArea);
      view.element.style.zIndex = String(index);
      if (state.focused && (state.id !== focusedBefore || document.activeElement === document.body))
        view.focus();
    }
    for (const id of this.pictures.keys()) {
      if (!shell?.contents.some((contents) => contents.id === id)) this.pictures.delete(id);
    }
    if (isStarting) this.showNotice("Pelko is starting…");
    else if (!shell) this.showNotice("Pelko isn’t running. Click its icon, at the top left, to start it.");
    else this.showNotice(shown.length === 0 ? "No window is open. Click Pelko’s icon to open one." : "");
    this.fit();
  }

  showNotice(text: string): void {
    this.notice.textContent = text;
  }

  setCursor(cursor: string): void {
    this.screen.style.cursor = cursor;
  }

  /** Until the button is let go, the window in which it went down follows the pointer. */
  grabPressedWindow(): void {
    const { pressed } = this;
    if (pressed?.down.button === 0) pressed.follow = pressed.view.beginMove(pressed.down);
  }

  /** Pictures are decoded side by side but drawn in the order in which they came. */
  async draw(contentsId: number, png: Blob): Promise<void> {
    const picture = this.pictureOf(contentsId);
    const { canvas, drawn: previous } = picture;
    picture.drawn = Promise.all([createImageBitmap(png), previous]).then(([bitmap]) => {
      Object.assign(canvas, { width: bitmap.width, height: bitmap.height });
      canvas.getContext("2d")?.drawImage(bitmap, 0, 0);
      bitmap.close();
    }, reportError);
    await picture.drawn;
  }

  /** A menu that belongs to no window opens under the tray. */
  toPagePoint(windowId: number | undefined, point: Electron.Point): Electron.Point {
    const view = windowId === undefined ? undefined : this.windows.get(windowId);
    return view?.toPagePoint(point) ?? { x: innerWidth, y: this.element.offsetTop };
  }

  /** Events go to the window under the pointer. Between windows, a drag stays with the one in which it began. */
  private forwardMouse(): void {
    for (const type of ["down", "move", "up", "wheel"] as const) {
      document.addEventListener(type === "wheel" ? type : `mouse${type}`, (event) => {
        if (type === "move" && this.pressed?.follow) return this.pressed.follow(event);
        const below = this.windows.find((view) => view.isUnder(event));
        if (type === "down") this.pressed = below && { view: below, down: event };
        (below ?? this.pressed?.view)?.sendMouse(type, event);
        if (type === "up") this.pressed = undefined;
      });
    }
  }

  private pictureOf(contentsId: number) {
    const picture = this.pictures.get(contentsId) ?? { canvas: h("canvas"), drawn: Promise.resolve() };
    this.pictures.set(contentsId, picture);
    return picture;
  }

  private get workArea(): Electron.Rectangle {
    return union(this.shell?.displays.map(({ workArea }) => workArea) ?? []);
  }

  private fit(): void {
    if (!this.shell) return;
    const { x, y, width, height } = this.workArea;
    const { clientWidth, clientHeight } = this.element;
    const scale = Math.min(1, clientWidth / width, clientHeight / height);
    const left = Math.round((clientWidth - width * scale) / 2 - x * scale);
    const top = Math.round((clientHeight - height * scale) / 2 - y * scale);
    this.screen.style.transform = `translate(${left}px, ${top}px) scale(${scale})`;
  }
}
