import { action, compareStructural, computed, observable } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { SetDisplayAsOverlayRequest } from "#schemas/host_services/app/app_chrome.ts";
import type { ChromeServices } from "../services/chrome_services.ts";

/** What is passive is only looked at. A press beside it closes what is dismissible, and only an answer the rest. */
export type OverlayKind = "passive" | "dismissible" | "blocking";

/**
 * The page lies beneath the tabs, where only its title bar shows. This raises it above them for as long as
 * anything holds it there, and is the only one that may: raised, the page takes every click meant for a tab.
 */
export class ChromeOverlay {
  private readonly holders = observable.map<unknown, OverlayKind>();

  constructor(
    private readonly appChromeClient: Pick<ChromeServices["appChromeClient"], "setDisplayAsOverlay">,
  ) {
    makeObservable(this, { hasKeyboard: computed, isDismissible: computed, hold: action, release: action });
  }

  /** Whether a menu or a dialog is open. A preview only rests above the tabs. */
  get hasKeyboard(): boolean {
    return this.holders.values().some((kind) => kind !== "passive");
  }

  /** Whether a press on the empty title bar has something to close. */
  get isDismissible(): boolean {
    return this.holders.values().some((kind) => kind === "dismissible");
  }

  /** The page also gets the keyboard, unless all that hold it are passive. */
  hold(holder: unknown, kind: OverlayKind): Promise<void> {
    this.holders.set(holder, kind);
    return this.display();
  }

  async release(holder: unknown): Promise<void> {
    const before = this.request;
    this.holders.delete(holder);
    if (!compareStructural(before, this.request)) await this.display();
  }

  private get request(): SetDisplayAsOverlayRequest {
    const state = this.holders.size > 0;
    return { state, isPassive: (state && !this.hasKeyboard) || undefined };
  }

  private async display(): Promise<void> {
    await this.appChromeClient.setDisplayAsOverlay(this.request);
  }
}
