import { BaseWindow, BrowserWindow, type WebContents, WebContentsView } from "electron";

/** The window that holds the page, in a view or as its own. */
export function findWindowOf(contents: WebContents): BaseWindow | undefined {
  const holdsPage = (window: BaseWindow) =>
    window.contentView.children.some(
      (view) => view instanceof WebContentsView && view.webContents === contents,
    );
  return BaseWindow.getAllWindows().find(holdsPage) ?? BrowserWindow.fromWebContents(contents) ?? undefined;
}
