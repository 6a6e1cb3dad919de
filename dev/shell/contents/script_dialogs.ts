import { dialog } from "../desktop/dialog.ts";
import { systemRecord } from "../desktop/system.ts";
import type { Page } from "./page.ts";

/** The browser's feature that lets a page's frames of other origins raise none. */
const SUPPRESSION = "SuppressDifferentOriginSubframeJSDialogs";

const originOf = (url: string) => URL.parse(url)?.origin ?? "null";

/** A page's alerts and confirmations. With `safeDialogs`, the user can silence an origin from its second one on. */
export class ScriptDialogs {
  private readonly heardOrigins = new Set<string>();
  private readonly silencedOrigins = new Set<string>();

  constructor(
    private readonly page: Page,
    private readonly preferences: Pick<Electron.WebPreferences, "safeDialogs">,
  ) {}

  /** Answers whether the user accepted it. */
  async show(
    type: "alert" | "confirm",
    message: string,
    frameUrl: string,
    pageUrl: string,
  ): Promise<boolean> {
    const origin = originOf(frameUrl);
    const isSuppressed =
      origin !== originOf(pageUrl) && systemRecord.switches["enable-features"]?.includes(SUPPRESSION);
    if (isSuppressed || this.silencedOrigins.has(origin)) return false;
    const canBeSilenced = this.preferences.safeDialogs && this.heardOrigins.has(origin);
    this.heardOrigins.add(origin);

    const { response, checkboxChecked } = await dialog.showMessageBox(this.page.findWindow(), {
      message,
      buttons: type === "confirm" ? ["OK", "Cancel"] : ["OK"],
      checkboxLabel: canBeSilenced ? "Allow no more dialogs from this page" : "",
    });
    if (checkboxChecked) this.silencedOrigins.add(origin);
    return response === 0;
  }
}
