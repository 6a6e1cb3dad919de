// What a user could see of the application at one moment.
import type { Application } from "#dev/driver/application.ts";
import { readAccount } from "#dev/service/cookies.ts";
import { BASE_URL } from "#dev/service/service.ts";
import type { ContentsState, ShellState } from "#dev/shell/control/state.ts";
import { CHROME_PAGE } from "#e2e/tab_bar.ts";
import { HOME, tabBarsIn } from "#e2e/workspace.ts";

declare global {
  /** The page is in the middle of something that the walk has asked of it. */
  var isActing: boolean | undefined;
  /** The last sighting for which the host has answered the page, and so has heard all that it said before. */
  var answeredSighting: string | undefined;
}

export interface SeenWindow {
  readonly id: number;
  readonly barId: number;
  readonly isFocused: boolean;
  /** In this walk a design's title is its id. */
  readonly designs: readonly string[];
  readonly inFront: string;
}

export interface Sighting {
  /** As "user/team", by the cookie. */
  readonly account: string | undefined;
  /** The main window first. */
  readonly windows: readonly SeenWindow[];
  /** The designs that have a page, once for each page. */
  readonly loaded: readonly string[];
  readonly unsaved: readonly string[];
  /** Nothing while the home tab shows an error. */
  readonly homeText: string | undefined;
  /** Why things have not settled yet. */
  readonly unrest: readonly string[];
}

export const designAt = (url: string) => /\/design\/(\w+)\//.exec(url)?.[1];

export const accountKey = (account: ReturnType<typeof readAccount>) =>
  account && `${account.user.id}/${account.team.id}`;

export const tabPagesIn = ({ contents }: ShellState) =>
  contents.filter(({ url }) => url.startsWith(BASE_URL) && !url.includes("background-service"));

function inFrontOf({ windows }: ShellState, windowId: number): string {
  const views = windows.find(({ id }) => id === windowId)?.views;
  return (
    designAt(views?.findLast(({ url, visible }) => visible && !url.includes(CHROME_PAGE))?.url ?? "") ?? HOME
  );
}

async function readSignedInAccount(app: Application): Promise<string | undefined> {
  const [cookie] = await app.evaluate(({ session }) => session.defaultSession.cookies.get({ name: "PQU" }));
  return accountKey(readAccount({ cookies: cookie ? { PQU: cookie.value } : {} }));
}

async function readPage(app: Application, { id, url }: ContentsState, token: string) {
  const page = await app.evaluateInPage(
    id,
    (token) => {
      const isError = document.readyState === "complete" && !document.getElementById("page-data");
      void globalThis.pelkoHost?.call("AppHostService.getEnableEditorInHome").then(() => {
        globalThis.answeredSighting = token;
      });
      const isIdle = globalThis.answeredSighting === token && !globalThis.isActing;
      return { isSettled: isError || isIdle, text: isError ? undefined : document.body?.textContent };
    },
    token,
  );
  return { url, design: designAt(url), ...page };
}

/** A page counts as settled from the second sighting with the same token. */
export async function sight(app: Application, token: string): Promise<Sighting> {
  const account = await readSignedInAccount(app);
  const state = await app.state();
  const pages = await Promise.all(tabPagesIn(state).map((page) => readPage(app, page, token)));
  const unrest = [
    ...state.contents.filter(({ isLoading }) => isLoading).map(({ url }) => `loading ${url.slice(0, 80)}`),
    ...pages.filter(({ isSettled }) => !isSettled).map(({ url }) => `busy ${url}`),
    ...state.dialogs.filter(({ open }) => open).map(({ message }) => `dialog ${message}`),
  ];

  const windows = await Promise.all(
    tabBarsIn(app, state).map(async (bar): Promise<SeenWindow> => {
      const tabs = await bar.tabs();
      const inFront = inFrontOf(state, bar.windowId);
      const marked = tabs.find(({ isFocused }) => isFocused)?.title;
      if (marked !== inFront) unrest.push(`${inFront} is shown, and the tab bar marks ${marked}`);
      return {
        id: bar.windowId,
        barId: bar.contentsId,
        isFocused: state.windows.some(({ id, focused }) => focused && id === bar.windowId),
        designs: tabs.map(({ title }) => title).filter((title) => title !== HOME),
        inFront,
      };
    }),
  );
  if (windows.length === 0) unrest.push("no window");

  return {
    account,
    windows,
    loaded: pages.flatMap(({ design }) => design ?? []),
    unsaved: pages.flatMap(({ design, text }) => (design && text?.includes("Unsaved changes") ? design : [])),
    homeText: pages.find(({ design }) => !design)?.text ?? undefined,
    unrest,
  };
}
