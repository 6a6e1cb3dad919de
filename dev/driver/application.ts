import { existsSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { setTimeout as delay } from "node:timers/promises";
import { type BrowserContext, chromium, type Page } from "playwright-core";
import type { DialogAnswer } from "../shell/control/launch_settings.ts";
import type {
  ContentsState,
  DialogState,
  MenuItemState,
  MenuState,
  ShellState,
  WindowState,
} from "../shell/control/state.ts";
import { Installation } from "./installation.ts";
import { type LaunchOptions, type SeededCookie, toCookieDetails } from "./launch_options.ts";
import type { ShellProcess } from "./shell_process.ts";
import { WindowDriver } from "./window_driver.ts";

const PATIENCE_MS = 30_000;
const POLL_MS = 25;

/** A page by its web contents' id, by a part or pattern of its address, or by a test. */
export type PageQuery = number | string | RegExp | ((contents: ContentsState) => boolean);
export type MenuName = "application" | "popup" | "tray";

function matches(contents: ContentsState, query: PageQuery): boolean {
  if (typeof query === "number") return contents.id === query;
  if (typeof query === "function") return query(contents);
  return typeof query === "string" ? contents.url.includes(query) : query.test(contents.url);
}

function findItem(
  menu: MenuState | undefined,
  [label, ...rest]: readonly string[],
): MenuItemState | undefined {
  const item = menu?.find((item) => item.label === label);
  return rest.length > 0 ? findItem(item?.submenu, rest) : item;
}

/** Drives the built application from outside, for tests and benchmarks. Whatever looks for something waits for it. */
export class Application extends Installation {
  /** What the main process has thrown and nobody caught. */
  readonly uncaughtErrors: string[] = [];
  /** All that its processes have printed. */
  output = "";
  private readonly contexts = new WeakMap<ShellProcess, Promise<BrowserContext>>();
  private readonly targetIds = new WeakMap<Page, Promise<string | undefined>>();

  constructor(options: LaunchOptions) {
    super(options);
    this.on("uncaught-error", (stack) => this.uncaughtErrors.push(stack));
    this.on("output", (text) => {
      this.output += text;
    });
  }

  state(): Promise<ShellState> {
    return this.call("state");
  }

  /** Waits until the state gives something other than undefined or false. */
  waitFor<T>(pick: (state: ShellState) => T | undefined | false, what: unknown = pick): Promise<T> {
    return this.poll(what, async () => pick(await this.state()));
  }

  /** The oldest window that passes a test or holds a page of that address; by default the oldest visible one. */
  async window(
    query: ((window: WindowState) => boolean) | string | RegExp = ({ visible }) => visible,
  ): Promise<WindowDriver> {
    const fits =
      typeof query === "function"
        ? query
        : ({ views }: WindowState) => views.some((view) => matches(view, query));
    const { id } = await this.waitFor(
      ({ windows }) => windows.toSorted((a, b) => a.id - b.id).find(fits),
      `a window: ${query}`,
    );
    return new WindowDriver(this, id);
  }

  /** The oldest page that fits, whether it is in a window or not. */
  page(query: PageQuery): Promise<Page> {
    return this.poll(`a page: ${query}`, async () => {
      const context = await this.context();
      const targetId = (await this.state()).contents.find((contents) => matches(contents, query))?.targetId;
      const pages = context.pages();
      return (
        targetId !== undefined &&
        pages[(await Promise.all(pages.map((page) => this.targetIdOf(page)))).indexOf(targetId)]
      );
    });
  }

  /** Ends the process of a page. Playwright cannot use that page again, even after a reload. */
  async crashPage(query: PageQuery): Promise<void> {
    const { id } = await this.waitFor(
      ({ contents }) => contents.find((one) => matches(one, query)),
      `a page: ${query}`,
    );
    await this.call("crashPage", id);
  }

  /** Playwright's view of all the pages. */
  context(): Promise<BrowserContext> {
    const context = this.contexts.get(this.process) ?? this.connect();
    this.contexts.set(this.process, context);
    return context;
  }

  /** A keystroke such as "Command+Shift+T" for the focused window, or for the menu when there is none. */
  press(accelerator: string): Promise<void> {
    return this.call("press", undefined, accelerator);
  }

  /** The items of a menu, or of the submenu at a path of labels. */
  menu(name: MenuName, ...path: string[]): Promise<MenuState> {
    return this.waitFor(
      (state) => {
        const root = {
          application: state.applicationMenu,
          popup: state.popupMenu?.items,
          tray: state.tray?.menu,
        }[name];
        return path.length > 0 ? findItem(root, path)?.submenu : root;
      },
      `the ${name} menu ${path.join(" > ")}`,
    );
  }

  async chooseMenuItem(name: MenuName, ...path: [string, ...string[]]): Promise<void> {
    await this.poll(`the enabled item ${path.join(" > ")}`, async () => {
      const item = findItem(await this.menu(name), path);
      return item?.enabled && this.call("chooseMenuItem", item.commandId);
    });
  }

  /** The oldest dialog that is open. */
  dialog(): Promise<DialogState> {
    return this.waitFor(({ dialogs }) => dialogs.find(({ open }) => open), "a dialog");
  }

  /** Answers the oldest open dialog, and gives what it showed. */
  async answerDialog(answer: DialogAnswer): Promise<DialogState> {
    const dialog = await this.dialog();
    await this.call("answerDialog", dialog.id, answer);
    return dialog;
  }

  /** Keeps an answer ready. A dialog that blocks the main process can be answered in no other way. */
  scriptDialogAnswer(answer: DialogAnswer): Promise<void> {
    return this.call("scriptDialogAnswer", answer);
  }

  openLink(url: string): Promise<void> {
    return this.open("openUrl", url);
  }

  openDocument(path: string): Promise<void> {
    return this.open("openFile", path);
  }

  setCookies(cookies: readonly SeededCookie[]): Promise<void> {
    return this.call("setCookies", cookies.map(toCookieDetails));
  }

  /** Makes the main process's clock jump, as after a sleep: each timer that fell due fires once. */
  advanceClock(ms: number): Promise<void> {
    return this.call("advanceClock", ms);
  }

  /** Runs a function in the main process. It sees nothing of the test but its argument. */
  evaluate<Result, Argument = undefined>(
    run: (electron: typeof Electron.CrossProcessExports, argument: Argument) => Result,
    argument?: Argument,
  ): Promise<Awaited<Result>> {
    return this.call("evaluate", String(run), argument);
  }

  /** The same in a page, without the cost of attaching Playwright. A page that is gone or has crashed gives nothing. */
  async evaluateInPage<Result, Argument>(
    contentsId: number,
    run: (argument: Argument) => Result,
    argument: Argument,
  ): Promise<Result | undefined> {
    return this.call("evaluateInPage", contentsId, `(${run})(${JSON.stringify(argument)})`);
  }

  /** The main process's processor time so far, and its heap after a collection. */
  usage(): Promise<{ cpuMs: number; heapBytes: number }> {
    return this.evaluate(() => {
      const { user, system } = process.cpuUsage();
      globalThis.gc?.();
      return { cpuMs: (user + system) / 1000, heapBytes: process.memoryUsage().heapUsed };
    });
  }

  /** The log file, with the lines of earlier starts. */
  log(): string {
    const path = join(this.folders.logs, "main.log");
    return existsSync(path) ? readFileSync(path, "utf8") : "";
  }

  async waitForLog(text: string, times = 1): Promise<void> {
    await this.poll(`"${text}" in the log`, async () => this.log().split(text).length > times);
  }

  /** The content of a JSON file in the user-data folder, such as "settings.json". */
  readFile(name: string): unknown {
    return JSON.parse(readFileSync(join(this.folders.userData, name), "utf8"));
  }

  /** Quits, and starts again on the same data. */
  async restart(changes?: Partial<LaunchOptions>): Promise<void> {
    await this.quit();
    await this.start(changes);
  }

  /** Does something that makes the application relaunch itself, and waits for the new process. */
  async relaunchBy(action: () => Promise<unknown>): Promise<void> {
    const previous = this.process;
    await action();
    await this.poll("a relaunch", async () => this.process !== previous);
    await this.process.started;
  }

  private async connect(): Promise<BrowserContext> {
    const browser = await chromium.connectOverCDP(await this.call("browserEndpoint"), { noDefaults: true });
    const [context] = browser.contexts();
    if (!context) throw new Error("The browser has no context.");
    // Without a listener Playwright would answer the dialogs that are the application's to answer.
    return context.on("dialog", () => {});
  }

  private targetIdOf(page: Page): Promise<string | undefined> {
    const read = async () => {
      const session = await page.context().newCDPSession(page);
      return (await session.send("Target.getTargetInfo")).targetInfo.targetId;
    };
    // A page that closes meanwhile is simply not the one that is looked for.
    const id = this.targetIds.get(page) ?? read().catch(() => undefined);
    this.targetIds.set(page, id);
    return id;
  }

  /** Waits until looking gives something other than undefined or false. */
  async poll<T>(what: unknown, look: () => Promise<T | undefined | false>): Promise<T> {
    for (const deadline = Date.now() + PATIENCE_MS; Date.now() < deadline; await delay(POLL_MS)) {
      const found = await look();
      if (found !== undefined && found !== false) return found;
    }
    const pages = this.isRunning ? (await this.state()).contents.map(({ url }) => url.slice(0, 160)) : [];
    throw new Error([`Waited in vain for ${what}. Open pages:`, ...pages, ...this.uncaughtErrors].join("\n"));
  }
}
