import { observableRef } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { ClickHandler } from "../menus/menu_items.ts";

/** What the tray can do just now. */
export class TrayConfig {
  /** Set while a window has the focus. */
  newTabActionHandler?: ClickHandler;
  /** Set while the user can record. Without it there is no tray. */
  newRecordingActionHandler?: ClickHandler;

  constructor() {
    makeObservable(this, { newTabActionHandler: observableRef, newRecordingActionHandler: observableRef });
  }
}
