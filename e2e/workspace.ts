// Page objects for the application's windows and their tabs.
import type { Page } from "@playwright/test";
import type { Application } from "#dev/driver/application.ts";
import { callHost } from "#dev/service/page_host.ts";
import type { ShellState } from "#dev/shell/control/state.ts";
import { openDesign } from "#e2e/desktop.ts";
import { expect } from "#e2e/fixtures.ts";
import { CHROME_PAGE } from "#e2e/tab_bar.ts";

export const HOME = "Home";

/** Leaves out the new-tab button, which has the same role. */
const TABS = "[role=tab][draggable], [role=tab][aria-label='Home tab']";

const GESTURES = {
  click: { type: "click" },
  rightClick: { type: "contextmenu", button: 2, clientX: 200, clientY: 20 },
  pressDelete: { type: "keyup", key: "Delete" },
};

/**
 * A window's tab bar, for tests that only need its tabs. Unlike `TabBar` it attaches no debugger and moves no
 * pointer, which makes it much cheaper, and it goes on working after the page has crashed.
 */
export class TabBarClient {
  constructor(
    private readonly app: Application,
    readonly windowId: number,
    readonly contentsId: number,
  ) {}

  /** None while the page loads. */
  async tabs(): Promise<{ title: string; isFocused: boolean }[]> {
    const tabs = await this.app.evaluateInPage(
      this.contentsId,
      ({ selector, home }) =>
        [...document.querySelectorAll(selector)].map((tab) => ({
          title: tab.hasAttribute("draggable") ? String(tab.ariaLabel) : home,
          isFocused: tab.hasAttribute("aria-current"),
        })),
      { selector: TABS, home: HOME },
    );
    return tabs ?? [];
  }

  /** The titles, with the focused tab's in brackets: "Home, [Spring launch]". */
  async describe(): Promise<string> {
    return (await this.tabs()).map(({ isFocused, title }) => (isFocused ? `[${title}]` : title)).join(", ");
  }

  click(title: string): Promise<void> {
    return this.perform("click", title);
  }

  async focus(title: string): Promise<void> {
    await this.click(title);
    await expect.poll(() => this.tabs()).toContainEqual({ title, isFocused: true });
  }

  close(title: string): Promise<void> {
    return this.perform("pressDelete", title);
  }

  async chooseFromContextMenu(title: string, label: string): Promise<void> {
    await this.app.call("actOnWindow", this.windowId, "focus");
    await this.perform("rightClick", title);
    await this.app.chooseMenuItem("popup", label);
  }

  /** A point on the tab, once it has come to rest. */
  async pointOn(title: string): Promise<Electron.Point> {
    const index = await this.indexOf(title);
    return this.app.poll(`the tab "${title}" to rest`, () =>
      this.app.evaluateInPage(
        this.contentsId,
        ({ selector, index }) => {
          const box = document.querySelectorAll(selector)[index]?.getBoundingClientRect();
          const isMoving = document.getAnimations().some(({ playState }) => playState === "running");
          return (
            box &&
            !isMoving && { x: Math.round(box.x + box.width * 0.4), y: Math.round(box.y + box.height / 2) }
          );
        },
        { selector: TABS, index },
      ),
    );
  }

  private indexOf(title: string): Promise<number> {
    return this.app.poll(`the tab "${title}"`, async () => {
      const index = (await this.tabs()).findIndex((tab) => tab.title === title);
      return index >= 0 && index;
    });
  }

  private async perform(gesture: keyof typeof GESTURES, title: string): Promise<void> {
    await this.app.evaluateInPage(
      this.contentsId,
      ({ selector, index, event }) => {
        const kind = "key" in event ? KeyboardEvent : MouseEvent;
        document
          .querySelectorAll(selector)
          [index]?.dispatchEvent(new kind(event.type, { ...event, bubbles: true }));
      },
      { selector: TABS, index: await this.indexOf(title), event: GESTURES[gesture] },
    );
  }
}

/** Oldest window first. */
export function tabBarsIn(app: Application, { windows }: ShellState): TabBarClient[] {
  return windows
    .toSorted((a, b) => a.id - b.id)
    .flatMap(({ id, views }) =>
      views.filter(({ url }) => url.includes(CHROME_PAGE)).map((view) => new TabBarClient(app, id, view.id)),
    );
}

/** 0 is the main window's. */
export function tabBar(app: Application, index = 0): Promise<TabBarClient> {
  return app.waitFor((state) => tabBarsIn(app, state)[index], `tab bar ${index}`);
}

/** Waits for these tabs, one text per window in the form of `TabBarClient.describe`. */
export async function expectTabs(app: Application, ...windows: string[]): Promise<void> {
  const read = async () => Promise.all(tabBarsIn(app, await app.state()).map((bar) => bar.describe()));
  await expect.poll(read, { intervals: [25, 50, 100] }).toEqual(windows);
}

/** Opens a design by its link, and waits until its tab knows that it has rendered. */
export async function openEditor(app: Application, id: string): Promise<Page> {
  const page = await openDesign(app, id);
  // Answered after the page's report of its render. A browser lets a page object only once it has been used.
  await callHost(page, "AppHostService.getEnableEditorInHome");
  await page.getByLabel("Headline").click();
  return page;
}
