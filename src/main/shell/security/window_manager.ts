import type { BrowserWindow, HandlerDetails, Rectangle } from "electron";
import { IdGenerator, uuidV4 } from "#base/ids.ts";
import type { AppActionManager } from "#main/tabs/actions/app_action_manager.ts";
import { overruleObjections } from "#main/tabs/window/overrule_objections.ts";
import type {
  RequestOpenWindowRequest,
  RequestOpenWindowResponse,
} from "#schemas/host_services/desktop/window_management.ts";

const BLANK_PAGE = "about:blank";

/** A page may open a popup window only with a pass, which it gets from here beforehand. */
export class WindowManager {
  /** What each unused pass was asked for with, by the name of its window. */
  private readonly windowOpenPasses = new Map<string, RequestOpenWindowRequest>();
  private readonly windowNames = new IdGenerator("windowManager");

  constructor(
    private readonly deps: {
      appActionManager: Pick<AppActionManager, "registerWindow">;
      getWindowBounds: (preferences: RequestOpenWindowRequest) => Rectangle;
    },
  ) {}

  /** Answers with the arguments with which the page must call `window.open`. */
  requestWindowOpenPass(preferences: RequestOpenWindowRequest): RequestOpenWindowResponse {
    const dimensions = (["width", "height", "top", "left"] as const)
      .filter((name) => preferences[name] !== undefined)
      .map((name) => `${name}=${preferences[name]}`);
    // The name is all that a frame needs to use the pass, so no other frame must be able to guess it.
    const windowName = `${this.windowNames.next()}-${uuidV4()}`;
    this.windowOpenPasses.set(windowName, preferences);
    return { url: preferences.path ?? "", windowName, features: [...dimensions, "menubar=no"].join(",") };
  }

  /** The bounds of the window, if the request is the one that a pass was issued for. */
  maybeOpenWindow(
    isSameOrigin: boolean,
    url: string,
    frameName: string,
    disposition: HandlerDetails["disposition"],
  ): Rectangle | undefined {
    const preferences = this.windowOpenPasses.get(frameName);
    if (!preferences || disposition !== "new-window") return undefined;

    const { path } = preferences;
    const isExpected = path ? isSameOrigin && url.endsWith(path) : url.startsWith(BLANK_PAGE);
    return isExpected ? this.deps.getWindowBounds(preferences) : undefined;
  }

  handleDidCreateWindow(window: BrowserWindow, { frameName }: { frameName: string }): void {
    // A pass opens one window, since every page that this goes on to show can read its name.
    if (!this.windowOpenPasses.delete(frameName)) return;

    overruleObjections(window.webContents);
    window.once("ready-to-show", () => window.show());
    this.deps.appActionManager.registerWindow(window).onClose(() => window.close());
  }
}
