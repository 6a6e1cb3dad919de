import type { BrowserWindow } from "electron";
import type { TabPage } from "./tab_page.ts";

/** The windows that a tab's page has opened. The shell closes them with the page, but not when it navigates. */
export class TabPopups {
  private readonly windows = new Set<BrowserWindow>();

  attach({ contents }: TabPage): void {
    contents.on("did-create-window", (window) => {
      this.windows.add(window);
      window.once("closed", () => this.windows.delete(window));
    });
  }

  get isAnyOpen(): boolean {
    return this.windows.size > 0;
  }

  /** Asks their pages nothing. */
  closeAll(): void {
    for (const window of this.windows) if (!window.isDestroyed()) window.destroy();
  }
}
