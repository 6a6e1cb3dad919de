import type { Application } from "#dev/driver/application.ts";
import { TEAMS, type Team } from "#dev/service/data/accounts.ts";
import { sampleDesigns } from "#dev/service/data/designs.ts";
import { BASE_URL, type Service } from "#dev/service/service.ts";
import { homePage } from "#e2e/app_shell/desktop.ts";
import { CHROME_PAGE, pointIn, TabBar } from "#e2e/chrome/tab_bar.ts";
import { expect } from "#e2e/fixtures.ts";
import { tabBar } from "#e2e/tabs/workspace.ts";
import { HOME, type ModelWindow, WorkspaceModel } from "./workspace_model.ts";

export const DISCARD_AFTER_MINUTES = 10;
/** Few, because every page is a process. */
const DESIGNS_PER_TEAM = 3;
const OFTEN = { intervals: [5, 10, 20, 50] };
const DESIGNS = [...sampleDesigns().values()];

const titleAt = (url: string) =>
  url === `${BASE_URL}/`
    ? HOME
    : DESIGNS.find(({ id }) => url.startsWith(`${BASE_URL}/design/${id}/`))?.title;

function workspaceOf(team: Team) {
  const designs = DESIGNS.filter(({ teamId }) => teamId === team.id).slice(0, DESIGNS_PER_TEAM);
  return { team, designs, model: new WorkspaceModel() };
}

/** Does each thing to the application and to the model alike. */
export class Walk {
  private current = workspaceOf(TEAMS.fernhill);
  private other = workspaceOf(TEAMS.bakery);
  private readonly bars = new Map<number, TabBar>();
  /** How far the clock has been moved in all, and how much of that it has forgotten by a restart. */
  private readonly clock = { aheadMs: 0, lostMs: 0 };

  constructor(
    private readonly app: Application,
    private readonly service: Service,
  ) {}

  get model(): WorkspaceModel {
    return this.current.model;
  }

  get designs() {
    return this.current.designs;
  }

  async open(window: ModelWindow, { id, title }: { id: string; title: string }): Promise<void> {
    await this.bringForward(window);
    await this.app.openLink(`pelko://url/design/${id}/edit`);
    this.model.open(window, title);
  }

  async focus(window: ModelWindow, title: string): Promise<void> {
    await (await this.clientOf(window)).focus(title);
    window.focused = title;
  }

  async close(window: ModelWindow, title: string): Promise<void> {
    const bar = await this.barOf(window);
    // The page may close with its window before it has answered.
    await bar.page.evaluate((index) => {
      const tab = document.querySelectorAll("[role=tab]")[index];
      setTimeout(() => tab?.dispatchEvent(new KeyboardEvent("keyup", { key: "Delete", bubbles: true })));
    }, window.tabs.indexOf(title));
    this.model.close(window, title);
  }

  async reopen(window: ModelWindow): Promise<void> {
    await this.bringForward(window);
    await this.app.press("CommandOrControl+Shift+T");
    this.model.reopen();
  }

  async drag(window: ModelWindow, title: string, onto: string): Promise<void> {
    const bar = await this.barOf(window);
    await bar.window.drag(await pointIn(bar.tab(title)), await pointIn(bar.tab(onto)));
    await bar.window.mouse({ x: 300, y: 400, type: "move" });
    this.model.reorder(window, title, window.tabs.indexOf(onto));
  }

  async switchWindow(window: ModelWindow, title: string): Promise<void> {
    const label = window === this.model.main ? "Move Tab to New Window" : "Move Tab to Main Window";
    await (await this.clientOf(window)).chooseFromContextMenu(title, label);
    this.model.switchWindow(window, title);
  }

  async discardBackgroundTabs(): Promise<void> {
    const waitMs = (DISCARD_AFTER_MINUTES + 1) * 60_000;
    await this.app.advanceClock(this.clock.lostMs + waitMs);
    this.clock.aheadMs += waitMs;
    this.clock.lostMs = 0;
    const inFront = this.model.designs.filter((title) => this.model.windowOf(title)?.focused === title);
    await expect.poll(() => this.loadedDesigns(), OFTEN).toEqual(inFront.toSorted());
  }

