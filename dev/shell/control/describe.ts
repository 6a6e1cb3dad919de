/*
 * Builds a plain snapshot of what the running application shows: its windows with their views, web
 * contents, menus, tray, dialogs and notifications. Each call reads the live objects afresh and
 * keeps nothing between calls. One function describes web contents for both the windows' views and
 * the full list, so the two agree on the fields they share.
 */
import { type WebContents, webContents } from "../contents/web_contents.ts";
import { describeDialogs } from "../desktop/dialog.ts";
import { nativeTheme } from "../desktop/native_theme.ts";
import { describeNotifications } from "../desktop/notification.ts";
import { describeDisplays } from "../desktop/screen.ts";
import { systemRecord } from "../desktop/system.ts";
import { describeMenu, menus } from "../menus/menu.ts";
import { describeTray } from "../menus/tray.ts";
import { settings } from "../settings.ts";
import { BaseWindow } from "../windows/base_window.ts";
import { parseColor, toCssColor } from "../windows/color.ts";
import { layersOf } from "../windows/view.ts";
import type { ContentsState, ShellState, WindowState } from "./state.ts";

function describeContents(contents: WebContents): ContentsState {
  return {
    id: contents.id,
    targetId: contents.page.targetId,
    url: contents.getURL(),
    title: contents.page.title,
    isLoading: contents.isLoading(),
    isCrashed: contents.isCrashed(),
    zoomFactor: contents.getZoomFactor(),
    devToolsOpened: contents.isDevToolsOpened(),
  };
}

function describeWindow(window: BaseWindow): WindowState {
  // Looked up once and compared by identity below, so a view counts as focused only if it holds
  // these very contents.
  const focusedContents = window.focusedContents();
  // Only a fully transparent content view, with alpha 0, lets the window's own colour through. An
  // alpha of 0.5 still counts as the view's colour.
  const contentColor = parseColor(window.contentView.backgroundColor);
  // The traits are spread first, so a field named below wins over a trait of the same name.
  return {
    ...window.traits,
    id: window.id,
    parentId: window.getParentWindow()?.id,
    title: window.getTitle(),
    bounds: window.getBounds(),
    backgroundColor: toCssColor(contentColor.a > 0 ? contentColor : parseColor(window.getBackgroundColor())),
    visible: window.isVisible(),
    focused: window.isFocused(),
    minimized: window.isMinimized(),
    maximized: window.isMaximized(),
    fullScreen: window.isFullScreen(),
    views: layersOf(window.contentView).map(({ contents, bounds, visible }) => ({
      ...describeContents(contents),
      bounds,
      backgroundColor: toCssColor(contents.page.appearance.look.background),
      visible,
      focused: contents === focusedContents,
    })),
  };
}

export function describeShell(): ShellState {
  const { application, popup } = menus;
  // The sort puts windows that are always on top last. It is stable, so windows A (on top), B and
  // C come out as B, C, A. A popup menu whose window is destroyed is still described, but without
  // a window id.
  return {
    ...systemRecord,
    platform: settings.platform,
    darkMode: nativeTheme.shouldUseDarkColors,
    displays: describeDisplays(),
    windows: BaseWindow.getAllWindows()
      .map(describeWindow)
      .sort((a, b) => Number(a.alwaysOnTop) - Number(b.alwaysOnTop)),
    contents: webContents.getAllWebContents().map(describeContents),
    applicationMenu: application && describeMenu(application),
    popupMenu: popup && {
      windowId: popup.window?.isDestroyed() ? undefined : popup.window?.id,
      position: popup.position,
      items: describeMenu(popup.menu),
    },
    tray: describeTray(),
    dialogs: describeDialogs(),
    notifications: describeNotifications(),
  };
}
