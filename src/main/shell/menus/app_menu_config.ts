/*
 * Holds, as observable state, the handlers and details of the commands that the application menu
 * can offer. Whoever can carry out a command assigns its field, and the menu's templates are built
 * from the same object. Where that happens inside a MobX reaction, an assignment that counts as a
 * change leads to a new menu.
 */
import { observableRef, observableStruct } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { ClickHandler, TargetWindow } from "./menu_items.ts";

/**
 * Read-only, so an update replaces the whole record. Functions within it still compare by
 * identity: a new `{ tabsToClose: 2 }` with the same handler is no change, but with a newly
 * created closure it is one.
 */
type ItemConfig<Details> = Readonly<Details & { actionHandler: ClickHandler }>;

/**
 * Any of the handlers may be missing by itself, while the zoom factor has to be there whenever the
 * record is.
 */
export interface InterfaceScaleMenuItemsConfig {
  readonly currentZoomFactor: number;
  readonly resetToDefaultActionHandler?: ClickHandler;
  readonly makeLargerActionHandler?: ClickHandler;
  readonly makeSmallerActionHandler?: ClickHandler;
}

/** What the application menu can do just now. An item whose field is unset is disabled or left out. */
export class AppMenuConfig {
  homeActionHandler?: ClickHandler;
  newRecordingActionHandler?: ClickHandler;
  openKivoServicesPageActionHandler?: ClickHandler;
  preferencesActionHandler?: ClickHandler;
  /**
   * Can be set while `tabsToReopen` is 0, so a set record does not by itself mean that there is
   * something to reopen.
   */
  reopenLastClosedTabsMenuItemConfig?: ItemConfig<{ accelerator?: string; tabsToReopen: number }>;

  // These follow the focused window.
  closeOtherTabsActionHandler?: ClickHandler;
  closeTabMenuItemConfig?: ItemConfig<{ tabsToClose: number }>;
  closeTabsAfterActionHandler?: ClickHandler;
  closeWindowMenuItemConfig?: ItemConfig<{ windowsToClose: number }>;
  interfaceScaleMenuItemsConfig?: InterfaceScaleMenuItemsConfig;
  moveTabToWindowMenuItemConfig?: ItemConfig<{ tabsToMove: number; targetWindow: TargetWindow }>;
  newTabActionHandler?: ClickHandler;
  reloadTabMenuItemConfig?: ItemConfig<{ tabsToReload: number }>;
  selectNextTabActionHandler?: ClickHandler;
  selectPreviousTabActionHandler?: ClickHandler;
  showDownloadsActionHandler?: ClickHandler;

  constructor() {
    // Records compare by content, because every change builds the whole native menu anew.
    makeObservable(this, {
      homeActionHandler: observableRef,
      newRecordingActionHandler: observableRef,
      openKivoServicesPageActionHandler: observableRef,
      preferencesActionHandler: observableRef,
      reopenLastClosedTabsMenuItemConfig: observableStruct,
      closeOtherTabsActionHandler: observableRef,
      closeTabMenuItemConfig: observableStruct,
      closeTabsAfterActionHandler: observableRef,
      closeWindowMenuItemConfig: observableStruct,
      interfaceScaleMenuItemsConfig: observableStruct,
      moveTabToWindowMenuItemConfig: observableStruct,
      newTabActionHandler: observableRef,
      reloadTabMenuItemConfig: observableStruct,
      selectNextTabActionHandler: observableRef,
      selectPreviousTabActionHandler: observableRef,
      showDownloadsActionHandler: observableRef,
    });
  }
}
