/*
 * Decides which windows a page may open and ties each to the page that opened it. A script's
 * request is put to the handler through `ask` before the browser has a target, whereas a request
 * noted from Page.windowOpen is put to it only when the target arrives and nothing is allowed yet.
 * Both ways leave the approved details in `allowed`, which `adopt` uses up. The factory must be
 * set before the first approved target is adopted.
 */
import { checkExists } from "#base/preconditions.ts";
import { browser, type Target } from "../chromium/browser.ts";
import { callApplication } from "../emitter.ts";
import type { StackedWindow } from "../windows/window_stack.ts";
import type { WindowOpenRequest } from "../worlds/messages.ts";
import type { Page } from "./page.ts";

type Options = Electron.BrowserWindowConstructorOptions;
type PopupFactory = (options: Options, target: Target) => StackedWindow;
export type WindowOpenHandler = (details: Electron.HandlerDetails) => Electron.WindowOpenHandlerResponse;

let createWindow: PopupFactory | undefined;

/** Pages open windows and windows hold pages, so the window class is handed in. */
export function setPopupFactory(factory: PopupFactory): void {
  createWindow = factory;
}

function optionsFromFeatures(features: string): Options {
  // "width=400,left=-20" gives a width of 400 and an x of -20, while height and y stay undefined.
  const [width, height, x, y] = ["width", "height", "left", "top"].map((name) => {
    const value = new RegExp(`\\b${name}=(-?\\d+)`).exec(features)?.[1];
    return value === undefined ? undefined : Number(value);
  });
  return { width, height, x, y };
}

/** The windows that a page asks for, by script or by a link. */
export class Popups {
  handler: WindowOpenHandler = () => ({ action: "allow" });
  private allowed?: Electron.DidCreateWindowDetails;
  private linkRequest?: WindowOpenRequest;

  constructor(private readonly page: Page) {
    page.on("set-up", (line, { id }) => {
      line.on("Page.windowOpen", ({ url, windowName }) => {
        const frameName = windowName === "_blank" ? "" : windowName;
        this.linkRequest = { url, frameName, features: "", referrer: "" };
      });
      browser.popupHandlers.set(id, (target) => this.adopt(target));
      page.once("closed", () => browser.popupHandlers.delete(id));
    });
  }

  /** Asks the application. What it allows becomes a window when the browser has opened the page. */
  ask({ url, frameName, features, referrer }: WindowOpenRequest): boolean {
    // Features that only cut the tie to the opener do not make a popup: "noopener, noreferrer"
    // shrinks to nothing and means a tab, while "noopener,width=400" leaves "width=400" and means
    // a new window.
    const isPopup = features.replace(/noopener|noreferrer|[\s,]/g, "") !== "";
    const details = {
      url,
      frameName,
      disposition: isPopup ? "new-window" : "foreground-tab",
      referrer: { url: referrer, policy: "default" },
    } as const;
    const answer = callApplication(() => this.handler({ ...details, features }));
    // The handler's overrides are spread last, so they win over the size and position in the
    // features.
    const options = { ...optionsFromFeatures(features), ...answer?.overrideBrowserWindowOptions };
    // Any answer other than "allow", or none at all, also clears an approval left from before.
    this.allowed = answer?.action === "allow" ? { ...details, options } : undefined;
    return this.allowed !== undefined;
  }

  private adopt(target: Target): void {
    if (!this.allowed && this.linkRequest) this.ask(this.linkRequest);
    const details = this.allowed;
    // Both are cleared before anything opens, so one approval serves for one target and cannot let
    // in the next.
    this.allowed = this.linkRequest = undefined;
    if (details) this.openWindow(details, target);
    else browser.session.post("Target.closeTarget", { targetId: target.id });
  }

  /** The window ends with the page that opened it. */
  private openWindow(details: Electron.DidCreateWindowDetails, target: Target): void {
    const window = checkExists(createWindow)(details.options, target);
    const destroy = () => window.destroy();
    this.page.once("closed", destroy);
    // A window that closes first takes its listener off the page, so a long-lived page does not
    // collect listeners for windows that have gone.
    window.once("closed", () => this.page.off("closed", destroy));
    callApplication(() => this.page.contents.emit("did-create-window", window, details));
  }
}
