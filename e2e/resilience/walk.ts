/*
 * Carries out a user's actions on the running application and on a WorkspaceModel, so that the two
 * can be compared. A walk begins with launchForWalk, and its actions change the application first
 * and the model mostly afterwards, because a tab bar is found by its window's place in the model.
 * Actions often return before the application has settled; expectAgreement polls until pages, tabs
 * and focus match. Each of the two teams has a model of its own, and switchTeam swaps them.
 */
import { checkExists } from "#base/preconditions.ts";
import type { Application } from "#dev/driver/application.ts";
import { TEAMS, type Team } from "#dev/service/data/accounts.ts";
import { sampleDesigns } from "#dev/service/data/designs.ts";
import { BASE_URL, type Service } from "#dev/service/service.ts";
import type { ContentsState, WindowState } from "#dev/shell/control/state.ts";
import { type AppOptions, expect } from "#e2e/fixtures.ts";
import { CHROME_PAGE } from "#e2e/tab_bar.ts";
import { HOME, tabBar, tabBarsIn } from "#e2e/workspace.ts";
import { type ModelWindow, WorkspaceModel } from "./workspace_model.ts";

export const DISCARD_AFTER_MINUTES = 10;
/** Few, because every page is a process. */
const DESIGNS_PER_TEAM = 3;
/**
 * Playwright repeats the last interval, so after the first few tries it looks every 100 ms.
 */
const OFTEN = { intervals: [10, 20, 50, 100] };
const DESIGNS = [...sampleDesigns().values()];

/**
 * The slash after the id keeps a design `D1` from matching the address of `D12`. A page that is
 * neither home nor a known design has no title.
 */
const titleAt = (url: string) =>
  url === `${BASE_URL}/`
    ? HOME
    : DESIGNS.find(({ id }) => url.startsWith(`${BASE_URL}/design/${id}/`))?.title;

/**
 * Of the visible views the last counts as the front one. The tab bar's own page is left out, since
 * it is visible beside the tab's page.
 */
const frontTitleOf = ({ views }: WindowState) =>
  titleAt(views.findLast(({ url, visible }) => visible && !url.includes(CHROME_PAGE))?.url ?? "");

/**
 * Duplicates stay in, because observe uses them to find a second page for the same design.
 */
const designsAmong = (pages: readonly ContentsState[]) =>
  pages.flatMap(({ url }) => titleAt(url) ?? []).filter((title) => title !== HOME);

const tabsOf = ({ tabs, focused }: ModelWindow) =>
  tabs.map((title) => ({ title, isFocused: title === focused }));

/** On a machine that discards tabs, and once home has loaded. */
export async function launchForWalk(
  launch: (options: AppOptions) => Promise<Application>,
  platform: AppOptions["platform"],
  system?: AppOptions["system"],
): Promise<Application> {
  // 2 ** 31 bytes are exactly 2048 MB, so the flag for machines of that size or less applies.
  const app = await launch({
    platform,
    flags: { TAB_MAX_INACTIVE_MINUTES_ON_2048_MB_OR_LESS: DISCARD_AFTER_MINUTES },
    totalMemoryBytes: 2 ** 31,
    // Every picture is drawn in software, so a small one is cheaper.
    system: { ...system, displays: [{ bounds: { x: 0, y: 0, width: 700, height: 500 } }] },
  });
  await app.waitForLog("Application home tab loaded.");
  return app;
}

function workspaceOf(team: Team) {
  const designs = DESIGNS.filter(({ teamId }) => teamId === team.id).slice(0, DESIGNS_PER_TEAM);
  return { team, designs, model: new WorkspaceModel() };
}

/** Does each thing to the application and to the model alike. */
export class Walk {
  /**
   * Only the current team is acted on. The other's model waits unchanged until the next switch,
   * and both begin with nothing but home.
   */
  private current = workspaceOf(TEAMS.fernhill);
  private other = workspaceOf(TEAMS.bakery);
  /** How far the clock has been moved in all, and how much of that it has forgotten by a restart. */
  private readonly clock = { aheadMs: 0, lostMs: 0 };

  constructor(
    private readonly app: Application,
    private readonly service: Service,
  ) {}

