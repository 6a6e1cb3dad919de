import type { ChromeServices } from "../services/chrome_services.ts";

/**
 * The page lies beneath the tabs, where only its title bar shows. This raises it above them for as long as
 * anything holds it there, and is the only one that may: raised, the page takes every click meant for a tab.
 */
export class ChromeOverlay {
  private readonly holders = new Set<unknown>();

  constructor(
    private readonly appChromeClient: Pick<ChromeServices["appChromeClient"], "setDisplayAsOverlay">,
  ) {}

  hold(holder: unknown): Promise<void> {
    this.holders.add(holder);
    return this.display(true);
  }

  async release(holder: unknown): Promise<void> {
    if (this.holders.delete(holder) && this.holders.size === 0) await this.display(false);
  }

  /** For when the host has put a tab on top, as it does with each one that it focuses. */
  async restore(): Promise<void> {
    if (this.holders.size > 0) await this.display(true);
  }

  private async display(state: boolean): Promise<void> {
    await this.appChromeClient.setDisplayAsOverlay({ state });
  }
}
