/*
 * Sets up one tab for a test, with a fake host in place of its window. `createRenderedTab` builds
 * on `createTab`, which makes the host with `createFakeHost` and passes it to a real tab from the
 * fixture. The trailing answers script the replies to the questions that the tab asks. What the
 * tab does to its host can then be read from the returned mocks and fields.
 */
import { vi } from "vitest";
import { EventEmitterBase } from "#base/event_emitter.ts";
import { createFoundationFixture } from "#main/foundation/testing/foundation_fixture.ts";
import { scriptedDialog } from "#main/foundation/testing/scripted_dialog.ts";
import type { AppWindowEvents } from "#main/tabs/window/app_window.ts";
import { RecordingAnalyticsClient } from "#services/analytics/testing/recording_analytics_client.ts";
import type { TabViewArgs, TabViewHost, TabWindow } from "../tab_view_host.ts";
import { createTabViewFixture } from "./tab_view_fixture.ts";

export const HOME_URL = "https://www.pelko.example/";
export const DESIGN_URL = "https://www.pelko.example/design/DSpringDeck/edit";
export const OTHER_DESIGN_URL = "https://www.pelko.example/design/DNightSky01/edit";

type Answers = Parameters<typeof scriptedDialog>;

/** A host of one tab, which is in the background until `isFocused` is set. */
export function createFakeHost(...answers: Answers) {
  const { dialog, shown } = scriptedDialog(...answers);
  // Built on a real emitter, because a tab subscribes to window events through `on` and a test can
  // emit them here.
  const window = Object.assign(new EventEmitterBase<AppWindowEvents>(), {
    captureWebContentsViewPage: vi.fn<TabWindow["captureWebContentsViewPage"]>(),
    fullScreen: { lendToPage: () => () => {} },
    focusTabPage: (contents: { focus(): void }) => contents.focus(),
    isVisible: () => true,
    openFileSaveDialog: async () => undefined,
    registerKeyInputEventListener: vi.fn(),
    returnKeyboard() {},
    showAppStoreReviewPrompt: async () => {},
    sizeLikeTab: () => {},
  });
  const state = { isFocused: false, views: new Set<unknown>() };
  const host = {
    analyticsContext: { isPrimaryWindow: true, windowId: "window", windowTabCount: 2 },
    questions: {
      // Both forms of question go to the one scripted dialog. The tab id is ignored, so a tab
      // outside the window gets no automatic no.
      ask: (_tabViewId, question) => dialog.showMessageBox(question),
      askSync: (_tabViewId, question) => dialog.showMessageBoxSync(question),
    },
    window,
    canDiscardInactiveTab: () => !state.isFocused,
    closeTabView: vi.fn(async () => {}),
    createTabView: () => "new",
    // Keeps the host's rule that a background tab is not displayed: while `isFocused` is false,
    // `views` stays as it was.
    displayOnWindow: ({ webContentsView }) => state.isFocused && state.views.add(webContentsView),
    isTabViewFocused: () => state.isFocused,
    refreshTabsUi: vi.fn(),
    removeFromWindow: ({ webContentsView }) => state.views.delete(webContentsView),
    restoreWindowFocus: () => {},
  } satisfies TabViewHost;
  // This is `state` itself and not a copy, so setting `isFocused` on the result changes what the
  // functions above answer.
  return Object.assign(state, host, { dialogs: shown });
}

/** One editor tab that has not loaded anything yet. */
export async function createTab(args: Partial<TabViewArgs> = {}, ...answers: Answers) {
  const analyticsService = new RecordingAnalyticsClient();
  const crossTabHostTabManager = { focusHomeTabView: vi.fn() };
  const fixture = createTabViewFixture({
    ...(await createFoundationFixture()),
    analyticsService,
    crossTabHostTabManager,
    crossTabHostTabStore: { analyticsContext: { totalTabCount: 3, totalTabHostCount: 2 } },
  });
  const host = createFakeHost(...answers);
  const tab = fixture.createTabView({ isHome: false, tabViewHost: host, tabViewId: "tab", ...args });
  // The page is looked up at each call, since a tab may get a new one. The lookup throws if there
  // has been none.
  return { ...fixture, analyticsService, crossTabHostTabManager, host, page: () => fixture.pageOf(tab), tab };
}

/** One editor tab that shows a design and has reported its render. */
export async function createRenderedTab(...setUp: Parameters<typeof createTab>) {
  const harness = await createTab(...setUp);
  // The load has to come first: it gives the tab its page, and `notifyRenderComplete` does nothing
  // without one.
  await harness.tab.loadUrl(DESIGN_URL);
  harness.tab.notifyRenderComplete();
  return harness;
}
