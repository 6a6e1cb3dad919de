import { compareStructural, computed, createAtom } from "mobx";
import { useObserved } from "#ui/base/hooks/use_observed.ts";
import { BREAKPOINT_WIDTHS } from "../breakpoints.ts";
import { isIOS } from "./device.ts";

export interface Size {
  width: number;
  height: number;
}

export interface ScreenView {
  readonly screen: Readonly<Size>;
  readonly navigator: Pick<Navigator, "userAgent">;
  readonly orientation?: number;
}

/** The size of the screen, not of the window. iOS reports it upright however the device is held. */
export function readScreenSize(view: ScreenView | undefined = globalThis.window): Size {
  if (!view) return { width: 0, height: 0 };
  const { width, height } = view.screen;
  const isTurned = isIOS(view.navigator) && Math.abs(view.orientation ?? 0) === 90;
  return isTurned ? { width: height, height: width } : { width, height };
}

export function isSmallScreen(width = readScreenSize().width): boolean {
  return width > 0 && width < BREAKPOINT_WIDTHS.smallUp;
}

export function hasSmallScreenDimension({ width, height } = readScreenSize()): boolean {
  return isSmallScreen(Math.min(width, height));
}

/** The screen's size as an observable, which listens to the window only while it is observed. */
export class ScreenSize {
  private readonly onResize = () => this.atom.reportChanged();
  private readonly atom = createAtom(
    "ScreenSize",
    () => this.view?.addEventListener("resize", this.onResize),
    () => this.view?.removeEventListener("resize", this.onResize),
  );
  private readonly size = computed(
    () => {
      this.atom.reportObserved();
      return readScreenSize(this.view);
    },
    { equals: compareStructural },
  );

  constructor(
    private readonly view?: ScreenView & Pick<EventTarget, "addEventListener" | "removeEventListener">,
  ) {}

  get value(): Size {
    return this.size.get();
  }

  get isSmall(): boolean {
    return isSmallScreen(this.value.width);
  }
}

const screenSize = /*#__PURE__*/ new ScreenSize(globalThis.window);

/** True on a phone, and never for a small window on a large screen. */
export function useIsSmallScreen(): boolean {
  return useObserved(screenSize, "isSmall");
}
