export interface ContentsState {
  /** The id of the web contents. */
  readonly id: number;
  /** The browser's name for the page; absent until it has opened. */
  readonly targetId: string | undefined;
  readonly url: string;
  readonly title: string;
  readonly isLoading: boolean;
  readonly isCrashed: boolean;
  readonly zoomFactor: number;
  readonly devToolsOpened: boolean;
}

export interface ViewState extends ContentsState {
  /** Relative to the window's content area. */
  readonly bounds: Electron.Rectangle;
  /** A CSS colour, seen until the page has drawn itself. */
  readonly backgroundColor: string;
  readonly visible: boolean;
  readonly focused: boolean;
}

/** Settings of a window that only the real desktop could show. */
export interface WindowTraits {
  frame: boolean;
  transparent: boolean;
  titleBarStyle: string;
  titleBarOverlay: Electron.TitleBarOverlay | undefined;
  alwaysOnTop: boolean;
  contentProtection: boolean;
  focusable: boolean;
  fullScreenable: boolean;
  hasShadow: boolean;
  ignoreMouseEvents: boolean;
  maximizable: boolean;
  menuBarVisible: boolean;
  minimizable: boolean;
  movable: boolean;
  progress: number;
  resizable: boolean;
  skipTaskbar: boolean;
  visibleOnAllWorkspaces: boolean;
}

export interface WindowState extends Readonly<WindowTraits> {
  readonly id: number;
  readonly parentId: number | undefined;
  readonly title: string;
  readonly bounds: Electron.Rectangle;
  /** A CSS colour. */
  readonly backgroundColor: string;
  readonly visible: boolean;
  readonly focused: boolean;
  readonly minimized: boolean;
  readonly maximized: boolean;
  readonly fullScreen: boolean;
  /** Bottom first. */
  readonly views: readonly ViewState[];
}

export interface MenuItemState {
  /** What the command `chooseMenuItem` takes. */
  readonly commandId: number;
  readonly type: string;
  readonly label: string;
  readonly role: string | undefined;
  readonly accelerator: string | undefined;
  readonly enabled: boolean;
  readonly checked: boolean;
  readonly submenu: MenuState | undefined;
}

/** The visible items of a menu. */
export type MenuState = readonly MenuItemState[];

export interface PopupMenuState {
  readonly windowId: number | undefined;
  /** Relative to the window's content area. */
  readonly position: Electron.Point;
  readonly items: MenuState;
}

export interface TrayState {
  readonly toolTip: string;
  /** A data URL. */
  readonly icon: string;
  readonly menu: MenuState | undefined;
}

export interface DialogState {
  readonly id: number;
  readonly kind: "message" | "save";
  readonly windowId: number | undefined;
  readonly open: boolean;
  readonly title: string;
  readonly message: string;
  readonly detail: string;
  /** Empty in a file dialog. */
  readonly buttons: readonly string[];
  readonly defaultId: number;
  readonly cancelId: number;
  /** Empty where there is no checkbox. */
  readonly checkboxLabel: string;
  readonly defaultPath: string | undefined;
  readonly filters: readonly Electron.FileFilter[];
}

export interface NotificationState {
  readonly id: number;
  readonly title: string;
  readonly body: string;
  readonly silent: boolean;
  readonly hasIcon: boolean;
  /** What a click on a Windows toast opens. */
  readonly launchUrl: string | undefined;
  readonly open: boolean;
}

export interface PointerState {
  /** A CSS cursor. */
  readonly cursor: string;
  /** Whether the button that is held moves the window. */
  readonly movesWindow: boolean;
}

/** What the application has asked of the operating system. */
export interface SystemRecord {
  badgeCount: number;
  /** The addresses handed to the system's browser, and the paths opened or revealed, oldest first. */
  readonly openedExternally: string[];
  readonly shownInFolder: string[];
  clipboardText: string;
  readonly protocolClients: string[];
  appUserModelId: string | undefined;
  hardwareAcceleration: boolean;
  readonly switches: Record<string, string>;
}

/** Everything of the application that a person could see. */
export interface ShellState extends Readonly<SystemRecord> {
  readonly platform: "darwin" | "win32";
  readonly darkMode: boolean;
  readonly displays: readonly Electron.Display[];
  /** Hidden ones included, back to front. */
  readonly windows: readonly WindowState[];
  /** Every living page, whether in a window or not, oldest first. */
  readonly contents: readonly ContentsState[];
  readonly applicationMenu: MenuState | undefined;
  readonly popupMenu: PopupMenuState | undefined;
  readonly tray: TrayState | undefined;
  /** Answered ones included, oldest first. */
  readonly dialogs: readonly DialogState[];
  /** Closed ones included, oldest first. */
  readonly notifications: readonly NotificationState[];
}
