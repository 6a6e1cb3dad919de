/*
 * Describes a window's tabs as one flat list, built afresh from the store at each call, and sends
 * it to the tab bar as a version 1 message; the methods for grouped tabs throw.
 */
import type { TabList } from "#schemas/host_services/tabs/tab_info.ts";
import { TabHost } from "./tab_host.ts";

/** A window without tab groups. */
export class TabHostV1 extends TabHost {
  getTabInfos(): TabList {
    const { createTabMenuFromTabBar, enableTabCreationFromTabBar } = this.deps.crossTabHostTabStore;
    // `allSingleTabs` also reaches into groups, so a tab inside one would still be listed.
    return {
      tabs: this.store.allSingleTabs.map((tab) => this.store.toTabInfo(tab)),
      enableTabCreation: enableTabCreationFromTabBar,
      createTabMenu: createTabMenuFromTabBar,
    };
  }

  getTabInfos2(): never {
    throw new Error("Not implemented");
  }

  addTabsToGroup(): never {
    throw new Error("Not implemented in TabHostV1.");
  }

  removeTabsFromGroup(): never {
    throw new Error("Not implemented in TabHostV1.");
  }

  protected sendTabsToTabBar(): Promise<void> {
    return this.window.refreshTabBarUi({ version: 1, req: this.getTabInfos() });
  }
}
