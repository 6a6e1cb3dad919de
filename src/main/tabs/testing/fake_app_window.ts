import { EventEmitterBase } from "#base/event_emitter.ts";
import { GroupedTabList, TabList } from "#schemas/host_services/tabs/tab_info.ts";
import { createPeer } from "#services/host_rpc/testing/connected_peers.ts";
import { AppActionEmitter } from "../actions/app_action_manager.ts";
import type { AppWindow, AppWindowEvents } from "../window/app_window.ts";
import type { TabBarRefresh } from "../window/chrome_relay.ts";
import type { WindowState } from "../window/window_state.ts";

/** Which window has the focus. */
export interface FakeDesktop {
  focused?: FakeAppWindow;
}

/** A window without a platform behind it. */
export class FakeAppWindow extends EventEmitterBase<AppWindowEvents> {
  readonly actions = new AppActionEmitter();
  readonly windowChromeRpcServiceRegistry = createPeer().registry;
  readonly views = new Set<unknown>();
  /** What the user answers to a dialog. */
  answerDialog: () => boolean | Promise<boolean> = () => true;
  /** `close` is ignored until this is cleared and it is called again. */
  isSlowToClose = false;
  isClosed = false;
  chromeLoads = 0;
  /** What the tab bar was last sent, after a trip through its wire form. */
  tabBar: TabList | GroupedTabList | undefined;
  private state: WindowState | undefined;

  constructor(private readonly desktop: FakeDesktop) {
    super();
  }

  /** It has only the members that tab hosts use, which the compiler cannot be told. */
  get asAppWindow(): AppWindow {
    return this as unknown as AppWindow;
  }

  setStateAndShow(state: WindowState): void {
    this.state = state;
    this.focus();
  }

  getState(): WindowState | undefined {
    return this.state;
  }

  focus(): void {
    if (this.isFocused()) return;
    this.desktop.focused?.emit("blur");
    this.desktop.focused = this;
    this.emit("focus");
  }

  restoreFocus(): void {
    this.focus();
  }

  isFocused(): boolean {
    return this.desktop.focused === this;
  }

  isDestroyed(): boolean {
    return this.isClosed;
  }

  close(): void {
    if (this.isSlowToClose) return;
    this.emit("destroy");
    this.isClosed = true;
  }

  async refreshTabBarUi({ version, req }: TabBarRefresh): Promise<void> {
    this.tabBar =
      version === 1
        ? TabList.deserialize(structuredClone(TabList.serialize(req)))
        : GroupedTabList.deserialize(structuredClone(GroupedTabList.serialize(req)));
  }

  async loadWindowChrome(): Promise<void> {
    this.chromeLoads++;
  }

  async openModalDialog(): Promise<boolean> {
    return this.answerDialog();
  }

  openModalDialogSync(): boolean {
    return this.answerDialog() === true;
  }

  addWebContentsViewAndSetTop({ webContentsView }: { webContentsView: unknown }): void {
    this.views.add(webContentsView);
  }

  removeWebContentsView(view: unknown): void {
    this.views.delete(view);
  }

  focusTabPage(): void {}

  returnKeyboard(): void {}

  registerKeyInputEventListener(): void {}

  sizeLikeTab(): void {}
}
