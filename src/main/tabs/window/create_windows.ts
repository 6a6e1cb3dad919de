import {
  BaseWindow,
  type BaseWindowConstructorOptions,
  BrowserWindow,
  type Size,
  WebContentsView,
  type WebPreferences,
} from "electron";
import { ElectronMessageBus, type FrameRule } from "#main/bridge/message_buses.ts";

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
  showOnCreation?: boolean;
  windowSize: Size;
}

export interface PageOptions {
  /** The path of the preload script. */
  preloadFileName: string;
  rendererWebPreferences: WebPreferences;
  sessionPartition?: string;
}

export interface PageWindowOptions extends ViewWindowOptions, PageOptions {
  /** Whether the page's timers slow down while the window is hidden. */
  backgroundThrottling?: boolean;
  minHeight?: number;
  minWidth?: number;
}

/** A window without a page of its own, to which views are added. */
export function createViewWindow(options: ViewWindowOptions): { window: BaseWindow } {
  return { window: new BaseWindow(toWindowOptions(options)) };
}

/** `createPageWindow`, once start-up has handed it the rule. */
export type CreatePageWindow = (options: PageWindowOptions) => ReturnType<typeof createPageWindow>;

/** A window that shows one page. */
export function createPageWindow(
  isTrustedFrame: FrameRule,
  {
    backgroundThrottling = true,
    minHeight = MIN_HEIGHT,
    minWidth = MIN_WIDTH,
    preloadFileName,
    rendererWebPreferences,
    sessionPartition,
    ...options
  }: PageWindowOptions,
): { window: BrowserWindow; messageBus: ElectronMessageBus } {
  const webPreferences = toWebPreferences({ preloadFileName, rendererWebPreferences, sessionPartition });
  const window = new BrowserWindow({
    ...toWindowOptions(options),
    minHeight,
    minWidth,
    webPreferences: { ...webPreferences, backgroundThrottling },
  });
  return { window, messageBus: new ElectronMessageBus(window.webContents, isTrustedFrame) };
}

export type CreateWebContentsView = typeof createWebContentsView;

export function createWebContentsView({
  backgroundColor = DEFAULT_BACKGROUND,
  ...options
}: PageOptions & { backgroundColor?: string }): WebContentsView {
  const view = new WebContentsView({ webPreferences: toWebPreferences(options) });
  view.setBackgroundColor(backgroundColor === "transparent" ? "#00000000" : backgroundColor);
  return view;
}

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

function toWebPreferences(options: PageOptions): WebPreferences {
  const { preloadFileName, rendererWebPreferences, sessionPartition } = options;
  return { ...rendererWebPreferences, partition: sessionPartition, preload: preloadFileName };
}