  /**
   * This is another object after switchTeam, so a window taken from it earlier no longer belongs
   * to the current model.
   */
  get model(): WorkspaceModel {
    return this.current.model;
  }

  get designs() {
    return this.current.designs;
  }

  async open(window: ModelWindow, { id, title }: { id: string; title: string }): Promise<void> {
    // The link names no window. Focusing this one first makes a new design open where the model
    // puts it.
    await this.app.call("actOnWindow", (await this.barOf(window)).windowId, "focus");
    await this.app.openLink(`pelko://url/design/${id}/edit`);
    this.model.open(window, title);
  }

  async focus(window: ModelWindow, title: string): Promise<void> {
    // Shortcuts count from one: in [Home, A, B], B has index 2 and needs key 3. The title must be
    // among the window's tabs.
    await this.press(window, `CommandOrControl+${window.tabs.indexOf(title) + 1}`);
    window.focused = title;
  }

  async focusNext(window: ModelWindow): Promise<void> {
    await this.press(window, "Control+Tab");
    // The remainder wraps round: from the last of three tabs, (2 + 1) % 3 gives 0, the first.
    window.focused = checkExists(window.tabs[(window.tabs.indexOf(window.focused) + 1) % window.tabs.length]);
  }

  async close(window: ModelWindow, title: string): Promise<void> {
    await (await this.barOf(window)).close(title);
    // Comes after the bar has been used, since closing a window's last tab takes the window out of
    // the model and its bar could no longer be looked up.
    this.model.close(window, title);
  }

  async reopen(window: ModelWindow): Promise<void> {
    await this.press(window, "CommandOrControl+Shift+T");
    // The window only receives the keys. The model puts the tab back in the window it was closed
    // in, and does nothing if no closed tab is left.
    this.model.reopen();
  }

  async drag(window: ModelWindow, title: string, onto: string): Promise<void> {
    const bar = await this.barOf(window);
    const driver = await this.app.window(({ id }) => id === bar.windowId);
    await driver.drag(await bar.pointOn(title), await bar.pointOn(onto));
    await driver.mouse({ x: 300, y: 400, type: "move" });
    // The target's index is taken before the tab is removed. In [Home, A, B, C], A dragged onto C
    // goes to 3 and gives [Home, B, C, A]; C dragged onto A goes to 1 and gives [Home, C, A, B].
    this.model.reorder(window, title, window.tabs.indexOf(onto));
    await expect.poll(() => bar.tabs(), OFTEN).toEqual(tabsOf(window));

    // That may still be the bar's own idea of the order. A change of focus comes back with the host's.
    await bar.focus(onto);
    window.focused = onto;
  }

  async switchWindow(window: ModelWindow, title: string): Promise<void> {
    const label = window === this.model.main ? "Move Tab to New Window" : "Move Tab to Main Window";
    await (await this.barOf(window)).chooseFromContextMenu(title, label);
    this.model.switchWindow(window, title);
  }

  async discardBackgroundTabs(): Promise<void> {
    const waitMs = (DISCARD_AFTER_MINUTES + 1) * 60_000;
    // Makes up for what a restart has forgotten and then waits 11 minutes more. After one such
    // wait and a restart, the next call moves the clock by 22 minutes.
    await this.app.advanceClock(this.clock.lostMs + waitMs);
    // The lost part was already counted when it was first added, so only the new wait goes into
    // the total.
    this.clock.aheadMs += waitMs;
    this.clock.lostMs = 0;
    await expect
      .poll(async () => designsAmong((await this.app.state()).contents).sort(), OFTEN)
      .toEqual(this.model.designs.filter((title) => this.model.isInFront(title)).sort());
  }

  /** A design in the background gives up its dead page. Any other tab keeps it, and the walk goes on with that. */
  async killPage(title: string): Promise<void> {
    const page = await this.pageOf(title);
    if (!page || page.isCrashed) return;
    await this.app.crashPage(page.id);
    const isKept = title === HOME || this.model.isInFront(title);
    // Looks for the page by id, because a title could also match a page that was loaded anew.
    await this.app.waitFor(({ contents }) => {
      const now = contents.find(({ id }) => id === page.id);
      return isKept ? now?.isCrashed : !now;
    });
  }