  /** A tab without a page is left as it is. */
  async killPage(title: string): Promise<void> {
    const page = (await this.app.state()).contents.find(({ url }) => titleAt(url) === title);
    if (!page) return;
    await this.app.crashPage(page.id);
    await this.app.waitFor(({ contents }) => contents.every(({ id }) => id !== page.id));
  }

  async reloadOffline(window: ModelWindow): Promise<void> {
    await this.bringForward(window);
    this.service.setOutage(true);
    await this.app.press("CommandOrControl+R");
    await this.app.waitFor(({ contents }) =>
      contents.some(({ url }) => url.includes("desktop_offline_fallback")),
    );
    await this.waitUntilLoaded();
    this.service.setOutage(false);
    await this.app.press("CommandOrControl+R");
  }

  async switchTeam(): Promise<void> {
    await this.focus(this.model.main, HOME);
    [this.current, this.other] = [this.other, this.current];
    const { name } = this.current.team;
    const home = await homePage(this.app);
    await home.getByRole("button", { name }).click();
    await expect(home.getByRole("button", { name, pressed: true })).toBeVisible();
  }

  async restart(): Promise<void> {
    const starts = this.app.log().split("Application home tab loaded.").length;
    await this.app.restart();
    await this.app.waitForLog("Application home tab loaded.", starts);
    this.bars.clear();
    this.clock.lostMs = this.clock.aheadMs;
  }

  /** The windows show the model's pages, and the host and the tab bars list its tabs. */
  async expectAgreement(): Promise<void> {
    const { windows, designs } = this.model;
    await expect.poll(() => this.frontPages(), OFTEN).toEqual(windows.map(({ focused }) => focused));
    await this.waitUntilLoaded();

    for (const window of windows) {
      const expected = window.tabs.map((title) => ({ title, isFocused: title === window.focused }));
      const client = await this.clientOf(window);
      await expect.poll(() => client.tabs(), { ...OFTEN, message: "the host" }).toMatchObject(expected);
      const { page } = await this.barOf(window);
      const readBar = () =>
        page.evaluate(
          (home) =>
            [...document.querySelectorAll("[role=tab][draggable], [role=tab][aria-label='Home tab']")].map(
              (tab) => ({
                title: tab.hasAttribute("draggable") ? tab.textContent.trim() : home,
                isFocused: tab.hasAttribute("aria-current"),
              }),
            ),
          HOME,
        );
      await expect.poll(readBar, { ...OFTEN, message: "the tab bar" }).toEqual(expected);
    }

    const strayPages = async () =>
      (await this.loadedDesigns()).filter(
        (title, index, all) => !designs.includes(title) || all.indexOf(title) < index,
      );
    await expect.poll(strayPages, { ...OFTEN, message: "pages without a tab" }).toEqual([]);
  }

  private async frontPages(): Promise<(string | undefined)[]> {
    return (await this.app.state()).windows
      .filter(({ views }) => views.some(({ url }) => url.includes(CHROME_PAGE)))
      .toSorted((a, b) => a.id - b.id)
      .map(({ views }) =>
        titleAt(views.findLast(({ url, visible }) => visible && !url.includes(CHROME_PAGE))?.url ?? ""),
      );
  }

  private async loadedDesigns(): Promise<string[]> {
    const { contents } = await this.app.state();
    return contents
      .flatMap(({ url }) => titleAt(url) ?? [])
      .filter((title) => title !== HOME)
      .sort();
  }

  private async waitUntilLoaded(): Promise<void> {
    const isLoading = () =>
      this.app.evaluate(({ webContents }) =>
        webContents.getAllWebContents().some((page) => page.isLoading()),
      );
    await expect.poll(isLoading, { ...OFTEN, message: "a page is loading" }).toBe(false);
  }

  private clientOf(window: ModelWindow) {
    return tabBar(this.app, this.model.windows.indexOf(window));
  }

  private async barOf(window: ModelWindow): Promise<TabBar> {
    const { windowId } = await this.clientOf(window);
    const bar =
      this.bars.get(windowId) ??
      (await TabBar.of(this.app, await this.app.window(({ id }) => id === windowId)));
    this.bars.set(windowId, bar);
    return bar;
  }

  private async bringForward(window: ModelWindow): Promise<void> {
    await (await this.barOf(window)).window.act("focus");
  }
}
