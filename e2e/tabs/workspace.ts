// Page objects for the application's windows and their tabs.
import { checkExists } from "#base/preconditions.ts";
import type { Application } from "#dev/driver/application.ts";
import type { Wire } from "#dev/service/web/bridge/connection.ts";
import { expect } from "#e2e/fixtures.ts";
import { MESSAGE_BUS_CHANNEL } from "#schemas/bridge/ipc_channels.ts";

const TAB_BAR_PAGE = "desktop_chrome_v2";

/** Asks a window for what its tab bar would ask, so that these tests do not depend on how the bar is drawn. */
export class TabBarClient {
  constructor(
    private readonly app: Application,
    readonly windowId: number,
    private readonly contentsId: number,
  ) {}

  async tabs(): Promise<{ id: string; title: string; isFocused: boolean; thumbnailUrl?: string }[]> {
    const { A: tabs } = await this.call("getTabs");
    return Array.isArray(tabs)
      ? tabs.map(({ A: id, B: title, C, F: thumbnailUrl }) => ({
          id,
          title,
          isFocused: C === true,
          thumbnailUrl,
        }))
      : [];
  }

  async focus(title: string): Promise<void> {
    await this.call("focusTab", { A: await this.idOf(title) });
  }

  async close(title: string): Promise<void> {
    await this.call("closeTab", { A: await this.idOf(title) });
  }

  async chooseFromContextMenu(title: string, label: string): Promise<void> {
    await this.app.call("actOnWindow", this.windowId, "focus");
    await this.call("openContextMenu", { A: { A: 200, B: 20 }, B: { A: await this.idOf(title), B: title } });
    await this.app.chooseMenuItem("popup", label);
  }

  private async idOf(title: string): Promise<string | undefined> {
    const find = async () => (await this.tabs()).find((tab) => tab.title === title)?.id;
    await expect.poll(find, `the tab "${title}"`).toBeDefined();
    return find();
  }

  /** Hands the main process a request as from the page, and keeps the answer from reaching the page. */
  private async call(method: string, data: Wire = {}): Promise<Wire> {
    const request = {
      "A?": "K",
      a: crypto.randomUUID(),
      b: "TabManagementService",
      c: method,
      d: "data",
      data,
    };
    const answer = await this.app.evaluate(
      ({ webContents }, { channel, contentsId, request }) =>
        new Promise<{ c?: string; data?: Wire }>((resolve) => {
          const page = webContents.fromId(contentsId);
          if (!page) return resolve({});
          const { send } = page;
          page.send = (name, message) => {
            if (message?.a !== request.a) return send.call(page, name, message);
            page.send = send;
            resolve({ c: message.c, data: message[message.d] });
          };
          page.emit("ipc-message", {}, channel, request);
        }),
      { channel: MESSAGE_BUS_CHANNEL, contentsId: this.contentsId, request },
    );
    if (answer.c) throw new Error(answer.c);
    return answer.data ?? {};
  }
}

/** Oldest window first. */
export async function tabBars(app: Application): Promise<TabBarClient[]> {
  const { windows } = await app.state();
  return windows
    .toSorted((a, b) => a.id - b.id)
    .flatMap(({ id, views }) =>
      views.filter(({ url }) => url.includes(TAB_BAR_PAGE)).map((view) => new TabBarClient(app, id, view.id)),
    );
}

/** 0 is the main window's. */
export async function tabBar(app: Application, index = 0): Promise<TabBarClient> {
  await expect.poll(async () => (await tabBars(app)).length).toBeGreaterThan(index);
  return checkExists((await tabBars(app))[index]);
}

/** Waits for these titles, one text per window with the focused tab in brackets: "Home, [Spring launch]". */
export async function expectTabs(app: Application, ...windows: string[]): Promise<void> {
  const read = async (bar: TabBarClient) =>
    (await bar.tabs()).map(({ isFocused, title }) => (isFocused ? `[${title}]` : title)).join(", ");
  await expect.poll(async () => Promise.all((await tabBars(app)).map(read))).toEqual(windows);
}
