/*
 * Creates the application's windows and views with shared defaults. Both kinds of window get their
 * options from `toWindowOptions`, which fills in what the caller left out. `createPageFactories`
 * fixes the preload script, the web preferences and the frame rule once, and its two functions
 * apply them to each page they make.
 */
import {
  BaseWindow,
  type BaseWindowConstructorOptions,
  BrowserWindow,
  type Size,
  WebContentsView,
  type WebPreferences,
} from "electron";
import { ElectronMessageBus, type FrameRule } from "#main/bridge/message_buses.ts";

/**
 * The smallest size of a window, unless `createPageWindow` is given another.
 */
const MIN_WIDTH = 700;
const MIN_HEIGHT = 500;
const DEFAULT_BACKGROUND = "#fff";

export interface ViewWindowOptions
  extends Pick<
    BaseWindowConstructorOptions,
    | "backgroundColor"
    | "frame"
    | "roundedCorners"
    | "titleBarOverlay"
    | "titleBarStyle"
    | "trafficLightPosition"
    | "transparent"
  > {
  /**
   * True when left out, so a window that has to stay hidden at first must pass `false`.
   */
  showOnCreation?: boolean;
  windowSize: Size;
}

export interface PageOptions {
  /** The path of the preload script. */
  preloadFileName: string;
  rendererWebPreferences: WebPreferences;
}

export interface PageWindowOptions extends ViewWindowOptions {
  /** Whether the page's timers slow down while the window is hidden. */
  backgroundThrottling?: boolean;
  minHeight?: number;
  minWidth?: number;
}

/** A window without a page of its own, to which views are added. */
export function createViewWindow(options: ViewWindowOptions): { window: BaseWindow } {
  return { window: new BaseWindow(toWindowOptions(options)) };
}

/**
 * Derived from the factory itself, so the exported types follow any change to its functions.
 */
type PageFactories = ReturnType<typeof createPageFactories>;
export type CreatePageWindow = PageFactories["createPageWindow"];
export type CreateWebContentsView = PageFactories["createWebContentsView"];

/** Makes windows and views for pages that all have our preload script and the same preferences. */
export function createPageFactories({
  isTrustedFrame,
  preloadFileName,
  rendererWebPreferences,
}: PageOptions & { isTrustedFrame: FrameRule }) {
  // The preload script comes last, so the preferences cannot replace it.
  const webPreferences = { ...rendererWebPreferences, preload: preloadFileName };
  return {
    /** A window that shows one page. */
    createPageWindow({
      backgroundThrottling = true,
      minHeight = MIN_HEIGHT,
      minWidth = MIN_WIDTH,
      ...options
    }: PageWindowOptions) {
      // The minimums follow the spread in order to override its defaults: a `minWidth` of 400
      // gives 400, not 700.
      const window = new BrowserWindow({
        ...toWindowOptions(options),
        minHeight,
        minWidth,
        webPreferences: { ...webPreferences, backgroundThrottling },
      });
      return { window, messageBus: new ElectronMessageBus(window.webContents, isTrustedFrame) };
    },

    // Returns no message bus, unlike `createPageWindow`, so a caller that wants to talk to the
    // page makes its own. The colour is taken out of the options because the rest become web
    // preferences.
    createWebContentsView({
      backgroundColor,
      ...ownPreferences
    }: {
      backgroundColor: string;
      devTools?: boolean;
      focusOnNavigation?: boolean;
    }): WebContentsView {
      const view = new WebContentsView({ webPreferences: { ...webPreferences, ...ownPreferences } });
      // The word is translated into a colour whose alpha is zero.
      view.setBackgroundColor(backgroundColor === "transparent" ? "#00000000" : backgroundColor);
      return view;
    },
  };
}

/**
 * Sizes may be fractional and are rounded to whole pixels, so a width of 800.5 becomes 801. The
 * frame options pass through unchanged.
 */
function toWindowOptions({
  backgroundColor = DEFAULT_BACKGROUND,
  roundedCorners = true,
  showOnCreation = true,
  windowSize,
  ...frameOptions
}: ViewWindowOptions): BaseWindowConstructorOptions {
  return {
    ...frameOptions,
    backgroundColor,
    height: Math.round(windowSize.height),
    minHeight: MIN_HEIGHT,
    minWidth: MIN_WIDTH,
    roundedCorners,
    show: showOnCreation,
    width: Math.round(windowSize.width),
  };
}
