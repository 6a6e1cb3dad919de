import { dialog } from "../desktop/dialog.ts";
import type { Page } from "./page.ts";

/** A page's alerts and confirmations. With `safeDialogs`, the user can silence an origin from its second one on. */
export class ScriptDialogs {
  private readonly heardOrigins = new Set<string>();
  private readonly silencedOrigins = new Set<string>();

  constructor(
    private readonly page: Page,
    private readonly preferences: Pick<Electron.WebPreferences, "safeDialogs">,
  ) {}

  /** Answers whether the user accepted it. */
  async show(type: "alert" | "confirm", message: string, frameUrl: string): Promise<boolean> {
    const origin = URL.parse(frameUrl)?.origin ?? "null";
    if (this.silencedOrigins.has(origin)) return false;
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
