import { posix } from "node:path";
import { action, observableRef } from "mobx";
import { debounce } from "#base/async/debounce.ts";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { FrameRule } from "#main/bridge/message_buses.ts";
import type { DynamicConfig } from "#main/foundation/dynamic_config/dynamic_config.ts";
import { TabTitleMessages } from "#main/i18n/messages/tabs.ts";
import type { ThemeController } from "#main/tabs/appearance/theme_controller.ts";
import type { OwningTab } from "../tab_view_host.ts";
import type { TabPage } from "./tab_page.ts";

/** A tab's title and icon. They outlast its page. */
export class TabLabel {
  title: string;
  private favicon: string | undefined;

  constructor(
    private readonly deps: {
      dynamicConfig: Pick<DynamicConfig, "getFaviconRegex">;
      isTrustedFrame: FrameRule;
      tab: OwningTab;
      theme: Pick<ThemeController, "mayTabBarBeLight">;
    },
    initial: { faviconUrl: string | undefined; title: string | undefined },
  ) {
    this.title = initial.title ?? TabTitleMessages.defaultTitle();
    this.favicon = initial.faviconUrl;
    makeObservable<this, "favicon" | "setFavicon" | "setTitle">(this, {
      favicon: observableRef,
      title: observableRef,
      setFavicon: action,
      setTitle: action,
    });
  }

  /** The usual icons are too pale for a light tab bar, so each has a sibling for it. */
  get faviconUrl(): string | undefined {
    const { favicon } = this;
    const { theme } = this.deps;
    if (!favicon || !theme.mayTabBarBeLight) return favicon;
    const { dir, name } = posix.parse(favicon);
    // A tab that was saved in this look brings the sibling's address back with it.
    return name.endsWith("_gradient") ? favicon : `${dir}/${name}_gradient.png`;
  }

  attach(page: TabPage): void {
    const { dynamicConfig, isTrustedFrame, tab } = this.deps;
    const faviconRegex = new RegExp(dynamicConfig.getFaviconRegex());
    // A page can change its title faster than the tab bar can draw it, and would keep that busy for minutes.
    const announce = debounce(() => tab.host.refreshTabsUi(), { leading: true });
    page.onClose(announce.cancel);
    page.contents.on(
      "page-favicon-updated",
      page.whileOpen((_event, urls) => {
        // An outside page could make up an address on which the pattern holds up the process for minutes.
        const candidates = isTrustedFrame(page.contents.mainFrame) ? urls : [];
        this.setFavicon(candidates.find((url) => faviconRegex.test(url)));
        void announce();
      }),
    );
    page.contents.on(
      "page-title-updated",
      page.whileOpen((_event, title) => {
        this.setTitle(title);
        void announce();
      }),
    );
  }

  private setFavicon(url: string | undefined): void {
    this.favicon = url;
  }

  private setTitle(title: string): void {
    this.title = title;
  }
}
