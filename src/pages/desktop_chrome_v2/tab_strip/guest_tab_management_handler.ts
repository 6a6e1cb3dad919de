/*
 * Receives the host's calls about the tab strip and passes them on to the presenter. Both forms of
 * tab list become the same kind of snapshot on the way, so `setTabs` need not know which one came.
 */
import { checkState } from "#base/preconditions.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import type { GroupedTabList, TabList } from "#schemas/host_services/tabs/tab_info.ts";
import type { GuestTabManagementService } from "#schemas/host_services/tabs/tab_management.ts";
import { fromGroupedTabList, fromTabList } from "./tab_entries.ts";
import type { TabStripPresenter } from "./tab_strip_presenter.ts";

/** Takes the kind of tab list that the host said it keeps, and refuses the other. */
export class GuestTabManagementHandler implements Server<typeof GuestTabManagementService> {
  constructor(
    private readonly presenter: Pick<TabStripPresenter, "hasTabGroups" | "openCreateTabMenu" | "setTabs">,
  ) {}

  refreshTabs(list: TabList): void {
    // The check comes before the conversion, so a list of the wrong kind throws and the tabs stay
    // as they were.
    checkState(!this.presenter.hasTabGroups, "'setTabs' is not supported. Use 'setTabs2' instead");
    this.presenter.setTabs(fromTabList(list));
  }

  refreshTabs2(list: GroupedTabList): void {
    checkState(this.presenter.hasTabGroups, "setTabs2 has to be defined when calling `refreshTabs2`");
    this.presenter.setTabs(fromGroupedTabList(list));
  }

  openCreateTabMenu(): void {
    this.presenter.openCreateTabMenu();
  }
}
