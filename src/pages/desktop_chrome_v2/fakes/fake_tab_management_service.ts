/*
 * Imitates the host's tab management on an in-memory list. Calls wait for the latency before they
 * read or change the list, so calls in flight together each work on the list as it stands when
 * their own delay ends. Most changes run through append or focus into setTabs, which stores the
 * new list and tells the listener. Lists and tabs are replaced by copies instead of being edited,
 * so a list handed out earlier keeps its content.
 */
import { buildSettings } from "#base/build_settings.ts";
import type { Latency } from "#pages/platform/fakes/fake_latency.ts";
import { type GroupedTabList, TabInfo, TabList } from "#schemas/host_services/tabs/tab_info.ts";
import type {
  CreateTab2Request,
  CreateTabRequest,
  MoveTabRequest,
  NotifyCreateTabMenuStateChangedRequest,
  OpenContextMenuRequest,
  SelectTabsRequest,
  TabRequest,
} from "#schemas/host_services/tabs/tab_management.ts";
import type { TabManagementClient } from "../services/chrome_services.ts";

const STATIC_ORIGIN = `https://static.${buildSettings.servers.prod.domain}`;
/**
 * Nine paths: the general icon and one for each of the eight kinds.
 */
const FAVICON_PATHS = [
  "/static/images/favicon-1.ico",
  ...["default", "docs", "presentations", "print", "sites", "social_media", "video", "whiteboards"].map(
    (kind) => `/static/images/favicons/favicon_app_${kind}.svg`,
  ),
];

/** A window's tabs, kept in memory. It starts with the home tab alone. */
export class FakeTabManagementService implements TabManagementClient {
  tabsChangedListener?: (tabs: readonly TabInfo[]) => void;
  private tabs: readonly TabInfo[] = [
    TabInfo.create({ id: "tab0", label: "tab0", isFocused: true, isHome: true }),
  ];
  /**
   * Counts creations and never goes down, so closing tab1 and creating another gives tab2. The
   * home tab took tab0 without being counted.
   */
  private createdCount = 0;

  constructor(private readonly latency: Latency) {}

  readonly createTab = async ({ contentUrl }: CreateTabRequest): Promise<void> => {
    await this.latency();
    this.append(contentUrl);
  };

  readonly createTab2 = async ({ path, documentId }: CreateTab2Request): Promise<void> => {
    await this.latency();
    alert(`Create Tab 2: { path: ${path}, documentId: ${documentId} }`);
    this.append(`Design: ${documentId}`);
  };

  readonly getTabs = async (): Promise<TabList> => {
    await this.latency();
    return TabList.create({ tabs: this.tabs, enableTabCreation: true });
  };

  /**
   * Builds on getTabs, so it waits for the latency once, and presents each tab as a group of its
   * own.
   */
  readonly getTabs2 = async (): Promise<GroupedTabList> => {
    const { tabs, enableTabCreation } = await this.getTabs();
    return { tabs: tabs.map((tab) => ({ ...tab, type: "SINGLE" })), enableTabCreation };
  };

  /**
   * Closing an unfocused tab just removes it. Closing the focused one moves the focus first: with
   * tab0, tab1 and tab2 and the focus on tab1, closing tab1 leaves tab0 focused, followed by tab2.
   */
  readonly closeTab = async ({ tabId }: TabRequest): Promise<void> => {
    await this.latency();
    const [first] = this.tabs;
    const wasFocused = this.tabs.some((tab) => tab.id === tabId && tab.isFocused);
    // The first tab takes the focus over, and so stays even when it is the one being closed.
    if (first && wasFocused)
      this.focus(
        first.id,
        this.tabs.filter((tab) => tab === first || tab.id !== tabId),
      );
    else this.setTabs(this.tabs.filter((tab) => tab.id !== tabId));
  };

  readonly focusTab = async ({ tabId }: TabRequest): Promise<void> => {
    await this.latency();
    this.focus(tabId, this.tabs);
  };

  /**
   * The target index counts in the list from which the tab has already been taken: moving 0 to 2
   * in a, b, c gives b, c and then b, c, a. An index with no tab changes nothing. The list is
   * assigned directly, so the listener is not called.
   */
  readonly moveTab = async ({ fromIndex, toIndex }: MoveTabRequest): Promise<void> => {
    await this.latency();
    const tab = this.tabs[fromIndex];
    if (tab) this.tabs = this.tabs.toSpliced(fromIndex, 1).toSpliced(toIndex, 0, tab);
  };

  readonly notifyCreateTabMenuStateChanged = async ({
    isOpen,
  }: NotifyCreateTabMenuStateChangedRequest): Promise<void> => {
    await this.latency();
    alert(`Create Tab Menu State Changed notification: { isOpen: ${isOpen} }`);
  };

  readonly openContextMenu = async ({
    cursorPoint: { x, y },
    tab,
    singleTab,
  }: OpenContextMenuRequest): Promise<void> => {
    await this.latency();
    alert(`Open Context Menu Request: { x: ${x}, y: ${y} } from tab id '${(tab ?? singleTab)?.id}'`);
  };

  /**
   * Replaces the whole selection: tabs not named lose theirs. The home tab stays unselected even
   * when it is named.
   */
  readonly selectTabs = async ({ tabIds }: SelectTabsRequest): Promise<void> => {
    await this.latency();
    this.setTabs(this.tabs.map((tab) => ({ ...tab, isSelected: !tab.isHome && tabIds.includes(tab.id) })));
  };

  /**
   * Adds a tab at the end and focuses it. Without a label the tab shows its id.
   */
  private append(label: string | undefined): void {
    const id = `tab${++this.createdCount}`;
    const faviconUrl = `${STATIC_ORIGIN}${FAVICON_PATHS[Math.floor(Math.random() * FAVICON_PATHS.length)]}`;
    this.focus(id, [
      ...this.tabs,
      TabInfo.create({ id, label: label ?? id, faviconUrl, isFocused: true, isHome: false }),
    ]);
  }

  /**
   * Sets the flag on every tab, which keeps two tabs from being focused at once. The id must be in
   * the given list, or no tab ends up focused.
   */
  private focus(tabId: string, tabs: readonly TabInfo[]): void {
    this.setTabs(tabs.map((tab) => ({ ...tab, isFocused: tab.id === tabId })));
  }

  /**
   * Stores before notifying, so a listener that asks for the tabs gets the list it was just told
   * about.
   */
  private setTabs(tabs: readonly TabInfo[]): void {
    this.tabs = tabs;
    this.tabsChangedListener?.(tabs);
  }
}
