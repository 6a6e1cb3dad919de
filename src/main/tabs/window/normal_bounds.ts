import type { BaseWindow, Rectangle } from "electron";
import { debounce } from "#base/async/debounce.ts";
import type { Platform } from "#main/foundation/platform.ts";

/** On its way to a zoom or into full screen, a window passes through sizes that nobody chose. */
const ANIMATION_MS = 1000;

/** Where a window stands when it is neither maximised nor in full screen, and where it then returns to. */
export class NormalBounds {
  private last: Rectangle | undefined;
  /** For each change of the window's place or size. */
  readonly noteOnceAtRest = debounce(() => this.note(), ANIMATION_MS);

  constructor(
    private readonly deps: {
      baseWindow: Pick<BaseWindow, "getNormalBounds" | "isDestroyed" | "isFullScreen" | "isMaximized">;
      platform: Pick<Platform, "name">;
    },
  ) {}

  get(): Rectangle {
    return (this.isNormal ? undefined : this.last) ?? this.deps.baseWindow.getNormalBounds();
  }

  /** On macOS, a window that has left its normal state does not know what was done to it by hand before. */
  note(): void {
    const { baseWindow, platform } = this.deps;
    if (platform.name === "darwin" && !baseWindow.isDestroyed() && this.isNormal)
      this.last = baseWindow.getNormalBounds();
  }

  private get isNormal(): boolean {
    const { baseWindow } = this.deps;
    return !baseWindow.isMaximized() && !baseWindow.isFullScreen();
  }
}