  /** Reloads the window's focused tab and its tab bar. */
  reload(window: ModelWindow): Promise<void> {
    return this.press(window, "CommandOrControl+R");
  }

  async reloadOffline(window: ModelWindow): Promise<void> {
    this.service.setOutage(true);
    await this.reload(window);
    // The outage must last until the fallback is shown and nothing is loading, or the reload might
    // still reach the service.
    await this.app.waitFor(
      ({ contents }) =>
        contents.some(({ url }) => url.includes("desktop_offline_fallback")) &&
        !contents.some(({ isLoading }) => isLoading),
    );
    this.service.setOutage(false);
    await this.reload(window);
  }

  /**
   * The team button is on the home page, so home has to be in front and alive. The check for
   * agreement runs before the swap, while the model still describes what is on screen.
   */
  async switchTeam(): Promise<void> {
    await this.focus(this.model.main, HOME);
    const home = checkExists(await this.pageOf(HOME));
    if (home.isCrashed) await this.reload(this.model.main);
    await this.expectAgreement();

    [this.current, this.other] = [this.other, this.current];
    const { name } = this.current.team;
    // Polling ends at the first true result, so "click" tries until the button exists and presses
    // it once. "pressed" then waits until the page shows the team as chosen.
    const teamButton = (want: "click" | "pressed") =>
      this.app.poll(`the button of ${name}: ${want}`, () =>
        this.app.evaluateInPage(
          home.id,
          ({ name, want }) => {
            const button = [...document.querySelectorAll("button")].find(({ textContent }) =>
              textContent.includes(name),
            );
            if (want === "click") button?.click();
            return want === "click" ? button !== undefined : button?.ariaPressed === "true";
          },
          { name, want },
        ),
      );
    await teamButton("click");
    await teamButton("pressed");
  }

  async restart(): Promise<void> {
    // One more than the loads so far, which is the number of the next: after two loads the text
    // splits into three parts, and the third message is awaited.
    const starts = this.app.log().split("Application home tab loaded.").length;
    // A team switch empties the flags until the service has answered, and only a start reads when to discard.
    await this.app.restart({ files: { "flags.json": this.service.storedFlags() } });
    await this.app.waitForLog("Application home tab loaded.", starts);
    // A restart loses the whole advance, not just the latest part, so this is set and not added
    // to.
    this.clock.lostMs = this.clock.aheadMs;
  }

  /** Each window shows the page and lists the tabs that the model says, and no page is left without a tab. */
  async expectAgreement(): Promise<void> {
    const { windows } = this.model;
    // The model changes at once and the application later, so a first mismatch is not yet a
    // failure.
    await expect
      .poll(() => this.observe(), OFTEN)
      .toEqual({
        loading: [],
        inFront: windows.map(({ focused }) => focused),
        tabBars: windows.map(tabsOf),
        pagesWithoutTab: [],
      });
  }

  /**
   * A page counts as without a tab if the model has no such design or an earlier page already
   * shows it. With one tab for A, pages [A, A, B] give [A, B].
   */
  private async observe() {
    const state = await this.app.state();
    const bars = tabBarsIn(this.app, state);
    return {
      loading: state.contents.filter(({ isLoading }) => isLoading).map(({ url }) => url),
      inFront: bars.map(({ windowId }) =>
        frontTitleOf(checkExists(state.windows.find(({ id }) => id === windowId))),
      ),
      tabBars: await Promise.all(bars.map((bar) => bar.tabs())),
      pagesWithoutTab: designsAmong(state.contents).filter(
        (title, index, all) => !this.model.designs.includes(title) || all.indexOf(title) < index,
      ),
    };
  }

  private async pageOf(title: string): Promise<ContentsState | undefined> {
    return (await this.app.state()).contents.find(({ url }) => titleAt(url) === title);
  }

  /**
   * The place in the model's list picks the tab bar, so the window must still be in the model.
   */
  private barOf(window: ModelWindow) {
    return tabBar(this.app, this.model.windows.indexOf(window));
  }

  private async press(window: ModelWindow, accelerator: string): Promise<void> {
    await this.app.call("press", (await this.barOf(window)).windowId, accelerator);
  }
}
