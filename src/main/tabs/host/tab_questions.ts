/*
 * Queues the dialogs of a window and brings the tab concerned to the front before its dialog
 * opens. Questions that can wait go through `ask`; `askSync` must answer at once and so looks at
 * the same queue without joining it.
 */
import pLimit from "p-limit";
import type { DialogOptions } from "#main/foundation/dialog.ts";
import type { TabQuestioner } from "../tab_view/tab_view_host.ts";
import type { TabFocus } from "./tab_focus.ts";
import type { TabHostDeps } from "./tab_host_types.ts";
import type { TabStore } from "./tab_store.ts";

/** A dialog does not name its tab, so a window asks about one tab at a time, and with that tab in front. */
export class TabQuestions implements TabQuestioner {
  private readonly inTurn = pLimit(1);

  constructor(private readonly deps: Pick<TabHostDeps, "appWindow"> & { focus: TabFocus; store: TabStore }) {}

  /**
   * The tab is looked up when its turn comes, so one that has gone by then gives false without a
   * dialog.
   */
  ask(tabViewId: string, question: DialogOptions<boolean>): Promise<boolean> {
    return this.inTurn(() => this.bringForward(tabViewId) && this.deps.appWindow.openModalDialog(question));
  }

  /**
   * While a queued question is running, the answer is false and the focus stays where it is.
   */
  askSync(tabViewId: string, question: DialogOptions<boolean>): boolean {
    const isFree = this.inTurn.activeCount === 0;
    return isFree && this.bringForward(tabViewId) && this.deps.appWindow.openModalDialogSync(question);
  }

  private bringForward(tabViewId: string): boolean {
    const { appWindow, focus, store } = this.deps;
    if (!store.find(tabViewId)) return false;
    appWindow.focus();
    focus.focusTabView({ tabViewId });
    return true;
  }
}
