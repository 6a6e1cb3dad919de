import { BaseWindow, BrowserWindow, type WebContents } from "electron";

interface PageHosts {
  findHostOfPage(page: WebContents): { readonly window: { readonly id: number } } | undefined;
}

/** The window that the page's dialogs belong to. A tab may have been moved, and is in no window while it is behind others. */
export function findWindowIn(tabHosts: PageHosts, page: WebContents): BaseWindow | undefined {
  const tabHost = tabHosts.findHostOfPage(page);
  const window = tabHost ? BaseWindow.fromId(tabHost.window.id) : BrowserWindow.fromWebContents(page);
  return window ?? undefined;
}
