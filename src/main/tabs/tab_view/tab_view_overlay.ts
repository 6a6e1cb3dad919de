import type { WebContents, WebContentsView } from "electron";

/** A page that lies over a tab. */
export class TabViewOverlay {
  readonly contents: WebContents;

  constructor(readonly webContentsView: WebContentsView) {
    this.contents = webContentsView.webContents;
  }

  onRemoved(): void {
    if (!this.contents.isDestroyed()) this.contents.close();
  }
}
