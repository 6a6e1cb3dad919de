import type { BrowserWindow, HandlerDetails, Rectangle } from "electron";
import { IdGenerator, uuidV4 } from "#base/ids.ts";
import { AppAction } from "#main/tabs/actions/app_action.ts";
import type { AppActionManager } from "#main/tabs/actions/app_action_manager.ts";
import { overruleObjections } from "#main/tabs/window/overrule_objections.ts";
import type {
  RequestOpenWindowRequest,
  RequestOpenWindowResponse,
} from "#schemas/host_services/desktop/window_management.ts";

interface PassRecord {
  readonly expectedArguments: RequestOpenWindowResponse;
  readonly dimensionPreferences: RequestOpenWindowRequest;
  /** The page of the window, once it has been opened. */
  webContentsId?: number;
}

const BLANK_PAGE = "about:blank";

/** A page may open a popup window only with a pass, which it gets from here beforehand. */
export class WindowManager {
  private readonly windowOpenPassRecords = new Map<string, PassRecord>();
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
    const expectedArguments = {
      url: preferences.path ?? "",
      // The name is all that a frame needs to use the pass, so no other frame must be able to guess it.
      windowName: `${this.windowNames.next()}-${uuidV4()}`,
      features: [...dimensions, "menubar=no"].join(","),
    };
    this.windowOpenPassRecords.set(expectedArguments.windowName, {
      expectedArguments,
      dimensionPreferences: preferences,
    });
    return expectedArguments;
  }

  /** The bounds of the window, if the request is the one that a pass was issued for. */
  maybeOpenWindow(
    isSameOrigin: boolean,
    url: string,
    frameName: string,
    disposition: HandlerDetails["disposition"],
  ): Rectangle | undefined {
    const record = this.windowOpenPassRecords.get(frameName);
    // A pass opens one window, since every page that this goes on to show can read its name.
    if (!record || record.webContentsId !== undefined || disposition !== "new-window") return undefined;

    const expectedUrl = record.expectedArguments.url;
    const isExpected = expectedUrl ? isSameOrigin && url.endsWith(expectedUrl) : url.startsWith(BLANK_PAGE);
    return isExpected ? this.deps.getWindowBounds(record.dimensionPreferences) : undefined;
  }

  handleDidCreateWindow(window: BrowserWindow, { frameName }: { frameName: string }): void {
    const record = this.windowOpenPassRecords.get(frameName);
    if (!record) return;

    record.webContentsId = window.webContents.id;
    overruleObjections(window.webContents);
    window.once("ready-to-show", () => window.show());
    window.once("closed", () => this.windowOpenPassRecords.delete(frameName));
    this.deps.appActionManager.registerWindow(window).on(AppAction.CLOSE_TAB, () => window.close());
  }

  /** Whether the request comes from a window with a pass that is blank, and so has no address to be judged by. */
  didAllowWindowOpen({
    isMainFrame,
    requestUrl,
    webContents,
  }: {
    isMainFrame: boolean;
    requestUrl: string;
    webContents: { readonly id: number };
  }): boolean {
    const isBlank = requestUrl === "" || requestUrl.startsWith(BLANK_PAGE);
    return (
      isMainFrame &&
      isBlank &&
      this.windowOpenPassRecords.values().some(({ webContentsId }) => webContentsId === webContents.id)
    );
  }
}
